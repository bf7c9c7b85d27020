/*
 * Takes one workout case through three separate sessions: a coach claims it, a second coach is
 * refused, and the member finally reads the coach's note. Both queues are opened before the first
 * claim, so the second coach still sees a button for the taken case.
 */
import { expect, test } from '../app';

test('a claimed case is refused to a second coach, and the member gets only the saved note', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  const colleague = await (await browser.newContext({ baseURL: server.url })).newPage();
  const member = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signInAs('coach');
  await signInAs('secondCoach', colleague);
  for (const desk of [page, colleague]) {
    await desk.goto('/coach');
    await desk.getByRole('button', { name: /^(امروز|این هفته)/ }).click();
  }
  await page.getByRole('button', { name: 'شروع بازبینی' }).first().click();
  await expect(page.getByRole('heading', { name: 'مریم احمدی' })).toBeVisible();
  // Relies on both queues showing the same case first.
  await colleague.getByRole('button', { name: 'شروع بازبینی' }).first().click();
  await expect(colleague.getByText(/مربی دیگری/)).toBeVisible();

  await page.getByRole('textbox', { name: 'یادداشت مربی برای کاربر' }).fill('هفته اول سبک تمرین کن.');
  await page.getByRole('button', { name: 'ذخیرهٔ پیش‌نویس' }).click();
  await expect(page.getByText('پیش‌نویس با موفقیت ذخیره شد.')).toBeVisible();
  // Replaces the text without saving it. Sending must use the stored draft, so the member should
  // get the first note.
  await page.getByRole('textbox', { name: 'یادداشت مربی برای کاربر' }).fill('این دیگر ذخیره نشد.');
  await page.getByRole('button', { name: 'ارسال برای تأیید کاربر' }).click();
  await expect(page.getByText('پیشنهاد برای تأیید کاربر ارسال شد.')).toBeVisible();

  await signInAs('both', member);
  await member.goto('/member/workouts');
  await expect(member.getByText('هفته اول سبک تمرین کن.')).toBeVisible();
  // Also passes while the page is still empty, so it comes after the saved note has appeared.
  await expect(member.getByText('این دیگر ذخیره نشد.')).toBeHidden();
});
