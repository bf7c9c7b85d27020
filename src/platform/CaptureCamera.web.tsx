/*
 * Offers the camera hooks and preview in a browser, with a webcam stream played in a video
 * element. While the preview is active, its effect opens the webcam, connects the video to the
 * photo output and passes on each frame callback; its cleanup undoes this in turn. Photos are cut
 * from that same video element, so `takePhoto` fails unless a preview is connected.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { cutOut } from './canvas';
import {
  type CameraPermission,
  type CameraPosition,
  type CaptureCameraProps,
  type PhotoTaking,
  type WebcamFrame,
} from './CaptureCamera.types';
import { PhotoCaptureError } from './PhotoCaptureError';
import { closeWebcam, openWebcam, uprightPart } from './webcam';

export { type CameraPosition } from './CaptureCamera.types';
export type CaptureDevice = { position: CameraPosition };
export type PhotoOutput = PhotoTaking & {
  /** Sets the video element that photos are taken from; null when the preview ends. */
  connect(video: HTMLVideoElement | null): void;
};
export type CameraFrame = WebcamFrame;

export function useCameraPermission(): CameraPermission {
  const [state, setState] = useState<PermissionState>('prompt');

  useEffect(() => {
    let status: PermissionStatus | null = null;
    const update = () => status && setState(status.state);
    // Rejects in browsers that can't query this permission; the state then stays "prompt" until access is granted.
    const query = navigator.permissions.query({ name: 'camera' as PermissionName });
    // The second handler swallows the rejection, which would otherwise be reported as unhandled.
    query.then(
      (answer) => {
        status = answer;
        update();
        answer.addEventListener('change', update);
      },
      () => undefined,
    );
    return () => status?.removeEventListener('change', update);
  }, []);

  return {
    isGranted: state === 'granted',
    canAsk: state === 'prompt',
    async ask() {
      try {
        // Opening the webcam is what makes the browser ask, so the stream is closed again at once.
        // Any failure, even a missing webcam, resolves to false and leaves `state` as it was.
        closeWebcam(await openWebcam('front'));
        setState('granted');
        return true;
      } catch {
        return false;
      }
    },
  };
}

/** One webcam serves both positions; undefined only if there is no webcam at all. */
export function useCaptureDevice(position: CameraPosition): CaptureDevice | undefined {
  // Starts as true, so a device is returned before the list of cameras has loaded.
  const [hasCamera, setHasCamera] = useState(true);

  useEffect(() => {
    const devices = navigator.mediaDevices as MediaDevices | undefined;
    const update = async () => {
      // `mediaDevices` is undefined on pages without a secure context; that counts as having no
      // camera.
      const known = (await devices?.enumerateDevices()) ?? [];
      setHasCamera(known.some(({ kind }) => kind === 'videoinput'));
    };
    void update();
    devices?.addEventListener('devicechange', update);
    return () => devices?.removeEventListener('devicechange', update);
  }, []);

  return useMemo(() => (hasCamera ? { position } : undefined), [hasCamera, position]);
}

export function usePhotoOutput(): PhotoOutput {
  // The initializer runs once per component, so the output stays the same object and doesn't
  // restart the preview's effect.
  const [output] = useState(createPhotoOutput);
  return output;
}

function createPhotoOutput(): PhotoOutput {
  let preview: HTMLVideoElement | null = null;
  return {
    connect(video) {
      preview = video;
    },
    async takePhoto() {
      try {
        if (!preview) throw new Error('No camera is shown.');
        // The photo has the size of this area of the video; unlike on the phone, it isn't scaled
        // to a fixed size.
        const area = uprightPart(preview);
        const photo = await cutOut(preview, area, 'image/jpeg');
        return { uri: URL.createObjectURL(photo), width: area.width, height: area.height };
      } catch (error) {
        throw new PhotoCaptureError('The camera took no photo.', { cause: error });
      }
    },
  };
}

type Props = CaptureCameraProps<CaptureDevice, PhotoOutput, CameraFrame>;

/** The webcam preview; fills its container. */
export function CaptureCamera(props: Props) {
  const { device, isActive, photoOutput } = props;
  const element = useRef<HTMLVideoElement>(null);
  // Holds the newest props, so that the long-running effect below calls current callbacks without
  // listing them as dependencies. Otherwise, each new callback would reopen the webcam.
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });

  useEffect(() => {
    const video = element.current;
    if (!isActive || !video) return;
    let stream: MediaStream | null = null;
    let isShown = false;
    let isOver = false;
    let frameRequest = 0;

    const watch = () => {
      frameRequest = video.requestVideoFrameCallback((now) => {
        // A video frame callback fires only once, so the next one is requested first. The loop
        // then continues even if `onFrame` throws.
        watch();
        latest.current.onFrame?.(frameOf(video, now));
      });
    };
    const start = async () => {
      stream = await openWebcam(device.position);
      // The cleanup may have run while the webcam was opening. It found `stream` still null then,
      // so the late stream must be closed here or the webcam would stay on.
      if (isOver) return closeWebcam(stream);
      video.srcObject = stream;
      await video.play();
      // Here the cleanup has already closed the stream; going on would connect a preview that has
      // ended.
      if (isOver) return;
      isShown = true;
      photoOutput.connect(video);
      watch();
      latest.current.onPreviewStarted();
    };
    start().catch((error: unknown) => {
      // Errors after the cleanup are dropped, such as `play` being interrupted by the removal of
      // its source.
      if (!isOver) latest.current.onError(error);
    });

    return () => {
      isOver = true;
      closeWebcam(stream);
      video.cancelVideoFrameCallback(frameRequest);
      video.srcObject = null;
      // A preview that never started reports no stop, so started and stopped calls come in pairs.
      if (!isShown) return;
      photoOutput.connect(null);
      latest.current.onPreviewStopped();
    };
  }, [device.position, isActive, photoOutput]);

  return <video ref={element} muted playsInline style={FILLING} />;
}

const FILLING = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' } as const;

function frameOf(video: HTMLVideoElement, milliseconds: number): WebcamFrame {
  return {
    timestamp: milliseconds * 1e6,
    // Reads the video when called, not when the frame was announced, so a late call gets a newer
    // picture.
    toBitmap({ width: resizeWidth, height: resizeHeight }) {
      const { x, y, width, height } = uprightPart(video);
      return createImageBitmap(video, x, y, width, height, { resizeWidth, resizeHeight });
    },
    dispose() {},
  };
}
