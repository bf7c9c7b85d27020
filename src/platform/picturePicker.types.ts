export type PickedPicture = {
  /** For a picture on the screen and `readFile`. */
  uri: string;
  /** In pixels, as the picture is shown; 0 where the system cannot read it. */
  width: number;
  height: number;
  mimeType: string | null;
  fileName: string | null;
  /** The EXIF number, 1 to 8, by which the file's own pixels are turned when they are shown. */
  orientation: number | null;
};

/** Each answers null when nothing was chosen. */
export type PicturePicker = {
  /** One picture from the photo library; a square cut out of it by hand, if that is asked for. */
  pick(options?: { cropsToSquare?: boolean }): Promise<PickedPicture | null>;
  /**
   * A new photo from the phone's camera app. Rejects with "Camera permission denied" when the camera may not be used. The
   * purpose names the screen and its user, so that `takeInterrupted` hands a photo to nobody else.
   */
  photograph(purpose: string): Promise<PickedPicture | null>;
  /**
   * The photo for that purpose which was taken while the system had closed the app behind the camera, once. To be asked for
   * when the screen opens.
   */
  takeInterrupted(purpose: string): Promise<PickedPicture | null>;
};
