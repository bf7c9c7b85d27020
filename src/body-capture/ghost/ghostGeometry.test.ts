/*
 * Checks the silhouette's scale limits, the mapping of its zones and privacy line, and the photo
 * row at which the crop falls. The expected numbers follow from the calibrations, zones and scale
 * limits, so changing one of those means new numbers here. `toBeCloseTo` leaves room for
 * floating-point residue.
 */
import {
  getGhostGeometry,
  ghostPrivacyCutRatioForView,
  ghostPrivacyLineGeometry,
  pointZoneDistance,
  privacyCropSourceYForView,
  transformGhostZone,
} from './ghostGeometry';
import { clampGhostScale, stepGhostScale } from './ghostScale';

test.each([
  { scale: NaN, clamped: 1 },
  { scale: Infinity, clamped: 1 },
  { scale: 0.5, clamped: 0.75 },
  { scale: 2, clamped: 1.15 },
])('a silhouette scale of $scale is clamped to $clamped', ({ scale, clamped }) => {
  expect(clampGhostScale(scale)).toBe(clamped);
});

// 1.1 + 0.05 is 1.1500000000000001 in floating point, so `toBe` relies on the rounding to
// hundredths.
test.each([
  [1, 0.05, 1.05],
  [1.1, 0.05, 1.15],
  [1.15, 0.05, 1.15],
  [0.8, -0.05, 0.75],
  [0.75, -0.05, 0.75],
  [0.974, 0, 0.97],
])('the silhouette scale %f changed by %f is %f', (scale, step, next) => {
  expect(stepGhostScale(scale, step)).toBe(next);
});

test.each([
  { variant: 'male', cuts: [0.10003125, 0.10425, 0.0159375] },
  { variant: 'neutral', cuts: [0.10003125, 0.10425, 0.0159375] },
  { variant: 'female', cuts: [0.1098125, 0.1099296875, 0.0228125] },
] as const)('the privacy cut is at the right height for each view of the $variant silhouette', ({ variant, cuts }) => {
  // For the male front view, 0.5 + (0.121875 - 0.5) * 0.87 - 0.071 = 0.10003125.
  expect((['front', 'side', 'back'] as const).map((view) => ghostPrivacyCutRatioForView(view, variant))).toEqual(cuts);
});

test('the privacy line moves and scales with the silhouette, even beyond the frame', () => {
  const small = ghostPrivacyLineGeometry('front', 0.75);
  expect(small.anchor.y).toBeCloseTo(0.2000234375, 10);
  expect([small.start.x, small.end.x]).toEqual([0.125, 0.875]);
  // The line isn't held at the frame's edge: 0.5 + (0.0159375 - 0.5) * 1.15 is negative.
  expect(ghostPrivacyLineGeometry('back', 1.15).anchor.y).toBeCloseTo(-0.056671875, 10);
  expect(ghostPrivacyLineGeometry('side', 1, true).start.x).toBe(0);
});

test("only the side view is mirrored, and the silhouette's zones are mirrored and scaled with it", () => {
  expect(getGhostGeometry({ view: 'side', sideProfile: 'left' }).mirrored).toBe(true);
  expect(getGhostGeometry({ view: 'front', sideProfile: 'left' }).mirrored).toBe(false);
  const mirrored = transformGhostZone({ minX: 0.25, maxX: 0.52, minY: 0, maxY: 1 }, 1, true);
  expect(mirrored.minX).toBeCloseTo(0.48, 10);
  expect(mirrored.maxX).toBeCloseTo(0.75, 10);
  const { shoulders } = getGhostGeometry({ view: 'front', ghostScale: 0.75 }).zones;
  expect([shoulders.minX, shoulders.maxX]).toEqual([0.3125, 0.6875]);
  expect(shoulders.minY).toBeCloseTo(0.215, 10);
});

test("a point's distance from a zone is measured to the nearest corner, and is 0 on the edge", () => {
  const zone = { minX: 0.25, maxX: 0.5, minY: 0.4, maxY: 0.6 };
  // The point is 0.05 left of the zone and 0.1 above it, and 0.05² + 0.1² = 0.0125.
  expect(pointZoneDistance({ x: 0.2, y: 0.3 }, zone)).toBeCloseTo(Math.sqrt(0.0125), 10);
  expect(pointZoneDistance({ x: 0.3, y: 0.6 }, zone)).toBe(0);
});

// The 3000 by 4000 photo fits at a scale of 0.4, as 1200 by 1600 with 100 empty rows above it. The
// line at 180.05625 is thus 80.05625 rows into the fitted photo, or 200.140625 rows of the source.
// The wide photo begins at 450, below the line, so its row is 0.
test.each([
  { width: 3000, height: 4000, row: 200.140625 },
  { width: 1280, height: 1920, row: 192.06 },
  { width: 4000, height: 3000, row: 0 },
])('a photo of $width by $height is cut at row $row', ({ row, ...photo }) => {
  expect(privacyCropSourceYForView('front', 1, { width: 1200, height: 1800 }, photo)).toBeCloseTo(row, 6);
});
