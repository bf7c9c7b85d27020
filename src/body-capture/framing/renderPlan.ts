import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { ghostPrivacyLineGeometry, type GhostVariant, privacyCropSourceYForView } from '../ghost/ghostGeometry';
import { clampGhostPhotoTransform, type GhostPhotoTransform } from './photoTransform';

/** The size of the rendered stage in pixels, before the crop. Its aspect ratio is that of the stage on screen. */
export const GHOST_EDITOR_OUTPUT = { width: 1200, height: 1800 };

export type GhostPhotoRenderPlan = {
  canvasWidth: number;
  canvasHeight: number;
  sourceWidth: number;
  sourceHeight: number;
  /** The scale at which the whole photo fits into the output. */
  baseScale: number;
  sourceCropY: number;
  /** Pixel rows above the privacy line; negative if the line is above the frame. */
  privacyCutPixels: number;
  privacyLineDisplayY: number;
  /** The position of the photo's centre on the canvas, its rotation and its scale. */
  draw: { translateX: number; translateY: number; rotationRadians: number; scale: number };
};

/** Computes how to draw the photo as it is framed on the stage, without the part above the privacy line. */
export function createGhostPhotoRenderPlan(
  width: number,
  height: number,
  transform: GhostPhotoTransform,
  view: BodyPhotoView = 'front',
  ghostScale = 1,
  variant: GhostVariant = 'male',
): GhostPhotoRenderPlan {
  if (width <= 0 || height <= 0) throw new Error('Ghost photo source dimensions must be positive');
  const frame = GHOST_EDITOR_OUTPUT;
  const baseScale = Math.min(frame.width / width, frame.height / height);
  const { translateX, translateY, scale, rotation } = clampGhostPhotoTransform(transform);
  const line = ghostPrivacyLineGeometry(view, ghostScale, false, variant).anchor.y;
  const privacyCutPixels = Math.round(line * frame.height);
  return {
    canvasWidth: frame.width,
    canvasHeight: Math.max(1, frame.height - privacyCutPixels),
    sourceWidth: width,
    sourceHeight: height,
    baseScale,
    sourceCropY: Math.round(privacyCropSourceYForView(view, ghostScale, frame, { width, height }, variant)),
    privacyCutPixels,
    privacyLineDisplayY: privacyCutPixels,
    draw: {
      translateX: frame.width / 2 + translateX * frame.width,
      translateY: frame.height / 2 - privacyCutPixels + translateY * frame.height,
      rotationRadians: (rotation * Math.PI) / 180,
      scale: baseScale * scale,
    },
  };
}

/** Whether the privacy line cuts off more than a corner of the photo. */
export function cutsThePhoto({ draw, sourceWidth, sourceHeight }: GhostPhotoRenderPlan): boolean {
  const { rotationRadians, scale, translateY } = draw;
  const upright = (sourceHeight / 2) * Math.abs(Math.cos(rotationRadians));
  const lying = (sourceWidth / 2) * Math.abs(Math.sin(rotationRadians));
  return translateY - Math.max(upright, lying) * scale <= -1;
}
