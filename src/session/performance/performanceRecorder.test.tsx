/*
 * Tests the recorder, the component that times a mount and the report that decides on a release.
 * Except for the cold start, samples come from a new recorder whose clock moves only when a test
 * sets it, so the expected times are exact. The cold-start test uses the shared recorder and
 * expects it to hold nothing else. The report tests start from samples and a launch cohort that
 * pass, then change parts of them.
 */
import { render } from '@testing-library/react-native';
import { PerformanceMeasuredCommit } from './PerformanceMeasuredCommit';
import {
  completeMobileColdStart,
  MOBILE_PERFORMANCE_BUDGETS,
  mobilePerformanceRecorder,
  MobilePerformanceRecorder,
  type PerformanceMetric,
  startMobileColdStart,
} from './performanceRecorder';
import { buildMobilePerformanceReport } from './performanceReport';

function createRecorder(sampleLimit?: number) {
  let now = 0;
  const clock = () => now;
  const recorder = new MobilePerformanceRecorder(clock, sampleLimit);
  const values = () => recorder.getSamples().map(({ value }) => value);
  return { clock, recorder, values, setClock: (time: number) => (now = time) };
}

test('the latest samples are kept, each judged by its budget', () => {
  const { recorder, values } = createRecorder(2);
  // The limit of 2 pushes out the first value. A value equal to the budget of 300 still passes.
  for (const value of [1, 300, 301]) recorder.record('screen_transition', value);
  expect(recorder.getSamples()).toMatchObject([
    { value: 300, passed: true, budget: 300, unit: 'ms' },
    { value: 301, passed: false },
  ]);
  expect(() => recorder.record('upload', NaN)).toThrow(TypeError);
  expect(() => recorder.record('upload', -1)).toThrow(RangeError);
  expect(values()).toEqual([300, 301]);
  expect(() => createRecorder(0)).toThrow('Performance sample limit must be a positive integer');
});

test('work is timed whether it succeeds or fails', async () => {
  const { recorder, setClock, values } = createRecorder();
  const failing = recorder.measureAsync('upload', async () => {
    throw new Error('connection lost');
  });
  // The work has already thrown, but the recorder must take the end time when it handles the
  // rejection, after the clock has moved to 5.
  setClock(5);
  await expect(failing).rejects.toThrow('connection lost');
  // `setClock` returns the time it sets, so 7 is the result of the work passed through; the
  // recorded time is 7 - 5 = 2.
  expect(recorder.measure('image_processing', () => setClock(7))).toBe(7);
  expect(values()).toEqual([5, 2]);
});

test('a measurement cannot end twice, and is 0 when the clock was set back', () => {
  const { recorder, setClock, values } = createRecorder();
  const finish = recorder.start('upload');
  setClock(-10);
  finish();
  expect(finish).toThrow('Performance measurement already completed: upload');
  // Going from 0 to -10 counts as 0, and the refused second call adds no sample.
  expect(values()).toEqual([0]);
});

test('the cold start is recorded only once', () => {
  expect(completeMobileColdStart()).toBeNull();
  startMobileColdStart();
  const sample = completeMobileColdStart();
  expect(sample?.metric).toBe('cold_start');
  expect(completeMobileColdStart()).toBe(sample);
  expect(mobilePerformanceRecorder.getSamples()).toEqual([sample]);
});

test('a page is timed from its first render until it has mounted', () => {
  const { clock, recorder, setClock, values } = createRecorder();
  function Page() {
    // Rendering the child moves the clock, so a result of 40 shows that the start was read before
    // it. The rerender must not add a second sample.
    setClock(40);
    return null;
  }
  const page = () => (
    <PerformanceMeasuredCommit metric="large_list_render" clock={clock} recorder={recorder}>
      <Page />
    </PerformanceMeasuredCommit>
  );
  render(page()).rerender(page());
  expect(values()).toEqual([40]);
});

/**
 * 5 crashes in 1000 launches give a rate of 0.995, which still passes; a sixth makes it 0.994,
 * which doesn't.
 */
const cohort = {
  apiLevel: 34,
  appVersion: '1.0.0',
  buildProfile: 'preview',
  cleanLaunches: 1000,
  commit: 'abc123',
  crashes: 5,
  deviceModel: 'Pixel',
};

function samplesOfAll(values: Partial<Record<PerformanceMetric, number[]>> = {}) {
  const { recorder } = createRecorder();
  for (const metric of Object.keys(MOBILE_PERFORMANCE_BUDGETS) as PerformanceMetric[]) {
    // An empty list isn't replaced by the default, so `upload: []` leaves that metric without
    // samples.
    for (const value of values[metric] ?? [1]) recorder.record(metric, value);
  }
  return recorder.getSamples();
}

test('a release is accepted when every metric is there and within its budget', () => {
  expect(buildMobilePerformanceReport(samplesOfAll(), cohort).accepted).toBe(true);

  // The values run from 282 to 301, and the 19th of the 20, which is 300, is the p95. The metric
  // fails although its p95 equals the budget; one sample, 301, is over it.
  const twenty = Array.from({ length: 20 }, (_, index) => 282 + index);
  const slow = buildMobilePerformanceReport(samplesOfAll({ screen_transition: twenty, upload: [] }), cohort);
  expect(slow).toMatchObject({ accepted: false, missingMetrics: ['upload'] });
  expect(slow.metrics.screen_transition).toMatchObject({ p95: 300, passed: false, sampleCount: 20 });
});

// 99 launches are too few even without a crash. A cohort that is impossible or incomplete gets the
// rate 0, so 1001 crashes in 1000 launches don't give a negative one.
test.each([
  { launches: 'six crashes in a thousand', change: { crashes: 6 }, crashFreeRate: 0.994 },
  { launches: 'too few launches', change: { cleanLaunches: 99, crashes: 0 }, crashFreeRate: 1 },
  { launches: 'more crashes than launches', change: { crashes: 1001 }, crashFreeRate: 0 },
  { launches: 'an unnamed device', change: { deviceModel: ' ' }, crashFreeRate: 0 },
])('a release with $launches is not accepted', ({ change, crashFreeRate }) => {
  const report = buildMobilePerformanceReport(samplesOfAll(), { ...cohort, ...change });
  expect(report).toMatchObject({ accepted: false, launchCohort: { passed: false, crashFreeRate } });
});
