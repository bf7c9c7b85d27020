import { type Page } from '@playwright/test';
import { people, samplePassword } from '../../sample-service/people';
import { expect, test } from '../app';
import { asks, beforeAccount, press, stored, write } from './answers';

async function signInWithAnswers(page: Page, person: { email: string }) {
  await press(page, 'قبلاً حساب ساخته‌ام');
  await write(page, 'ایمیل', person.email);
  await write(page, 'رمز عبور', samplePassword);
  await press(page, 'ورود و ذخیره پاسخ‌ها');
}

test('a finished member who answers the questionnaire anew loses none of it, also on a bad connection', async ({
  page,
  server,
}) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await beforeAccount.shared(page, '۶۰');
  await press(page, 'تمرین نمی‌کنم');
  await page.getByRole('switch', { name: 'بارداری' }).click();
  await beforeAccount.food(page);
  server.service.fail({ path: '/api/v1/nutrition/safety', method: 'PUT', answer: 'dropped' });
  await signInWithAnswers(page, people.nutrition);
  await expect(page.getByRole('button', { name: 'تلاش دوباره' })).toBeVisible();
  await page.goto('about:blank');
  server.service.clearFaults();
  await page.goto('/');
  await press(page, 'ورود به خانه');
  await expect(page).toHaveURL(/\/member$/);
  expect(await stored(page, 'nutrition/safety', people.nutrition)).toMatchObject({
    pregnant: true,
    conditions: [{ code: 'lipid_disorder' }],
  });
  expect(await stored(page, 'profile/shared', people.nutrition)).toMatchObject({ current_weight_kg: 60 });
  await page.reload();
  await expect(page).toHaveURL(/\/member$/);
});

test('a member who trains and comes for a nutrition plan keeps the training', async ({ page }) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await beforeAccount.shared(page, '۸۰');
  await press(page, 'تمرین نمی‌کنم');
  await beforeAccount.food(page);
  await signInWithAnswers(page, people.training);
  await asks(page, 'برنامه غذایی را برای زندگی‌ات تنظیم کن');
  for (const name of ['ادامه', 'ادامه', 'بازبینی برنامه', 'تأیید و شروع']) await press(page, name);
  await expect(page).toHaveURL(/\/member$/);
  expect(await stored(page, 'profile/status', people.training)).toMatchObject({ completion_state: 'both_ready' });
  expect(await stored(page, 'profile', people.training)).toMatchObject({
    current_weight_kg: 80,
    hip_circumference_cm: 99,
  });
});
