import { useEffect, useEffectEvent } from 'react';
import { CaptureCamera, type CaptureDevice, type PhotoOutput } from '@/platform/CaptureCamera';
import { type RawBodyVisionResult } from './bodyVisionResult';
import { type NativeBodyVision } from './useBodyVision';

type NativeBodyVisionCameraProps = {
  device: CaptureDevice;
  photoOutput: PhotoOutput;
  isActive: boolean;
  /** Left out, the camera takes photos all the same. */
  vision: NativeBodyVision | null;
  /** Not checked yet. */
  onNativeResult: (result: RawBodyVisionResult) => void;
  onNativeError: () => void;
  onError: (error: unknown) => void;
  onPreviewStarted: () => void;
  onPreviewStopped: () => void;
};

/** The camera, watched by the body model where there is one. */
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
