export type PictureSize = { width: number; height: number };

/** How to draw a picture on a blank canvas; lengths are in canvas pixels. */
export type PictureDrawing = {
  canvas: PictureSize;
  /** RGB, 0 to 255. Fills the canvas where the picture doesn't cover it. */
  background: readonly [number, number, number];
  /** Where on the canvas the picture's centre goes. Whatever lies outside the canvas is cropped. */
  center: { x: number; y: number };
  /** Relative to the picture's own size. */
  scale: number;
  /** Clockwise, in degrees. */
  rotation: number;
  /** 0 to 1. */
  quality: number;
};

/**
 * Draws a picture as `draw` specifies, and resolves to the URI of a JPEG, which the caller must delete. `draw` receives
 * the size of the upright picture, even if the file is stored rotated.
 */
export type ComposeJpeg = (uri: string, draw: (picture: PictureSize) => PictureDrawing) => Promise<string>;
