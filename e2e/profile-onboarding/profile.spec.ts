/*
 * Drives the profile page and the account deletion page in a real browser against the sample
 * service. Where saving matters, a test waits for the confirmation on screen, reloads, and reads
 * the values again, so that they can't come from the memory of the page. The deletion tests place
 * a request and then take it back, once straight after a reload and once after the clock of the
 * service has moved on by a day. The last test measures the layout of a name in a very narrow
 * window.
 */
import { expect, test } from '../app';

test('profile changes and a new photo are still there after a reload', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/member/profile');
  await page.getByRole('textbox', { name: 'نام نمایشی' }).fill('آرش تازه');
  await page.getByRole('button', { name: 'ذخیره تغییرات' }).click();
  await expect(page.getByText('تغییرات ذخیره شد.')).toBeVisible();
  await page.getByRole('radio', { name: 'تمرینی' }).click();
  await page.getByRole('radio', { name: '۴۵ دقیقه' }).click();
  await page.getByRole('button', { name: 'ذخیره تغییرات' }).click();
  await expect(page.getByText('تغییرات ذخیره شد.')).toBeVisible();

  // Waits for the chooser before clicking, because an event that fires before anybody listens is
  // lost. The button has this name only while there is no photo, so each call also shows that the
  // attempt before it stored none.
  async function choosePhoto(path: string) {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'افزودن عکس' }).click();
    await (await chooser).setFiles(path);
    const cut = page.getByRole('dialog').getByRole('button').first();
    // Only the PNG files lead to a dialog whose first button must be pressed. The SVG is refused
    // before that, and a click would wait for a dialog that never comes.
    if (/\.png$/.test(path)) await cut.click();
  }
  await choosePhoto('assets/branding/favicon.png');
  await expect(page.getByText('ذخیره عکس انجام نشد. دوباره تلاش کن.')).toBeVisible();
  await choosePhoto('assets/branding/korvanta-brand.svg');
  await expect(page.getByText('فرمت عکس پشتیبانی نمی‌شود.')).toBeVisible();
  await choosePhoto('assets/branding/app-icon.png');
  await expect(page.getByRole('button', { name: 'تعویض عکس' })).toBeVisible();

  await page.reload();
  await expect(page.getByRole('textbox', { name: 'نام نمایشی' })).toHaveValue('آرش تازه');
  await expect(page.getByRole('img', { name: 'آرش تازه' }).first()).toBeVisible();
  await page.getByRole('radio', { name: 'تمرینی' }).click();
  await expect(page.getByRole('radio', { name: '۴۵ دقیقه' })).toBeChecked();
  await page.getByRole('button', { name: 'حذف عکس' }).click();
  await expect(page.getByRole('button', { name: 'افزودن عکس' })).toBeVisible();
});

test('an account deletion request survives a reload and can be cancelled', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/account-deletion');
  await page.getByRole('textbox', { name: 'تأیید حذف' }).fill('DELETE');
  await page.getByRole('button', { name: 'ثبت درخواست حذف' }).click();
  await page.reload();
  await page.getByRole('button', { name: 'لغو درخواست حذف' }).click();
  await expect(page.getByText('درخواست حذف لغو شد و حساب باقی می‌ماند.')).toBeVisible();
});

test('cancelling an account deletion a day later asks for a new sign-in', async ({ page, serviceClock, signInAs }) => {
  await signInAs('training');
  await page.goto('/account-deletion');
  await page.getByRole('textbox', { name: 'تأیید حذف' }).fill('DELETE');
  await page.getByRole('button', { name: 'ثبت درخواست حذف' }).click();
  const takeBack = page.getByRole('button', { name: 'لغو درخواست حذف' });
  // The request must be stored before the clock moves, or it would be dated a day later too and no
  // time would have passed.
  await takeBack.waitFor();
  serviceClock.ahead = 24 * 3600 * 1000;
  await takeBack.click();
  await expect(page.getByRole('dialog').getByText('برای ادامه، دوباره وارد حساب شوید.')).toBeVisible();
  await page.getByRole('button', { name: 'متوجه شدم' }).click();
  await expect(page.getByRole('heading', { name: 'ادامهٔ مسیر از همین‌جا' })).toBeVisible();
});

test('the name in the profile wraps only between words on a magnified page', async ({ page, signInAs }) => {
  await page.setViewportSize({ width: 240, height: 520 });
  await signInAs('both');
  await page.goto('/member/profile');
  const name = page.getByLabel('خلاصه پروفایل').getByText('مریم احمدی');
  const [{ height }, lineHeight] = [(await name.boundingBox())!, 24];
  // The height of the box gives the number of lines: two lines of 24 pixels make 48, while a name
  // broken inside a word would need a third line and reach 72.
  expect(height).toBeLessThanOrEqual(2 * lineHeight);
});
