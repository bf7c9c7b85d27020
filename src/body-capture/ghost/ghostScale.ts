/**
 * Limits the silhouette's scale and its steps, and holds the limits and the step for the photo's
 * scale.
 */
export const GHOST_SCALE_MIN = 0.75;
export const GHOST_SCALE_MAX = 1.15;
export const GHOST_SCALE_STEP = 0.05;

export const PHOTO_SCALE_MIN = 0.75;
export const PHOTO_SCALE_MAX = 2.5;
export const PHOTO_SCALE_STEP = 0.1;

const clamp = (scale: number) => Math.min(GHOST_SCALE_MAX, Math.max(GHOST_SCALE_MIN, scale));

/** An invalid scale becomes 1, the silhouette's normal size. */
export const clampGhostScale = (scale: number): number => (Number.isFinite(scale) ? clamp(scale) : 1);

/**
 * Rounding to hundredths removes floating-point residue before clamping: 1.1 + 0.05 gives 1.15.
 */
export const stepGhostScale = (scale: number, step: number): number => clamp(Math.round((scale + step) * 100) / 100);
