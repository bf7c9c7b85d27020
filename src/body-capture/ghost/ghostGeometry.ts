import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { clampGhostScale } from './ghostScale';

/**
 * The silhouette that shows a member where to stand. All coordinates are fractions of the frame, from 0 at the top left
 * to 1 at the bottom right, and everything scales about the centre.
 */

export type GhostPoint = { x: number; y: number };
export type GhostSize = { width: number; height: number };
export type GhostZone = { minX: number; maxX: number; minY: number; maxY: number };

/** Nothing above this line leaves the phone. */
export type GhostPrivacyLine = { anchor: GhostPoint; start: GhostPoint; end: GhostPoint };

/**
 * Fits a silhouette's image to its frame: scales it about its centre, then moves it by a fraction of the height. A
 * negative fraction moves it up.
 */
export type GhostAssetCalibration = { scale: number; translateYRatio: number };

export type GhostSideProfile = 'right' | 'left';
/** "neutral" has the images and the calibration of "male". */
export type GhostVariant = 'male' | 'female' | 'neutral';

type ZoneName =
  | 'shoulders'
  | 'leftShoulder'
  | 'rightShoulder'
  | 'hips'
  | 'leftHip'
  | 'rightHip'
  | 'knees'
  | 'leftKnee'
  | 'rightKnee'
  | 'ankles'
  | 'leftAnkle'
  | 'rightAnkle'
  | 'feet'
  | 'leftFoot'
  | 'rightFoot';

export type GhostZones = Record<ZoneName, GhostZone>;

export type GhostGeometry = {
  view: BodyPhotoView;
  sideProfile: GhostSideProfile;
  variant: GhostVariant;
  ghostScale: number;
  mirrored: boolean;
  centerX: number;
  bodyBounds: GhostZone;
  /** From the shoulders to the feet. */
  expectedBodySpan: { min: number; target: number; max: number };
  zones: GhostZones;
  privacyLine: GhostPrivacyLine;
  /** Only for the side view. */
  sideVisibleChain?: Record<'shoulder' | 'hip' | 'knee' | 'ankle' | 'foot', GhostZone>;
};

const zone = (minX: number, maxX: number, minY: number, maxY: number): GhostZone => ({ minX, maxX, minY, maxY });

const facingZones: GhostZones = {
  shoulders: zone(0.25, 0.75, 0.12, 0.3),
  leftShoulder: zone(0.25, 0.52, 0.12, 0.3),
  rightShoulder: zone(0.48, 0.75, 0.12, 0.3),
  hips: zone(0.28, 0.72, 0.4, 0.6),
  leftHip: zone(0.28, 0.52, 0.4, 0.6),
  rightHip: zone(0.48, 0.72, 0.4, 0.6),
  knees: zone(0.3, 0.7, 0.58, 0.78),
  leftKnee: zone(0.3, 0.52, 0.58, 0.78),
  rightKnee: zone(0.48, 0.7, 0.58, 0.78),
  ankles: zone(0.28, 0.72, 0.78, 0.97),
  leftAnkle: zone(0.28, 0.52, 0.78, 0.97),
  rightAnkle: zone(0.48, 0.72, 0.78, 0.97),
  feet: zone(0.24, 0.76, 0.82, 1),
  leftFoot: zone(0.24, 0.54, 0.82, 1),
  rightFoot: zone(0.46, 0.76, 0.82, 1),
};

/** Seen from the side, left and right share one zone. */
const sideParts = {
  shoulder: zone(0.25, 0.75, 0.07, 0.35),
  hip: zone(0.28, 0.72, 0.38, 0.62),
  knee: zone(0.28, 0.72, 0.55, 0.8),
  ankle: zone(0.26, 0.74, 0.75, 0.98),
  foot: zone(0.24, 0.76, 0.8, 1),
};

const sideZones: GhostZones = {
  shoulders: sideParts.shoulder,
  leftShoulder: sideParts.shoulder,
  rightShoulder: sideParts.shoulder,
  hips: sideParts.hip,
  leftHip: sideParts.hip,
  rightHip: sideParts.hip,
  knees: sideParts.knee,
  leftKnee: sideParts.knee,
  rightKnee: sideParts.knee,
  ankles: sideParts.ankle,
  leftAnkle: sideParts.ankle,
  rightAnkle: sideParts.ankle,
  feet: sideParts.foot,
  leftFoot: sideParts.foot,
  rightFoot: sideParts.foot,
};

const facing = { bodyBounds: zone(0.15, 0.85, 0.14, 0.99), zones: facingZones };
const side = { bodyBounds: zone(0.18, 0.82, 0.07, 0.99), zones: sideZones };

/** `visibleTop` is where the figure begins, as a fraction of its image's height. The privacy line runs there. */
type Calibration = GhostAssetCalibration & { visibleTop: number };

const calibrations: Record<'male' | 'female', Record<BodyPhotoView, Calibration>> = {
  male: {
    front: { scale: 0.87, translateYRatio: -0.071, visibleTop: 0.121875 },
    side: { scale: 0.88, translateYRatio: -0.063, visibleTop: 0.121875 },
    back: { scale: 0.91, translateYRatio: -0.103, visibleTop: 0.08125 },
  },
  female: {
    front: { scale: 0.78, translateYRatio: -0.027, visibleTop: 0.034375 },
    side: { scale: 0.83, translateYRatio: -0.025, visibleTop: 0.06015625 },
    back: { scale: 0.94, translateYRatio: -0.11, visibleTop: 0.109375 },
  },
};

const calibrationOf = (view: BodyPhotoView, variant?: string | null) =>
  calibrations[variant === 'female' ? 'female' : 'male'][view];

