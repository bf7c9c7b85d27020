/*
 * Grades a detected pose against the silhouette and returns a status, scores, warnings and
 * measurements. Checks run from the coarsest to the finest, and the first serious failure ends the
 * grading with a reject code and placeholder scores. A pose that survives gets seven component
 * scores, whose weighted sum and warnings decide the status. Coordinates are fractions of the
 * frame with `y` growing downwards, and landmarks are compared with visibility thresholds that are
 * lower for side photos, so `isSide` and the thresholds are passed through most helpers.
 */
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { getGhostGeometry, type GhostGeometry, type GhostSideProfile, pointZoneDistance } from '../ghost/ghostGeometry';
import { type PoseLandmark } from './bodyVisionResult';

export type PoseWarning =
  | 'person_missing'
  | 'multiple_people'
  | 'body_out_of_frame'
  | 'wrong_view'
  | 'near_boundary_landmarks'
  | 'too_close'
  | 'too_far'
  | 'view_ambiguous'
  | 'minor_landmark_weakness';

/**
 * At most one of these is reported: the first check that fails decides.
 */
export type PoseRejectCode =
  | 'body_not_detected'
  | 'multiple_people_detected'
  | 'shoulders_not_visible'
  | 'torso_not_visible'
  | 'legs_or_feet_not_visible'
  | 'unexpected_body_view'
  | 'body_out_of_frame';

export type PoseLandmarkGroup = 'shoulders' | 'arms' | 'hips' | 'knees' | 'ankles' | 'feet';

type PoseComponentScores = {
  personDetection: number;
  bodyBounds: number;
  centering: number;
  scaleFit: number;
  zoneAlignment: number;
  viewConsistency: number;
  lowerBodyCompletion: number;
  /**
   * Repeats `overallScore`.
   */
  overallUsability: number;
};

export type PoseValidationResult = {
  status: 'pass' | 'warn' | 'fail';
  overallScore: number;
  componentScores: PoseComponentScores;
  warnings: PoseWarning[];
  hardRejectCode: PoseRejectCode | null;
  /**
   * Can be `matched` only for a side photo. Front and back photos report `ambiguous` even when
   * there is no `view_ambiguous` warning.
   */
  viewAssessment: 'matched' | 'ambiguous';
  visibleLandmarks: PoseLandmarkGroup[];
  minimumVisibility: number;
  /** The pose assumed to be the member's; null if there is none. */
  primaryPose: PoseLandmark[] | null;
  /**
   * On a reject, the spans and the offset are 0 rather than measured, so they say nothing about
   * the body.
   */
  metrics: {
    bodySpan: number;
    expectedSpan: number;
    shoulderSpan: number;
    hipSpan: number;
    centerOffsetX: number;
    boundaryOverflow: number;
  };
};

export type PoseGradingRequest = {
  view: BodyPhotoView;
  poses?: readonly PoseLandmark[][] | null;
  sideProfile?: GhostSideProfile;
  ghostScale?: number;
};

/** Indexes into the model's list of 33 landmarks. */
export const POSE_LANDMARK_INDEX = {
  leftShoulder: 11,
  rightShoulder: 12,
  leftElbow: 13,
  rightElbow: 14,
  leftWrist: 15,
  rightWrist: 16,
  leftHip: 23,
  rightHip: 24,
  leftKnee: 25,
  rightKnee: 26,
  leftAnkle: 27,
  rightAnkle: 28,
  leftFoot: 31,
  rightFoot: 32,
} as const;

/**
 * The general threshold for front and back photos; side photos mostly use lower ones.
 */
export const POSE_VISIBILITY_THRESHOLD = 0.35;
export const POSE_PAIR_STRONG_VISIBILITY = 0.6;

/**
 * A shorter list is not treated as a person, because the indexes above reach up to 32.
 */
const POSE_LENGTH = 33;

const pairs = { shoulders: [11, 12], hips: [23, 24], knees: [25, 26], ankles: [27, 28], feet: [31, 32] } as const;
type Pair = readonly [number, number];

const groups: Record<PoseLandmarkGroup, readonly number[]> = { ...pairs, arms: [13, 14, 15, 16] };
/**
 * Determines the order of `visibleLandmarks`.
 */
const groupOrder: PoseLandmarkGroup[] = ['shoulders', 'arms', 'hips', 'knees', 'ankles', 'feet'];

/**
 * The order matters: `evaluateZones` pairs these landmarks with its zones by position.
 */
