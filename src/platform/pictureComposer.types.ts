export type PictureSize = { width: number; height: number };

/** How a picture is drawn on a plain canvas; lengths are pixels of the canvas. */
export type PictureDrawing = {
  canvas: PictureSize;
  /** Red, green and blue, 0 to 255, where the picture doesn't cover the canvas. */
  background: readonly [number, number, number];
  /** The point on which the middle of the picture comes to lie. What reaches beyond the canvas is cut off. */
  center: { x: number; y: number };
  /** Over the picture's own size. */
  scale: number;
  /** Clockwise, in degrees. */
  rotation: number;
  /** 0 to 1. */
  quality: number;
};

/**
 * Draws the picture at that address and saves the result as a JPEG, whose address it answers with. The drawing is made for
 * the picture's size as it is shown, upright. The new file belongs to the caller.
 */
export type ComposeJpeg = (uri: string, draw: (picture: PictureSize) => PictureDrawing) => Promise<string>;
