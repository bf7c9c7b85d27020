import { fireEvent, screen } from '@testing-library/react-native';
import * as secureStore from '@/platform/secureStore';
import { openScreen } from '@/testing/openScreen';
import { SecurePublicOnboardingDraftStore } from '../course/SecurePublicOnboardingDraftStore';
import { basics, safety, shared, stateAt, training } from '../testing/answers';
import { PublicOnboardingScreen } from './PublicOnboardingScreen';
import { PUBLIC_AUTO_ADVANCE_DELAY_MS } from './usePublicAutoAdvance';

const draft = new SecurePublicOnboardingDraftStore();
const stored = async () => {
  const result = await draft.load();
  return result.status === 'valid' ? result.state : null;
};

async function open() {
  const app = await openScreen(<PublicOnboardingScreen />);
  await app.wait(1);
  return {
    ...app,
    /** Taps an answer and waits for the next question. */
    async tap(name: string | RegExp) {
      fireEvent.press(screen.getByRole('button', { name }));
      await app.wait(PUBLIC_AUTO_ADVANCE_DELAY_MS);
    },
  };
}

type App = Awaited<ReturnType<typeof open>>;

function write(label: string, text: string) {
  // The button for a sign-in method can have the same label as a field.
  const field = screen.getAllByLabelText(label).find(({ props }) => props.onChangeText);
  fireEvent.changeText(field!, text);
}
const asks = (title: string | RegExp) => screen.getByRole('header', { name: title });

async function answerShared(app: App, goal = 'چربی‌سوزی 🔥') {
  write('نام نمایشی', 'نیلوفر');
  await app.press('ادامه');
  await app.press('تاریخ تولد');
  await app.press('انتخاب');
  await app.press('ادامه');
  await app.tap('زن');
  write('قد (سانتی‌متر)', '۱۶۸');
  write('وزن فعلی (کیلوگرم)', '۶۴٫۵');
  await app.press('ادامه');
  await app.tap(goal);
}

afterEach(() => draft.clear());

test('the training questionnaire saves its answers, and keeps a correction after a restart', async () => {
  const app = await open();
  expect(await stored()).toBeNull();
  await app.press('برنامه تمرینی');
  await answerShared(app);
  await app.tap('مبتدی (زیر ۶ ماه)');
  write('سابقه تمرین به ماه', '۱۲');
  await app.press('ادامه');
  await app.tap('۳ روز در هفته');
  await app.tap('خانه');
  screen.getByText('تمرین 5 از 10');
  await app.pressBack();
  await app.tap('باشگاه');
  screen.getByText('تمرین 5 از 9');
  await app.tap('۴۵ دقیقه');
  await app.tap('متوسط');
  await app.tap('پشت');
  await app.press('رد کردن این سؤال');
  await app.tap('۶ هفته');
  asks('حالا حسابت را بساز');
  expect(await stored()).toMatchObject({
    step: 'review',
    shared: { height_cm: 168, current_weight_kg: 64.5, sex: 'female' },
    training: { training_age_months: 12, home_training_setup: null, priority_muscles: ['back'], training_cautions: [] },
  });

  await app.press('بازگشت و ویرایش پاسخ‌ها');
  await app.press('ادامه');
  await app.press('ادامه');
  await app.tap('زن');
  write('وزن فعلی (کیلوگرم)', '۶۱');
  await app.press('ادامه');
  await app.tap('چربی‌سوزی 🔥');
  screen.unmount();
  const later = await open();
  await later.tap('مبتدی (زیر ۶ ماه)');
  await later.press('ادامه');
  for (const answer of ['۳ روز در هفته', 'باشگاه', '۴۵ دقیقه', 'متوسط', 'پشت']) await later.tap(answer);
  await later.press('ادامه');
  await later.tap('۶ هفته');
  expect(await stored()).toMatchObject({ training: { current_weight_kg: 61, plan_duration_weeks: 6 } });
});

test('the nutrition questionnaire saves medical and exercise answers, and requires a budget', async () => {
  const app = await open();
  await app.press('برنامه تغذیه');
  await answerShared(app, 'عضله‌سازی 💪');
  await app.tap('تمرین نمی‌کنم');
  screen.getByText('برای این هدف باید هدفت را تغییر بدهی یا مسیر تمرینی را انتخاب کنی.');
  await app.tap('منظم تمرین می‌کنم');
  for (const answer of ['تمرین ترکیبی', '۷ روز در هفته', 'بیش از ۹۰ دقیقه', 'شدید']) await app.tap(answer);
  fireEvent.press(screen.getByRole('checkbox', { name: 'اختلال چربی خون' }));
  fireEvent.press(screen.getByRole('switch', { name: 'شیردهی' }));
  await app.press('ادامه');
  await app.tap('کم‌تحرک');
  await app.press('ادامه');
  await app.tap('همه‌چیزخوار');
  screen.getByText('بودجه ماهانه غذا را وارد کن.');
  write('بودجه ماهانه غذا (تومان)', '۲٬۵۰۰٬۰۰۰');
  await app.press('ادامه');
  await app.press('ادامه و ساخت حساب');
  expect(await stored()).toMatchObject({
    step: 'nutrition_preferences',
    revision: 5,
    structuredExercise: { trains: true, days_per_week: 7, minutes_per_session: 120 },
    safety: { ...safety, conditions: [{ code: 'lipid_disorder', details: null }], breastfeeding: true },
    nutritionBasics: { individual_monthly_food_budget_irr: 25_000_000, daily_activity_level: 'sedentary' },
  });
});