const trunk = [...pairs.shoulders, ...pairs.hips];
/**
 * Leaves out the arms, so raised or spread arms affect neither the measured size nor the distance
 * to the edge.
 */
const outline = [...trunk, ...pairs.knees, ...pairs.ankles, ...pairs.feet];

const rounded = (value: number, decimals: number) => Math.round(value * 10 ** decimals) / 10 ** decimals;
const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

type Pose = readonly PoseLandmark[];

/**
 * A missing landmark counts as invisible.
 */
const visibilityOf = (pose: Pose, index: number) => pose[index]?.visibility ?? 0;
const best = (pose: Pose, indexes: readonly number[]) => Math.max(...indexes.map((index) => visibilityOf(pose, index)));
const weaker = (pose: Pose, pair: Pair) => Math.min(visibilityOf(pose, pair[0]), visibilityOf(pose, pair[1]));
/**
 * Returns the landmarks themselves, in the order of `indexes`, and drops those that are absent or
 * below the threshold. The result can be empty, which callers must handle before taking a mean or
 * a maximum.
 */
const seen = (pose: Pose, indexes: readonly number[], threshold: number) =>
  indexes.flatMap((index) => (pose[index] && pose[index].visibility >= threshold ? pose[index] : []));

/** Grades the people in one camera frame against the silhouette. The result never blocks taking a photo. */
export function validatePoseWithGhost(request: PoseGradingRequest): PoseValidationResult {
  const { view, poses, sideProfile } = request;
  const ghostScale = request.ghostScale ?? 1;
  const geometry = getGhostGeometry({ view, sideProfile, ghostScale });
  const isSide = view === 'side';
  // `threshold` selects landmarks for measuring. `lowThreshold` only decides whether a body part
  // is there at all; the two differ just for side photos.
  const threshold = isSide ? 0.15 : POSE_VISIBILITY_THRESHOLD;
  const lowThreshold = isSide ? 0.12 : POSE_VISIBILITY_THRESHOLD;
  const warnings: PoseWarning[] = [];

  const pose = selectPrimaryPose(poses ?? []);
  // Captures the pose and the geometry, so both must be known by now. Warnings gathered so far are
  // lost unless the caller passes them on.
  const reject = (code: PoseRejectCode, reasons: PoseWarning[]) => failResult(code, reasons, pose, geometry);

  if (!pose) return reject('body_not_detected', ['person_missing']);
  if (hasSecondaryCrediblePerson(poses ?? [], pose)) return reject('multiple_people_detected', ['multiple_people']);

  // The better landmark of each pair is enough here, since from the side one half of the body
  // hides the other.
  const [shoulders, hips] = [best(pose, pairs.shoulders), best(pose, pairs.hips)];
  // From the side, weak shoulders alone are tolerated as long as the hips reach 0.12; the next
  // line then adds a warning instead. With shoulders at 0.05 and hips at 0.3, grading goes on.
  const areShouldersHidden = isSide ? shoulders < 0.08 && hips < 0.12 : shoulders < POSE_VISIBILITY_THRESHOLD;
  if (areShouldersHidden) return reject('shoulders_not_visible', ['body_out_of_frame']);
  if (isSide && shoulders < 0.15) warnings.push('body_out_of_frame');
  if (hips < lowThreshold) return reject('torso_not_visible', ['body_out_of_frame']);
  if (best(pose, pairs.knees) < lowThreshold || best(pose, pairs.feet) < lowThreshold) {
    return reject('legs_or_feet_not_visible', ['body_out_of_frame']);
  }
  // Comes before the measurements because a span is an absolute difference and would look the same
  // for a body that is upside down.
  if (!isUpright(pose, threshold, lowThreshold)) return reject('unexpected_body_view', ['wrong_view']);

  const edge = frameEdge(pose, isSide, lowThreshold);
  if (edge.isOutside) return reject('body_out_of_frame', ['body_out_of_frame']);
  if (edge.isNear) warnings.push('near_boundary_landmarks');

  // May be empty for a side photo whose landmarks lie between 0.12 and 0.15. The span is then 0
  // and the overall score is forced to 0 below.
  const measured = seen(pose, outline, threshold);
  const { bodySpan, centerOffsetX } = extent(measured, geometry.centerX);
  // The upper limit is a fixed share of the frame, while the lower one follows the silhouette:
  // with a minimum span of 0.6, a body below 0.45 is too far away.
  if (bodySpan > 0.95) warnings.push('too_close');
  else if (bodySpan < 0.75 * geometry.expectedBodySpan.min) warnings.push('too_far');

  const turn = assessView(pose, isSide, threshold, ghostScale);
  // Unlike the other rejects, this one keeps earlier warnings, so a hint about the distance can
  // appear together with the one about the view.
  if (turn.isWrong) return reject('unexpected_body_view', [...warnings, 'wrong_view']);
  if (turn.isAmbiguous) warnings.push('view_ambiguous');

  // The checks above were content with one visible landmark per pair. For front and back photos, a
  // single hidden shoulder, hip or foot is noticed here and costs the `pass`, but is no reason to
  // reject.
  const isWeak = isSide
    ? shoulders < 0.12 || hips < 0.12
    : Math.min(weaker(pose, pairs.shoulders), weaker(pose, pairs.hips), weaker(pose, pairs.feet)) <
      POSE_VISIBILITY_THRESHOLD;
  if (isWeak) warnings.push('minor_landmark_weakness');

  const { target } = geometry.expectedBodySpan;
  // Multiplied by 1.2 below, so a mean visibility of about 0.83 already gives full marks, while
  // 0.5 gives 0.6.
  const legs = mean([best(pose, pairs.knees), best(pose, pairs.ankles), best(pose, pairs.feet)]);
  const scores = {
    personDetection: 1,
    bodyBounds: Math.max(0, 1 - 5 * edge.boundaryOverflow),
    centering: Math.max(0, 1 - 3.5 * centerOffsetX),
    scaleFit: Math.max(0, 1 - Math.abs(bodySpan - target) / target),
    zoneAlignment: evaluateZones(pose, geometry),
    viewConsistency: turn.isAmbiguous ? 0.8 : 1,
    lowerBodyCompletion: Math.min(1, 1.2 * legs),
  };
  // The weights add up to 1: six times 0.15, plus 0.1.
  const weighted =
    0.15 * scores.personDetection +
    0.15 * scores.bodyBounds +
    0.15 * scores.centering +
    0.15 * scores.scaleFit +
    0.15 * scores.zoneAlignment +
    0.15 * scores.viewConsistency +
    0.1 * scores.lowerBodyCompletion;
  // Without visible landmarks there is no size or position to grade.
  const overallScore = measured.length === 0 ? 0 : rounded(weighted, 3);

  return {
    status: statusOf(overallScore, warnings),
    overallScore,
    componentScores: roundedScores({ ...scores, overallUsability: overallScore }),
    warnings: [...new Set(warnings)],
    hardRejectCode: null,
    viewAssessment: isSide && !turn.isAmbiguous ? 'matched' : 'ambiguous',
    visibleLandmarks: determineVisibleLandmarks(pose, isSide),
    minimumVisibility: calculateMinimumVisibility(pose, isSide),
    primaryPose: pose,
    metrics: {
      bodySpan,
      expectedSpan: target,
      shoulderSpan: turn.shoulderSpan,
      hipSpan: turn.hipSpan,
      centerOffsetX,
      boundaryOverflow: edge.boundaryOverflow,
    },
  };
}

