/*
 * Supplies the onboarding tests with ways to answer questions and to look up what was saved. Two
 * sets of answers exist, because the questionnaire differs before and after an account exists: one
 * works with fields and options that need a press to continue, the other mostly with buttons that
 * move on by themselves. The functions only press and type, so each expects its first question to
 * be open already. Saved data is read over a session of its own, independent of the page.
 */
import { expect, type Page } from '@playwright/test';
import { people, samplePassword } from '../../sample-service/people';

export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
export const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click();
/**
 * Labels may match more than the field itself, so the match is narrowed to visible inputs and text
 * areas.
 */
export const write = (page: Page, label: string, text: string) =>
  page.getByLabel(label, { exact: true }).and(page.locator('input:visible, textarea:visible')).fill(text);

/** Answers the first stage of the onboarding after sign-in. */
export async function answerShared(page: Page) {
  await write(page, 'نام نمایشی', 'نیلوفر');
  await page.getByRole('button', { name: /^تاریخ تولد/ }).click();
  // Accepts the date the picker opens with.
  await press(page, 'انتخاب');
  await choose(page, 'زن');
  await press(page, 'ادامه');
  await write(page, 'قد (سانتی‌متر)', '۱۶۸');
  await write(page, 'وزن (کیلوگرم)', '۶۴٫۵');
  await press(page, 'ادامه');
  await choose(page, 'چربی‌سوزی');
  await press(page, 'ادامه');
  // Returns only once the introduction has gone, so that callers don't press the next button too
  // early.
  await expect(page.getByRole('heading', { name: 'اول خودت را معرفی کن' })).toBeHidden();
}

/**
 * Expects the training questions to be open and ends by saving them. Three days a week are given,
 * but no weekdays are picked.
 */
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

export const asks = (page: Page, title: string | RegExp) =>
  expect(page.getByRole('heading', { name: title })).toBeVisible();

/** Answers the questionnaire before sign-up, where choosing an option leads to the next question. */
export const beforeAccount = {
  // The weight can be replaced, so that a test may enter a value of its own.
  async shared(page: Page, weight = '۶۴٫۵') {
    await write(page, 'نام نمایشی', 'ترانه');
    await press(page, 'ادامه');
    await page.getByRole('button', { name: /^تاریخ تولد/ }).click();
    await press(page, 'انتخاب');
    await press(page, 'ادامه');
    await press(page, 'زن');
    await write(page, 'قد (سانتی‌متر)', '۱۶۸');
    await write(page, 'وزن فعلی (کیلوگرم)', weight);
    await press(page, 'ادامه');
    await press(page, 'چربی‌سوزی 🔥');
  },
  async training(page: Page) {
    await press(page, 'مبتدی (زیر ۶ ماه)');
    await press(page, 'ادامه');
    for (const answer of ['۳ روز در هفته', 'باشگاه', '۴۵ دقیقه', 'متوسط', 'پشت']) await press(page, answer);
    await press(page, 'رد کردن این سؤال');
    await press(page, '۶ هفته');
  },
  // Starts on the medical question without changing it, so a test can set switches there before it
  // calls this.
  async food(page: Page) {
    await asks(page, 'آیا شرایط پزشکی مشخصی داری؟');
    await press(page, 'ادامه');
    await press(page, 'کم‌تحرک');
    await write(page, 'بودجه ماهانه غذا (تومان)', '۹٬۰۰۰٬۰۰۰');
    await press(page, 'ادامه');
    await press(page, 'ادامه و ساخت حساب');
  },
  async register(page: Page) {
    // The account is declared further down, which works because it is read only when this runs.
    await write(page, 'ایمیل', newAccount.email);
    await write(page, 'رمز عبور', newAccount.password);
    await write(page, 'تکرار رمز عبور', newAccount.password);
    await press(page, 'ساخت حساب و ذخیره پاسخ‌ها');
  },
};

export const newAccount = { email: 'taraneh@mail.example', password: 'a brand-new one' };

/** Reads what the service has stored for a person, without the app. */
export async function stored(
  page: Page,
  path: string,
  somebody: { email: string | null; password?: string | null } = people.newcomer,
) {
  const device = { app_version: '1.0.0', device_id: 'test', device_name: null, platform: 'android' };
  // The sample password fills in only when none is given at all; an explicit null is passed on as
  // null.
  const { email, password = samplePassword } = somebody;
  const session = await page.request.post('/api/v1/auth/mobile/password', {
    data: { ...device, email, password },
    headers: { Origin: new URL(page.url()).origin },
  });
  const { access_token } = await session.json();
  const reply = await page.request.get(`/api/v1/${path}`, { headers: { Authorization: `Bearer ${access_token}` } });
  return reply.json();
}
