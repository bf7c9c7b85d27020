/*
 * Checks that pages which stay open pick up changes made elsewhere. The function colleague signs a
 * person in directly at the service, and the tests use it to act as a physician, a coach or a
 * member's other phone while the browser pages stay signed in. The pages then switch tabs or get a
 * visibility event instead of reloading, since a reload would fetch everything anew and prove
 * nothing. The last test moves the clocks of the service and the browser to the next day.
 */
import { randomUUID } from 'node:crypto';
import { type Page } from '@playwright/test';
import { people, samplePassword } from '../../sample-service/people';
import { device } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

const DAY = 24 * 60 * 60 * 1000;

/** Signs a person in without the app, and returns a function that sends requests in their name. */
async function colleague(url: string, person: keyof typeof people) {
  // A body makes the request a POST, even an empty object as in the claim below. Without a body it
  // is a GET.
  async function ask(path: string, body?: object, token?: string) {
    const headers = { 'Content-Type': 'application/json', Origin: url, Authorization: `Bearer ${token}` };
    const method = body ? 'POST' : 'GET';
    const reply = await fetch(`${url}/api/v1${path}`, { method, headers, body: body && JSON.stringify(body) });
    // Any other status fails the test right here, with the path as its message, instead of causing
    // a confusing error later.
    expect(reply.status, path).toBeLessThan(300);
    // A 204 reply has no body, so parsing it as JSON would throw.
    return reply.status === 204 ? undefined : reply.json();
  }
  const credentials = { ...device, email: people[person].email, password: samplePassword };
  const { access_token } = await ask('/auth/mobile/password', credentials);
  // The token stays inside this function, so callers can act as several people side by side
  // without mixing them up.
  return (path: string, body?: object) => ask(path, body, access_token);
}

/**
 * Searches only the navigation, because a page may have buttons with the same words.
 */
const openTab = (page: Page, name: string) => page.getByRole('navigation').getByRole('button', { name }).click();

test('open pages show the decisions of a physician and a coach without a reload', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  await signInAs('waiting');
  await expect(page.getByText('برنامه تغذیه در انتظار بررسی است')).toBeVisible();
  // The nutrition tab is visited before the approval, so that it holds old data which the later
  // visit has to replace.
  await openTab(page, 'تغذیه');
  await expect(page.getByRole('heading', { name: 'تغذیه' }).first()).toBeVisible();

  const physician = await colleague(server.url, 'physician');
  const cases = await physician('/nutrition/physician/reviews?view=claimed');
  // Finds the case by the member's name. Its plan id is then used twice, in the path of the
  // decision and as the revision that the decision expects.
  const { plan_id: planId } = cases.find(
    ({ member_display_name }: { member_display_name: string }) => member_display_name === people.waiting.name,
  );
  const decision = {
    expected_plan_revision_id: planId,
    action: 'approve',
    notes: 'نمک را کم کن.',
    internal_notes: null,
  };
  await physician(`/nutrition/physician/plans/${planId}/action`, decision);

  await openTab(page, 'امروز');
  // The previous tab stays mounted and may contain the text too.
  await expect(page.getByText('برنامه تغذیه آماده شروع است').filter({ visible: true })).toBeVisible();
  await openTab(page, 'تغذیه');
  await expect(page.getByText('نمک را کم کن.')).toBeVisible();

  // A context of its own keeps this session apart from that of the first page, which is signed in
  // as somebody else.
  const trainee = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signInAs('both', trainee);
  // Loads the training tab before the coach acts and then leaves it, so that the proposal can't
  // appear merely because the tab is opened for the first time.
  await openTab(trainee, 'تمرین');
  await expect(trainee.getByRole('heading', { name: 'برنامه تمرینی' }).first()).toBeVisible();
  await openTab(trainee, 'امروز');
  const coach = await colleague(server.url, 'coach');
  const queue = await coach('/coach/workout-reviews?view=pending');
  // Searches the whole item as text, so it doesn't matter which property holds the name.
  const { id } = queue.find((item: object) => JSON.stringify(item).includes(people.both.name));
  // The claim comes first because its reply contains the draft revision that the submission must
  // name.
  const { draft_revision: revision } = await coach(`/coach/workout-reviews/${id}/claim`, {});
  await coach(`/coach/workout-reviews/${id}/submit`, { expected_revision: revision });
  await openTab(trainee, 'تمرین');
  await expect(trainee.getByRole('heading', { name: 'تغییرات پیشنهادی مربی' })).toBeVisible();
});

