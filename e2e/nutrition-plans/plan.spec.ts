/*
 * Takes a member from calculated targets to a running meal plan, its shopping list and its PDF,
 * and checks the switch between plan versions. Both tests find their buttons through one shared
 * helper. The first is a single chain in which each step needs the result of the one before: a
 * plan has to exist before it can be started, and be started before its meals are changed. The
 * second follows the keyboard focus as well as the view.
 */
import { type Page } from '@playwright/test';
import { expect, test } from '../app';

/**
 * A string must equal the whole name, so that a short label can't hit a longer one; a pattern may
 * match a part.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' });

test('a member can calculate targets, then create, start, edit, shop for and print a meal plan', async ({
  page,
  signInAs,
}) => {
  await signInAs('admin');
  await page.goto('/member/nutrition');
  await button(page, 'محاسبه هدف‌ها').click();
  await button(page, 'ساخت برنامه غذایی').click();
  await expect(page.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.')).toBeVisible();
  await page.getByRole('button', { name: 'نسخه اقتصادی' }).click();
  await expect(page.getByRole('button', { name: 'نسخه اقتصادی، انتخاب شما' })).toBeVisible();
  await button(page, 'شروع برنامه غذایی').click();
  await expect(page.getByLabel('وعده‌های امروز')).toBeVisible();

  await button(page, 'برنامه تغذیه').click();
  // Meals are recognised by the spaced dash in their names. The locator is evaluated anew at each
  // use, so it follows swaps and removals.
  const meals = button(page, / — /);
  // Today's meals may have loaded above the days and pushed them out of view.
  await page.getByRole('tablist', { name: 'روزهای برنامه' }).scrollIntoViewIfNeeded();
  await expect(page.getByRole('tab', { selected: true }).first()).toBeInViewport();
  await meals.first().click();
  await button(page, 'پسندیدم').click();
  await expect(button(page, 'پسندیده شد')).toBeVisible();
  await button(page, 'قفل وعده').click();
  await expect(page.getByText('این وعده قفل شده است')).toBeVisible();
  await expect(button(page, 'حذف وعده')).toBeDisabled();
  // The lock has to go first, because a locked meal can't be removed below.
  await button(page, 'باز کردن قفل').click();

  const before = await meals.first().getAttribute('aria-label');
  await button(page, 'تعویض وعده').click();
  await page.getByRole('radio').last().click();
  await button(page, 'بررسی تغییر').click();
  await button(page, 'تأیید تغییر').click();
  await expect(meals.first()).not.toHaveAttribute('aria-label', before!);
  // Counted after the swap, so that only the removal can change the number.
  const count = await meals.count();
  await button(page, 'حذف وعده').click();
  await button(page, 'تأیید تغییر').click();
  await expect(meals).toHaveCount(count - 1);
  await expect(page.locator(':focus')).toHaveText('وعده حذف شد.');
  await expect(page.locator(':focus')).toBeInViewport();

  await button(page, 'لیست خرید دقیق').click();
  await expect(page.getByText('جمع هزینه مرجع تأییدشده')).toBeVisible();

  const pdf = button(page, /PDF/);
  // The first press stores the document and the second opens it, so the label must change in
  // between.
  await pdf.click();
  await expect(pdf).toContainText('ذخیره شده');
  // Listening starts before the press; otherwise the new window could open unnoticed.
  const opened = page.waitForEvent('popup');
  await pdf.click();
  expect((await opened).url()).toMatch(/^blob:/);
});

test('switching to another version of a plan moves the view and the focus to its start', async ({ page, signInAs }) => {
  await signInAs('both');
  await page.goto('/member/nutrition-plan');
  await button(page, 'برنامه تغذیه').click();
  await page.getByText('نسخه قبلی').click();
  const way = button(page, 'بازگشت به برنامه فعلی');
  await expect(way).toBeInViewport();
  await expect(page.locator(':focus')).toContainText('بازگشت به برنامه فعلی');
  // The focus lands on the block around the button, so one Tab must reach the button itself.
  await page.keyboard.press('Tab');
  await expect(way).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByText('برنامه هفتگی')).toBeInViewport();
  await expect(page.locator(':focus')).toContainText('برنامه هفتگی');
});
