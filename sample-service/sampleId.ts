import { createHash } from 'node:crypto';

/** Derives a UUID from a name, so that ids stay the same at every start. */
export function sampleId(...name: (string | number)[]): string {
  const digits = createHash('sha256').update(name.join('/')).digest('hex');
  return [
    digits.slice(0, 8),
    digits.slice(8, 12),
    `4${digits.slice(13, 16)}`,
    `8${digits.slice(17, 20)}`,
    digits.slice(20, 32),
  ].join('-');
}
