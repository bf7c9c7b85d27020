import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { planIds } from '../../../sample-service/lives/planIds';
import { people } from '../../../sample-service/people';
import { GENERATE, openPlans } from '../testing/openPlans';

const HISTORY = '/api/v1/workout-plans/history';

test('a plan that failed leaves the earlier one in place, and the next try brings one that waits for the coach', async () => {
  const app = await openPlans('training');
  const earlier = (await app.call('/api/v1/workout-plans/active', { as: 'training' })).body;
  const body = { plan: { ...earlier, id: 'failed', status: 'failed' }, notice_code: null };
  app.service.fail({ path: GENERATE, answer: { status: 200, body }, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/این بار ساخت برنامه تمرینی به نتیجه نرسید/);
  screen.getByText('تأییدشده توسط کاوه رستمی');

  await app.press('تلاش دوباره');
  screen.getByText('در انتظار تایید مربی');
  expect(screen.queryByText(/به نتیجه نرسید/)).toBeNull();
  // The active plan can still be opened, with today's session.
  await app.press('نسخهٔ تأییدشده توسط مربی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('that the last plan is too new is said until the next day', async () => {
  const app = await openPlans('training', { before: (call) => call(GENERATE, { as: 'training', method: 'POST' }) });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/^از ساخت برنامه قبلی زمان زیادی نگذشته/);
  await app.passMidnight();
  expect(screen.queryByText(/^از ساخت برنامه قبلی/)).toBeNull();
});

test('no plan is generated while it is still being saved who writes it', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', delay: 5000, times: 1 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  await app.press('به‌روزرسانی برنامه');
  expect(app.sent(GENERATE)).toEqual([]);
  await app.wait(5000);
  await app.press('به‌روزرسانی برنامه');
  expect(app.sent(GENERATE)).toHaveLength(1);
  screen.getByText('در انتظار تایید مربی');
});

test('a method that could not be saved goes back to the one before', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: 'dropped', times: 2 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'موتور داخلی' })).toBeSelected();
});

test.each(['lost', 'half'] as const)('a plan that was made is shown although its answer is %s', async (answer) => {
  const app = await openPlans('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer, times: 1 });
  await app.choose('هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'هوش مصنوعی' })).toBeSelected();
  app.service.fail({ path: GENERATE, answer, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText('در انتظار تایید مربی');
  expect(app.sent(GENERATE)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
});

test('a generation goes out at once, whatever the history does and wherever the member goes', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: HISTORY, delay: 3000 });
  await app.press('به‌روزرسانی برنامه');
  act(() => router.push('/elsewhere'));
  await app.wait();
  expect(app.sent(GENERATE)).toHaveLength(1);
});

test('once the plan of an unanswered generation has been found, the next press asks for another', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  await app.press('به‌روزرسانی برنامه');
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/^از ساخت برنامه قبلی زمان زیادی نگذشته/);
});

test.each([
  { list: 'loaded before', faults: [] },
  { list: 'loads only now', faults: [{ path: HISTORY, answer: { status: 422 }, times: 1 }] },
])('as long as that plan can not be seen, the next try brings it, with a list that $list', async ({ faults }) => {
  const app = await openPlans('training', { faults });
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  app.service.fail({ path: HISTORY, answer: 'dropped', times: 2 });
  await app.press('به‌روزرسانی برنامه');
  await app.press('تلاش دوباره');
  screen.getByText('در انتظار تایید مربی');
});

test('once that plan shows, nothing is to be tried again', async () => {
  const app = await openPlans('waiting');
  app.service.fail({ path: GENERATE, answer: 'lost', times: 1 });
  app.service.fail({ path: HISTORY, answer: 'dropped', times: 2 });
  await app.press('به‌روزرسانی برنامه');
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
});

test('a link to an earlier cycle says so and leads on to the present one', async () => {
  const { planId } = planIds('workout', people.both.id, 0);
  const app = await openPlans('both', { link: { planId, cycleId: 'earlier' } });
  screen.getByText('این نسخه فقط برای مشاهده است.');
  expect(screen.queryByRole('button', { name: 'تکمیل جلسه' })).toBeNull();
  await app.press('مشاهدهٔ چرخهٔ فعلی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('an old version is deleted once, also when the answer got lost', async () => {
  const app = await openPlans('both');
  app.service.fail({ path: '/api/v1/workout-plans', method: 'DELETE', answer: 'lost', times: 1 });
  await app.press('حذف نسخه قدیمی برنامه');
  await app.press('حذف');
  expect(screen.queryByText('نسخهٔ تأییدشده توسط مربی')).toBeNull();
});

test('without a plan there is one to make, and the way there when the profile is not complete', async () => {
  const app = await openPlans('newcomer');
  screen.getByText('هنوز برنامهٔ فعالی نداری');
  await app.press('ساخت برنامه تمرینی');
  screen.getByRole('button', { name: 'تلاش دوباره' });
});

test('without a connection the plan stays, each part says what it lacks, and nothing can be sent', async () => {
  const app = await openPlans('training');
  await app.goOffline();
  screen.getByText('اتصال اینترنت برقرار نیست؛ آخرین برنامهٔ ذخیره‌شده نمایش داده می‌شود.');
  screen.getByText('اطلاعات چرخه تازه‌سازی نشده است.');
  expect(screen.getByRole('button', { name: 'ثبت چک‌این' })).toBeDisabled();
  await app.goOnline();
  expect(screen.queryByText('اطلاعات چرخه تازه‌سازی نشده است.')).toBeNull();
});
