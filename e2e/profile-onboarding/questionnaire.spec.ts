import { type Page } from '@playwright/test';
import { expect, test } from '../app';
import { choose, press, write } from './answers';

const asks = (page: Page, title: string | RegExp) => expect(page.getByRole('heading', { name: title })).toBeVisible();
const NUTRITION_IS_NEXT = 'برنامه غذایی را برای زندگی‌ات تنظیم کن';

async function answerShared(page: Page) {
  await write(page, 'نام نمایشی', 'ترانه');
  await press(page, 'ادامه');
  await page.getByRole('button', { name: /^تاریخ تولد/ }).click();
  await press(page, 'انتخاب');
  await press(page, 'ادامه');
  await press(page, 'زن');
  await write(page, 'قد (سانتی‌متر)', '۱۶۸');
  await write(page, 'وزن فعلی (کیلوگرم)', '۶۴٫۵');
  await press(page, 'ادامه');
  await press(page, 'چربی‌سوزی 🔥');
}

async function answerTraining(page: Page) {
  await press(page, 'مبتدی (زیر ۶ ماه)');
  await press(page, 'ادامه');
  for (const answer of ['۳ روز در هفته', 'باشگاه', '۴۵ دقیقه', 'متوسط', 'پشت']) await press(page, answer);
  await press(page, 'رد کردن این سؤال');
  await press(page, '۶ هفته');
}

async function answerFood(page: Page) {
  await asks(page, 'آیا شرایط پزشکی مشخصی داری؟');
  await press(page, 'ادامه');
  await press(page, 'کم‌تحرک');
  await write(page, 'بودجه ماهانه غذا (تومان)', '۹٬۰۰۰٬۰۰۰');
  await press(page, 'ادامه');
  await press(page, 'ادامه و ساخت حساب');
}

async function register(page: Page) {
  await write(page, 'ایمیل', 'taraneh@mail.example');
  await write(page, 'رمز عبور', 'a brand-new one');
  await write(page, 'تکرار رمز عبور', 'a brand-new one');
  await press(page, 'ساخت حساب و ذخیره پاسخ‌ها');
}

test('from the landing page through the training questions to an account, and home', async ({ page }) => {
  await page.goto('/');
  await press(page, 'شروع کنیم');
  await press(page, 'برنامه تمرینی');
  await answerShared(page);
  await answerTraining(page);
  await asks(page, 'حالا حسابت را بساز');
  await page.reload();
  await register(page);
  await expect(page).toHaveURL(/\/member$/);
});

test('answers for both find their account after a lost connection and a new start', async ({ page, server }) => {
  await page.goto('/public-onboarding');
  await press(page, 'تمرین و تغذیه');
  await answerShared(page);
  await answerTraining(page);
  await answerFood(page);
  server.service.fail({ path: '/api/v1/profile/status', answer: 'dropped' });
  await register(page);
  await expect(page.getByRole('button', { name: 'دوباره تلاش کن' })).toBeVisible();
  await page.goto('about:blank');
  server.service.clearFaults();
  await page.goto('/');
  await asks(page, NUTRITION_IS_NEXT);
});

test('answers for nutrition come along with a phone code', async ({ page, sentMessages }) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await answerShared(page);
  await press(page, 'تمرین نمی‌کنم');
  await answerFood(page);
  await choose(page, 'شماره تلفن');
  await write(page, 'شماره موبایل', '۰۹۱۲ ۰۰۰ ۰۰۰۱');
  await press(page, 'ارسال کد ورود');
  await expect(page.getByText('کد شش‌رقمی ارسال‌شده را وارد کن.')).toBeVisible();
  await write(page, 'کد ورود', sentMessages.at(-1)?.match(/\d{6}$/)?.[0] ?? '');
  await press(page, 'تأیید و ذخیره پاسخ‌ها');
  await asks(page, NUTRITION_IS_NEXT);
});
