import { useEffect } from 'react';
import { View } from 'react-native';
import { type CameraPermission, type CaptureCameraProps, type PhotoTaking } from '../CaptureCamera.types';
import { leaveFile } from './files';

export { type CameraPosition } from '../CaptureCamera.types';

/** The mocked camera; tests change it before rendering a screen. */
export const camera = { permission: { isGranted: true, canAsk: true, ask: jest.fn(async () => true) }, isThere: true };

const photoOutput = {
  takePhoto: jest.fn<ReturnType<PhotoTaking['takePhoto']>, []>(async () => ({
    uri: leaveFile('photo.jpg', new Uint8Array([0xff, 0xd8])),
    width: 1280,
    height: 1920,
  })),
};

export const useCameraPermission = (): CameraPermission => camera.permission;
export const useCaptureDevice = (position: string) => (camera.isThere ? { position } : undefined);
export const usePhotoOutput = () => photoOutput;

/** Starts its preview immediately. Tests pass frames to the `onFrame` prop of the view with the test id "camera". */
export function CaptureCamera({ isActive, onFrame, onPreviewStarted, onPreviewStopped }: Props) {
  useEffect(() => {
    if (!isActive) return;
    onPreviewStarted();
    return onPreviewStopped;
    // eslint-disable-next-line react-hooks/exhaustive-deps -- like a real camera, it doesn't restart for new listeners
  }, [isActive]);
  return <View testID="camera" {...{ onFrame }} />;
}

type Props = CaptureCameraProps<{ position: string }, PhotoTaking, unknown>;
