import { type BodyPoint, type BodyVisionResult } from './bodyVision.types';

// On the phone, these functions are worklets: each must be defined above its callers.

/** A square of the upright frame, in pixels; `x` and `y` are its centre. It may extend beyond the frame. */
export type Square = { x: number; y: number; side: number };

export type BodyModels = {
  /** Looks for people at fixed places, the anchors. Each has one number in `scores` and twelve in `boxes`. */
  people(at: Square): { boxes: Float32Array; scores: Float32Array };
  /**
   * `points` has five numbers for each landmark: x, y, z and two for the visibility. `score` is the probability that
   * the square shows a body.
   */
  pose(at: Square): { points: Float32Array; score: number; mask: Float32Array };
};

/** Where bodies were last detected, so that not every frame needs a search. */
export type BodyMemory = { squares: Square[]; searchedAt: number };

export const PEOPLE_SIZE = 224;
export const POSE_SIZE = 256;

const POINTS = 33;
const POINT_LENGTH = 5;
const MOST_BODIES = 3;
const SECOND = 1e9;
/** Squares show the same person if their centres are closer than this share of the frame's longer side. */
const SAME_PERSON = 0.12;
/** The model's mask is reduced to this size. */
const MASK_SIZE = 32;

function odds(logit: number): number {
  'worklet';
  return 1 / (1 + Math.exp(-logit));
}

/** Returns the square around a body. `middle` is its hip centre, `edge` a point on the circle around it. */
function around(at: Square, middle: [number, number], edge: [number, number]): Square {
  'worklet';
  return {
    x: at.x + at.side * middle[0],
    y: at.y + at.side * middle[1],
    side: 2.5 * at.side * Math.hypot(edge[0] - middle[0], edge[1] - middle[1]),
  };
}

function isAmong(squares: readonly Square[], { x, y }: Square, distance: number): boolean {
  'worklet';
  return squares.some((known) => Math.hypot(known.x - x, known.y - y) < distance);
}

function findPeople(models: BodyModels, at: Square): Square[] {
  'worklet';
  const { boxes, scores } = models.people(at);
  const found: Square[] = [];
  for (let anchor = 0; anchor < scores.length; anchor++) {
    if (scores[anchor]! < 0) continue;
    // The anchors lie on three grids, from fine to coarse.
    const [first, cells, perCell] = anchor < 1568 ? [0, 28, 2] : anchor < 1960 ? [1568, 14, 2] : [1960, 7, 6];
    const cell = Math.floor((anchor - first!) / perCell!);
    const column = (cell % cells!) + 0.5;
    const row = Math.floor(cell / cells!) + 0.5;
    const part = (index: number, middle: number) => boxes[anchor * 12 + index]! / PEOPLE_SIZE + middle / cells! - 0.5;
    found.push(around(at, [part(4, column), part(5, row)], [part(6, column), part(7, row)]));
  }
  return found;
}

function readPoints(points: Float32Array, at: Square, width: number, height: number): BodyPoint[] {
  'worklet';
  const read: BodyPoint[] = [];
  for (let start = 0; start < POINTS * POINT_LENGTH; start += POINT_LENGTH) {
    const x = (at.x + at.side * (points[start]! / POSE_SIZE - 0.5)) / width;
    const y = (at.y + at.side * (points[start + 1]! / POSE_SIZE - 0.5)) / height;
    // The model also guesses landmarks outside the frame; without this check, cut-off feet would count as visible.
    const isInside = x >= 0 && x <= 1 && y >= 0 && y <= 1;
    read.push({
      x: Math.min(1, Math.max(0, x)),
      y: Math.min(1, Math.max(0, y)),
      z: (points[start + 2]! * at.side) / POSE_SIZE / width,
      visibility: isInside ? odds(Math.min(points[start + 3]!, points[start + 4]!)) : 0,
    });
  }
  return read;
}

function readMask(mask: Float32Array): BodyVisionResult['mask'] {
  'worklet';
  const step = POSE_SIZE / MASK_SIZE;
  const values: number[] = [];
  for (let row = 0; row < POSE_SIZE; row += step) {
    for (let column = 0; column < POSE_SIZE; column += step) values.push(odds(mask[row * POSE_SIZE + column]!));
  }
  return { width: MASK_SIZE, height: MASK_SIZE, values };
}

type FrameFacts = BodyVisionResult['frame'];

export function findBodies(memory: BodyMemory, models: BodyModels, frame: FrameFacts): BodyVisionResult {
  'worklet';
  const { width, height, timestamp } = frame;
  const longer = Math.max(width, height);
  const nearness = SAME_PERSON * longer;
  const sinceSearch = timestamp - memory.searchedAt;
  if (memory.squares.length === 0 || sinceSearch >= SECOND || sinceSearch < 0) {
    memory.searchedAt = timestamp;
    const whole = { x: width / 2, y: height / 2, side: longer };
    for (const found of findPeople(models, whole)) {
      if (!isAmong(memory.squares, found, nearness)) memory.squares.push(found);
    }
    // The people model may miss a body that is too close, but the pose model can still detect it.
    if (memory.squares.length === 0) memory.squares.push({ x: whole.x, y: whole.y, side: 1.4 * longer });
  }

  const next: Square[] = [];
  const landmarks: BodyPoint[][] = [];
  let mask: BodyVisionResult['mask'] = { width: 1, height: 1, values: [0] };
  for (const at of memory.squares.slice(0, MOST_BODIES)) {
    const pose = models.pose(at);
    const part = (index: number) => pose.points[index]! / POSE_SIZE - 0.5;
    const middle = POINTS * POINT_LENGTH;
    const edge = middle + POINT_LENGTH;
    const onward = around(at, [part(middle), part(middle + 1)], [part(edge), part(edge + 1)]);
    if (pose.score < 0.5 || isAmong(next, onward, nearness)) continue;
    if (next.length === 0) mask = readMask(pose.mask);
    next.push(onward);
    landmarks.push(readPoints(pose.points, at, width, height));
  }
  memory.squares = next;
  return { landmarks, mask, frame: { width, height, timestamp } };
}

const LIVE_RESULT_INTERVAL_SECONDS = 0.15;

/** Limits how often the screen gets a result. `handedOn.at` is the `timestamp` of the last one, in seconds. */
export function isResultDue(handedOn: { at: number }, timestamp: number): boolean {
  'worklet';
  const seconds = timestamp / SECOND;
  const isDue =
    Number.isFinite(seconds) && (seconds < handedOn.at || seconds - handedOn.at >= LIVE_RESULT_INTERVAL_SECONDS);
  if (isDue) handedOn.at = seconds;
  return isDue;
}
