/*
 * Checks when a supplement draft is complete enough to send, and how a typed list of tests is
 * split.
 */
import { DEFAULT_SUPPLEMENT_DRAFT, namedTests, supplementPayload } from './supplementDraft';

/**
 * The spaces around the instructions are needed: the first test expects them to be trimmed.
 */
const complete = { ...DEFAULT_SUPPLEMENT_DRAFT, supplementId: 'd3', instructions: ' با غذا ', rationale: 'کمبود' };

test('a complete draft is sent as numbers and trimmed texts', () => {
  expect(supplementPayload({ ...complete, doseAmount: '۲٫۵' })).toMatchObject({
    dose_amount: 2.5,
    daily_units: 1,
    duration_days: 30,
    frequency: 'once_daily',
    instructions: 'با غذا',
  });
});

// Each row spoils one field of a complete draft. `2.5` is a valid amount but not a whole number of
// days.
test.each([
  { supplementId: '' },
  { doseAmount: '0' },
  { doseUnit: ' ' },
  { dailyUnits: '' },
  { durationDays: '2.5' },
  { rationale: '\n' },
])('a draft with %j is not complete', (change) => {
  expect(supplementPayload({ ...complete, ...change })).toBeNull();
});

// `CBC` and `cbc` both stay, because duplicates are compared with their case.
test('each lab test is requested once, in the order typed', () => {
  expect(namedTests('CBC، FBS,CBC\n cbc ,,')).toEqual(['CBC', 'FBS', 'cbc']);
});
