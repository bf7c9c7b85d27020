export const GHOST_SCALE_MIN = 0.75;
export const GHOST_SCALE_MAX = 1.15;
export const GHOST_SCALE_STEP = 0.05;

export const PHOTO_SCALE_MIN = 0.75;
export const PHOTO_SCALE_MAX = 2.5;
export const PHOTO_SCALE_STEP = 0.1;

const clamp = (scale: number) => Math.min(GHOST_SCALE_MAX, Math.max(GHOST_SCALE_MIN, scale));

/** The silhouette's size relative to its calibrated one; 1 if `scale` isn't finite. */
export const clampGhostScale = (scale: number): number => (Number.isFinite(scale) ? clamp(scale) : 1);

/** Steps and rounds to hundredths; a step of 0 only rounds. */
export const stepGhostScale = (scale: number, step: number): number => clamp(Math.round((scale + step) * 100) / 100);
