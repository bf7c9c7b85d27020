import { useEffect, useEffectEvent } from 'react';
import { CaptureCamera, type CaptureDevice, type PhotoOutput } from '@/platform/CaptureCamera';
import { type RawBodyVisionResult } from './bodyVisionResult';
import { type NativeBodyVision } from './useBodyVision';

type NativeBodyVisionCameraProps = {
  device: CaptureDevice;
  photoOutput: PhotoOutput;
  isActive: boolean;
  /** Null until the body model is ready; the camera takes photos without it, too. */
  vision: NativeBodyVision | null;
  /** The result isn't validated yet. */
  onNativeResult: (result: RawBodyVisionResult) => void;
  onNativeError: () => void;
  onError: (error: unknown) => void;
  onPreviewStarted: () => void;
  onPreviewStopped: () => void;
};

/** The camera preview; its frames go to the body model if there is one. */
export function NativeBodyVisionCamera({
  vision,
  onNativeResult,
  onNativeError,
  ...camera
}: NativeBodyVisionCameraProps) {
  const onResult = useEffectEvent(onNativeResult);
  const onFailure = useEffectEvent(onNativeError);
  useEffect(() => vision?.watch({ onResult: (result) => onResult(result), onError: () => onFailure() }), [vision]);
  return <CaptureCamera {...camera} onFrame={vision?.onFrame} />;
}
