/*
 * Walks through the public questionnaire as a visitor without an account, registers or signs in at
 * its end, and checks where the answers lead. The steps shared by the tests come from
 * `beforeAccount` and must run in the order in which the app asks. Each test interrupts or varies
 * the way: a reload before registering, a connection dropped while the answers are handed over, or
 * a sign-in by phone.
 */
import { expect, test } from '../app';
import { asks, beforeAccount, choose, press, write } from './answers';

const NUTRITION_IS_NEXT = 'برنامه غذایی را برای زندگی‌ات تنظیم کن';

test('a visitor can answer the training questions, reload, create an account and arrive at home', async ({ page }) => {
  await page.goto('/');
  await press(page, 'شروع کنیم');
  await press(page, 'برنامه تمرینی');
  await beforeAccount.shared(page);
  await beforeAccount.training(page);
  await asks(page, 'حالا حسابت را بساز');
  await page.reload();
  await beforeAccount.register(page);
  await expect(page).toHaveURL(/\/member$/);
});

test('questionnaire answers reach the new account after a dropped connection and a restart', async ({
  page,
  server,
}) => {
  await page.goto('/public-onboarding');
  await press(page, 'تمرین و تغذیه');
  await beforeAccount.shared(page);
  await beforeAccount.training(page);
  await beforeAccount.food(page);
  // Set only after the questions, so that the failure hits the moment when the new account takes
  // over the answers.
  server.service.fail({ path: '/api/v1/profile/status', answer: 'dropped' });
  await beforeAccount.register(page);
  await expect(page.getByRole('button', { name: 'دوباره تلاش کن' })).toBeVisible();
  // Unloads the app completely. What the next start knows must come from storage or the service.
  await page.goto('about:blank');
  server.service.clearFaults();
  await page.goto('/');
  await asks(page, NUTRITION_IS_NEXT);
});

test('nutrition answers are saved after a sign-in with a phone code', async ({ page, sentMessages }) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await beforeAccount.shared(page);
  await press(page, 'تمرین نمی‌کنم');
  await beforeAccount.food(page);
  await choose(page, 'شماره تلفن');
  await write(page, 'شماره موبایل', '۰۹۱۲ ۰۰۰ ۰۰۰۱');
  await press(page, 'ارسال کد ورود');
  await expect(page.getByText('کد شش‌رقمی ارسال‌شده را وارد کن.')).toBeVisible();
  // The code is the six digits that end the latest message. Without a match the field stays empty,
  // and the next step fails.
  await write(page, 'کد ورود', sentMessages.at(-1)?.match(/\d{6}$/)?.[0] ?? '');
  await press(page, 'تأیید و ذخیره پاسخ‌ها');
  await asks(page, NUTRITION_IS_NEXT);
});
