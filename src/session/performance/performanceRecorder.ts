export const MOBILE_PERFORMANCE_BUDGETS = {
  battery_drain_per_hour: { budget: 8, unit: 'percent_per_hour' },
  cold_start: { budget: 3000, unit: 'ms' },
  image_processing: { budget: 1500, unit: 'ms' },
  large_list_render: { budget: 250, unit: 'ms' },
  memory_peak: { budget: 200, unit: 'mb' },
  screen_transition: { budget: 300, unit: 'ms' },
  upload: { budget: 30_000, unit: 'ms' },
  video_cache_hit: { budget: 150, unit: 'ms' },
};

export type PerformanceMetric = keyof typeof MOBILE_PERFORMANCE_BUDGETS;

export type PerformanceSample = {
  budget: number;
  metric: PerformanceMetric;
  passed: boolean;
  unit: string;
  value: number;
};

export type Clock = () => number;

const KEPT_SAMPLES = 100;

/** In milliseconds, from a monotonic clock if the platform has one. */
export function monotonicNow() {
  return globalThis.performance?.now?.() ?? Date.now();
}

/** Returns 0 if the clock was set back after `startedAt`, because `record` throws for negative values. */
export function elapsedSince(startedAt: number, clock: Clock) {
  return Math.max(0, clock() - startedAt);
}

/** Compares a value with its budget, without recording it. */
export function assessPerformance(metric: PerformanceMetric, value: number): PerformanceSample {
  if (!Number.isFinite(value)) throw new TypeError('Performance measurements must be finite');
  if (value < 0) throw new RangeError('Performance measurements must be non-negative');
  const { budget, unit } = MOBILE_PERFORMANCE_BUDGETS[metric];
  return { budget, metric, passed: value <= budget, unit, value };
}

/** Keeps the latest measurements in memory; they never leave the phone. */
export class MobilePerformanceRecorder {
  private samples: PerformanceSample[] = [];

  constructor(
    private readonly now: Clock = monotonicNow,
    private readonly sampleLimit = KEPT_SAMPLES,
  ) {
    if (!Number.isInteger(sampleLimit) || sampleLimit <= 0) {
      throw new RangeError('Performance sample limit must be a positive integer');
    }
  }

  record(metric: PerformanceMetric, value: number) {
    const sample = assessPerformance(metric, value);
    this.samples = [...this.samples, sample].slice(-this.sampleLimit);
    return sample;
  }

  measure<T>(metric: PerformanceMetric, operation: () => T): T {
    const finish = this.start(metric);
    try {
      return operation();
    } finally {
      finish();
    }
  }

  async measureAsync<T>(metric: PerformanceMetric, operation: () => Promise<T>): Promise<T> {
    const finish = this.start(metric);
    try {
      return await operation();
    } finally {
      finish();
    }
  }

  /** Starts a measurement; the returned function records it, and throws if it is called twice. */
  start(metric: PerformanceMetric) {
    const startedAt = this.now();
    let isFinished = false;
    return () => {
      if (isFinished) throw new Error(`Performance measurement already completed: ${metric}`);
      isFinished = true;
      return this.record(metric, elapsedSince(startedAt, this.now));
    };
  }

  getSamples() {
    return [...this.samples];
  }
}

export const mobilePerformanceRecorder = new MobilePerformanceRecorder();

let finishColdStart: (() => PerformanceSample) | null = null;
let coldStart: PerformanceSample | null = null;

export function startMobileColdStart() {
  finishColdStart ??= mobilePerformanceRecorder.start('cold_start');
}

/** Records the cold start at the first call; later calls return the same sample. */
export function completeMobileColdStart() {
  coldStart ??= finishColdStart?.() ?? null;
  return coldStart;
}

export function recordMemoryPeak(megabytes: number, recorder = mobilePerformanceRecorder) {
  return recorder.record('memory_peak', megabytes);
}

export function recordBatteryDrain(percentPerHour: number, recorder = mobilePerformanceRecorder) {
  return recorder.record('battery_drain_per_hour', percentPerHour);
}
