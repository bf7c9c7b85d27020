/*
 * Takes a nutrition case through all sections of the physician's desk up to its approval, then
 * reads the note as the member. A second device of the same physician deletes a meal first, so the
 * main page begins with an outdated plan and has to recover. Most messages must be in the
 * viewport, not just on the page, because the physician should see them without scrolling.
 */
import { type Page } from '@playwright/test';
import { expect, test } from '../app';

/**
 * Opens the first case that the physician has already claimed, then day 1 and the last meal in it.
 * Both devices go through the same steps, so they hold the same version and have the same meal
 * open.
 */
async function openFirstCase(page: Page) {
  await page.goto('/physician');
  await page.getByRole('radio', { name: 'در بررسی من' }).click();
  await page.getByRole('button', { name: 'این هفته' }).click();
  await page.getByRole('button', { name: 'باز کردن پرونده' }).first().click();
  await page.getByRole('button', { name: /^روز ۱/ }).click();
  await page
    .getByText(/ ماده غذایی$/)
    .last()
    .click();
}

test('a physician works through a case to its approval, while another device changes the plan', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  const tablet = await (await browser.newContext({ baseURL: server.url })).newPage();
  for (const device of [page, tablet]) {
    await signInAs('physician', device);
    await openFirstCase(device);
  }
  await tablet.getByRole('button', { name: 'حذف وعده' }).click();
  // The first click only asks for confirmation. The confirming button has the same name and comes
  // last on the page.
  await tablet.getByRole('button', { name: 'حذف وعده' }).last().click();
  await expect(tablet.getByText('وعده حذف شد و نسخهٔ تازه ساخته شد.')).toBeVisible();

  await page.getByRole('textbox', { name: 'گرم' }).first().fill('45');
  // This page still has the version from before the deletion, so saving 45 grams must be refused
  // with a message instead of overwriting the newer plan.
  await page.getByRole('button', { name: 'ذخیره مقدار' }).first().click();
  await expect(page.getByText(/^نسخهٔ پرونده تغییر کرده است/)).toBeInViewport();
  await page
    .getByText(/ ماده غذایی$/)
    .first()
    .click();
  // The meal that was open no longer exists, so the amount is entered again in the first meal, now
  // on the current version.
  await page.getByRole('textbox', { name: 'گرم' }).first().fill('45');
  await page.getByRole('button', { name: 'ذخیره مقدار' }).first().click();
  await expect(page.getByText('مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.')).toBeInViewport();
  await page.getByRole('button', { name: 'برنج ایرانی پخته' }).first().click();
  await expect(page.getByText('جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.')).toBeInViewport();

  await page.getByRole('radio', { name: 'آزمایش‌ها' }).click();
  await page.getByRole('button', { name: 'ثبت بررسی' }).first().click();
  await expect(page.getByText('وضعیت آزمایش در پرونده ثبت شد.')).toBeInViewport();
  await page.getByRole('textbox', { name: 'آزمایش‌های درخواستی' }).fill('فریتین');
  await page.getByRole('button', { name: 'درخواست آزمایش' }).click();
  await expect(page.getByText('درخواست آزمایش برای پرونده ثبت شد.')).toBeInViewport();

  await page.getByRole('radio', { name: 'مکمل‌ها' }).click();
  await page.getByRole('button', { name: 'انتخاب مکمل' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'ویتامین D3 هزار واحدی' }).click();
  // The dialog has to be gone before the fields behind it are filled.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.getByRole('textbox', { name: 'دستور مصرف' }).fill('با ناهار');
  await page.getByRole('textbox', { name: 'دلیل بالینی' }).fill('کمبود ویتامین D');
  await page.getByRole('button', { name: 'ثبت دستور مکمل' }).click();
  await expect(page.getByText('دستور مکمل در پرونده ذخیره شد.')).toBeInViewport();

  await page.getByRole('radio', { name: 'یادداشت‌ها' }).click();
  await page.getByRole('textbox', { name: 'یادداشت قابل مشاهده برای کاربر' }).fill('نمک را کم کن.');
  // The note is typed in one section and the approval given in another, so the text must survive
  // the switch. The member's page at the end proves that it did.
  await page.getByRole('radio', { name: 'بررسی برنامه' }).click();
  await page.getByRole('button', { name: 'تأیید این نسخه' }).click();
  await expect(page.getByText('نسخه با موفقیت تأیید شد.')).toBeInViewport();

  const member = await (await browser.newContext({ baseURL: server.url })).newPage();
  // The opened case has to belong to this person, since the note is looked for in this account.
  await signInAs('waiting', member);
  await member.goto('/member/nutrition');
  await expect(member.getByText('نمک را کم کن.')).toBeVisible();
});
