/*
 * Turns recorded samples and the launch counts of one build into a verdict on a release. Samples
 * are grouped by metric and judged against the budgets, the launches against a crash-free rate,
 * and both results end up in one report. A budgeted metric without samples is listed as missing,
 * which alone prevents acceptance.
 */
import {
  assessPerformance,
  MOBILE_PERFORMANCE_BUDGETS,
  type PerformanceMetric,
  type PerformanceSample,
} from './performanceRecorder';

type LaunchCohort = {
  apiLevel: number;
  appVersion: string;
  buildProfile: string;
  /**
   * Includes the crashed launches: `crashes` is subtracted from this number, so it can't be
   * larger.
   */
  cleanLaunches: number;
  commit: string;
  crashes: number;
  deviceModel: string;
};

const REQUIRED_LAUNCHES = 100;
const REQUIRED_CRASH_FREE_RATE = 0.995;

type MetricReport = { budget: number; p95: number; passed: boolean; sampleCount: number; unit: string };

/** Decides whether a release is acceptable, by its performance samples and its crash-free launches. */
export function buildMobilePerformanceReport(samples: readonly PerformanceSample[], cohort: LaunchCohort) {
  const metrics: Partial<Record<PerformanceMetric, MetricReport>> = {};
  const missingMetrics: PerformanceMetric[] = [];
  for (const metric of Object.keys(MOBILE_PERFORMANCE_BUDGETS) as PerformanceMetric[]) {
    const report = reportMetric(metric, samples);
    if (report) metrics[metric] = report;
    else missingMetrics.push(metric);
  }
  const launchCohort = judgeCohort(cohort);
  const accepted =
    missingMetrics.length === 0 && Object.values(metrics).every(({ passed }) => passed) && launchCohort.passed;
  return { accepted, launchCohort, metrics, missingMetrics };
}

function reportMetric(metric: PerformanceMetric, samples: readonly PerformanceSample[]): MetricReport | null {
  const values = samples.filter((sample) => sample.metric === metric).map(({ value }) => value);
  values.sort((a, b) => a - b);
  // The smallest value that at least 95% of the values don't exceed: of 30 values, ceil(28.5) - 1
  // gives index 28, the second largest. Without values, index 0 is undefined and the metric counts
  // as missing.
  const p95 = values[Math.max(0, Math.ceil(values.length * 0.95) - 1)];
  if (p95 === undefined) return null;
  const assessed = values.map((value) => assessPerformance(metric, value));
  // One sample over budget fails the metric, even if `p95` is within it.
  const passed = assessed.every((sample) => sample.passed);
  return { ...MOBILE_PERFORMANCE_BUDGETS[metric], p95, passed, sampleCount: values.length };
}

function judgeCohort(cohort: LaunchCohort) {
  // An invalid cohort gets the rate 0, which fails below and avoids a division by zero launches.
  const crashFreeRate = isValidCohort(cohort) ? (cohort.cleanLaunches - cohort.crashes) / cohort.cleanLaunches : 0;
  // With 200 launches, one crash still passes (199 / 200 = 0.995); with 100, one crash fails
  // (0.99).
  const passed = cohort.cleanLaunches >= REQUIRED_LAUNCHES && crashFreeRate >= REQUIRED_CRASH_FREE_RATE;
  return { ...cohort, crashFreeRate, passed };
}

function isValidCohort(cohort: LaunchCohort): boolean {
  const { apiLevel, appVersion, buildProfile, cleanLaunches, commit, crashes, deviceModel } = cohort;
  return (
    Number.isSafeInteger(apiLevel) &&
    apiLevel > 0 &&
    Number.isSafeInteger(cleanLaunches) &&
    cleanLaunches > 0 &&
    Number.isSafeInteger(crashes) &&
    crashes >= 0 &&
    crashes <= cleanLaunches &&
    [appVersion, buildProfile, commit, deviceModel].every((text) => text.trim() !== '')
  );
}
