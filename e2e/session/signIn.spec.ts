/*
 * Tests the ways into an account: password, phone code, Google, registration and password reset,
 * and also how errors are reported. The tests fill in the forms as a person would, and read codes
 * and links from the messages that the sample service has recorded. Faults set on the service
 * delay an answer, so that the state in between can be examined. A sign-in counts as successful
 * when the URL changes to the home page or to the onboarding.
 */
import { type Page } from '@playwright/test';
import { people, samplePassword } from '../../sample-service/people';
import { expect, test } from '../app';

// Only visible fields, because screens further down the stack stay mounted.
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true }).and(page.locator('input:visible'));
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * Takes only the visible alert, since one on a screen further down the stack may still be mounted.
 */
const failure = (page: Page) => page.getByRole('alert').filter({ visible: true });

/**
 * Replaces each Latin digit by the Persian one at the same index, so "405" becomes "۴۰۵". Other
 * characters stay as they are.
 */
const inPersianDigits = (text: string) => text.replace(/\d/g, (digit) => '۰۱۲۳۴۵۶۷۸۹'.charAt(Number(digit)));
/**
 * The code has to end the message. An absent message gives an empty string, so a test fails at its
 * next expectation and not in here.
 */
const codeIn = (message = '') => message.match(/\d{6}$/)?.[0] ?? '';
const linkIn = (message = '') => message.match(/http\S+$/)?.[0] ?? '';

async function signInByPassword(page: Page, email: string, password: string) {
  await field(page, 'ایمیل').fill(email);
  await field(page, 'رمز عبور').fill(password);
  await press(page, 'ورود به کروانتا');
}

test('a sign-in sends the password once, explains each failure and succeeds with the right password', async ({
  page,
  server,
}) => {
  const tries: unknown[] = [];
  // Listens from the start, so that no request is missed. Requests that fail count as well.
  page.on('request', (request) => {
    if (request.url().endsWith('/mobile/password')) tries.push(request);
  });
  await page.goto('/auth/sign-in');
  await press(page, 'ورود به کروانتا');
  await expect(page.getByText('رمز عبور را وارد کنید.')).toBeVisible();

  // Holds back the answer for half a second, so that all three presses of Enter below come while
  // the first request is still running.
  server.service.fail({ path: '/api/v1/auth/mobile/password', delay: 500, times: 1 });
  await field(page, 'ایمیل').fill(people.training.email);
  await field(page, 'رمز عبور').fill('wrong-password');
  for (let count = 0; count < 3; count += 1) await page.keyboard.press('Enter');
  await expect(failure(page)).toHaveText('ایمیل یا رمز عبور درست نیست.');
  // Counted only after the error is shown, when the answer has arrived and a repeated request
  // would have been sent already. It must also come before the offline attempt, which may add to
  // the list.
  expect(tries).toHaveLength(1);

  await page.context().setOffline(true);
  await page.keyboard.press('Enter');
  await expect(failure(page)).toHaveText('ارتباط با سرویس برقرار نشد. دوباره تلاش کنید.');
  await page.context().setOffline(false);
  await expect(field(page, 'ایمیل')).toHaveValue(people.training.email);
  await field(page, 'رمز عبور').fill(samplePassword);

  // The button must not move, or the second tap of a double tap would hit another control.
  const submit = page.getByRole('button', { name: 'ورود به کروانتا' });
  // Measured while the connection error is still on screen. The second measurement is taken when
  // the error has gone and the delayed request is running, so equal boxes mean that neither change
  // shifts the button.
  const box = await submit.boundingBox();
  server.service.fail({ path: '/api/v1/auth/mobile/password', delay: 500, times: 1 });
  await page.keyboard.press('Enter');
  await expect(failure(page)).toHaveCount(0);
  expect(await submit.boundingBox()).toEqual(box);
  await expect(page).toHaveURL(/\/member$/);
});

test('a sign-in error is visible in landscape, and too many attempts show a rate limit message', async ({ page }) => {
  await page.setViewportSize({ width: 740, height: 360 });
  await page.goto('/auth/sign-in');
  await signInByPassword(page, people.coach.email, 'wrong-password');
  // The ratio of 1 demands that the whole message is inside the low window, not just its upper
  // edge.
  await expect(page.getByText('ایمیل یا رمز عبور درست نیست.')).toBeInViewport({ ratio: 1 });
  // Submits the same wrong password again and again until the service refuses further attempts.
  // The short timeout and the missing pause keep the attempts close together, so the test needn't
  // know the limit.
  await expect(async () => {
    await press(page, 'ورود به کروانتا');
    await expect(failure(page)).toHaveText('درخواست‌های ورود زیاد است. کمی بعد دوباره تلاش کنید.', { timeout: 200 });
  }).toPass({ intervals: [0] });
});

test('a phone number and its code may be written in Persian digits and in groups', async ({ page, sentMessages }) => {
  await page.goto('/auth/sign-in?source=public-onboarding');
  await page.getByRole('radio', { name: 'شماره موبایل' }).click();
  await field(page, 'شماره موبایل').fill('۰۹۱۲ ۰۰۰ ۰۰۰۱');
  await page.keyboard.press('Enter');
  // The typing below goes to whatever has the focus, so the focus must have reached the code field
  // first.
  await expect(field(page, 'کد ورود')).toBeFocused();
  await expect(page.getByRole('button', { name: /^ارسال مجدد تا [۰-۹]+ ثانیه$/ })).toBeDisabled();

  const code = codeIn(sentMessages.at(-1));
  // Picks a code that is surely wrong: 111111, unless that happens to be the real one, and then
  // 222222.
  await page.keyboard.type(inPersianDigits(code === '111111' ? '222222' : '111111'));
  await page.keyboard.press('Enter');
  await expect(failure(page)).toHaveText('کد ورود معتبر نیست یا منقضی شده است.');
  // Writes the right code in two groups with a leading space, so 123456 becomes " ۱۲۳ ۴۵۶".
  // Filling replaces the wrong code typed before.
  await field(page, 'کد ورود').fill(` ${inPersianDigits(code.slice(0, 3))} ${inPersianDigits(code.slice(3))}`);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/onboarding\?source=public-onboarding$/);
});

