import { type Page } from '@playwright/test';
import { expect, test } from '../app';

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

test('a plan that another device changes meanwhile is read again before it is changed and approved', async ({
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
  await tablet.getByRole('button', { name: 'حذف وعده' }).last().click();
  await expect(tablet.getByText('وعده حذف شد و نسخهٔ تازه ساخته شد.')).toBeVisible();

  await page.getByRole('textbox', { name: 'گرم' }).first().fill('45');
  await page.getByRole('button', { name: 'ذخیره مقدار' }).first().click();
  await expect(page.getByText(/^نسخهٔ پرونده تغییر کرده است/)).toBeInViewport();
  await page
    .getByText(/ ماده غذایی$/)
    .first()
    .click();
  await page.getByRole('textbox', { name: 'گرم' }).first().fill('45');
  await page.getByRole('button', { name: 'ذخیره مقدار' }).first().click();
  await expect(page.getByText('مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.')).toBeInViewport();

  await page.getByRole('radio', { name: 'یادداشت‌ها' }).click();
  await page.getByRole('textbox', { name: 'یادداشت قابل مشاهده برای کاربر' }).fill('نمک را کم کن.');
  await page.getByRole('radio', { name: 'بررسی برنامه' }).click();
  await page.getByRole('button', { name: 'تأیید این نسخه' }).click();
  await expect(page.getByText('نسخه با موفقیت تأیید شد.')).toBeInViewport();

  const member = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signInAs('waiting', member);
  await member.goto('/member/nutrition');
  await expect(member.getByText('نمک را کم کن.')).toBeVisible();
});
