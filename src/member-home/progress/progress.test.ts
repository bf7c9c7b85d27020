/*
 * Tests the progress and support features through their API clients, and the chart and text
 * helpers directly. Some replies are made up on the spot, to show what happens to sparse or
 * invalid ones. Others come from a sample service behind a signed-in request, where a write is
 * followed by a read that has to show it.
 */
import { createSupportApi } from '@/core/support/supportApi';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { chartGeometry } from './chartGeometry';
import { createProgressApi } from './progressApi';
import { overviewCards, progressTabs } from './progressPresentation';
import { progressCount, progressDate, progressQuantity } from './progressTexts';

/**
 * With nutrition off and training on, only the calories tab is disabled.
 */
const context = {
  today: '2026-12-24',
  timezone: 'Asia/Tehran',
  preset: 'week',
  range_clipped: false,
  nutrition_enabled: false,
  training_enabled: true,
} as const;

/**
 * Sends a weight without points and the unknown metric `neck`. The client has to fill in the first
 * and drop the second.
 */
const bare = () =>
  createProgressApi(async () => ({ context, body_measurements: { weight: { unit: 'lb' }, neck: {} } }));

test('an incomplete overview shows dashes on its cards, and an invalid one is rejected', async () => {
  const overview = await bare().overview();
  expect(Object.keys(overview.body_measurements)).toEqual(['weight', 'waist', 'hip', 'shoulder_width']);
  expect(overview.body_measurements.weight).toMatchObject({ unit: 'lb', points: [], delta: null });
  // The training card is missing although training is enabled, since the reply has no training
  // summary. The recovery card needs only the flag.
  expect(overviewCards(overview, 'en').map(({ tab, value }) => [tab, value])).toEqual([
    ['body', '—'],
    ['recovery', '—'],
    ['analysis', '—'],
  ]);
  const disabled = progressTabs(overview).filter((tab) => tab.disabled);
  expect(disabled.map(({ id }) => id)).toEqual(['calories']);
  // A reply that is plain text is no record, so it is refused before any field is read.
  await expect(createProgressApi(async () => 'sign in to this Wi-Fi').overview()).rejects.toThrow(
    'Invalid progress overview',
  );
});

test("the sample overview's session counts add up, and a new measurement appears in it", async () => {
  const service = createSampleService({ log: () => {} });
  const { request } = await signInWithApp(service.fetch, 'both');
  const progress = createProgressApi(request);
  const overview = await progress.overview('current_program', 'Asia/Tehran');
  expect(overviewCards(overview, 'fa').map(({ tab }) => tab)).toEqual([
    'calories',
    'body',
    'training',
    'recovery',
    'analysis',
  ]);
  const { completed_sessions, due_sessions, weeks } = overview.training!;
  expect(completed_sessions).toBeLessThanOrEqual(due_sessions);
  // The weeks have to cover the same sessions as the total.
  expect(weeks.reduce((sum, { completed }) => sum + completed, 0)).toBe(completed_sessions);

  await progress.recordMeasurement({ weight_kg: 65.2, request_id: '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e' });
  expect((await progress.overview()).body_measurements.weight.latest_value).toBe(65.2);
});

test('a ticket sent twice is created once, and a reply reopens it after it was resolved', async () => {
  const service = createSampleService({ log: () => {} });
  const support = createSupportApi((await signInWithApp(service.fetch, 'training')).request);
  const ticket = {
    category: 'technical',
    subject: 'ویدئو',
    description: 'باز نمی‌شود',
    request_id: '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e',
  } as const;
  // The second call repeats the same `request_id` and contents, so it gets the first ticket back.
  const opened = await support.create(ticket);
  expect(await support.create(ticket)).toEqual(opened);
  // The same `request_id` with other contents is a conflict, not a repeat.
  await expect(support.create({ ...ticket, subject: 'دیگر' })).rejects.toMatchObject({ status: 409 });
  // Neither the repeat nor the refused ticket shows up in the list.
  expect((await support.list()).items.map(({ subject }) => subject)).toEqual(['ویدئو', 'نمایش ندادن ویدئوی حرکت']);

  await support.status(opened.id, 'resolved', ticket.request_id);
  // This id differs from the ticket's in its last digit, as a reply is a write of its own.
  await support.reply(opened.id, 'هنوز هم', '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3f');
  const thread = await support.detail(opened.id);
  expect([thread.ticket.status, thread.messages.length]).toEqual(['open', 2]);
});

test('numbers, counts and dates are formatted for the language and the time zone', () => {
  expect(progressCount(null, 5, 'en', 'days')).toBe('— of 5 days recorded');
  // The invisible marks around the text isolate it as left-to-right.
  expect(progressQuantity(72.5, 'kg', 'fa')).toBe('\u2066۷۲٫۵ kg\u2069');
  // Kiritimati is 14 hours ahead of UTC, so converting the day would give March 6.
  expect(progressDate('2024-03-05', 'en', 'Pacific/Kiritimati')).toBe('Mar 5, 2024');
  // 22:00 UTC is 01:30 on the next day in Tehran.
  expect(progressDate('2024-03-05T22:00:00Z', 'en', 'Asia/Tehran')).toBe('Mar 6, 2024');
  // An unknown time zone falls back to UTC, where it is still March 5.
  expect(progressDate('2024-03-05T22:00:00Z', 'en', 'Nowhere')).toBe('Mar 5, 2024');
});

// No values count as 0 to 1 with a margin of 1, and the axis never starts below 0. For 70 the
// margin is 2% of it, 1.4. For 0.5 and 0.6 it is the minimum of 1, which gives 0 to 1.6.
test.each([
  [[], 0, 2],
  [[70], 68.6, 71.4],
  [[70, 72], 68.56, 73.44],
  [[0.5, 0.6], 0, 1.6],
])('a chart of %j has a vertical axis from %d to %d', (values, low, high) => {
  const { minY, maxY } = chartGeometry([values.map((value) => ({ date: '2026-12-01', value }))], 200, 100);
  expect([minY, maxY]).toEqual([expect.closeTo(low), expect.closeTo(high)]);
});

test('a missing value interrupts the line, and a single point is centred', () => {
  const line = [1, null, 3, 4].map((value, day) => ({ date: `2026-12-0${day + 1}`, value }));
  const { segments } = chartGeometry([line], 200, 100).lines[0]!;
  // The index counts the missing value as well, so the second segment starts at 2.
  expect(segments.map((segment) => segment.map(({ index }) => index))).toEqual([[0], [2, 3]]);
  // Half of the 200 pixels between the paddings, after the 48 on the left.
  expect(chartGeometry([[{ date: '2026-12-01', value: 1 }]], 262, 100).lines[0]!.points[0]!.x).toBe(148);
});