test("the phone's back button returns to the first question of each earlier part", async () => {
  await draft.save(stateAt('both', 'nutrition_preferences', { shared, safety, training, nutritionBasics: basics }));
  const app = await open();
  asks('حالا حسابت را بساز');
  await app.pressBack();
  asks('چقدر سابقه تمرین مداوم داری؟');
  await app.pressBack();
  asks('دوست داری چه صدایت کنیم؟');
  await app.pressBack();
  asks('تو چه زمینه‌ای به کمک نیاز داری؟');
  expect(await stored()).toMatchObject({ mode: 'both', step: 'product_mode', shared });
});

test('an unusual height or weight must be confirmed, and an impossible height is rejected', async () => {
  await draft.save(stateAt('both', 'shared_profile', { shared }));
  const app = await open();
  await app.press('ادامه');
  await app.press('ادامه');
  await app.tap('زن');
  write('قد (سانتی‌متر)', '119');
  expect(screen.getByRole('button', { name: 'ادامه' })).toBeDisabled();
  write('قد (سانتی‌متر)', '۱۳۵');
  await app.press('ادامه');
  fireEvent.press(screen.getByRole('checkbox', { name: 'این مقادیر درست هستند.' }));
  write('وزن فعلی (کیلوگرم)', '۳۹');
  expect(screen.queryByRole('checkbox')).toBeNull();
  await app.press('ادامه');
  fireEvent.press(screen.getByRole('checkbox', { name: 'این مقادیر درست هستند.' }));
  await app.press('ادامه');
  asks('هدف اصلی تو چیست؟');
});

test.each([
  { identifier: 'public-shared-questions', mode: 'both', step: 'shared_profile' },
  { identifier: 'public-training-questions', mode: 'training', step: 'training_profile' },
  { identifier: 'public-nutrition-exercise', mode: 'nutrition', step: 'nutrition_safety' },
  { identifier: 'public-nutrition-pre-account', mode: 'nutrition', step: 'nutrition_safety', tap: 'تمرین نمی‌کنم' },
  { identifier: 'public-account-step', mode: 'training', step: 'review' },
] as const)('one part of the questionnaire has the test ID $identifier', async ({ identifier, mode, step, tap }) => {
  await draft.save(stateAt(mode, step, { shared, training }));
  const app = await open();
  if (tap) await app.tap(tap);
  screen.getByTestId(identifier);
});

test('the last of two quick taps is saved, and Back cancels the advance to the next question', async () => {
  await draft.save(stateAt('both', 'shared_profile', { shared }));
  const app = await open();
  await app.press('ادامه');
  await app.press('ادامه');
  fireEvent.press(screen.getByRole('button', { name: 'مرد' }));
  await app.pressBack();
  await app.wait(PUBLIC_AUTO_ADVANCE_DELAY_MS);
  asks('چه تاریخی به دنیا آمدی؟');
  await app.press('ادامه');
  await app.tap('زن');
  await app.press('ادامه');
  fireEvent.press(screen.getByRole('button', { name: 'کاهش وزن 🔻' }));
  await app.tap('عضله‌سازی 💪');
  expect(await stored()).toMatchObject({ revision: 1, shared: { sex: 'female', fitness_goal: 'build_muscle' } });
});

test('the next question opens only once the answer has been saved on the phone', async () => {
  const app = await open();
  jest.spyOn(secureStore, 'writeSecret').mockRejectedValueOnce(new Error('The disk is full.'));
  await app.press('برنامه تغذیه');
  asks('تو چه زمینه‌ای به کمک نیاز داری؟');
  await app.press('برنامه تغذیه');
  asks('دوست داری چه صدایت کنیم؟');
});

test('sign-up rejects a mismatched password, then opens the onboarding and keeps the answers', async () => {
  await draft.save(stateAt('training', 'review', { shared, training }));
  const app = await open();
  write('ایمیل', ' taraneh@mail.example ');
  write('رمز عبور', 'a brand-new one');
  write('تکرار رمز عبور', 'another one');
  await app.press('ساخت حساب و ذخیره پاسخ‌ها');
  screen.getByText('تکرار رمز عبور با رمز عبور یکسان نیست.');
  write('تکرار رمز عبور', 'a brand-new one');
  await app.press('ساخت حساب و ذخیره پاسخ‌ها');
  expect(app.path()).toBe('/onboarding?source=public-onboarding');
  expect(await stored()).not.toBeNull();
});

test("a sign-in code can't be resent at once, but the phone number can be changed", async () => {
  await draft.save(stateAt('training', 'review', { shared, training }));
  const app = await open();
  fireEvent.press(screen.getByRole('radio', { name: 'شماره تلفن' }));
  write('شماره موبایل', '۰۹۱۲ ۰۰۰ ۰۰۰۱');
  await app.press('ارسال کد ورود');
  screen.getByText('کد شش‌رقمی ارسال‌شده را وارد کن.');
  expect(screen.getByRole('button', { name: /^ارسال دوباره تا [۰-۹]+ ثانیه$/ })).toBeDisabled();
  await app.press('تغییر شماره');
  expect(screen.getByLabelText('شماره موبایل').props).toMatchObject({ editable: true, value: '09120000001' });
});
