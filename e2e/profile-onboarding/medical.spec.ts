/*
 * Checks that medical answers reach the service in their latest form and that a medical block
 * can't be left behind by navigation. One test loses a single request on purpose; the other
 * returns to the block by two routes.
 */
import { type Page } from '@playwright/test';
import { expect, test } from '../app';
import { answerShared, asks, beforeAccount, newAccount, press, stored } from './answers';

const flag = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });

test('a retry sends the current medical answers, not those of the failed request', async ({ page, server }) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await beforeAccount.shared(page);
  await press(page, 'تمرین نمی‌کنم');
  await beforeAccount.food(page);
  // Only the first attempt is lost, so the retry gets through.
  server.service.fail({ path: '/api/v1/nutrition/safety', method: 'PUT', answer: 'dropped', times: 1 });
  await beforeAccount.register(page);
  await asks(page, 'قبل از تغذیه، ایمنی مهم‌تر است');
  await press(page, 'ادامه');
  // Changed after the failure: a retry that repeated the old request would store no pregnancy.
  await flag(page, 'بارداری').click();
  await press(page, 'تلاش دوباره');
  await asks(page, 'برنامه غذایی را برای زندگی‌ات تنظیم کن');
  expect(await stored(page, 'nutrition/safety', newAccount)).toMatchObject({
    pregnant: true,
  });
});

test('a medical block remains after going back and after a reload', async ({ page, signInAs }) => {
  await signInAs('newcomer');
  await press(page, 'تغذیه');
  await answerShared(page);
  await press(page, 'ادامه');
  await press(page, 'ادامه');
  await flag(page, 'علائم اورژانسی یا خطرناک').click();
  await press(page, 'ادامه');
  const warning = page.getByText(/به بررسی پزشک کروانتا نیاز دارد/);
  await expect(warning).toBeVisible();

  // Starts and ends at the warning, so it can run again after the reload. A new assessment with
  // the switch still on must block again, and the service must still hold the symptom.
  const pressOn = async () => {
    await expect(warning).toBeVisible();
    await press(page, 'ادامه');
    await press(page, 'ادامه');
    await expect(flag(page, 'علائم اورژانسی یا خطرناک')).toBeChecked();
    await press(page, 'ارزیابی دوباره');
    await expect(warning).toBeVisible();
    expect(await stored(page, 'nutrition/safety')).toMatchObject({ emergency_or_danger_symptoms: true });
  };
  await press(page, 'بازگشت');
  await asks(page, 'اول خودت را معرفی کن');
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await pressOn();
  await page.reload();
  await pressOn();
});
