/*
 * Checks the sign-in, the tabs in their exact order, and that a reload keeps both the session and
 * the open page.
 */
import { expect, test } from './app';

test('a member signs in, sees the tabs, and is still signed in after a reload', async ({ page, signInAs }) => {
  await signInAs('both');
  const tabs = page.getByRole('navigation', { name: 'ناوبری اصلی' }).getByRole('button');
  await expect(tabs).toHaveText(['امروز', 'تمرین', 'تغذیه', 'پیشرفت', 'بیشتر']);

  await tabs.filter({ hasText: 'تمرین' }).click();
  await expect(page).toHaveURL(/\/member\/workouts$/);
  await page.reload();
  await expect(page).toHaveURL(/\/member\/workouts$/);
  // The address could stay the same without any content, so the heading is checked too.
  await expect(page.getByRole('heading', { name: 'تمرین' })).toBeVisible();
});