/**
 * Scores from 0.55 up to 0.8 give `warn` even without warnings, and a score of 0.9 with a warning
 * gives `warn` too.
 */
function statusOf(score: number, warnings: readonly PoseWarning[]): PoseValidationResult['status'] {
  if (score >= 0.8 && warnings.length === 0) return 'pass';
  return score >= 0.55 ? 'warn' : 'fail';
}

const roundedScores = (scores: PoseComponentScores) =>
  Object.fromEntries(Object.entries(scores).map(([name, score]) => [name, rounded(score, 3)])) as PoseComponentScores;

/**
 * Takes the first complete pose in the model's order, not the largest or the most central one.
 */
const selectPrimaryPose = (poses: readonly PoseLandmark[][]): PoseLandmark[] | null =>
  poses.find((pose) => pose.length >= POSE_LENGTH) ?? null;

/**
 * The model can find one person twice, so another pose counts only if its torso is more than 0.2
 * of the frame's width away and at least 10 of its landmarks are visible. `primary` must come from
 * `poses` itself, since it is excluded by identity.
 */
function hasSecondaryCrediblePerson(poses: readonly PoseLandmark[][], primary: PoseLandmark[]): boolean {
  const center = torsoCenter(primary);
  return poses.some(
    (pose) =>
      pose !== primary &&
      pose.length >= POSE_LENGTH &&
      Math.abs(torsoCenter(pose) - center) > 0.2 &&
      pose.filter(({ visibility }) => visibility >= POSE_VISIBILITY_THRESHOLD).length >= 10,
  );
}

