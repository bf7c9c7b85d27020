import { type GhostPoint, type GhostSize } from '../ghost/ghostGeometry';
import { PHOTO_SCALE_MAX, PHOTO_SCALE_MIN } from '../ghost/ghostScale';

/** How a photo is moved, zoomed and rotated on the stage. By default, the photo is centred and fully visible. */
export type GhostPhotoTransform = {
  /** Fractions of the stage's width and height. */
  translateX: number;
  translateY: number;
  scale: number;
  /** Clockwise, in degrees. */
  rotation: number;
};

export const GHOST_EDITOR_DEFAULT_TRANSFORM: GhostPhotoTransform = {
  scale: 1,
  translateX: 0,
  translateY: 0,
  rotation: 0,
};

/** How far a photo may be moved and still count as well framed, as a fraction of the stage. */
export const GHOST_EDITOR_TOLERANCE = 0.15;

const held = (value: number, min: number, max: number) =>
  Math.min(max, Math.max(min, Number.isFinite(value) ? value : 0));

export const clampGhostPhotoTransform = (transform: Partial<GhostPhotoTransform>): GhostPhotoTransform => ({
  translateX: held(transform.translateX!, -0.5, 0.5),
  translateY: held(transform.translateY!, -0.5, 0.5),
  scale: held(transform.scale!, PHOTO_SCALE_MIN, PHOTO_SCALE_MAX),
  rotation: held(transform.rotation!, -180, 180),
});

export function isGhostFramingWithinTolerance(
  { translateX, translateY }: Pick<GhostPhotoTransform, 'translateX' | 'translateY'>,
  tolerance = GHOST_EDITOR_TOLERANCE,
): boolean {
  return Math.max(Math.abs(translateX), Math.abs(translateY)) <= held(tolerance, 0, 1);
}

const length = (value: number) => (Number.isFinite(value) && value > 0 ? value : 1);
const measurable = ({ width, height }: GhostSize): GhostSize => ({ width: length(width), height: length(height) });

/** Moves the photo with one finger; `movement` is in points, from where the finger touched down. */
export function applyGhostPhotoDrag(
  origin: GhostPhotoTransform,
  movement: GhostPoint,
  stage: GhostSize,
): GhostPhotoTransform {
  const { width, height } = measurable(stage);
  return clampGhostPhotoTransform({
    ...origin,
    translateX: origin.translateX + movement.x / width,
    translateY: origin.translateY + movement.y / height,
  });
}

export type GhostPhotoPinchGesture = {
  /** Angle of the line from the first finger to the second, in radians. */
  initialAngle: number;
  initialCenter: GhostPoint;
  initialDistance: number;
  initialTransform: GhostPhotoTransform;
  stage: GhostSize;
};

type Touches = readonly [GhostPoint, GhostPoint];

const between = ([one, other]: Touches) => ({
  angle: Math.atan2(other.y - one.y, other.x - one.x),
  center: { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 },
  distance: Math.hypot(other.x - one.x, other.y - one.y),
});

export function createGhostPhotoPinchGesture(
  touches: Touches,
  transform: GhostPhotoTransform,
  stage: GhostSize,
): GhostPhotoPinchGesture {
  const { angle, center, distance } = between(touches);
  return {
    initialAngle: angle,
    initialCenter: center,
    initialDistance: distance,
    initialTransform: clampGhostPhotoTransform(transform),
    stage: measurable(stage),
  };
}

/** Zooms, rotates and moves the photo with two fingers. */
export function applyGhostPhotoPinchGesture(gesture: GhostPhotoPinchGesture, touches: Touches): GhostPhotoTransform {
  const { initialAngle, initialCenter, initialDistance, initialTransform: initial, stage } = gesture;
  const { angle, center, distance } = between(touches);
  let turn = angle - initialAngle;
  // Rotates the shorter way round.
  if (turn > Math.PI) turn -= 2 * Math.PI;
  if (turn < -Math.PI) turn += 2 * Math.PI;
  return clampGhostPhotoTransform({
    translateX: initial.translateX + (center.x - initialCenter.x) / stage.width,
    translateY: initial.translateY + (center.y - initialCenter.y) / stage.height,
    scale: initial.scale * (initialDistance === 0 ? 1 : distance / initialDistance),
    rotation: initial.rotation + (turn * 180) / Math.PI,
  });
}
