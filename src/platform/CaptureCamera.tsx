/*
 * Shows the phone's camera preview, passes its frames to an optional listener and takes photos
 * cropped to one fixed size. `usePhotoOutput` creates the native output together with its
 * `takePhoto`; the same object must be given to `CaptureCamera`, which attaches the native part to
 * the camera session. A photo then goes from the camera to a temporary file, through `cutToSize`
 * into a new file, and the temporary one is deleted.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import {
  Camera,
  type CameraDevice,
  type CameraPhotoOutput,
  type Frame,
  useCameraDevice,
  useCameraPermission as useNativePermission,
  useFrameOutput,
  usePhotoOutput as useNativePhotoOutput,
} from 'react-native-vision-camera';
import {
  type CameraPermission,
  type CameraPhoto,
  type CameraPosition,
  type CaptureCameraProps,
  type PhotoTaking,
} from './CaptureCamera.types';
import { filePathToUri } from './filePath';
import { deleteFile } from './files';
import { PhotoCaptureError } from './PhotoCaptureError';
import { composeJpeg } from './pictureComposer';

export { type CameraPosition } from './CaptureCamera.types';
export type CaptureDevice = CameraDevice;
export type PhotoOutput = PhotoTaking & { native: CameraPhotoOutput };
export type CameraFrame = Frame;

type Props = CaptureCameraProps<CaptureDevice, PhotoOutput, CameraFrame>;

export function useCameraPermission(): CameraPermission {
  const { hasPermission, canRequestPermission, requestPermission } = useNativePermission();
  return { isGranted: hasPermission, canAsk: canRequestPermission, ask: requestPermission };
}

/** Undefined while the list of cameras loads, or if the device has no such camera. */
export function useCaptureDevice(position: CameraPosition): CaptureDevice | undefined {
  return useCameraDevice(position);
}

/**
 * Upright 2:3. `takePhoto` reports these numbers without measuring the file, so they must stay the
 * canvas size in `cutToSize`.
 */
const PHOTO_SIZE = { width: 1280, height: 1920 };

export function usePhotoOutput(): PhotoOutput {
  const native = useNativePhotoOutput({
    containerFormat: 'jpeg',
    quality: 0.92,
    qualityPrioritization: 'quality',
    targetResolution: PHOTO_SIZE,
  });
  // Memoized so that the object keeps its identity between renders until the native output
  // changes.
  return useMemo(() => ({ native, takePhoto: () => takePhoto(native) }), [native]);
}

/** The camera preview; fills its container. */
export function CaptureCamera({ onFrame, ...props }: Props) {
  // Two components, because a hook can't be called conditionally and only a watched camera needs
  // `useFrameOutput`. Adding or removing `onFrame` later therefore remounts the camera.
  return onFrame ? <WatchedCamera {...props} onFrame={onFrame} /> : <PlainCamera {...props} outputs={[]} />;
}

/**
 * The same 2:3 ratio as `PHOTO_SIZE`, at a quarter of its width and height.
 */
const FRAME_SIZE = { width: 320, height: 480 };

function WatchedCamera({ onFrame, onFrameDropped, ...props }: Props & Required<Pick<Props, 'onFrame'>>) {
  const frames = useFrameOutput({
    targetResolution: FRAME_SIZE,
    pixelFormat: 'yuv',
    enablePreviewSizedOutputBuffers: true,
    onFrame,
    // Without a listener, iOS logs a warning for each dropped frame.
    onFrameDropped: () => onFrameDropped?.(),
  });
  return <PlainCamera {...props} outputs={[frames]} />;
}

type PlainCameraProps = Omit<Props, 'onFrame' | 'onFrameDropped'> & { outputs: ReturnType<typeof useFrameOutput>[] };

function PlainCamera({ photoOutput, outputs, ...props }: PlainCameraProps) {
  return (
    <Camera
      {...props}
      style={StyleSheet.absoluteFill}
      outputs={[photoOutput.native, ...outputs]}
      mirrorMode="off"
      orientationSource="device"
      enableNativeTapToFocusGesture
    />
  );
}

async function takePhoto(output: CameraPhotoOutput): Promise<CameraPhoto> {
  try {
    const { filePath } = await output.capturePhotoToFile({ flashMode: 'off', enableShutterSound: true }, {});
    const taken = filePathToUri(filePath);
    try {
      // The `await` is essential: without it, `finally` would delete the file while it is still
      // being composed.
      return { uri: await cutToSize(taken), ...PHOTO_SIZE };
    } finally {
      await deleteFile(taken);
    }
  } catch (error) {
    // Failures to capture, compose or delete all end here, with the original error kept as
    // `cause`.
    throw new PhotoCaptureError('The camera took no photo.', { cause: error });
  }
}

/** Crops the photo to `PHOTO_SIZE`, because few cameras support its ratio. */
function cutToSize(uri: string): Promise<string> {
  // The larger ratio makes the photo cover the whole canvas; the smaller one would leave black
  // bars. For 3000 × 4000, max(0.427, 0.48) = 0.48 draws it 1440 × 1920, so 80 pixels are lost on
  // the left and on the right.
  return composeJpeg(uri, ({ width, height }) => ({
    canvas: PHOTO_SIZE,
    background: [0, 0, 0],
    center: { x: PHOTO_SIZE.width / 2, y: PHOTO_SIZE.height / 2 },
    scale: Math.max(PHOTO_SIZE.width / width, PHOTO_SIZE.height / height),
    rotation: 0,
    quality: 0.92,
  }));
}
