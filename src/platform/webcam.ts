import { type Area } from './canvas';

// Webcam helpers for the `.web` files.

/** Passes on the browser's errors, such as "NotAllowedError" without permission. */
export function openWebcam(position: 'front' | 'back'): Promise<MediaStream> {
  // `mediaDevices` exists only in secure contexts: HTTPS pages and localhost.
  const devices = navigator.mediaDevices as MediaDevices | undefined;
  if (!devices) return Promise.reject(new Error('This page may not use a camera.'));
  const facingMode = position === 'front' ? 'user' : 'environment';
  return devices.getUserMedia({ video: { facingMode, width: { ideal: 1280 }, height: { ideal: 1920 } } });
}

export function closeWebcam(stream: MediaStream | null): void {
  stream?.getTracks().forEach((track) => track.stop());
}

export function wholePicture({ videoWidth: width, videoHeight: height }: HTMLVideoElement): Area {
  return { x: 0, y: 0, width, height };
}

/** The centre of the picture, cropped to 2:3 like the photos that the app takes on a phone. */
export function uprightPart({ videoWidth, videoHeight }: HTMLVideoElement): Area {
  const width = Math.min(videoWidth, Math.round((videoHeight * 2) / 3));
  const height = Math.min(videoHeight, Math.round((videoWidth * 3) / 2));
  return { x: Math.round((videoWidth - width) / 2), y: Math.round((videoHeight - height) / 2), width, height };
}
