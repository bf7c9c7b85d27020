/*
 * Interrupts onboarding through a lost connection, a change of phone and a slow sign-out, and
 * checks that no answers get lost and that nobody has to wait. Faults are injected into the sample
 * service just before the step they should hit, so that everything earlier succeeds. What was
 * saved is then read from the service as well as from the page.
 */
import { expect, test } from '../app';
import { answerShared, asks, press, stored, write } from './answers';

const NUTRITION_IS_NEXT = 'برنامه غذایی را برای زندگی‌ات تنظیم کن';

test('exercise answers that could not be sent are saved at the next start', async ({ page, server, signInAs }) => {
  await signInAs('newcomer');
  await press(page, 'تغذیه');
  await answerShared(page);
  // Passes three steps with the answers they already have.
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await page.getByRole('switch', { name: 'تمرین منظم دارم' }).click();
  await press(page, 'ادامه');
  await write(page, 'روز در هفته', '۵');
  await press(page, 'ادامه');
  await write(page, 'بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
  await press(page, 'ادامه');
  await press(page, 'ادامه');
  await asks(page, NUTRITION_IS_NEXT);
  server.service.fail({ path: '/api/v1/nutrition/structured-exercise', answer: 'dropped' });
  for (const name of ['ادامه', 'ادامه', 'بازبینی برنامه']) await press(page, name);
  await expect(page.getByRole('button', { name: 'تلاش دوباره' })).toBeVisible();
  // Leaving the app altogether makes the next visit a fresh start. The fault is lifted in between,
  // so that this start can send what was held back.
  await page.goto('about:blank');
  server.service.clearFaults();
  await page.goto('/');
  await expect(page).toHaveURL(/\/member$/);
  // Sending happens in the background after the start, so the stored value may take a moment to
  // appear.
  await expect.poll(() => stored(page, 'nutrition/structured-exercise')).toMatchObject({ days_per_week: 5 });
});

test('onboarding continues on a second phone, and the answers of both phones are kept', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  await signInAs('newcomer');
  await press(page, 'تغذیه');
  await answerShared(page);
  await page.getByRole('checkbox', { name: 'چربی خون' }).click();
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await asks(page, 'خارج از کروانتا هم تمرین می‌کنی؟');
  await press(page, 'ادامه');
  await asks(page, 'شرایط واقعی زندگی‌ات را بگو');

  // A second context has its own storage, so it can know the first phone's answers only from the
  // service.
  const context = await browser.newContext({ baseURL: server.url });
  const second = await context.newPage();
  await signInAs('newcomer', second);
  await asks(second, 'خارج از کروانتا هم تمرین می‌کنی؟');
  await press(second, 'بازگشت');
  await expect(second.getByRole('checkbox', { name: 'چربی خون' })).toBeChecked();
  await press(second, 'ادامه');
  await second.getByRole('switch', { name: 'بارداری' }).click();
  await press(second, 'ادامه');
  await press(second, 'ادامه');
  await asks(second, 'خارج از کروانتا هم تمرین می‌کنی؟');
  await context.close();

  // On the first phone, going back shows the answers given on the second.
  await press(page, 'بازگشت');
  await asks(page, 'خارج از کروانتا هم تمرین می‌کنی؟');
  await press(page, 'بازگشت');
  await page.getByRole('checkbox', { name: 'کلیه' }).click();
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await asks(page, 'خارج از کروانتا هم تمرین می‌کنی؟');
  const medical = await stored(page, 'nutrition/safety');
  expect(medical).toMatchObject({ pregnant: true });
  // The first condition was ticked before the second phone joined and the other one just now,
  // while the pregnancy came from the second phone. A phone that overwrote the record with its
  // older copy would lose one of them.
  expect(medical.conditions.map(({ code }: { code: string }) => code)).toEqual(['lipid_disorder', 'kidney_disease']);

  await press(page, 'ادامه');
  // A budget of zero is refused below, and the allergy chosen in the meantime has to survive both
  // the refusal and the correction.
  await write(page, 'بودجه ماهانه غذا', '۰');
  await press(page, 'ادامه');
  await page.getByRole('button', { name: 'حساسیت‌های غذایی افزودن' }).click();
  await write(page, 'حساسیت‌های غذایی جست‌وجو', 'بادام');
  await page.getByRole('button', { name: 'بادام درختی، ماده غذایی' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'بستن' }).first().click();
  await press(page, 'ادامه');
  await expect(page.getByText('بودجه ماهانه را وارد کن.')).toBeVisible();
  await write(page, 'بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
  await press(page, 'ادامه');
  await press(page, 'ادامه');
  await asks(page, NUTRITION_IS_NEXT);
  // Goes back and forth once to show that the allergy is still selected.
  await press(page, 'بازگشت');
  await asks(page, 'شرایط واقعی زندگی‌ات را بگو');
  await press(page, 'ادامه');
  await expect(page.getByRole('button', { name: 'حذف بادام درختی' })).toBeVisible();
});

test('signing out during onboarding shows the landing page at once, even if the service is slow', async ({
  page,
  server,
  signInAs,
}) => {
  await signInAs('newcomer');
  await asks(page, 'بیشتر در چه زمینه‌ای به کمک نیاز داری؟');
  server.service.fail({ path: '/api/v1/auth/mobile/logout', delay: 6000 });
  await press(page, 'خروج');
  // The limit of 4 seconds is shorter than the 6 seconds the service takes, so the page can't have
  // waited for the answer.
  await expect(page.getByRole('button', { name: 'شروع کنیم' })).toBeVisible({ timeout: 4000 });
  // Lets the late answer arrive, which must not lead away from the landing page.
  await page.waitForTimeout(6000);
  await expect(page).toHaveURL(/\/$/);
});
