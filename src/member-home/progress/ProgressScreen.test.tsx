/*
 * Drives the progress screen through its visible controls, against a service that records requests
 * and can be told to fail, delay or lose an answer. Each test opens the screen for a kind of
 * member and lets the first load finish before it acts. Faults are registered after that load, so
 * they hit the requests that the test itself causes. The later tests follow one body measurement
 * through rejected input, retries, odd replies and a form that is left during a save.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { ProgressScreen } from './ProgressScreen';

const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
/**
 * Matches the start of the path, so requests for different periods or with different parameters
 * all count.
 */
const overviews = (requests: readonly { path: string }[]) =>
  requests.filter(({ path }) => path.startsWith('/api/v1/progress/overview')).length;

test("an overview card opens its tab, and switching to English doesn't refetch", async () => {
  const { press, requests, wait } = await openScreen(<ProgressScreen />, { as: 'both' });
  await wait();
  await press(/^کالری و پایبندی/);
  expect(screen.getByRole('tab', { name: 'کالری' })).toBeSelected();
  expect(screen.getByText(/امروز · در حال ثبت/)).toBeOnTheScreen();
  // Counted after the first load. The same number at the end shows that neither the new language
  // nor the other tab asked for the overview again.
  const asked = overviews(requests);
  await press('English');
  expect(screen.getByRole('header', { name: 'Calories & adherence' })).toBeOnTheScreen();
  openTab('Recovery');
  expect(screen.getByText('Workout difficulty')).toBeOnTheScreen();
  expect(overviews(requests)).toBe(asked);
  // Leaves the screen in Persian, the language in which the tests below look up their controls.
  await press('فارسی');
});

test('a period that fails to load does not hold up the next one', async () => {
  const { press, service, wait } = await openScreen(<ProgressScreen />, { as: 'training' });
  await wait();
  // Fails a single request, so the period chosen next gets a normal answer and its content must
  // replace the error.
  service.fail({ path: '/api/v1/progress/overview', answer: { status: 400, body: {} }, times: 1 });
  await press('۴ هفته اخیر');
  await wait();
  expect(screen.getByText('دریافت پیشرفت ناموفق بود. دوباره تلاش کن.')).toBeOnTheScreen();
  await press('دوره فعلی');
  await wait();
  expect(screen.queryByText('دریافت پیشرفت ناموفق بود. دوباره تلاش کن.')).toBeNull();
  expect(screen.getByRole('button', { name: /^ریکاوری/ })).toBeOnTheScreen();
});

test('a measurement retried after a lost response keeps its idempotency key, even in other digits', async () => {
  const { press, requests, service, wait } = await openScreen(<ProgressScreen />, { as: 'training' });
  await wait();
  openTab('بدن');
  await press('ثبت اندازه‌های بدن');
  const weight = screen.getByLabelText('وزن (kg)');
  fireEvent.changeText(weight, '70,5');
  await press('ثبت اندازه‌ها');
  expect(screen.getByText(/^ثبت اندازه‌ها ناموفق بود/)).toBeOnTheScreen();
  const sent = () => requests.filter(({ path }) => path === '/api/v1/profile/body-measurements');
  // A comma isn't accepted as the decimal separator: the form reports a failure before any request
  // goes out.
  expect(sent()).toEqual([]);

  fireEvent.changeText(weight, '۷۰٫۵');
  // With a lost answer the app can't know whether the measurement was stored, so the message says
  // that the outcome is unclear.
  service.fail({ path: '/api/v1/profile/body-measurements', answer: 'lost', times: 2 });
  await press('ثبت اندازه‌ها');
  await wait(60_000);
  expect(screen.getByText(/معلوم نیست این کار انجام شده باشد/)).toBeOnTheScreen();
  // The same number as ۷۰٫۵ in another spelling. The key has to depend on the parsed value, not on
  // the typed text, or the service could store the measurement twice.
  fireEvent.changeText(weight, '70.50');
  await press('ثبت اندازه‌ها');
  await wait();

  const bodies = sent().map(({ body }) => body as { weight_kg: number; request_id: string });
  // Sets ignore how often the request was sent: each attempt must carry 70.5 and the one shared
  // key.
  expect(new Set(bodies.map(({ weight_kg }) => weight_kg))).toEqual(new Set([70.5]));
  expect(new Set(bodies.map(({ request_id }) => request_id)).size).toBe(1);
  expect(screen.queryByLabelText('وزن (kg)')).toBeNull();
  expect(screen.getByText(/۷۰٫۵ kg · ثبت دستی/)).toBeOnTheScreen();
});

test.each([
  { when: "the progress can't be refetched", fault: { path: '/api/v1/progress', answer: { status: 500 } } },
  { when: 'its reply has no body', fault: { method: 'POST', answer: { status: 201 } } },
  { when: 'its reply has an unknown body', fault: { method: 'POST', answer: { status: 200, body: { ok: true } } } },
])('an accepted measurement closes the form and is sent once if $when', async ({ fault }) => {
  const { press, requests, service, wait } = await openScreen(<ProgressScreen />, { as: 'training' });
  await wait();
  openTab('بدن');
  await press('ثبت اندازه‌های بدن');
  fireEvent.changeText(screen.getByLabelText('وزن (kg)'), '61');
  // Set after the screen has loaded, so the first fault hits the refetch that follows the save,
  // not the initial load.
  service.fail(fault);
  await press('ثبت اندازه‌ها');
  // Long enough for a wrongly repeated save to show up in the count below.
  await wait(10_000);
  expect(screen.queryByLabelText('وزن (kg)')).toBeNull();
  expect(requests.filter(({ path }) => path === '/api/v1/profile/body-measurements')).toHaveLength(1);
});

test.each([
  { way: 'closed', leave: () => fireEvent.press(screen.getByRole('button', { name: 'بستن' })) },
  { way: 'left for another tab', leave: () => openTab('تمرین') },
])('a form that was $way during a save is read-only until the save ends', async ({ leave }) => {
  const { press, service, wait } = await openScreen(<ProgressScreen />, { as: 'training' });
  await wait();
  openTab('بدن');
  await press('ثبت اندازه‌های بدن');
  fireEvent.changeText(screen.getByLabelText('وزن (kg)'), '61');
  // Holds the save open for 5 seconds, while the test leaves the form and comes back to it.
  service.fail({ method: 'POST', delay: 5000, times: 1 });
  await press('ثبت اندازه‌ها');
  leave();
  openTab('بدن');
  // Depending on how the form was left, it may already be open again on return.
  if (!screen.queryByLabelText('وزن (kg)')) await press('ثبت اندازه‌های بدن');
  // Checks a field that wasn't filled in, because the whole form is locked and not just the value
  // being saved.
  expect(screen.getByLabelText('دور کمر (cm)').props.editable).toBe(false);
  await wait(6000);
  expect(screen.getByText(/۶۱ kg · ثبت دستی/)).toBeOnTheScreen();
  expect(screen.queryByLabelText('وزن (kg)')).toBeNull();
});
