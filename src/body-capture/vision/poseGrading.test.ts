/*
 * Grades synthetic bodies and checks the result together with the live hints derived from it. Each
 * body is a full list of 33 landmarks built from a few named points, which a test then shifts,
 * hides or moves one by one. Most numbers sit just beside a threshold of the grading, so a changed
 * threshold shows up here.
 */
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import { type PoseLandmark } from './bodyVisionResult';
import { liveWarningsFromValidation } from './liveWarnings';
import { validatePoseWithGhost } from './poseGrading';

type Point = [x: number, y: number];
/**
 * `only` overrides single landmarks by index and is applied last, so it wins over `visibility` and
 * `shiftX`.
 */
type Change = { visibility?: number; shiftX?: number; only?: Record<number, Partial<PoseLandmark>> };

/** A person who faces the camera and fills the silhouette. */
const facing: Record<number, Point> = {
  11: [0.38, 0.2],
  12: [0.62, 0.2],
  13: [0.3, 0.35],
  14: [0.7, 0.35],
  15: [0.3, 0.45],
  16: [0.7, 0.45],
  23: [0.42, 0.5],
  24: [0.58, 0.5],
  25: [0.42, 0.68],
  26: [0.58, 0.68],
  27: [0.42, 0.88],
  28: [0.58, 0.88],
  31: [0.4, 0.95],
  32: [0.6, 0.95],
};

/** The same body from the side. */
const sideways: Record<number, Point> = Object.fromEntries(
  Object.entries(facing).map(([index, [x, y]]) => [index, [0.5 + (x - 0.5) * 0.1, y]]),
);

const body = (points: Record<number, Point>, { visibility = 0.9, shiftX = 0, only = {} }: Change = {}) =>
  Array.from({ length: 33 }, (_, index): PoseLandmark => {
    // Landmarks without a point of their own land at the top centre. They still count as visible,
    // which matters for the check for a second person, where at least 10 visible landmarks are
    // needed.
    const [x, y] = points[index] ?? [0.5, 0.1];
    return { x: x + shiftX, y, z: 0, visibility, ...only[index] };
  });

/**
 * Neither `sideProfile` nor `ghostScale` is given, so the silhouette has scale 1.
 */
const grade = (view: BodyPhotoView, ...poses: PoseLandmark[][]) => validatePoseWithGhost({ view, poses });

// The expected minimum visibility is 0.8 × 0.9 = 0.72, since each pair has a strongly visible
// landmark. A shift of 0.1 costs 3.5 × 0.1 of the centring score, which leaves 0.65.
test('a body inside the silhouette passes, and one beside it gets a lower centring score', () => {
  expect(grade('front', body(facing))).toMatchObject({
    status: 'pass',
    overallScore: 1,
    warnings: [],
    hardRejectCode: null,
    minimumVisibility: 0.72,
    visibleLandmarks: ['shoulders', 'arms', 'hips', 'knees', 'ankles', 'feet'],
  });
  expect(grade('front', body(facing, { shiftX: 0.1 })).componentScores.centering).toBe(0.65);
  expect(grade('side', body(sideways))).toMatchObject({ status: 'pass', viewAssessment: 'matched' });
});

/**
 * Mirrors only the heights: shoulders end up at 0.8, hips at 0.5 and ankles at 0.12.
 */
const upsideDown = Object.fromEntries(Object.entries(facing).map(([index, [x, y]]) => [index, [x, 1 - y] as Point]));
/**
 * Shrinks only the heights, from a span of 0.75 to 0.36. The shoulders stay 0.24 wide, so the view
 * still counts as facing and size is the one thing wrong.
 */
const far = Object.fromEntries(
  Object.entries(facing).map(([index, [x, y]]) => [index, [x, 0.5 + (y - 0.5) * 0.48] as Point]),
);
/**
 * 0.1 is below the threshold of 0.35 that applies to front and back photos.
 */
const hidden = (...indexes: number[]) => ({
  only: Object.fromEntries(indexes.map((index) => [index, { visibility: 0.1 }])),
});

// A shift of 0.3 puts the torso centres more than 0.2 apart and counts as another person, while
// 0.1 counts as the same one. The body larger than the frame spans 0.97, above the limit of 0.95,
// but its feet stay above 0.98, where nearness to the edge begins.
test.each([
  { name: 'nobody', view: 'front', poses: [], reject: 'body_not_detected', hints: ['person_missing'] },
  {
    name: 'an incomplete list of points',
    view: 'front',
    poses: [body(facing).slice(0, 20)],
    reject: 'body_not_detected',
    hints: ['person_missing'],
  },
  {
    name: 'a second person',
    view: 'front',
    poses: [body(facing), body(facing, { shiftX: 0.3 })],
    reject: 'multiple_people_detected',
    hints: ['multiple_people'],
  },
  {
    name: 'the same person found twice',
    view: 'front',
    poses: [body(facing), body(facing, { shiftX: 0.1 })],
    reject: null,
    hints: [],
  },
  {
    name: 'hidden legs',
    view: 'front',
    poses: [body(facing, hidden(25, 26))],
    reject: 'legs_or_feet_not_visible',
    hints: ['body_out_of_frame'],
  },
  {
    name: 'somebody upside down',
    view: 'front',
    poses: [body(upsideDown)],
    reject: 'unexpected_body_view',
    hints: ['wrong_view'],
  },
  {
    name: 'a body from the side',
    view: 'back',
    poses: [body(sideways)],
    reject: 'unexpected_body_view',
    hints: ['wrong_view'],
  },
  {
    name: 'a body that faces the camera',
    view: 'side',
    poses: [body(facing)],
    reject: 'unexpected_body_view',
    hints: ['wrong_view'],
  },
  { name: 'a small body', view: 'front', poses: [body(far)], reject: null, hints: ['too_far'] },
  {
    name: 'a body larger than the frame',
    view: 'front',
    poses: [body(facing, { only: { 11: { y: 0 }, 12: { y: 0 }, 31: { y: 0.97 }, 32: { y: 0.97 } } })],
    reject: null,
    hints: ['too_close'],
  },
] as const)('the $view view gives the hints $hints for $name', ({ view, poses, reject, hints }) => {
  const result = grade(view, ...poses);
  expect(result.hardRejectCode).toBe(reject);
  expect(liveWarningsFromValidation(result)).toEqual(hints);
});

// A `y` of 0.99 is still inside the frame but past 0.98. Any warning rules out `pass`, whatever
// the score.
test('a foot near the edge of the frame gives a warning despite a high score', () => {
  const result = grade('front', body(facing, { only: { 31: { y: 0.99 } } }));
  expect(result).toMatchObject({ status: 'warn', warnings: ['near_boundary_landmarks'] });
  expect(result.overallScore).toBeGreaterThan(0.8);
});

// 0.13 lies between the two side thresholds, 0.12 and 0.15: the body isn't rejected, yet no
// landmark is good enough to measure. The span is therefore 0, which also triggers `too_far`.
test('a barely visible body fails the side view with a finite score', () => {
  const result = grade('side', body(sideways, { visibility: 0.13 }));
  expect(result).toMatchObject({ status: 'fail', hardRejectCode: null, metrics: { bodySpan: 0 } });
  expect(result.warnings).toEqual(expect.arrayContaining(['body_out_of_frame', 'too_far']));
  expect(Number.isFinite(result.overallScore)).toBe(true);
});
