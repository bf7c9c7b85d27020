/*
 * Checks the texts and numbers that are derived from an analysis result, above all at the limits
 * of ranges and for unknown or missing values. `result` builds a complete record, and each test
 * replaces just the fields it is about.
 */
import { type BodyAnalysisExperienceResult } from '@/body-capture/session/bodyPhotoRecords';
import {
  agentNetworkMessage,
  bodyBmiLabel,
  bodyMetricProgress,
  bodyRegionInsight,
  buildBodyAnalysisExperienceCopy,
  buildBodyIndicatorSummary,
} from './bodyResultCopy';

const region = (area: string, display_classification: string) => ({
  area,
  display_classification,
  supporting_views: [],
});

/**
 * A field in `change` replaces the whole default field, without merging nested values. The number
 * among the `areas` is there to be filtered out.
 */
const result = (change: Partial<BodyAnalysisExperienceResult> = {}): BodyAnalysisExperienceResult => ({
  input_snapshot: { sex: 'male' },
  regions: [
    region('chest', 'room_to_grow'),
    region('back', 'stronger'),
    region('arms', 'primary_priority'),
    region('lats', 'room_to_grow'),
    region('calves', 'primary_priority'),
  ],
  body_composition: { estimated_body_fat_percent: null, bmi: null },
  indicators: {},
  first_impression: {
    message_key: 'body_analysis.first_impression.primary_priority',
    parameters: { areas: ['chest', 7, 'lats'] },
  },
  direction: { reason_codes: [], goal: 'build_muscle' },
  ...change,
});

test('the summary names the areas to work on, and has fallback texts for unknown values', () => {
  // The first look takes its areas from the message's parameters, without the 7. The route takes
  // the first three weaker regions in input order: `chest`, `arms`, `lats`. `calves` is the fourth
  // and is left out despite its priority.
  expect(buildBodyAnalysisExperienceCopy(result())).toEqual({
    firstLookTitle: 'نگاه اول',
    firstLook: 'سینه، زیربغل نسبت به بقیه بدنت عقب‌ترن.',
    route: 'مسیر فعلیت برای عضله‌سازی منطقیه؛ تمرکز اصلی رو می‌ذاریم روی سینه، بازوها، زیربغل.',
  });
  const unknown = result({
    regions: [],
    first_impression: { message_key: 'new', parameters: {} },
    direction: { reason_codes: ['legacy_goal_requires_confirmation'], goal: null },
  });
  const { firstLook, route } = buildBodyAnalysisExperienceCopy(unknown);
  expect(firstLook).toBe('این نتیجه هنوز در دسترس نیست.');
  expect(route).toMatch(/^مسیر فعلیت برای در دسترس نیست ذخیره شده/);
  expect(bodyRegionInsight(region('tail', 'new'))).toMatch(/^ناحیه بدن نسبت به بقیه بدنت متعادله/);
});

// Covers the fallback to `body_shape`, a score just under the caption's limit of 80, a score cut
// to 100, and a NaN that counts as no score.
test.each([
  [{ muscle_balance: null, body_shape: { score_percent: 85 } }, 85, 'تعادل ظاهری یکنواخت است'],
  [{ muscle_balance: { score_percent: 79.9 } }, 79.9, ''],
  [{ muscle_balance: { score_percent: 130 } }, 100, 'تعادل ظاهری یکنواخت است'],
  [{ muscle_balance: { score_percent: NaN } }, null, ''],
])('the indicators %j show %s with the caption "%s"', (indicators, score, caption) => {
  expect(buildBodyIndicatorSummary(result({ indicators }))[0]).toMatchObject({ score, caption });
});

// 18.5, 25 and 30 are the lower limits of their ranges, so each must already get the label of the
// higher range.
test.each([
  [null, 'ثبت نشده'],
  [18.5, 'محدوده نرمال'],
  [25, 'بالاتر از محدوده نرمال'],
  [30, 'بالاتر از محدوده معمول'],
])('a BMI of %s is «%s»', (bmi, label) => expect(bodyBmiLabel(bmi)).toBe(label));

// The last row has an empty range, which must give 0 and not a division by zero.
test.each([
  [22.5, 10, 35, 0.5],
  [5, 10, 35, 0],
  [40, 10, 35, 1],
  [20, 20, 20, 0],
])('the value %d on a scale from %d to %d is at position %d', (value, lower, upper, position) => {
  expect(bodyMetricProgress(value, lower, upper)).toBe(position);
});

test('a connection failure gets a message about the AI only if the AI was unreachable', () => {
  expect(agentNetworkMessage('agent_network_unavailable', null, 'nutrition')).toContain('بین‌الملل');
  expect(agentNetworkMessage('connection_failure', 'agent_service: down', 'body_analysis')).not.toBeNull();
  expect(agentNetworkMessage('connection_failure', null, 'body_analysis')).toBeNull();
});