export function ghostAssetCalibrationForView(view: BodyPhotoView, variant?: GhostVariant): GhostAssetCalibration {
  const { scale, translateYRatio } = calibrationOf(view, variant);
  return { scale, translateYRatio };
}

export const ghostAssetVisibleTopRatioForView = (view: BodyPhotoView, variant?: GhostVariant): number =>
  calibrationOf(view, variant).visibleTop;

/** The privacy line's vertical position in the frame at a ghost scale of 1. */
export function ghostPrivacyCutRatioForView(view: BodyPhotoView, variant?: GhostVariant): number {
  const { scale, translateYRatio, visibleTop } = calibrationOf(view, variant);
  return Math.round((0.5 + (visibleTop - 0.5) * scale + translateYRatio) * 1e12) / 1e12;
}

export const GHOST_PRIVACY_CUT_RATIO = ghostPrivacyCutRatioForView('front');
export const GHOST_SIDE_PRIVACY_CUT_RATIO = ghostPrivacyCutRatioForView('side');
export const GHOST_BACK_PRIVACY_CUT_RATIO = ghostPrivacyCutRatioForView('back');

export function transformGhostPoint({ x, y }: GhostPoint, ghostScale: number, mirrored = false): GhostPoint {
  const scale = clampGhostScale(ghostScale);
  const scaledX = 0.5 + (x - 0.5) * scale;
  return { x: mirrored ? 1 - scaledX : scaledX, y: 0.5 + (y - 0.5) * scale };
}

export function transformGhostZone(zone: GhostZone, ghostScale: number, mirrored = false): GhostZone {
  const one = transformGhostPoint({ x: zone.minX, y: zone.minY }, ghostScale, mirrored);
  const other = transformGhostPoint({ x: zone.maxX, y: zone.maxY }, ghostScale, mirrored);
  return {
    minX: Math.min(one.x, other.x),
    maxX: Math.max(one.x, other.x),
    minY: Math.min(one.y, other.y),
    maxY: Math.max(one.y, other.y),
  };
}

export function ghostPrivacyLineGeometry(
  view: BodyPhotoView,
  ghostScale = 1,
  mirrored = false,
  variant?: GhostVariant,
): GhostPrivacyLine {
  const y = ghostPrivacyCutRatioForView(view, variant);
  const pointAt = (x: number) => transformGhostPoint({ x, y }, ghostScale, mirrored);
  // `start` is the left end, mirrored or not.
  const [start, end] = mirrored ? [pointAt(1), pointAt(0)] : [pointAt(0), pointAt(1)];
  return { anchor: pointAt(0.5), start, end };
}

type GhostGeometryRequest = {
  view: BodyPhotoView;
  sideProfile?: GhostSideProfile | null;
  variant?: GhostVariant | null;
  ghostScale?: number | null;
};

/** Where each part of the body should be, with the silhouette scaled and mirrored as requested. */
export function getGhostGeometry(request: GhostGeometryRequest): GhostGeometry {
  const { view } = request;
  const sideProfile = request.sideProfile ?? 'right';
  const variant = request.variant ?? 'male';
  const ghostScale = clampGhostScale(request.ghostScale ?? 1);
  const mirrored = view === 'side' && sideProfile === 'left';
  const moved = (zone: GhostZone) => transformGhostZone(zone, ghostScale, mirrored);
  const calibration = view === 'side' ? side : facing;
  const zones = Object.fromEntries(
    Object.entries(calibration.zones).map(([name, zone]) => [name, moved(zone)]),
  ) as GhostZones;
  const target = 0.75 * ghostScale;
  return {
    view,
    sideProfile,
    variant,
    ghostScale,
    mirrored,
    centerX: 0.5,
    bodyBounds: moved(calibration.bodyBounds),
    expectedBodySpan: { min: 0.75 * target, target, max: 1.25 * target },
    zones,
    privacyLine: ghostPrivacyLineGeometry(view, ghostScale, mirrored, variant),
    ...(view === 'side' && {
      sideVisibleChain: {
        shoulder: zones.shoulders,
        hip: zones.hips,
        knee: zones.knees,
        ankle: zones.ankles,
        foot: zones.feet,
      },
    }),
  };
}

export const isPointInZone = ({ x, y }: GhostPoint, { minX, maxX, minY, maxY }: GhostZone, tolerance = 0): boolean =>
  x >= minX - tolerance && x <= maxX + tolerance && y >= minY - tolerance && y <= maxY + tolerance;

export const pointZoneDistance = ({ x, y }: GhostPoint, { minX, maxX, minY, maxY }: GhostZone): number =>
  Math.hypot(Math.max(0, minX - x, x - maxX), Math.max(0, minY - y, y - maxY));

/** The position and size of an image that `resizeMode="contain"` fits into its container. */
export function containImageRect(container: GhostSize, image: GhostSize): GhostPoint & GhostSize {
  if (Math.min(container.width, container.height, image.width, image.height) <= 0) {
    throw new Error('Ghost image dimensions must be positive');
  }
  const scale = Math.min(container.width / image.width, container.height / image.height);
  const [width, height] = [image.width * scale, image.height * scale];
  return { x: (container.width - width) / 2, y: (container.height - height) / 2, width, height };
}

/** The pixel row of the privacy line in a photo that the member hasn't moved, zoomed or rotated. */
export function privacyCropSourceYForView(
  view: BodyPhotoView,
  ghostScale: number,
  frame: GhostSize,
  source: GhostSize,
  variant?: GhostVariant,
): number {
  const fitted = containImageRect(frame, source);
  const line = ghostPrivacyLineGeometry(view, ghostScale, false, variant).anchor.y * frame.height;
  const row = ((line - fitted.y) / fitted.height) * source.height;
  return Number.isFinite(row) ? Math.min(source.height, Math.max(0, row)) : 0;
}
