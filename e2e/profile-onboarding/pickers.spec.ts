import { type Locator, type Page } from '@playwright/test';
import { expect, test } from '../app';
import { answerShared, asks, press, write } from './answers';

/**
 * Opens the picker with the keyboard and closes it with Escape and with each of the `endings`. The focus must return to
 * the field each time.
 */
async function returnsFocus(page: Page, field: Locator, endings: string[]) {
  for (const ending of ['Escape', ...endings]) {
    const sheet = page.getByRole('dialog');
    // Retried, in case the page has only just opened and still moves the focus.
    await expect(async () => {
      await field.focus();
      await page.keyboard.press('Enter');
      await expect(sheet).toBeVisible({ timeout: 1000 });
    }).toPass();
    // Retried, because the sheet responds to keys only after it has faded in.
    await expect(async () => {
      if (ending !== 'Escape') await sheet.getByRole('button', { name: ending, exact: true }).first().focus();
      await page.keyboard.press(ending === 'Escape' ? 'Escape' : 'Enter');
      await expect(sheet).toBeHidden({ timeout: 1000 });
    }).toPass();
    await expect(field, `after ${ending}`).toBeFocused();
  }
}

const birthDate = (page: Page) => page.getByRole('button', { name: /^تاریخ تولد/ });
const allergies = (page: Page) => page.getByRole('button', { name: 'حساسیت‌های غذایی افزودن' });

test('the focus returns to its field when a picker of the profile closes', async ({ page, signInAs }) => {
  await signInAs('both');
  await page.goto('/member/profile');
  await returnsFocus(page, birthDate(page), ['بستن', 'انصراف', 'انتخاب']);
  await page.getByRole('radio', { name: 'تغذیه‌ای' }).click();
  await returnsFocus(page, allergies(page), ['بستن']);
});

test('the focus returns to its field when a picker of the questionnaire closes', async ({ page, signInAs }) => {
  await page.goto('/public-onboarding');
  await press(page, 'برنامه تغذیه');
  await write(page, 'نام نمایشی', 'ترانه');
  await press(page, 'ادامه');
  await returnsFocus(page, birthDate(page), ['بستن', 'انصراف', 'انتخاب']);
  await signInAs('newcomer');
  await press(page, 'تغذیه');
  await returnsFocus(page, birthDate(page), ['انتخاب']);
  await answerShared(page);
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await asks(page, 'خارج از کروانتا هم تمرین می‌کنی؟');
  await press(page, 'ادامه');
  await write(page, 'بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
  await press(page, 'ادامه');
  await returnsFocus(page, allergies(page), ['بستن']);
});
