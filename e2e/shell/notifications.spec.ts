/*
 * Covers what happens around notifications: a tapped one that waits for the sign-in, the way from
 * an inbox item to its page, the reminder settings, and the focus. State is kept in several
 * places, and the tests tell them apart: the waiting route in local storage, the saved settings in
 * the service, and unsaved text in the open page. Reloads and the Back button show which of them
 * survives.
 */
import { type Page } from '@playwright/test';
import { expect, test } from '../app';

const KEPT_ROUTE = 'korvanta.notifications.pending-route';

/**
 * Takes the first match, since several items may have a button of the same name and a click on
 * more than one element is an error.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().click();

test('a notification tapped while signed out opens its page after sign-in, but only once', async ({
  page,
  signInAs,
}) => {
  // Browsers get no push notifications, so this stores the route that a tap on a phone would have stored.
  await page.addInitScript((name) => {
    // This script runs again on each page load. The mark in session storage makes it store the
    // route only once; otherwise the second start would find a fresh route, and the test couldn't
    // tell whether the app had removed the old one.
    if (!sessionStorage.getItem(name)) localStorage.setItem(name, '/member/workouts');
    sessionStorage.setItem(name, 'tapped');
  }, KEPT_ROUTE);
  await page.goto('/');
  await expect(page).toHaveURL(/\/auth\/sign-in$/);

  await signInAs('training');
  await expect(page).toHaveURL(/\/member\/workouts$/);
  await expect(page.getByRole('heading', { name: 'برنامه تمرینی من' })).toBeVisible();

  await page.goto('/');
  await expect(page).toHaveURL(/\/member$/);
  expect(await page.evaluate((name) => localStorage.getItem(name), KEPT_ROUTE)).toBeNull();
});

test('an inbox item leads a member to the conversation and a coach to the review desk', async ({
  baseURL,
  browser,
  page: member,
  signInAs,
}) => {
  const coach = await browser.newPage({ baseURL });
  await Promise.all([signInAs('training', member), signInAs('coach', coach)]);
  for (const page of [member, coach]) await page.goto('/notifications');

  const message = member.getByText('پیام تازه دربارهٔ برنامه · خوانده‌نشده').first();
  await expect(member.getByRole('heading', { name: 'اعلان‌ها و یادآوری‌ها (5)' })).toBeVisible();
  // Goes up to the parent of the text, so that the button belongs to this very item. Opening it
  // marks it as read, and the count in the heading falls from 5 to 4.
  await message.locator('..').getByRole('button', { name: 'مشاهده' }).click();
  await expect(member.getByLabel('متن پیام')).toBeVisible();
  await member.goBack();
  await expect(member.getByRole('heading', { name: 'اعلان‌ها و یادآوری‌ها (4)' })).toBeVisible();

  await press(coach, /^مشاهده/);
  await expect(coach).toHaveURL(/\/coach$/);
  await coach.close();
});

test('reminder times in Persian digits are saved, and stay in the form after a failed save', async ({
  page,
  server,
  signInAs,
}) => {
  await signInAs('training');
  await page.goto('/notifications');
  const unavailable = { status: 503, body: {} };
  // Both failures must be used up by the first press, because the second press has to succeed. One
  // press therefore has to lead to two requests.
  server.service.fail({ path: '/api/v1/notifications/preferences', method: 'PUT', answer: unavailable, times: 2 });
  await page.getByLabel('ساعت تمرین').fill('۰۷:۱۵');
  await press(page, 'ذخیره تنظیمات');
  await expect(page.getByText(/^ذخیره تنظیمات ناموفق بود/)).toBeVisible();
  await expect(page.getByLabel('ساعت تمرین')).toHaveValue('۰۷:۱۵');

  await press(page, 'ذخیره تنظیمات');
  await expect(page.getByText('تنظیمات ذخیره شد.')).toBeVisible();
  await page.reload();
  // The form now shows Latin digits, so the value comes from the saved settings and not from the
  // text typed before.
  await expect(page.getByLabel('ساعت تمرین')).toHaveValue('07:15');
});

test('typed text is kept when returning to a page opened by URL, whose back button leads home', async ({
  page,
  signInAs,
}) => {
  await signInAs('training');
  await page.goto('/notifications');
  await page.getByLabel('ساعت تمرین').fill('07:15');
  await press(page, /^مشاهده/);
  // Waits until the page has really changed, or going back could leave from the wrong entry of the
  // history.
  await expect(page).not.toHaveURL(/notifications/);
  await page.goBack();
  await expect(page.getByLabel('ساعت تمرین')).toHaveValue('07:15');

  await press(page, 'بازگشت');
  await expect(page).toHaveURL(/\/member$/);
});

test('marking a notification as read keeps the focus on it', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/notifications');
  const name = 'امروز روز تمرین است';
  await page
    .getByRole('button', { name: `خواندم: ${name}` })
    .first()
    .press('Enter');
  // The focus moves from the button to the title of the same notification, so the next Tab reaches
  // the button that opens it.
  await expect(page.locator(':focus')).toHaveText(name);
  await page.keyboard.press('Tab');
  await expect(page.locator(':focus')).toHaveAccessibleName(`مشاهده: ${name}`);
});
