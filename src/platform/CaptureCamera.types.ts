export type CameraPosition = 'front' | 'back';

export type CameraPermission = {
  isGranted: boolean;
  /** False if only the system settings can still grant the permission. */
  canAsk: boolean;
  /** Requests the permission and resolves to whether it is granted. */
  ask(): Promise<boolean>;
};

/** `width` and `height` are the pixels of the upright photo. */
export type CameraPhoto = { uri: string; width: number; height: number };

export type PhotoTaking = {
  /** Takes a photo of what the preview shows, never mirrored. The caller must delete the file. */
  takePhoto(): Promise<CameraPhoto>;
};

export type CaptureCameraProps<Device, PhotoOutput, Frame> = {
  device: Device;
  /** Comes from `usePhotoOutput`. Its `takePhoto` only works while this preview runs. */
  photoOutput: PhotoOutput;
  isActive: boolean;
  /**
   * Receives the preview's frames and must dispose of each. On the phone it must be a worklet, and the same function on
   * every render.
   */
  onFrame?(frame: Frame): void;
  /** Called when the camera drops a frame. Only iOS reports this, not Android or a browser. */
  onFrameDropped?(): void;
  onError(error: unknown): void;
  onPreviewStarted(): void;
  onPreviewStopped(): void;
};

/** A frame in the browser: the centre of the webcam's picture, cropped to 2:3. */
export type WebcamFrame = {
  /** In nanoseconds. */
  timestamp: number;
  toBitmap(size: { width: number; height: number }): Promise<ImageBitmap>;
  dispose(): void;
};
