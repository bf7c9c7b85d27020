/*
 * Checks how review cases are sorted and grouped and how the week labels read. The grouping tests
 * pass a fixed current time, so the results don't depend on the day they run, and their instants
 * lie near midnight in Tehran, where the UTC date and the local date differ.
 */
import { groupReviewQueueByRecency, groupWorkoutReviewQueue, reviewQueueWeekLabel } from './reviewQueue';

/**
 * This is 13:30 in Tehran, so today is 21 March both there and in UTC.
 */
const NOW = '2026-03-21T10:00:00Z';

/**
 * Each timestamp serves as its own item, so the expected groups show directly which instant landed
 * where.
 */
const group = (...instants: string[]) => groupReviewQueueByRecency(instants, (instant) => instant, NOW);

// Ages are whole days before 21 March, divided by 7 and rounded down: 15 March is 6 days old and
// falls in week 0, 14 March is 7 days old and starts week 1, and 28 February is 21 days old, which
// gives week 3. Nothing falls in week 2, so it is absent.
test('cases are grouped by day from today on and by week before, newest first, without empty weeks', () => {
  expect(
    group(
      '2026-02-28T08:00:00Z',
      '2026-03-14T20:00:00Z',
      '2026-03-15T08:00:00Z',
      '2026-03-20T20:00:00Z', // 23:30 yesterday in Tehran
      '2026-03-20T21:00:00Z', // 00:30 today in Tehran
      '2026-03-21T09:00:00Z',
      '2026-03-21T20:30:00Z',
    ),
  ).toEqual([
    { kind: 'day', key: '2026-03-22', date: '2026-03-22', items: ['2026-03-21T20:30:00Z'] },
    {
      kind: 'day',
      key: '2026-03-21',
      date: '2026-03-21',
      items: ['2026-03-21T09:00:00Z', '2026-03-20T21:00:00Z'],
    },
    {
      kind: 'week',
      key: 'week-0',
      weekOffset: 0,
      startDate: '2026-03-15',
      endDate: '2026-03-20',
      items: ['2026-03-20T20:00:00Z', '2026-03-15T08:00:00Z'],
    },
    {
      kind: 'week',
      key: 'week-1',
      weekOffset: 1,
      startDate: '2026-03-08',
      endDate: '2026-03-14',
      items: ['2026-03-14T20:00:00Z'],
    },
    {
      kind: 'week',
      key: 'week-3',
      weekOffset: 3,
      startDate: '2026-02-22',
      endDate: '2026-02-28',
      items: ['2026-02-28T08:00:00Z'],
    },
  ]);
});

// All timestamps are parsed before the sort, so a single bad one makes the whole call throw
// instead of dropping its item.
test('an invalid timestamp is rejected', () => {
  expect(() => group('2026-03-21T09:00:00Z', 'yesterday')).toThrow(new RangeError('Expected a valid ISO timestamp'));
});

test('cases can be sorted by approval instead of creation time, with ties in descending id order', () => {
  const items = [
    { id: 'alpha', created_at: '2026-03-21T08:00:00Z', approved_at: null },
    { id: 'beta', created_at: '2026-03-21T08:00:00+00:00' },
    { id: 'gamma', created_at: '2026-03-01T08:00:00Z', approved_at: '2026-03-21T09:00:00Z' },
  ];
  const ids = (basis?: 'approved_at') =>
    groupWorkoutReviewQueue(items, NOW, basis).map((found) => found.items.map((item) => item.id));
  // By creation, alpha and beta are the same instant in two notations, so the id decides; gamma is
  // 20 days old and gets a week group.
  expect(ids()).toEqual([['beta', 'alpha'], ['gamma']]);
  // Alpha's null and beta's missing approval both fall back to the creation time, 08:00, behind
  // gamma's approval at 09:00.
  expect(ids('approved_at')).toEqual([['gamma', 'beta', 'alpha']]);
});

test.each([
  { weekOffset: 0, fa: 'این هفته', en: 'This week' },
  { weekOffset: 1, fa: '۱ هفته قبل', en: '1 week ago' },
  { weekOffset: 12, fa: '۱۲ هفته قبل', en: '12 weeks ago' },
])('week $weekOffset is "$en"', ({ weekOffset, fa, en }) => {
  expect(reviewQueueWeekLabel(weekOffset, 'fa')).toBe(fa);
  expect(reviewQueueWeekLabel(weekOffset, 'en')).toBe(en);
});
