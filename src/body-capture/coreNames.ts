// Re-exported by `@/core`.
export {
  clampGhostPhotoTransform,
  GHOST_EDITOR_DEFAULT_TRANSFORM,
  GHOST_EDITOR_TOLERANCE,
  isGhostFramingWithinTolerance,
} from './framing/photoTransform';
export { createGhostPhotoRenderPlan, GHOST_EDITOR_OUTPUT } from './framing/renderPlan';
export {
  containImageRect,
  getGhostGeometry,
  GHOST_BACK_PRIVACY_CUT_RATIO,
  GHOST_PRIVACY_CUT_RATIO,
  GHOST_SIDE_PRIVACY_CUT_RATIO,
  ghostAssetCalibrationForView,
  ghostAssetVisibleTopRatioForView,
  ghostPrivacyCutRatioForView,
  ghostPrivacyLineGeometry,
  isPointInZone,
  pointZoneDistance,
  privacyCropSourceYForView,
  transformGhostPoint,
  transformGhostZone,
} from './ghost/ghostGeometry';
export {
  clampGhostScale,
  GHOST_SCALE_MAX,
  GHOST_SCALE_MIN,
  GHOST_SCALE_STEP,
  PHOTO_SCALE_MAX,
  PHOTO_SCALE_MIN,
  PHOTO_SCALE_STEP,
  stepGhostScale,
} from './ghost/ghostScale';
export { normalizeBodySegmentationMask } from './vision/bodyVisionResult';
export { validatePoseWithGhost } from './vision/poseGrading';

// Unused in the app, but part of the public names of `@/core`.
export { BODY_PHOTO_VIEWS } from './session/captureDraft';
export { POSE_LANDMARK_INDEX } from './vision/poseGrading';
