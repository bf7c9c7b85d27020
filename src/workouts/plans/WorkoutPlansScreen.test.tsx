/*
 * Drives the whole plans page through `openPlans`, which opens it for a named sample member and
 * returns an `app` to press, wait and go offline with. Faults registered on `app.service` change
 * how requests to a path are answered, so they have to be set before the press that sends the
 * request. The tests then check the visible Persian texts, and `app.sent` where the number of
 * requests matters. Most of them concern generating a plan while answers are slow, lost or
 * refused.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { planIds } from '../../../sample-service/lives/planIds';
import { people } from '../../../sample-service/people';
import { GENERATE, openPlans } from '../testing/openPlans';

const HISTORY = '/api/v1/workout-plans/history';

test('a failed plan generation keeps the active plan, and a retry shows the new one', async () => {
  const app = await openPlans('training');
  const earlier = (await app.call('/api/v1/workout-plans/active', { as: 'training' })).body;
  // The answer has HTTP status 200 and a plan whose own status is `failed`, so the page has to
  // detect the failure from the plan rather than from the request.
  const body = { plan: { ...earlier, id: 'failed', status: 'failed' }, notice_code: null };
  app.service.fail({ path: GENERATE, answer: { status: 200, body }, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/این بار ساخت برنامه تمرینی به نتیجه نرسید/);
  // The coach's approval belongs to the active plan, which must not be replaced by the failed one.
  screen.getByText('تأییدشده توسط کاوه رستمی');

  await app.press('تلاش دوباره');
  screen.getByText('در انتظار تایید مربی');
  expect(screen.queryByText(/به نتیجه نرسید/)).toBeNull();
  // The active plan can still be opened, with today's session.
  await app.press('نسخهٔ تأییدشده توسط مربی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('the notice that the last plan is too recent disappears the next day', async () => {
  // One plan is generated beforehand, so the press below is the second request of the same day and
  // gets the notice instead of a new plan.
  const app = await openPlans('training', { before: (call) => call(GENERATE, { as: 'training', method: 'POST' }) });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/^از ساخت برنامه قبلی زمان زیادی نگذشته/);
  await app.passMidnight();
  expect(screen.queryByText(/^از ساخت برنامه قبلی/)).toBeNull();
});

test('no plan can be generated while the generation method is being saved', async () => {
  const app = await openPlans('training');
  // The save takes 5000 ms, which is the window in which the first press has to be ignored.
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', delay: 5000, times: 1 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  await app.press('به‌روزرسانی برنامه');
  expect(app.sent(GENERATE)).toEqual([]);
  await app.wait(5000);
  await app.press('به‌روزرسانی برنامه');
  // Exactly one request also proves that the first press was not queued: had it been sent after
  // the save, the count would be 2.
  expect(app.sent(GENERATE)).toHaveLength(1);
  screen.getByText('در انتظار تایید مربی');
});

test('the generation method is reverted when it cannot be saved', async () => {
  const app = await openPlans('training');
  // The fault covers two requests, so a single automatic repeat would still fail and the selection
  // has to go back to the built-in engine.
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: 'dropped', times: 2 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'موتور داخلی' })).toBeSelected();
});

test.each(['lost', 'half'] as const)('a new plan is shown without a retry after a "%s" response', async (answer) => {
  const app = await openPlans('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer, times: 1 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'هوش مصنوعی' })).toBeSelected();
  // The generation suffers the same kind of broken answer as the profile change before it.
  app.service.fail({ path: GENERATE, answer, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText('در انتظار تایید مربی');
  // The new plan has to be found without a second generation request, which would ask for yet
  // another plan.
  expect(app.sent(GENERATE)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
});

test('a generation is sent at once, even if the history is slow and the member leaves the page', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: HISTORY, delay: 3000 });
  await app.press('به‌روزرسانی برنامه');
  // Leaves the page while the history is still delayed; the request must neither wait for the
  // history nor be cancelled with the page.
  act(() => router.push('/elsewhere'));
  await app.wait();
  expect(app.sent(GENERATE)).toHaveLength(1);
});

test('pressing again requests another plan once the plan of a lost response has been found', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  await app.press('به‌روزرسانی برنامه');
  // The first request did create a plan, although its response was lost. This press therefore
  // counts as a new request, and the service answers that the last plan is too recent.
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/^از ساخت برنامه قبلی زمان زیادی نگذشته/);
});

test.each([
  { list: 'is outdated', faults: [] },
  { list: 'has never loaded', faults: [{ path: HISTORY, answer: { status: 422 }, times: 1 }] },
])('a retry shows the plan of a lost response when the history $list', async ({ faults }) => {
  // In the second case the history fails once while the page opens, so there is no earlier list to
  // compare with.
  const app = await openPlans('training', { faults });
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  // With the history unreachable as well, the plan of the lost response cannot be found straight
  // away, and the retry has to bring it up.
  app.service.fail({ path: HISTORY, answer: 'dropped', times: 2 });
  await app.press('به‌روزرسانی برنامه');
  await app.press('تلاش دوباره');
  screen.getByText('در انتظار تایید مربی');
});

test('no retry is offered once the plan of a lost response is shown', async () => {
  const app = await openPlans('waiting');
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  app.service.fail({ path: HISTORY, answer: 'dropped', times: 2 });
  await app.press('به‌روزرسانی برنامه');
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
});

test('a link to an earlier cycle opens it read-only and leads to the current cycle', async () => {
  const { planId } = planIds('workout', people.both.id, 0);
  const app = await openPlans('both', { link: { planId, cycleId: 'earlier' } });
  screen.getByText('این نسخه فقط برای مشاهده است.');
  // The button to complete a session stands for editing: it is missing in the earlier cycle and
  // back in the current one.
  expect(screen.queryByRole('button', { name: 'تکمیل جلسه' })).toBeNull();
  await app.press('مشاهدهٔ چرخهٔ فعلی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('a deleted old version disappears although the response was lost', async () => {
  const app = await openPlans('both');
  app.service.fail({ path: '/api/v1/workout-plans', method: 'DELETE', answer: 'lost', times: 1 });
  // This press opens the dialog; the next one confirms it.
  await app.press('حذف نسخه قدیمی برنامه');
  await app.press('حذف');
  // The old version's row carried this title, so its absence shows that the row is gone.
  expect(screen.queryByText('نسخهٔ تأییدشده توسط مربی')).toBeNull();
});

test('a member without a plan can try to generate one, and retry when it is refused', async () => {
  // No fault is set here: the sample service itself refuses the generation for this member.
  const app = await openPlans('newcomer');
  screen.getByText('هنوز برنامهٔ فعالی نداری');
  await app.press('ساخت برنامه تمرینی');
  screen.getByRole('button', { name: 'تلاش دوباره' });
});

test('the cached plan stays visible offline, marked as outdated, with the check-in disabled', async () => {
  const app = await openPlans('training');
  await app.goOffline();
  screen.getByText('اتصال اینترنت برقرار نیست؛ آخرین برنامهٔ ذخیره‌شده نمایش داده می‌شود.');
  screen.getByText('اطلاعات چرخه تازه‌سازی نشده است.');
  expect(screen.getByRole('button', { name: 'ثبت چک‌این' })).toBeDisabled();
  await app.goOnline();
  // The mark has to go once the connection is back, not just when the page is opened again.
  expect(screen.queryByText('اطلاعات چرخه تازه‌سازی نشده است.')).toBeNull();
});
