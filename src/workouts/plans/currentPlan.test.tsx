/*
 * Checks which plan the page treats as the member's own when an active plan, a pending one and the
 * history disagree or arrive at different times. The coach's side is played by direct calls to the
 * sample service, while the member's side goes through the page. `WAITING` and `APPROVED` tell the
 * two apart on screen: the first marks a plan awaiting the coach, the second the approved one.
 */
import { screen } from '@testing-library/react-native';
import { GENERATE, openPlans } from '../testing/openPlans';

const WAITING = 'در انتظار تایید مربی';
const APPROVED = 'تأییدشده توسط کاوه رستمی';

type App = Awaited<ReturnType<typeof openPlans>>;

/** Claims the newest plan as its coach. */
async function claimNewest(call: App['call']) {
  const queue = (await call('/api/v1/coach/workout-reviews?view=pending', { as: 'coach' })).body;
  // The swapped arguments sort in descending order, so the first entry is the newest. The queue
  // must not be empty, or reading `newest.id` below throws.
  const [newest] = queue.toSorted((one: { created_at: string }, other: { created_at: string }) =>
    other.created_at.localeCompare(one.created_at),
  );
  const path = `/api/v1/coach/workout-reviews/${newest.id}`;
  // The claim returns the revision that the coach's next step must send back as
  // `expected_revision`, so claiming has to come first.
  const { draft_revision } = (await call(`${path}/claim`, { as: 'coach', method: 'POST' })).body;
  return { path, draft_revision };
}

async function turnDown({ call }: Pick<App, 'call'>) {
  const { path, draft_revision } = await claimNewest(call);
  const body = { expected_revision: draft_revision, explanation: 'زیاد است.' };
  // Checked here so that a refused rejection fails at its cause and not later as a missing text.
  expect((await call(`${path}/reject`, { as: 'coach', body })).status).toBe(200);
}

test('an active plan that fails to load can be retried and is not replaced by the pending one', async () => {
  // The member has both an active and a pending plan, and the first request for the active one
  // fails.
  const app = await openPlans('training', {
    before: (call) => call(GENERATE, { as: 'training', method: 'POST' }),
    faults: [{ path: '/api/v1/workout-plans/active', answer: { status: 422, body: {} }, times: 1 }],
  });
  screen.getByText('برنامهٔ فعال دریافت نشد.');
  // Showing the pending plan here would wrongly suggest that no active plan exists.
  expect(screen.queryByText(WAITING)).toBeNull();
  await app.press('تلاش دوباره');
  screen.getByText(APPROVED);
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('a plan accepted on another phone is shown while the active plan is still loading', async () => {
  const app = await openPlans('waiting');
  const review = '/api/v1/workout-reviews';
  const { id, draft_revision } = (await app.call(`${review}/current`, { as: 'waiting' })).body;
  // Accepted by a direct call, so the page does not know about it until it returns to the front.
  await app.call(`${review}/${id}/accept`, { as: 'waiting', body: { expected_revision: draft_revision } });
  // The active plan takes a minute, so the approval seen below has to come from the history.
  app.service.fail({ path: '/api/v1/workout-plans/active', delay: 60_000, times: 1 });
  await app.returnToFront();
  screen.getByText(APPROVED);
  expect(screen.queryByText('هنوز برنامهٔ فعالی نداری')).toBeNull();
});

test('loading an accepted plan can be retried while the first request hangs', async () => {
  const app = await openPlans('waiting');
  const [waiting] = (await app.call('/api/v1/workout-plans/history', { as: 'waiting' })).body;
  // The history names the plan as active but without its days, so it is not enough to show the
  // plan; the request for the active plan has to deliver it.
  const history = [{ ...waiting, status: 'active', is_active: true, days: null }];
  app.service.fail({ path: '/api/v1/workout-plans/history', answer: { status: 200, body: history } });
  // Only the first request hangs. After the 15 seconds below, the retry must send a second one
  // instead of joining the first.
  app.service.fail({ path: '/api/v1/workout-plans/active', delay: 600_000, times: 1 });
  await app.press('تأیید تغییرات مربی');
  await app.wait(15_000);
  await app.press('تلاش دوباره');
  screen.getByText('برنامه آماده شروع است');
});

test('the active plan is shown again when the coach rejects the new one', async () => {
  const app = await openPlans('training');
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(WAITING);
  await turnDown(app);
  // The rejection happened outside the page; losing and regaining the connection makes it read the
  // plans again.
  await app.goOffline();
  await app.goOnline();
  screen.getByText(APPROVED);
  expect(screen.queryByText(WAITING)).toBeNull();
  // The history already shows the coach's note; opening the version shows it a second time.
  screen.getByText('زیاد است.');
  await app.press('نسخهٔ برگشت‌داده‌شده برای اصلاح');
  expect(screen.getAllByText('زیاد است.')).toHaveLength(2);
});

test('the active plan can still be used while a new one waits for the coach', async () => {
  const app = await openPlans('training');
  await app.press('به‌روزرسانی برنامه');
  // The freshly generated plan is on display and is not approved yet, so its session cannot be
  // completed.
  expect(screen.queryByRole('button', { name: 'تکمیل جلسه' })).toBeNull();
  await app.press('بازگشت به برنامه فعال');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('the page with the active plan says that a new one waits for the coach, and opens it', async () => {
  const app = await openPlans('training', { before: (call) => call(GENERATE, { as: 'training', method: 'POST' }) });
  screen.getByText(APPROVED);
  screen.getByText('برنامهٔ تازه‌ات در انتظار تأیید مربی است.');
  await app.press('مشاهده');
  screen.getByText(WAITING);
  // The hint would be pointless on the page of the pending plan itself.
  expect(screen.queryByText('برنامهٔ تازه‌ات در انتظار تأیید مربی است.')).toBeNull();
});

test("an accepted plan isn't said to wait for the coach if the history can't be read", async () => {
  const app = await openPlans('training', {
    async before(call) {
      await call(GENERATE, { as: 'training', method: 'POST' });
      // The coach has to claim and submit the draft before the member can accept it on the page.
      const { path, draft_revision } = await claimNewest(call);
      await call(`${path}/submit`, { as: 'coach', body: { expected_revision: draft_revision } });
    },
  });
  // From here on the page can't learn from the history that the plan is no longer pending.
  app.service.fail({ path: '/api/v1/workout-plans/history', answer: { status: 500 } });
  await app.press('تأیید تغییرات مربی');
  await app.wait(5000);
  screen.getByText('برنامه آماده شروع است');
  expect(screen.queryByText('برنامهٔ تازه‌ات در انتظار تأیید مربی است.')).toBeNull();
});

test('a retried generation shows the new plan although an old version was open', async () => {
  const app = await openPlans('both');
  app.service.fail({ path: GENERATE, answer: { status: 503, body: {} }, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  // Opens an old version after the failure, so the retry starts from a page that shows something
  // else.
  await app.press('نسخهٔ تأییدشده توسط مربی');
  screen.getByText('این نسخه فقط برای مشاهده است.');
  await app.press('تلاش دوباره');
  // The retry has to drop the selection, or the new plan would stay hidden behind the old version.
  expect(screen.queryByText('این نسخه فقط برای مشاهده است.')).toBeNull();
  screen.getByText(WAITING);
});
