/*
 * Tests `findBodies` with mock models that do its arithmetic backwards: they turn body positions
 * in the frame into model output for the square being looked at. `looks` records the order of
 * model calls, which tells a new search from mere tracking. The memory passed to `findBodies`
 * carries the state from one frame to the next.
 */
import { type BodyMemory, type BodyModels, findBodies, isResultDue, type Square } from './findBodies';

const frame = { width: 320, height: 480, timestamp: 0 };
/**
 * Timestamps are in nanoseconds.
 */
const SECOND = 1e9;

/** Mock models: `people` finds all `bodies`, and `pose` finds one if it is near the centre of the square. */
function modelsSeeing(bodies: { x: number; y: number }[], height = 300) {
  const looks: string[] = [];
  const isIn = (at: Square, { x, y }: { x: number; y: number }) =>
    Math.abs(at.x - x) < at.side / 4 && Math.abs(at.y - y) < at.side / 4;
  const models: BodyModels = {
    people(at) {
      looks.push('people');
      const boxes = new Float32Array(2254 * 12);
      const scores = new Float32Array(2254).fill(-1);
      bodies.forEach(({ x, y }, anchor) => {
        // In pixels from the centre of the first cell: the picture has 224 × 224 pixels in 28 × 28 cells.
        const part = (value: number, middle: number) => ((value - middle) / at.side + 0.5 - 0.5 / 28) * 224;
        scores[anchor] = 1;
        // Each body takes the anchor of its index, with 12 values per anchor. Values 4 to 7 hold
        // two points: the body's centre and one half its height above.
        boxes.set([part(x, at.x), part(y, at.y), part(x, at.x), part(y - height / 2, at.y)], anchor * 12 + 4);
      });
      return { boxes, scores };
    },
    pose(at) {
      looks.push('pose');
      const body = bodies.find((each) => isIn(at, each));
      const points = new Float32Array(39 * 5);
      // The square's centre becomes 128 in a picture of 256 pixels.
      const coordinate = (value: number, middle: number) => ((value - middle) / at.side + 0.5) * 256;
      if (body) {
        for (let point = 0; point < 39; point++) {
          points.set([coordinate(body.x, at.x), coordinate(body.y, at.y), 0, 5, 5], point * 5);
        }
        // Must follow the loop, which puts all points at the body's centre. Raising this one by
        // half the height gives the body a size.
        points[34 * 5 + 1] = coordinate(body.y - height / 2, at.y);
      }
      return { points, score: body ? 0.9 : 0.1, mask: new Float32Array(256 * 256) };
    },
  };
  return { models, looks };
}

/**
 * Creates a new object for each use, because `findBodies` changes it. `-Infinity` makes the first
 * search due at any timestamp.
 */
const unknown = (): BodyMemory => ({ squares: [], searchedAt: -Infinity });

test('a body is detected once, tracked for a second and then searched for again', () => {
  const { models, looks } = modelsSeeing([{ x: 160, y: 240 }]);
  const memory = unknown();
  const { landmarks } = findBodies(memory, models, frame);
  expect(landmarks).toHaveLength(1);
  expect(landmarks[0]).toHaveLength(33);
  expect(landmarks[0]![0]!.x).toBeCloseTo(0.5, 5);
  expect(landmarks[0]![0]!.y).toBeCloseTo(0.5, 5);
  findBodies(memory, models, { ...frame, timestamp: 0.1 * SECOND });
  expect(looks).toEqual(['people', 'pose', 'pose']);
  // The last search was at 0, so after 1.1 seconds `people` runs again although the body was still
  // being tracked.
  findBodies(memory, models, { ...frame, timestamp: 1.1 * SECOND });
  expect(looks.slice(3)).toEqual(['people', 'pose']);
});

test('two people are two bodies, and an empty frame has none', () => {
  const two = modelsSeeing([
    { x: 70, y: 240 },
    { x: 250, y: 240 },
  ]);
  expect(findBodies(unknown(), two.models, frame).landmarks).toHaveLength(2);
  expect(findBodies(unknown(), modelsSeeing([]).models, frame).landmarks).toEqual([]);
});

test('results are passed on at most every 0.15 seconds, and immediately if the clock goes back', () => {
  const handedOn = { at: -Infinity };
  // Times are compared with the last one passed on: 0.1 and 0.2 come too soon after 0 and 0.16,
  // while 0.31 is 0.15 later. 0.05 lies before 0.31, so it passes as a clock set back, and NaN is
  // dropped.
  const seconds = [0, 0.1, 0.16, 0.2, 0.31, 0.05, NaN];
  expect(seconds.filter((second) => isResultDue(handedOn, second * SECOND))).toEqual([0, 0.16, 0.31, 0.05]);
});
