import { expect, type Page } from '@playwright/test';

// What a person does on a page of questions.
export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
export const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();
export const write = (page: Page, label: string, text: string) =>
  page.getByLabel(label, { exact: true }).and(page.locator('input:visible, textarea:visible')).fill(text);

/** The first stage of the signed-in onboarding. */
export async function answerShared(page: Page) {
  await write(page, 'نام نمایشی', 'نیلوفر');
  await page.getByRole('button', { name: /^تاریخ تولد/ }).click();
  await press(page, 'انتخاب');
  await choose(page, 'زن');
  await press(page, 'ادامه');
  await write(page, 'قد (سانتی‌متر)', '۱۶۸');
  await write(page, 'وزن (کیلوگرم)', '۶۴٫۵');
  await press(page, 'ادامه');
  await choose(page, 'چربی‌سوزی');
  await press(page, 'ادامه');
  await expect(page.getByText('اول خودت را معرفی کن')).toBeHidden();
}

export async function answerTraining(page: Page) {
  await choose(page, 'مبتدی');
  await press(page, 'ادامه');
  await write(page, 'روزهای تمرین در هفته', '۳');
  await choose(page, 'خانه');
  await choose(page, 'دمبل');
  await press(page, 'ادامه');
  await choose(page, '۴۵ دقیقه');
  await choose(page, 'متوسط');
  await page.getByRole('checkbox', { name: 'موردی ندارم' }).click();
  await press(page, 'ذخیره و ادامه');
}
