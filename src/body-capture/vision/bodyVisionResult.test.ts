/*
 * Tests that valid output of the body model keeps its values and that malformed output is rejected
 * with a message naming the wrong part. The cases for a whole result start from a valid one and
 * replace a single part, so an error can be traced to that part. Masks have a table of their own,
 * which calls their normaliser directly.
 */
import { normalizeBodySegmentationMask, normalizeBodyVisionResult } from './bodyVisionResult';

/**
 * Lies on the limits on purpose: x and y are the two ends of the permitted range, and z shows that
 * depth may lie outside it.
 */
const landmark = { x: 0, y: 1, z: -3, visibility: 0.5 };
/**
 * Makes a new buffer for each call, so that a test can overwrite it without affecting another.
 * `change` replaces whole parts and doesn't merge them, which is how a frame loses its timestamp.
 */
const result = (change: object = {}) => ({
  landmarks: [[landmark]],
  mask: { width: 2, height: 1, values: new Float32Array([0, 1]).buffer },
  frame: { width: 320, height: 480, timestamp: 1e9 },
  ...change,
});

test('a valid result is returned with its own copy of the mask', () => {
  const raw = result();
  const { landmarks, mask } = normalizeBodyVisionResult(raw);
  // If the result shared this buffer, its confidences would now be 9 and 9 instead of 0 and 1.
  new Float32Array(raw.mask.values).fill(9);
  expect(landmarks).toEqual([[landmark]]);
  expect([...mask.confidence]).toEqual([0, 1]);
  expect(normalizeBodyVisionResult(result({ landmarks: [] })).landmarks).toEqual([]);
});

test.each([
  { change: { landmarks: {} }, message: 'native landmarks must be an array' },
  { change: { landmarks: [[], null] }, message: 'native landmarks[1] must be an array' },
  { change: { landmarks: [[landmark, landmark, null]] }, message: 'native landmark 0:2 must be an object' },
  { change: { landmarks: [[{ ...landmark, x: 1.01 }]] }, message: 'normalized landmark x must be between 0 and 1' },
  { change: { landmarks: [[{ ...landmark, y: '1' }]] }, message: 'normalized landmark y must be finite' },
  { change: { mask: null }, message: 'native mask must be an object' },
  { change: { frame: { width: 320, height: 480 } }, message: 'frame timestamp must be finite' },
])('an invalid result is rejected: $message', ({ change, message }) => {
  // `toThrow` with a text looks for it within the message, so a part of the message is enough.
  expect(() => normalizeBodyVisionResult(result(change))).toThrow(message);
});

// The cases end at different checks: 10 bytes aren't a multiple of 4, 6 values don't fill 2 × 4 =
// 8, and the text '0' becomes NaN, which the range check reports at index 0.
test.each([
  { mask: { width: 2.5, height: 1, values: [] }, message: 'mask width must be a positive integer' },
  { mask: { width: 1, height: 1, values: new ArrayBuffer(10) }, message: 'mask values must be Float32 data' },
  { mask: { width: 1, height: 1, values: new Uint8Array(1) }, message: 'mask values must be Float32 data' },
  { mask: { width: 2, height: 4, values: [0, 0, 0, 0, 0, 0] }, message: 'mask values must match its dimensions' },
  { mask: { width: 2, height: 1, values: [0, 1.5] }, message: 'mask value 1 must be between 0 and 1' },
  { mask: { width: 1, height: 1, values: ['0'] }, message: 'mask value 0 must be between 0 and 1' },
])('a mask with the values $mask.values is rejected: $message', ({ mask, message }) => {
  expect(() => normalizeBodySegmentationMask(mask)).toThrow(message);
});
