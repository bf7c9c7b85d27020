/*
 * Checks the raw output of the body model part by part and builds a typed result from it. Small
 * helpers return a value if it is valid and otherwise throw an error that names it, so a result
 * that is returned is complete. The first fault ends the work, in the order poses, mask, frame.
 * The mask gets its own memory, which makes the result independent of the buffer it came from.
 */
import { isRecord } from '@/core/isRecord';
import { type BodyPoint, type BodyVisionResult } from '@/platform/bodyVision.types';

/**
 * Written into the result for its readers; the raw input isn't compared with it.
 */
export const BODY_VISION_SPIKE_CONTRACT_VERSION = '1.0';

export type PoseLandmark = BodyPoint;
/**
 * `confidence` holds width × height values from 0 to 1, so a mask of 2 × 3 has 6.
 */
export type BodySegmentationMask = { width: number; height: number; confidence: Float32Array };

/** The body model's output for a frame; untrusted until it is normalised. */
export type RawBodyVisionResult = BodyVisionResult;

export type NormalizedBodyVisionResult = {
  contractVersion: typeof BODY_VISION_SPIKE_CONTRACT_VERSION;
  /**
   * A list of landmarks for each pose; it may be empty.
   */
  landmarks: PoseLandmark[][];
  mask: BodySegmentationMask;
  frame: { width: number; height: number; timestamp: number };
};

export function normalizeBodyVisionResult(raw: unknown): NormalizedBodyVisionResult {
  const { landmarks, mask, frame } = record(raw, 'native body vision result');
  // The indices in the messages start at 0, so 'native landmark 0:2' is the third landmark of the
  // first pose.
  const poses = list(landmarks, 'native landmarks').map((pose, p) =>
    list(pose, `native landmarks[${p}]`).map((landmark, l) => poseLandmark(landmark, `native landmark ${p}:${l}`)),
  );
  // Passes on just these three fields, so a `confidence` on the native mask is ignored here,
  // although the mask's normaliser would prefer it to `values`.
  const { width, height, values } = record(mask, 'native mask');
  const normalizedMask = normalizeBodySegmentationMask({ width, height, values });
  const seen = record(frame, 'native frame metadata');
  return {
    contractVersion: BODY_VISION_SPIKE_CONTRACT_VERSION,
    landmarks: poses,
    mask: normalizedMask,
    frame: {
      width: positiveInteger(seen.width, 'frame width'),
      height: positiveInteger(seen.height, 'frame height'),
      timestamp: finite(seen.timestamp, 'frame timestamp'),
    },
  };
}

export const normalizeNativeBodyVisionResult = normalizeBodyVisionResult;

/** Returns a copy, so that the caller can reuse its buffer. */
export function normalizeBodySegmentationMask(input: unknown): BodySegmentationMask {
  const mask = record(input, 'body segmentation mask');
  const width = positiveInteger(mask.width, 'mask width');
  const height = positiveInteger(mask.height, 'mask height');
  // Accepts a mask that is already normalised, which has `confidence`, as well as a raw one with
  // `values`.
  const confidence = floats(mask.confidence ?? mask.values);
  if (confidence.length !== width * height) throw new Error('mask values must match its dimensions');
  // The negation matters: NaN fails both comparisons and is therefore found, while `value < 0 ||
  // value > 1` would let it pass.
  const wrong = confidence.findIndex((value) => !(value >= 0 && value <= 1));
  if (wrong >= 0) throw new Error(`mask value ${wrong} must be between 0 and 1`);
  return { width, height, confidence };
}

/** Returns the class name, because `instanceof` doesn't recognise a value from another realm. */
const kindOf = (value: unknown): string => Object.prototype.toString.call(value).slice('[object '.length, -1);

function floats(values: unknown): Float32Array {
  // `slice` copies the elements, whereas `subarray` would still share the memory.
  if (kindOf(values) === 'Float32Array') return (values as Float32Array).slice();
  // A float takes 4 bytes, so 8 bytes give 2 values and 10 are refused below with this module's
  // message instead of the constructor's own error.
  if (kindOf(values) === 'ArrayBuffer' && (values as ArrayBuffer).byteLength % 4 === 0) {
    return new Float32Array((values as ArrayBuffer).slice(0));
  }
  // Other types become NaN, so that the range check reports their index. Without this,
  // `Float32Array.from` would convert '0' and null to a valid 0.
  if (Array.isArray(values)) return Float32Array.from(values, (value) => (typeof value === 'number' ? value : NaN));
  throw new Error('mask values must be Float32 data');
}

/**
 * x, y and visibility have to lie between 0 and 1, but z just has to be finite, so -3 is valid.
 * Further fields of the landmark are dropped.
 */
function poseLandmark(value: unknown, name: string): PoseLandmark {
  const { x, y, z, visibility } = record(value, name);
  return {
    x: part(x, 'normalized landmark x'),
    y: part(y, 'normalized landmark y'),
    z: finite(z, 'normalized landmark z'),
    visibility: part(visibility, 'landmark visibility'),
  };
}

function record(value: unknown, name: string): Record<string, unknown> {
  if (!isRecord(value)) throw new Error(`${name} must be an object`);
  return value;
}

function list(value: unknown, name: string): unknown[] {
  if (!Array.isArray(value)) throw new Error(`${name} must be an array`);
  return value;
}

function finite(value: unknown, name: string): number {
  if (typeof value !== 'number' || !Number.isFinite(value)) throw new Error(`${name} must be finite`);
  return value;
}

function part(value: unknown, name: string): number {
  // Has to come first, as NaN would pass both comparisons below.
  const number = finite(value, name);
  if (number < 0 || number > 1) throw new Error(`${name} must be between 0 and 1`);
  return number;
}

/**
 * Refuses 0, negative numbers and fractions such as 2.5, and also integers too large to be exact.
 */
function positiveInteger(value: unknown, name: string): number {
  if (!Number.isSafeInteger(value) || (value as number) < 1) throw new Error(`${name} must be a positive integer`);
  return value as number;
}
