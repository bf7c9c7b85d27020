export type CameraPosition = 'front' | 'back';

export type CameraPermission = {
  isGranted: boolean;
  /** False once only the system's settings can allow it. */
  canAsk: boolean;
  /** Whether the camera may be used now. */
  ask(): Promise<boolean>;
};

/** In pixels, as the photo is shown. */
export type CameraPhoto = { uri: string; width: number; height: number };

export type PhotoTaking = {
  /**
   * A photo of what the preview shows, not mirrored, in a file that belongs to the caller. Rejects with an error named
   * "PhotoCaptureError".
   */
  takePhoto(): Promise<CameraPhoto>;
};

export type CaptureCameraProps<Device, PhotoOutput, Frame> = {
  device: Device;
  /** From `usePhotoOutput`; its photos come from this camera while it is shown. */
  photoOutput: PhotoOutput;
  isActive: boolean;
  /**
   * Gets small pictures of the preview, one after another, and must dispose of each. On the phone it runs on the camera's own
   * thread and must be a worklet, the same from one drawing to the next.
   */
  onFrame?(frame: Frame): void;
  /** A frame came while the last one was still worked on. */
  onFrameDropped?(): void;
  onError(error: unknown): void;
  onPreviewStarted(): void;
  onPreviewStopped(): void;
};

/** What `onFrame` gets in a browser: the middle of the webcam's picture, two by three. */
export type WebcamFrame = {
  /** On the camera's clock, in nanoseconds. */
  timestamp: number;
  toBitmap(size: { width: number; height: number }): Promise<ImageBitmap>;
  dispose(): void;
};
