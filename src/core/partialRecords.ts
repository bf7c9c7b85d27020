import { isRecord } from './isRecord';

/**
 * For replies of which a part may be missing or of another kind: a screen shows an entry without what it lacks, and never
 * fails over it.
 */
export const recordIn = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {});
export const recordsIn = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.filter(isRecord) : [];
export const textIn = (value: unknown): string | null => (typeof value === 'string' ? value : null);
export const textsIn = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : [];
export const numberIn = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) ? value : null;
/** Only a time that can be read. */
export const instantIn = (value: unknown): string | null =>
  typeof value === 'string' && !Number.isNaN(Date.parse(value)) ? value : null;
