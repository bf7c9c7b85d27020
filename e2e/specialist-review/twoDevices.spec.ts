/*
 * Checks what happens when two devices or two specialists act on the same case. In the first test
 * one coach types on a phone and a tablet, and the device that acts second must be told about the
 * change and keep its text. In the second test another physician is refused a claimed case, and
 * the approval must move the focus to its message. Both sides always load their view before the
 * other one acts, since that is what makes it outdated.
 */
import { expect, test } from '../app';

/**
 * The accessible name of the note field, used to find it on both devices.
 */
const note = { name: 'یادداشت مربی برای کاربر' } as const;

test('text typed on one device is kept when the coach saves or rejects the plan on another', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  const tablet = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signInAs('coach');
  await signInAs('coach', tablet);
  await page.goto('/coach');
  await page
    .getByRole('button', { name: /^(امروز|این هفته)/ })
    .first()
    .click();
  await page.getByRole('button', { name: 'شروع بازبینی' }).last().click();
  // The click scrolled the queue down to its last button, but the case opens at the top of the page.
  await expect(page.getByRole('heading', { name: 'بازبینی برنامه‌های تمرینی' })).toBeInViewport();
  // The parent of the label is the container of the case. It must have the focus, so that keyboard
  // and screen reader users continue there.
  await expect(page.getByText('پروندهٔ برنامه').locator('..')).toBeFocused();
  await tablet.goto('/coach');
  // The case has left the waiting list by now, so the tablet looks for it among the coach's own
  // cases.
  await tablet.getByRole('radio', { name: 'در حال بررسی من' }).click();
  await tablet
    .getByRole('button', { name: /^(امروز|این هفته)/ })
    .first()
    .click();
  // Reads the member's name from the open case, so that the tablet opens the same one whatever the
  // order of its list.
  const member = await page.getByText('پروندهٔ برنامه').locator('..').getByRole('heading').innerText();
  await tablet.getByText(member, { exact: true }).locator('..').getByRole('button', { name: 'مشاهده پرونده' }).click();

  await page.getByRole('textbox', note).fill('از تلفن');
  // Both notes are typed on the same draft. The tablet saves first, which makes the phone's draft
  // outdated, so the phone's save must be refused without touching its text.
  await tablet.getByRole('textbox', note).fill('از تبلت');
  await tablet.getByRole('button', { name: 'ذخیرهٔ پیش‌نویس' }).click();
  await expect(tablet.getByText('پیش‌نویس با موفقیت ذخیره شد.')).toBeInViewport();
  await page.getByRole('button', { name: 'ذخیرهٔ پیش‌نویس' }).click();
  await expect(page.getByText(/^نسخه پیش‌نویس تغییر کرده است/)).toBeInViewport();
  await expect(page.getByRole('textbox', note)).toHaveValue('از تلفن');
  // After the coach chooses to keep the phone's text, the same save must go through.
  await page.getByRole('button', { name: 'نوشتهٔ خودم بماند' }).click();
  await page.getByRole('button', { name: 'ذخیرهٔ پیش‌نویس' }).click();
  await expect(page.getByText('پیش‌نویس با موفقیت ذخیره شد.')).toBeInViewport();

  const reason = { name: 'توضیح اصلاحات الزامی برای رد' };
  // Typed before the phone rejects the plan, so the tablet has unsent text when the case changes
  // under it.
  await tablet.getByRole('textbox', reason).fill('روز دوم سنگین است.');
  await page.getByRole('textbox', reason).fill('حرکت پا کم است.');
  await page.getByRole('button', { name: 'برگشت برای اصلاح' }).click();
  await expect(page.getByText('برنامه برای اصلاح برگشت داده شد.')).toBeInViewport();
  // The field is emptied only where the rejection succeeded. The tablet, whose rejection is
  // refused, must still have its reason below.
  await expect(page.getByRole('textbox', reason)).toHaveValue('');
  await tablet.getByRole('button', { name: 'برگشت برای اصلاح' }).click();
  // Either message is accepted, as the refusal may name the changed version or the earlier
  // rejection.
  await expect(tablet.getByText(/تغییر کرده است|قبلاً رد شده است/).first()).toBeInViewport();
  await expect(tablet.getByRole('textbox', reason)).toHaveValue('روز دوم سنگین است.');
});

test('a claimed case is refused to a second physician, and an approval moves the focus to its outcome', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  const colleague = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signInAs('physician');
  await signInAs('secondPhysician', colleague);
  // Both queues are loaded before the claim, so the colleague still sees a button for the case
  // that is about to be taken.
  for (const desk of [page, colleague]) {
    await desk.goto('/physician');
    await desk
      .getByRole('button', { name: /^(امروز|این هفته|.* هفته قبل)/ })
      .first()
      .click();
  }
  await page.getByRole('button', { name: 'شروع بررسی' }).first().click();
  await expect(page.getByText('پروندهٔ تغذیه').locator('..')).toBeFocused();
  await colleague.getByRole('button', { name: 'شروع بررسی' }).first().click();
  await expect(colleague.getByText(/پزشک دیگری/).first()).toBeInViewport();
  // The refusal must not open the case for the colleague.
  await expect(colleague.getByText('پروندهٔ تغذیه')).toHaveCount(0);

  await page.getByRole('button', { name: 'تأیید این نسخه' }).click();
  const outcome = page.getByText('نسخه با موفقیت تأیید شد.');
  await expect(outcome).toBeInViewport();
  // Being visible isn't enough: the focused element itself must contain the message, so that a
  // screen reader announces it.
  await expect(page.locator(':focus')).toContainText('نسخه با موفقیت تأیید شد.');
});
