// Canvas helpers for the `.web` files.

export type Area = { x: number; y: number; width: number; height: number };

export function createCanvas(width: number, height: number): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  return canvas;
}

/**
 * `getContext` returns null if the browser can't supply a 2D context; throwing here spares callers
 * the check.
 */
export function contextOf(canvas: HTMLCanvasElement): CanvasRenderingContext2D {
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser cannot draw pictures.');
  context.imageSmoothingQuality = 'high';
  return context;
}

/**
 * `toBlob` reports a failure by passing null, for example for a canvas without pixels. A type that
 * the browser can't encode becomes PNG, so the blob's type can differ from `type`.
 */
export function encode(canvas: HTMLCanvasElement, type: string, quality: number): Promise<Blob> {
  return new Promise((resolve, reject) =>
    canvas.toBlob(
      (blob) => (blob ? resolve(blob) : reject(new Error('The picture could not be saved.'))),
      type,
      quality,
    ),
  );
}

/** Crops a picture to the given area, without scaling it. */
export function cutOut(source: CanvasImageSource, { x, y, width, height }: Area, type: string): Promise<Blob> {
  const canvas = createCanvas(width, height);
  // Parts of the area outside the picture stay transparent, which JPEG turns into black.
  contextOf(canvas).drawImage(source, x, y, width, height, 0, 0, width, height);
  return encode(canvas, type, 0.92);
}
