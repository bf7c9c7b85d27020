/*
 * Tests the editor's arithmetic, from the limits through drag and pinch to the render plan, and
 * then the renderer itself. The renderer draws through a test composer that takes the photo's size
 * from `pictureSize` and records its work in `drawings`. Both are shared between cases, so the
 * last test sets them before each rendering.
 */
import { drawings, pictureSize } from '@/platform/testing/pictureComposer';
import { leaveFile } from '@/platform/testing/files';
import { type BodyPhotoView } from '../session/bodyPhotoRecords';
import {
  applyGhostPhotoDrag,
  applyGhostPhotoPinchGesture,
  clampGhostPhotoTransform,
  createGhostPhotoPinchGesture,
  GHOST_EDITOR_DEFAULT_TRANSFORM,
  isGhostFramingWithinTolerance,
} from './photoTransform';
import { renderNativeGhostPhoto } from './renderNativeGhostPhoto';
import { createGhostPhotoRenderPlan } from './renderPlan';

const neutral = GHOST_EDITOR_DEFAULT_TRANSFORM;
/**
 * Has the 2 / 3 shape of the editor's stage.
 */
const stage = { width: 320, height: 480 };

test("a photo's position, scale and rotation are limited, and up to 0.15 off centre is tolerated", () => {
  expect(clampGhostPhotoTransform({ translateX: 0.7, translateY: -0.9, scale: 3, rotation: 200 })).toEqual({
    translateX: 0.5,
    translateY: -0.5,
    scale: 2.5,
    rotation: 180,
  });
  // NaN becomes 0 before the limits apply, so the scale rises to its minimum of 0.75 while the
  // rotation stays 0.
  expect(clampGhostPhotoTransform({ scale: NaN, rotation: NaN })).toMatchObject({ scale: 0.75, rotation: 0 });
  expect([0.15, 0.16].map((translateX) => isGhostFramingWithinTolerance({ translateX, translateY: 0 }))).toEqual([
    true,
    false,
  ]);
});

test('a drag moves the photo as far as the finger, up to the limit', () => {
  // 32 of 320 points is 0.1 of the width; 900 points would be about 2.8 and stops at 0.5.
  expect(applyGhostPhotoDrag(neutral, { x: 32, y: 0 }, stage).translateX).toBeCloseTo(0.1, 10);
  expect(applyGhostPhotoDrag(neutral, { x: 900, y: 0 }, stage).translateX).toBe(0.5);
});

/**
 * A point at an angle and distance from (100, 100). Since y grows downwards, larger angles turn
 * clockwise.
 */
const at = (degrees: number, distance: number) => {
  const angle = (degrees * Math.PI) / 180;
  return { x: 100 + distance * Math.cos(angle), y: 100 + distance * Math.sin(angle) };
};

// From 170 to -170 degrees the raw difference is -340; adding a full turn gives 20. A starting
// distance of 0 can't be divided by, so the scale stays as it was.
test.each([
  { name: 'zooms as far as the fingers part', from: at(0, 100), to: at(0, 150), scale: 1.5, rotation: 0 },
  { name: 'rotates the photo the shorter way', from: at(170, 100), to: at(-170, 100), scale: 1, rotation: 20 },
  { name: 'changes nothing if it began in one point', from: at(0, 0), to: at(0, 80), scale: 1, rotation: 0 },
])('a pinch $name', ({ from, to, scale, rotation }) => {
  const first = { x: 100, y: 100 };
  const pinched = applyGhostPhotoPinchGesture(createGhostPhotoPinchGesture([first, from], neutral, stage), [first, to]);
  expect(pinched.scale).toBeCloseTo(scale, 10);
  expect(pinched.rotation).toBeCloseTo(rotation, 10);
});

// The full frame is 1200 by 1800. A 4000 by 3000 photo fits at 1200 / 4000 = 0.3. The canvas is
// 1800 less the cut, and the photo's middle 900 less the cut: 1620 and 720 for a cut of 180. A
// negative cut adds height: 1800 + 102 = 1902.
test.each([
  { view: 'front', ghostScale: 1, photo: [1280, 1920], baseScale: 0.9375, cut: 180, canvasHeight: 1620, middle: 720 },
  {
    view: 'back',
    ghostScale: 1.15,
    photo: [1280, 1920],
    baseScale: 0.9375,
    cut: -102,
    canvasHeight: 1902,
    middle: 1002,
  },
  { view: 'front', ghostScale: 1, photo: [4000, 3000], baseScale: 0.3, cut: 180, canvasHeight: 1620, middle: 720 },
] as const)(
  'a $view photo of $photo is drawn $canvasHeight pixels high at silhouette size $ghostScale',
  ({ view, ghostScale, photo, ...planned }) => {
    const plan = createGhostPhotoRenderPlan(photo[0], photo[1], neutral, view, ghostScale);
    expect({
      baseScale: plan.baseScale,
      cut: plan.privacyCutPixels,
      canvasHeight: plan.canvasHeight,
      middle: plan.draw.translateY,
    }).toEqual(planned);
  },
);

type Framing = { name: string; view: BodyPhotoView; size?: [number, number]; transform?: object; isRefused: boolean };

// At 0.3, the 4000 by 3000 photo is 900 high, so its top lies at 450, below the front cut of 180.
// A shift of 0.2 puts the top at 360, and a quarter turn puts it at 300.
test.each<Framing>([
  { name: 'is accepted if it fills the frame', view: 'front', isRefused: false },
  { name: 'is rejected if it starts below the line', view: 'front', size: [4000, 3000], isRefused: true },
  { name: 'is rejected if dragged below the line', view: 'side', transform: { translateY: 0.2 }, isRefused: true },
  { name: 'is rejected if rotated to below the line', view: 'side', transform: { rotation: 90 }, isRefused: true },
  { name: 'is accepted even below the privacy line', view: 'back', size: [4000, 3000], isRefused: false },
])('a $view photo $name', async ({ view, size = [1280, 1920], transform, isRefused }) => {
  [pictureSize.width, pictureSize.height] = size;
  // Emptied because drawings from an earlier case would spoil the count.
  drawings.length = 0;
  const uri = leaveFile('photo.jpg', new Uint8Array([1]));
  const render = renderNativeGhostPhoto({ uri, view, transform: { ...neutral, ...transform }, source: 'library' });
  if (isRefused) await expect(render).rejects.toMatchObject({ name: 'UncutPhotoError' });
  else await expect(render).resolves.toMatchObject({ width: 1200, privacyCropApplied: true });
  // A refused photo must fail before anything is drawn, so no picture with a wrong crop is ever
  // produced.
  expect(drawings).toHaveLength(isRefused ? 0 : 1);
});
