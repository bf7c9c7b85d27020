/*
 * Checks how the app starts, navigates and ends a session, with the service running, stopped or
 * answering badly. The tests sign in first, then disturb the service or the page, and look at what
 * the member still sees. The service object holds the state and the faults apart from the server,
 * so it can outlive a server that was closed. Faults stay in force until they are cleared or used
 * up, so their order relative to each navigation matters.
 */
import { startSampleServer } from '../../sample-service/server';
import { expect, test } from '../app';

test('a member signs in, sees the tabs, and is still signed in after a reload', async ({ page, signInAs }) => {
  await signInAs('both');
  const tabs = page.getByRole('navigation', { name: 'ناوبری اصلی' }).getByRole('button');
  await expect(tabs).toHaveText(['امروز', 'تمرین', 'تغذیه', 'پیشرفت', 'بیشتر']);

  await tabs.filter({ hasText: 'تمرین' }).click();
  await expect(page).toHaveURL(/\/member\/workouts$/);
  await page.reload();
  await expect(page).toHaveURL(/\/member\/workouts$/);
  await expect(page.getByRole('heading', { name: 'برنامه تمرینی من' })).toBeVisible();
});

test('Back closes a page, then returns to the first tab and hides the previous one', async ({ page, signInAs }) => {
  await signInAs('both');
  await page.getByRole('button', { name: 'بیشتر' }).click();
  await page.getByRole('button', { name: 'حذف حساب' }).click();
  await expect(page).toHaveURL('/account-deletion');
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'بیشتر' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: /^سلام،/ })).toBeVisible();
  // Locators by role normally skip hidden elements, so the check would also pass for a button that
  // is only hidden from screen readers and still visible. Including them makes it test what is on
  // screen.
  await expect(page.getByRole('button', { name: 'خروج از حساب', includeHidden: true })).toBeHidden();
});

test('a stopped service shows an error, and a retry works once the service is back', async ({
  page,
  server,
  signInAs,
}) => {
  await signInAs('both');
  // The start page must be complete before the server closes, because this test is about a failure
  // after the start.
  await expect(page.getByRole('heading', { name: /^سلام،/ })).toBeVisible();
  await server.close();
  // Without the service, even pages that weren't visited yet still open.
  await page.getByRole('button', { name: 'بیشتر' }).click();
  await page.getByRole('button', { name: 'اعلان‌ها و یادآوری‌ها' }).click();
  await expect(page.getByText('دریافت اعلان‌ها ناموفق بود.')).toBeVisible();

  // The open page keeps calling the old address, so the new server must use the same port. It also
  // gets the same service, which still knows the session.
  const port = Number(new URL(server.url).port);
  const restarted = await startSampleServer({ port, service: server.service, staticDirectory: 'build/browser' });
  await page.getByRole('button', { name: 'تلاش دوباره' }).click();
  await expect(page.getByText('پیام تازه دربارهٔ برنامه').first()).toBeVisible();
  await restarted.close();
});

test('a start without the service keeps the session and can be retried', async ({
  page,
  server: { service },
  signInAs,
}) => {
  await signInAs('both');
  service.fail({ answer: 'dropped' });
  await page.goto('/');
  await expect(page.getByText('بازیابی نشست انجام نشد.')).toBeVisible();

  service.clearFaults();
  // Spoils only the first answer about the profile status. The retry then gets a proper one and
  // must lead to the page that was asked for, not to the home page.
  service.fail({ path: '/api/v1/profile/status', answer: 'malformed', times: 1 });
  await page.goto('/member/progress');
  await page.getByRole('button', { name: 'دوباره تلاش کن' }).click();
  await expect(page.getByRole('heading', { name: 'پیشرفت' })).toBeVisible();
});

test('signing out lasts on this phone, even if the logout request is dropped', async ({
  page,
  server: { service },
  signInAs,
}) => {
  await signInAs('both');
  await page.getByRole('button', { name: 'بیشتر' }).click();
  service.fail({ answer: 'dropped' });
  await page.getByRole('button', { name: 'خروج از حساب' }).click();
  await expect(page).toHaveURL(/\/auth\/sign-in$/);

  // With the service working again, a session that was still stored would be restored here.
  // Landing on the sign-in page shows that it was removed from the device.
  service.clearFaults();
  await page.goto('/member');
  await expect(page).toHaveURL(/\/auth\/sign-in$/);
});

test('a page opened by its URL loads without a redirect', async ({ page, signInAs }) => {
  await signInAs('training');
  // A set keeps the order of the first visits and drops repetitions, so a reload of the same path
  // doesn't matter but a detour through another one does.
  const addresses = new Set<string>();
  // Registered after the sign-in, whose own navigations would otherwise be in the list.
  page.on('framenavigated', (frame) => addresses.add(new URL(frame.url()).pathname));
  await page.goto('/member/workouts');
  await expect(page.getByRole('button', { name: 'تکمیل جلسه' })).toBeVisible();
  expect([...addresses]).toEqual(['/member/workouts']);
});