function torsoCenter(pose: Pose): number {
  const points = seen(pose, trunk, 0.2);
  // Falls back to the middle of the frame. The mean of no points would be NaN, and every
  // comparison with it is false, so a second person would go unnoticed.
  return points.length === 0 ? 0.5 : mean(points.map(({ x }) => x));
}

function isUpright(pose: Pose, threshold: number, lowThreshold: number): boolean {
  const heights = [
    seen(pose, pairs.shoulders, threshold),
    seen(pose, pairs.hips, lowThreshold),
    seen(pose, pairs.ankles, lowThreshold),
  ];
  // If any of the three heights is unknown there is nothing to compare, and the pose gets the
  // benefit of the doubt.
  if (heights.some((points) => points.length === 0)) return true;
  const [shoulders, hips, ankles] = heights.map((points) => mean(points.map(({ y }) => y))) as [number, number, number];
  return shoulders < hips && hips < ankles;
}

/** How close the body is to the edges of the frame, or how far beyond them. */
function frameEdge(pose: Pose, isSide: boolean, threshold: number) {
  let [boundaryOverflow, isOutside, isNear] = [0, false, false];
  for (const index of outline) {
    const [point] = seen(pose, [index], threshold);
    // Landmarks that aren't visible enough are skipped, because their position would be a guess by
    // the model.
    if (!point) continue;
    const { x, y } = point;
    // 0 inside the frame, otherwise the distance beyond the nearest edge crossed, such as 0.02 for
    // an `x` of 1.02.
    const overflow = Math.max(0, -x, x - 1, -y, y - 1);
    // An overflow of 0.02 puts a shoulder or hip outside, but a knee, ankle or foot merely near
    // the edge. For side photos the limit is 0.08 for all of them.
    const facingLimit = trunk.includes(index as (typeof trunk)[number]) ? 0.015 : 0.035;
    boundaryOverflow = Math.max(boundaryOverflow, overflow);
    if (overflow > (isSide ? 0.08 : facingLimit)) isOutside = true;
    // Being near the upper edge is fine: the head is cropped off anyway.
    else if (overflow > 0 || x < 0.02 || x > 0.98 || y > 0.98) isNear = true;
  }
  return { boundaryOverflow, isOutside, isNear };
}

function extent(points: readonly PoseLandmark[], centerX: number) {
  // An offset of 0.5 brings the centring score down to 0. Without this case the minimum and
  // maximum of nothing would be infinite.
  if (points.length === 0) return { bodySpan: 0, centerOffsetX: 0.5 };
  const [across, down] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  return {
    bodySpan: Math.max(...down) - Math.min(...down),
    centerOffsetX: Math.abs((Math.min(...across) + Math.max(...across)) / 2 - centerX),
  };
}

/**
 * Checks whether the member stands sideways for a side photo, and not sideways for any other. From the side, shoulders
 * and hips look narrow.
 */
function assessView(pose: Pose, isSide: boolean, threshold: number, ghostScale: number) {
  // A width needs both landmarks of the pair. Otherwise it is set to 0.04, which at scale 1 counts
  // as slim for a side photo and as ambiguous for a front or back one.
  const span = (pair: Pair) => {
    const [left, right] = [pose[pair[0]], pose[pair[1]]];
    const areSeen = seen(pose, pair, threshold).length === 2;
    return { areSeen, width: areSeen ? Math.abs(left!.x - right!.x) : 0.04 };
  };
  const [shoulders, hips] = [span(pairs.shoulders), span(pairs.hips)];
  const isNarrow = ({ areSeen, width }: typeof shoulders) => !areSeen || width < 0.06 * ghostScale;
  // Needs all four landmarks. At scale 1, shoulders 0.24 wide with hips 0.16 wide are facing the
  // camera, but a hidden hip leaves that undecided.
  const isFacing =
    shoulders.areSeen && hips.areSeen && shoulders.width >= 0.2 * ghostScale && hips.width >= 0.12 * ghostScale;
  // Between clearly right and clearly wrong lies a band that only warns: at scale 1, shoulders
  // 0.16 wide are ambiguous for a side photo, and shoulders 0.1 wide are ambiguous for the other
  // views.
  return {
    shoulderSpan: shoulders.width,
    hipSpan: hips.width,
    isWrong: isSide ? isFacing : isNarrow(shoulders) && isNarrow(hips),
    isAmbiguous: isSide ? shoulders.width > 0.14 * ghostScale : shoulders.width < 0.12 * ghostScale,
  };
}

