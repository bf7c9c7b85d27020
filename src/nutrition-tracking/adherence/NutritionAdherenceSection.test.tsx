/*
 * Opens the adherence section against the sample service and follows it through loading, going
 * offline, failed requests and a change of targets. A shared helper opens the trend and exposes
 * the latest planned calories handed to the parent, so the tests can check the page and the
 * callback together.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { NutritionAdherenceSection } from './NutritionAdherenceSection';

const HISTORY = '/api/v1/nutrition/tracking/history';
const REVIEW = '/api/v1/nutrition/progress-review';
const NO_ENTRIES = 'در این بازه ثبتی وجود ندارد.';
const OLD_TREND = 'آخرین روند ذخیره‌شده نمایش داده می‌شود.';

/**
 * Faults are passed to openScreen, so they already apply to the first load. The first reported
 * value must be null, as no day is known yet; planned() reads the most recent report instead.
 */
async function openTrend(as: 'nutrition' | 'both' | 'finishing', faults?: Fault[]) {
  const onPlanned = jest.fn();
  const app = await openScreen(<NutritionAdherenceSection onTodayPlannedCaloriesChange={onPlanned} />, { as, faults });
  expect(onPlanned.mock.calls[0]).toEqual([null]);
  await app.press('روند پایبندی');
  return { ...app, planned: () => onPlanned.mock.calls.at(-1)[0] };
}

test("the section reports today's planned calories, and marks the trend as outdated when offline", async () => {
  const app = await openTrend('nutrition');
  expect(app.planned()).toBeGreaterThan(1000);
  expect(screen.queryByText(OLD_TREND)).toBeNull();
  await app.goOffline();
  screen.getByText(OLD_TREND);
});

test('the history is called empty only once it has loaded, not after a failed request', async () => {
  // Three dropped answers keep the history unloaded through the three-second wait. The empty
  // message may appear after the manual retry, once a list has really arrived.
  const app = await openTrend('finishing', [{ path: HISTORY, answer: 'dropped', times: 3 }]);
  expect(screen.queryByText(NO_ENTRIES)).toBeNull();
  await app.wait(3000);
  expect(screen.queryByText(NO_ENTRIES)).toBeNull();
  await app.press('تلاش دوباره');
  screen.getByText(NO_ENTRIES);
  expect(app.planned()).toBeNull();
});

test("new targets need the member's consent, and can be retried after a dropped request", async () => {
  const app = await openTrend('both');
  await app.press('بازبینی روند تغذیه');
  const confirm = () => screen.getByRole('button', { name: 'تأیید اصلاح هدف' });
  expect(confirm()).toBeDisabled();
  fireEvent.press(screen.getByRole('switch', { name: 'تأیید تغییر هدف' }));
  // A dropped request leaves the outcome unknown, and the page has to say so. The consent stays
  // given, as the second press on the confirm button works without touching the switch again.
  app.service.fail({ path: REVIEW, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('تأیید اصلاح هدف');
  screen.getByText(/معلوم نیست این کار انجام شده باشد/);
  app.service.fail({ path: REVIEW, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تأیید اصلاح هدف');
  screen.getByText(/^هدف به‌روز شد/);
  expect(screen.queryByRole('switch')).toBeNull();

  await app.press('دریافت برنامه با هدف جدید');
  expect(app.path()).toBe('/member/nutrition');
});