test('a Google account signs in unless it belongs to somebody else', async ({ page }) => {
  await page.goto('/auth/sign-in');
  // Both failures come first, which also shows that the button can be used again after each of
  // them.
  for (const { choice, answer } of [
    { choice: 'انصراف', answer: 'ورود با گوگل لغو شد.' },
    { choice: /حساب قدیمی/, answer: 'این حساب گوگل به حساب دیگری متصل است.' },
  ]) {
    await press(page, 'ادامه با گوگل');
    await page.getByRole('dialog').getByRole('button', { name: choice }).click();
    await expect(failure(page)).toHaveText(answer);
  }
  await press(page, 'ادامه با گوگل');
  await page
    .getByRole('button', { name: /both@korvanta.example/ })
    .first()
    .click();
  await expect(page).toHaveURL(/\/member$/);
});

test('a newcomer registers, and the link in the e-mail confirms the address once', async ({ page, sentMessages }) => {
  await page.goto('/auth/sign-in?source=public-onboarding');
  await page.getByRole('link', { name: 'حساب بساز' }).click();
  await field(page, 'ایمیل').fill(people.coach.email);
  await field(page, 'رمز عبور').fill('سیب و انار ۱۲');
  await field(page, 'تکرار رمز عبور').fill('سیب و انار ۱۲');
  await press(page, 'ساخت حساب');
  await expect(failure(page)).toHaveText('این ایمیل قبلاً ثبت شده است.');

  // Changes only the address. The two password fields must have kept their text after the refusal,
  // or this attempt would fail.
  await field(page, 'ایمیل').fill('taraneh@mail.example');
  await press(page, 'ساخت حساب');
  await expect(page).toHaveURL(/\/onboarding\?source=public-onboarding$/);

  const link = linkIn(sentMessages.at(-1));
  await page.goto(link);
  await expect(page.getByText('ایمیل با موفقیت تأیید شد.')).toBeVisible();
  // The reload opens the same link for the second time, when it is already used up.
  await page.reload();
  await expect(failure(page)).toHaveText('لینک تأیید معتبر نیست یا منقضی شده است.');
});

test('a forgotten password is replaced through the link in the e-mail, which works once', async ({
  page,
  sentMessages,
}) => {
  await page.goto('/auth/sign-in');
  await page.getByRole('link', { name: 'فراموشی رمز عبور؟' }).click();
  await field(page, 'ایمیل').fill(people.nutrition.email);
  await press(page, 'ارسال لینک بازیابی');
  await expect(page.getByText(/لینک بازیابی ارسال شده است/)).toBeVisible();

  const link = linkIn(sentMessages.at(-1));
  // Opens the same link on each call. The form appears even for a used link, and the refusal comes
  // only on saving.
  async function choosePassword(password: string) {
    await page.goto(link);
    await field(page, 'رمز عبور جدید').fill(password);
    await field(page, 'تکرار رمز عبور جدید').fill(password);
    await press(page, 'ذخیره رمز عبور جدید');
  }
  await choosePassword('a brand-new one');
  await expect(page.getByText('رمز عبور با موفقیت تغییر کرد.')).toBeVisible();
  await choosePassword('a second one');
  await expect(failure(page)).toHaveText('لینک بازنشانی رمز عبور معتبر نیست یا منقضی شده است.');

  await press(page, 'بازگشت به ورود');
  // Signing in with the first password also proves that the second attempt changed nothing.
  await signInByPassword(page, people.nutrition.email, 'a brand-new one');
  await expect(page).toHaveURL(/\/member$/);
});

test('uncaught errors reach the service without a word of what was typed', async ({ page, server }) => {
  await page.goto('/auth/sign-in');
  await page.getByRole('radio', { name: 'شماره موبایل' }).click();
  await field(page, 'شماره موبایل').fill('09121234567');
  await page.evaluate(() => {
    // Puts the typed phone number into the error message on purpose, as the worst case of what a
    // report could carry along.
    const complain = () => {
      throw new TypeError(`Unexpected ${document.querySelector<HTMLInputElement>('input[inputmode=tel]')?.value}`);
    };
    // Thrown from a timer, the error is uncaught in the page. Thrown directly, it would reject
    // `evaluate` and end the test.
    setTimeout(complain);
    // Makes React throw when it next creates a text field.
    const { createElement } = document;
    // `createElement` needs the document as its receiver, hence the `call`. Elements other than
    // inputs are still created, so the error page can be drawn.
    document.createElement = (name: string) => (name === 'input' ? complain() : createElement.call(document, name));
  });
  // The next screen has a field for the code, and creating it throws during rendering.
  await press(page, 'ارسال کد ورود');
  await expect(page.getByText('این صفحه باز نشد')).toBeVisible();

  // Polled, because the reports are sent in the background. The order matters: first the error of
  // the timer, then the one of rendering.
  await expect
    .poll(() => server.service.diagnosticEvents().map((event) => `${event.error_code} ${event.exception_type}`))
    .toEqual(['CLIENT_RUNTIME_ERROR TypeError', 'CLIENT_RENDER_ERROR TypeError']);
  // Searches the events as a whole, so the number is found in whichever property it might turn up.
  expect(JSON.stringify(server.service.diagnosticEvents())).not.toContain('09121234567');
});
