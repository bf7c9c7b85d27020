/*
 * Takes a start time on the first render and records the metric in an effect, which React runs
 * after the children have been committed.
 */
import { type ReactNode, useEffect, useState } from 'react';
import {
  type Clock,
  elapsedSince,
  mobilePerformanceRecorder,
  monotonicNow,
  type PerformanceMetric,
} from './performanceRecorder';

type PerformanceMeasuredCommitProps = {
  children: ReactNode;
  clock?: Clock;
  metric: PerformanceMetric;
  recorder?: typeof mobilePerformanceRecorder;
};

/** Records how long its children took from their first render until they were mounted. */
export function PerformanceMeasuredCommit({
  children,
  clock = monotonicNow,
  metric,
  recorder = mobilePerformanceRecorder,
}: PerformanceMeasuredCommitProps) {
  // `useState` calls the clock for its first value, before the children render, and keeps that
  // value on later renders.
  const [startedAt] = useState(clock);
  useEffect(() => {
    recorder.record(metric, elapsedSince(startedAt, clock));
  }, [clock, metric, recorder, startedAt]);
  return children;
}
