export type PickedPicture = {
  /** For `Image` and `readFile`. */
  uri: string;
  /** In pixels, as the picture is displayed; 0 or -1 if the system can't decode it. */
  width: number;
  height: number;
  mimeType: string | null;
  fileName: string | null;
  /** The file's EXIF orientation, 1 to 8; null if it has none. */
  orientation: number | null;
};

/** Each method resolves to null if there is no picture. */
export type PicturePicker = {
  /** Picks one picture from the photo library; with `cropsToSquare`, the user crops it first. */
  pick(options?: { cropsToSquare?: boolean }): Promise<PickedPicture | null>;
  /**
   * Takes a photo with the camera app; `purpose` must be unique to the screen and the user. Without permission it
   * rejects with "Camera permission denied"; screens look for this text.
   */
  photograph(purpose: string): Promise<PickedPicture | null>;
  /** Returns the photo if the system closed the app while the camera was open. Call it when the screen opens. */
  takeInterrupted(purpose: string): Promise<PickedPicture | null>;
};
