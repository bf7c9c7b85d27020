/*
 * Opens one member's account in two browser contexts and takes it through review, start, sessions,
 * check-in, a replaced exercise, feedback and a new plan. One page acts while the other stays
 * outdated. The outdated page then either acts too and has to show the refusal, or is taken up
 * again and has to show the new state. Both share the service's data and its clock, so the steps
 * depend on their order.
 */
import { type Page } from '@playwright/test';
import { DOUBLE_PRESS } from '@/design/doublePress';
import { serviceCalls } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

const DAY = 24 * 60 * 60 * 1000;
const CYCLE = '/api/v1/workout-cycles/current';
const TODAY = '/api/v1/program-timeline/today?timezone=Asia/Tehran';

test('two phones show the same workout cycle, and an outdated page reports that its action failed', async ({
  browser,
  page: phone,
  server,
  serviceClock,
  signInAs,
}) => {
  // A context of its own has separate cookies and storage, so the tablet needs its own sign-in.
  const tablet = await (await browser.newContext({ baseURL: server.url })).newPage();
  const { call } = serviceCalls(server.service, server.url);
  // Holds the mouse button down. `useSinglePress` would ignore a faster click as part of a double press.
  const slowly = { delay: DOUBLE_PRESS };
  const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click(slowly);
  const choose = (page: Page, question: string, answer: string) =>
    page.getByLabel(question, { exact: true }).getByRole('radio', { name: answer, exact: true }).click();
  const shows = (page: Page, text: string | RegExp): Promise<void> =>
    expect(page.getByText(text).first()).toBeVisible();
  // Imitates a return to the page, the moment at which it should fetch new data. `bubbles` lets
  // the event reach listeners on `window` too.
  const takeUp = (page: Page) =>
    page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })));

  /** Advances the clocks of the service and of both phones, whose pages stay open. */
  async function pass(days: number) {
    // `ahead` is the total shift, not the latest step: after 3 and 28 days it stands at 31 days.
    // The pages' time is therefore computed from the real time plus the total.
    serviceClock.ahead += days * DAY;
    for (const page of [phone, tablet]) {
      await page.clock.setSystemTime(Date.now() + serviceClock.ahead);
      // Setting the time fires no timers, so this runs those due within the next 31 seconds.
      await page.clock.runFor(31_000);
    }
  }

  for (const page of [phone, tablet]) {
    // Installed before the page loads, so that its scripts start with the controlled clock.
    await page.clock.install();
    await signInAs('waiting', page);
    await page.goto('/member/workouts');
    await shows(page, 'در انتظار تایید شما');
  }

  // The revision is read before the correction request and sent with the coach's submission
  // further down.
  const { id, draft_revision } = (await call('/api/v1/workout-reviews/current', { as: 'waiting' })).body;
  await phone.getByLabel('دلیل درخواست اصلاح').fill('زانو');
  await press(phone, 'درخواست اصلاح');
  await shows(phone, /^درخواست اصلاح ثبت شد/);
  // The tablet wasn't taken up since the phone's request, so it still offers the approval. After
  // the refusal it has to show the new state without `takeUp`.
  await press(tablet, 'تأیید تغییرات مربی');
  await shows(tablet, /^این بررسی دیگر در وضعیت قابل انجام نیست/);
  await shows(tablet, /^درخواست اصلاح ثبت شد/);

  const desk = `/api/v1/coach/workout-reviews/${id}`;
  await call(`${desk}/claim`, { as: 'coach', method: 'POST' });
  await call(`${desk}/submit`, { as: 'coach', body: { expected_revision: draft_revision } });
  await takeUp(phone);
  await press(phone, 'تأیید تغییرات مربی');
  await shows(phone, 'برنامه آماده شروع است');
  await takeUp(tablet);
  await shows(tablet, 'برنامه آماده شروع است');

  await press(phone, 'شروع برنامه');
  await shows(phone, 'تمرین امروز');
  await press(tablet, 'شروع برنامه');
  await shows(tablet, /^چرخه تمرین این برنامه از قبل شروع شده است/);
  await press(phone, 'تکمیل جلسه');
  await shows(phone, 'تمرین امروز کامل شد');
  await press(tablet, 'رد کردن جلسه');
  await shows(tablet, /^این جلسه پیش‌تر ثبت و بسته شده است/);
  await shows(tablet, 'تمرین امروز کامل شد');

  // This answer is left unsent. Once the phone has stored 1, the tablet must show 1 and not its
  // own 3.
  await choose(tablet, 'چند جلسه را کامل کردی؟', '3');
  await choose(phone, 'چند جلسه را کامل کردی؟', '1');
  await press(phone, 'ثبت چک‌این');
  await shows(phone, /^1 جلسه/);
  await takeUp(tablet);
  await press(tablet, 'نمایش پاسخ‌های ثبت‌شده');
  await shows(tablet, /^1 جلسه/);

  await press(phone, 'حرکت جایگزین');
  await press(phone, 'تجهیزاتش را ندارم');
  const alternative = phone.getByLabel('حرکت‌های جایگزین امن', { exact: true }).getByRole('button').first();
  // Read before the click, as both pages are searched for this name afterwards.
  const name = (await alternative.getAttribute('aria-label'))!;
  await alternative.click(slowly);
  await press(phone, 'از این به بعد');
  await shows(phone, `جایگزین انتخاب‌شده: ${name}`);
  await takeUp(tablet);
  await shows(tablet, name);

  await pass(3);
  for (const page of [phone, tablet]) {
    await press(page, 'انجام امروز');
    await shows(page, 'تمرین امروز');
  }
  await press(phone, 'رد کردن جلسه');
  await shows(phone, 'روز استراحت');

  // In two steps, because a phone that isn't used for a month is signed out.
  await pass(28);
  // By now 3 + 28 = 31 days have passed, which is four full weeks and three days, so the fifth
  // week is running.
  for (const page of [phone, tablet]) await shows(page, 'هفته 5');
  await pass(28);
  const { call: callLater } = serviceCalls(server.service, server.url);
  // Completes one overdue session per round and asks again, until the service reports none. A
  // completion that left its session overdue would keep this running until the test times out.
  for (;;) {
    const { overdue_session } = (await callLater(TODAY, { as: 'waiting' })).body.workout;
    if (!overdue_session) break;
    await callLater(`${CYCLE}/sessions/${overdue_session.id}/complete`, { as: 'waiting', method: 'POST' });
  }
  for (const page of [phone, tablet]) {
    await takeUp(page);
    await shows(page, 'همهٔ جلسه‌های این برنامه کامل شده‌اند.');
  }
  // Another unsent answer: the phone's feedback has to replace the tablet's open form.
  await choose(tablet, 'رضایت کلی', 'ناراضی');
  await press(phone, 'ثبت بازخورد');
  await shows(phone, 'بازخورد این چرخه ثبت شده است.');
  await takeUp(tablet);
  await press(tablet, 'نمایش پاسخ‌های ثبت‌شده');
  await shows(tablet, 'بازخورد این چرخه ثبت شده است.');

  await press(phone, 'به‌روزرسانی برنامه');
  await shows(phone, 'در انتظار تایید مربی');
  await press(tablet, 'به‌روزرسانی برنامه');
  await shows(tablet, /^از ساخت برنامه قبلی زمان زیادی نگذشته است/);
});
