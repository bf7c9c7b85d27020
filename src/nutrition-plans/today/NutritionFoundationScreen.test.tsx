/*
 * Runs the nutrition screen against a sample service, signed in as different sample people. The
 * tests find elements by their Persian texts and accessibility names, so they pin the wording as
 * well as the behaviour. Faults are passed in when the screen opens or added later with
 * app.service.fail. Waiting, midnight and the loss of the connection are likewise triggered
 * through the app helper.
 */
import { screen } from '@testing-library/react-native';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { type people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { serviceCalls } from '../../../sample-service/testing/serviceCalls';
import { NutritionFoundationScreen } from './NutritionFoundationScreen';

const NUTRITION = '/api/v1/nutrition';
const open = (as: keyof typeof people, faults?: Fault[]) => openScreen(<NutritionFoundationScreen />, { as, faults });
const button = (name: string) => screen.getByRole('button', { name });

test('calculating the first targets can be retried, and shows the summary and the plan section', async () => {
  const app = await open('admin');
  expect(screen.queryByLabelText('خلاصه هدف‌ها')).toBeNull();
  // The answer is dropped twice, yet the second press succeeds. So at least one dropped request
  // has to be sent again without a press.
  app.service.fail({ path: `${NUTRITION}/estimates`, method: 'POST', answer: 'dropped', times: 2 });
  await app.press('محاسبه هدف‌ها');
  screen.getByText(/^پاسخ سرویس نرسید/);
  await app.press('محاسبه هدف‌ها');
  screen.getByLabelText('خلاصه هدف‌ها');
  screen.getByText('هنوز برنامه غذایی نداری');
  expect(screen.queryByText('محاسبه هدف‌ها')).toBeNull();
});

test("targets can't be calculated without the medical answers", async () => {
  // A 404 stands for a member who has no safety record yet.
  await open('admin', [{ path: `${NUTRITION}/safety`, answer: { status: 404 } }]);
  expect(button('محاسبه هدف‌ها')).toBeDisabled();
  screen.getByText('ابتدا ارزیابی ایمنی تغذیه را کامل کن.');
});

test("the page shows today's intake and meals, and opens the food log", async () => {
  const app = await open('nutrition');
  await app.wait(1000);
  screen.getByText(/^دریافت امروز/);
  screen.getByText('صبحانه');
  await app.press('ثبت وعده');
  expect(app.path()).toBe('/member/nutrition-tracking');
});

test('the meals of a plan that starts tomorrow appear after midnight', async () => {
  // The test creates the service itself, because the plan has to be started before the screen
  // opens.
  const service = createSampleService({ log: () => {} });
  const { call } = serviceCalls(service);
  const { id } = (await call('/api/v1/nutrition/plans/latest', { as: 'finishing' })).body;
  // The start date has to be tomorrow on the sample clock: with today's date the meals would show
  // at once, and a later date wouldn't be reached by passing one midnight.
  const body = { start_date: '2026-12-24', timezone: 'Asia/Tehran' };
  await call(`/api/v1/nutrition/plans/${id}/start`, { as: 'finishing', body });
  const app = await openScreen(<NutritionFoundationScreen />, { as: 'finishing', service });
  screen.getAllByText(/زمان‌بندی شده/);
  expect(screen.queryByLabelText('وعده‌های امروز')).toBeNull();
  await app.passMidnight();
  screen.getByLabelText('وعده‌های امروز');
});

test("the member's own weight rate can be applied once the profile has one, but not offline", async () => {
  const app = await open('nutrition');
  const path = `${NUTRITION}/profile`;
  expect(button('اعمال نرخ دلخواه من')).toBeDisabled();
  screen.getByText('هنوز نرخ دلخواهی در پروفایلت ثبت نکرده‌ای.');
  const { body: profile } = await app.call(path, { as: 'nutrition' });
  // The PUT sends the whole profile with one field changed, as read just before.
  const body = { ...profile, target_weight_change_kg_per_week: -0.4 };
  await app.call(path, { as: 'nutrition', method: 'PUT', body });
  // Refetches the profile with the new rate.
  await app.returnToFront();
  // The delay keeps the save in flight long enough to see the progress text, and the wait of the
  // same length below lets it finish.
  app.service.fail({ path, method: 'PUT', delay: 20_000, times: 1 });
  await app.press('اعمال نرخ دلخواه من');
  screen.getByText('در حال ثبت…');
  await app.wait(20_000);
  expect(button('اعمال نرخ دلخواه من')).toBeSelected();
  expect(screen.queryByText('در حال ثبت…')).toBeNull();
  const saved = app.requests.find((request) => request.method === 'PUT' && request.path === path);
  // The dietary pattern has nothing to do with the rate. Finding it in the body shows that the
  // switch sends the rest of the profile along with the new mode.
  expect(saved?.body).toMatchObject({ weight_rate_mode: 'user_override', dietary_pattern: 'omnivore' });

  await app.goOffline();
  // Checks the option that isn't selected, which is the one a member would press to switch back.
  expect(button('تنظیم ایمن پیشنهادی')).toBeDisabled();
  screen.getByText('برای تغییر نرخ به اینترنت وصل شو.');
});

test("the weight rate can't be switched without a nutrition profile, and the card says why", async () => {
  await open('nutrition', [{ path: `${NUTRITION}/profile`, answer: { status: 404 } }]);
  expect(button('اعمال نرخ دلخواه من')).toBeDisabled();
  screen.getByText('برای تغییر نرخ، ابتدا پروفایل تغذیه را کامل کن.');
});

test('outdated targets can be updated, and updating them offline shows an error', async () => {
  const app = await open('nutrition');
  const path = `${NUTRITION}/profile`;
  // Changes the profile past the screen, then has the estimate fetched again so that the screen
  // learns that its targets are outdated.
  async function changeProfile(daily_activity_level: string) {
    const { body: profile } = await app.call(path, { as: 'nutrition' });
    await app.call(path, { as: 'nutrition', method: 'PUT', body: { ...profile, daily_activity_level } });
    // The promise isn't awaited here; app.wait below gives the refetch time to arrive.
    void app.queryClient.invalidateQueries({ queryKey: nutritionKeys.estimate() });
    await app.wait();
  }
  await changeProfile('very_active');
  await app.press('به‌روزرسانی');
  expect(screen.queryByText('به‌روزرسانی')).toBeNull();

  // Needs a level other than the last one, so that the freshly updated targets become outdated
  // again.
  await changeProfile('sedentary');
  // Goes offline only now, since the update button appears through the refetch in changeProfile,
  // which needs the connection.
  await app.goOffline();
  await app.press('به‌روزرسانی');
  screen.getByText(/^اتصال اینترنت/);
});