test('open pages show food, sessions and support requests from another phone without a reload', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  const tickets = await (await browser.newContext({ baseURL: server.url })).newPage();
  for (const phone of [page, tickets]) await signInAs('both', phone);
  await tickets.goto('/member/support-tickets');
  await expect(tickets.getByText('هنوز درخواستی ثبت نکرده‌ای')).toBeVisible();
  const eaten = page.getByText(/^ثبت‌شده:/);
  // The old texts are remembered and later only have to differ, so the test doesn't depend on the
  // amounts in the sample data.
  const eatenBefore = await eaten.textContent();
  await openTab(page, 'پیشرفت');
  const sessions = page.getByRole('button', { name: /^تمرین ·/ });
  const sessionsBefore = await sessions.textContent();
  // Leaves both watched tabs before the changes are made, so that each has to catch up when it is
  // opened again.
  await openTab(page, 'بیشتر');

  const otherPhone = await colleague(server.url, 'both');
  // The date comes from the service, so the meal is entered on the day that the service regards as
  // today in Tehran.
  const { local_date: date, workout } = await otherPhone('/program-timeline/today?timezone=Asia/Tehran');
  await otherPhone('/nutrition/tracking/entries/quick', {
    calories: 700,
    display_name: 'وعده تقریبی',
    entry_date: date,
    protein_g: null,
  });
  // Today may have no session, depending on the weekday. The overdue one is completed then, and
  // one of the two must exist.
  const session = workout.today_session ?? workout.overdue_session;
  await otherPhone(`/workout-cycles/current/sessions/${session.id}/complete`, {});
  const request = {
    category: 'workout',
    subject: 'از گوشی دیگر',
    description: 'روز استراحت؟',
    request_id: randomUUID(),
  };
  await otherPhone('/support/tickets', { ...request, metadata: {} });

  await openTab(page, 'پیشرفت');
  await expect(sessions).not.toHaveText(sessionsBefore!);
  await openTab(page, 'امروز');
  await expect(eaten).not.toHaveText(eatenBefore!);
  // Simulates the return to this page, which refetches stale data.
  await tickets.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(tickets.getByRole('button', { name: /از گوشی دیگر/ })).toBeVisible();
});

test('the home tab shows the new day after midnight', async ({ page, serviceClock, signInAs }) => {
  const now = new Date();
  // Installed before signing in, so that the app's timers are created on the simulated clock and
  // can be run below.
  await page.clock.install({ time: now });
  await signInAs('nutrition');
  await openTab(page, 'تغذیه');
  await expect(page.getByRole('heading', { name: 'تغذیه' }).first()).toBeVisible();
  await openTab(page, 'امروز');
  const eaten = page.getByText(/^ثبت‌شده:/);
  await expect(eaten).toBeVisible();

  // Both clocks have to move. With only the browser ahead, the service would still answer for the
  // old day.
  serviceClock.ahead = DAY;
  // Setting the time alone fires no timers. Running the clock for 31 seconds afterwards lets the
  // timers due in that span fire, as they would on a page left open.
  await page.clock.setSystemTime(now.getTime() + DAY);
  await page.clock.runFor(31_000);
  await expect(eaten).toBeHidden();
  await expect(page.getByText('مصرف امروز ثبت نشده')).toBeVisible();
});