function evaluateZones(pose: Pose, { view, zones }: GhostGeometry): number {
  // Must stay in step with `points` below, as each landmark is matched with the zone at the same
  // position. From the side, left and right share one zone.
  const targets =
    view === 'side'
      ? [zones.shoulders, zones.shoulders, zones.hips, zones.hips, zones.knees, zones.knees, zones.ankles, zones.ankles]
      : [
          zones.leftShoulder,
          zones.rightShoulder,
          zones.leftHip,
          zones.rightHip,
          zones.leftKnee,
          zones.rightKnee,
          zones.leftAnkle,
          zones.rightAnkle,
        ];
  const points = [...trunk, ...pairs.knees, ...pairs.ankles];
  // A landmark loses 4 points per unit of distance from its zone: 0.1 away gives 0.6, and from
  // 0.25 on it gives 0. The stricter threshold of 0.35 applies to side photos too.
  const scores = points.flatMap((index, position) =>
    seen(pose, [index], POSE_VISIBILITY_THRESHOLD).map((point) =>
      Math.max(0, 1 - 4 * pointZoneDistance(point, targets[position]!)),
    ),
  );
  // With nothing to compare, the score is a mild 0.8 instead of a mean of nothing, which would be
  // NaN.
  return scores.length === 0 ? 0.8 : mean(scores);
}

function determineVisibleLandmarks(pose: Pose, isSide: boolean): PoseLandmarkGroup[] {
  // For side photos this is lower than the thresholds used for grading, so a group can be listed
  // here although the pose was rejected for it.
  const threshold = isSide ? 0.1 : POSE_VISIBILITY_THRESHOLD;
  return groupOrder.filter((group) => best(pose, groups[group]) >= threshold);
}

/**
 * Returns the value of the weakest pair. In front and back photos, a pair whose better landmark
 * reaches 0.6 counts as 0.8 of it, so 0.9 next to 0.2 gives 0.72. Below that, the weaker landmark
 * decides: 0.5 next to 0.4 gives 0.4. Side photos use the better landmark of hips, knees and
 * ankles.
 */
function calculateMinimumVisibility(pose: Pose, isSide: boolean): number {
  const { hips, knees, ankles } = pairs;
  const visibilities = isSide
    ? [hips, knees, ankles].map((pair) => best(pose, pair))
    : Object.values(pairs).map((pair) =>
        best(pose, pair) >= POSE_PAIR_STRONG_VISIBILITY ? 0.8 * best(pose, pair) : weaker(pose, pair),
      );
  return rounded(Math.min(...visibilities), 4);
}

function failResult(
  code: PoseRejectCode,
  warnings: PoseWarning[],
  pose: PoseLandmark[] | null,
  { view, expectedBodySpan }: GhostGeometry,
): PoseValidationResult {
  // Several people count as a failed detection too, since it's unclear who is meant.
  const hasNobody = code === 'body_not_detected' || code === 'multiple_people_detected';
  // The part that caused the reject scores 0, where it has a score of its own. The 0.5 values are
  // neutral placeholders for parts that weren't graded.
  return {
    status: 'fail',
    overallScore: 0,
    componentScores: {
      personDetection: hasNobody ? 0 : 1,
      bodyBounds: code === 'body_out_of_frame' ? 0 : 0.5,
      centering: 0.5,
      scaleFit: 0.5,
      zoneAlignment: 0.5,
      viewConsistency: code === 'unexpected_body_view' ? 0 : 0.5,
      lowerBodyCompletion: code === 'legs_or_feet_not_visible' ? 0 : 0.5,
      overallUsability: 0,
    },
    warnings: [...new Set(warnings)],
    hardRejectCode: code,
    viewAssessment: 'ambiguous',
    visibleLandmarks: pose ? determineVisibleLandmarks(pose, view === 'side') : [],
    minimumVisibility: 0,
    primaryPose: pose,
    metrics: {
      bodySpan: 0,
      expectedSpan: expectedBodySpan.target,
      shoulderSpan: 0,
      hipSpan: 0,
      centerOffsetX: 0,
      boundaryOverflow: code === 'body_out_of_frame' ? 0.2 : 0,
    },
  };
}
