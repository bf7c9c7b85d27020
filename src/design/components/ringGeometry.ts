export function clampProgress(value: number): number {
  return Number.isFinite(value) ? Math.min(1, Math.max(0, value)) : 0;
}

/** Returns a circle whose stroke fits into a square of `size`. `dashOffset` cuts it to the fraction `progress`. */
export function calculateRingGeometry(size: number, strokeWidth: number, progress: number) {
  const radius = Math.max(0, (size - strokeWidth) / 2);
  const circumference = 2 * Math.PI * radius;
  return { radius, circumference, dashOffset: circumference * (1 - clampProgress(progress)) };
}
