/*
 * Fills in the whole questionnaire as a visitor, then signs in to an account whose profile is
 * already complete. The stored records are read before and after and must be equal, and the local
 * draft must be gone.
 */
import { people, samplePassword } from '../../sample-service/people';
import { expect, test } from '../app';
import { beforeAccount, press, stored, write } from './answers';

test('signing in to a complete profile discards the questionnaire answers given before', async ({ page }) => {
  await page.goto('/public-onboarding');
  const held = () =>
    Promise.all(
      ['profile/shared', 'nutrition/safety', 'nutrition/profile'].map((path) => stored(page, path, people.nutrition)),
    );
  const drafts = () => page.evaluate(() => Object.keys(localStorage).filter((name) => name.includes('onboarding')));
  const before = await held();
  await press(page, 'تمرین و تغذیه');
  await beforeAccount.shared(page, '۶۰');
  await beforeAccount.training(page);
  await page.getByRole('switch', { name: 'بارداری' }).click();
  await beforeAccount.food(page);
  // Proves that the answers were held on the device, so that the empty list later means they were
  // discarded.
  expect(await drafts()).toHaveLength(1);
  await press(page, 'قبلاً حساب ساخته‌ام');
  await write(page, 'ایمیل', people.nutrition.email);
  await write(page, 'رمز عبور', samplePassword);
  await press(page, 'ورود و ذخیره پاسخ‌ها');
  await expect(page).toHaveURL(/\/member$/);
  await expect.poll(drafts).toEqual([]);
  expect(await held()).toEqual(before);
});
