/*
 * Checks that the energy total of a day stays right through manual entries, catalogue foods,
 * photos, check-ins and a second device. The tests read the total from the page as text, turn it
 * into a number and compare it with the value read before a change, so they don't depend on what
 * the sample data already holds. Totals change only after the service has answered, which is why
 * they are polled. The last tests measure positions instead of totals.
 */
import { type Page } from '@playwright/test';
import path from 'node:path';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { expect, test } from '../app';

const MINUTE = 60_000;
const mealPhoto = path.join(__dirname, '../../assets/branding/korvanta-brand.png');

/** Removes bidi isolates and thousands separators, and converts Persian digits and decimal separators to ASCII. */
const plain = (text: string) =>
  text
    .replace(/[٬\u2066-\u2069]/g, '')
    .replace('٫', '.')
    .replace(/[۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 0xf));

/** Reads the energy in the day's card. */
async function energy(page: Page): Promise<number> {
  // For «۱٬۲۵۰» the separator is dropped and the digits converted, which gives 1250. Decimals are
  // cut off, as the pattern stops at the point. Without a number the result is NaN, which no
  // comparison accepts, so a poll simply tries again.
  return Number(/\d+/.exec(plain(await page.getByLabel('کالری ثبت‌شده').innerText()))?.[0]);
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).first().click();

test('a week of food adds up every day, also when midnight passes with the page open', async ({ page, signInAs }) => {
  // Seven days of entries take long, so the time limit is tripled.
  test.slow();
  const today = localIsoDate(new Date(), 'Asia/Tehran');
  // The clock must be replaced before the app loads, so that the app starts ten minutes before
  // midnight in Tehran.
  await page.clock.install({ time: new Date(`${today}T23:50:00+03:30`) });
  await signInAs('nutrition');
  await page.goto('/member/nutrition-tracking');
  await press(page, 'ثبت دستی');

  for (let day = 0; day < 7; day++) {
    // Waits until the new day has its untouched check-in. Reading the total earlier could still
    // give that of the day before.
    await expect(page.getByRole('button', { name: 'ثبت نمی‌کنم', pressed: true })).toBeVisible();
    const before = await energy(page);
    await page.getByRole('textbox', { name: 'کالری تقریبی' }).fill('۳۰۰');
    await press(page, 'ثبت تقریبی');
    await expect.poll(() => energy(page)).toBe(before + 300);

    await page.getByRole('textbox', { name: 'مقدار به گرم' }).fill('200');
    await press(page, 'ثبت از کاتالوگ');
    await expect.poll(() => energy(page)).toBeGreaterThan(before + 500);
    const withTwoHundred = await energy(page);
    const weight = page.getByRole('textbox', { name: /^ویرایش مقدار/ }).last();
    await weight.fill('۱۰۰');
    await page.getByRole('button', { name: 'ذخیره مقدار' }).last().click();
    // Half of what 200 grams added. If the total went from 0 to 560, the food accounts for 260, so
    // 100 grams must leave 300 + 130 = 430. The tolerance below absorbs rounding.
    const food = (withTwoHundred - before - 300) / 2;
    await expect.poll(async () => Math.abs((await energy(page)) - (before + 300 + food))).toBeLessThan(2);

    await page.getByRole('button', { name: 'خارج از برنامه' }).click();
    await expect(page.getByRole('button', { name: 'خارج از برنامه', pressed: true })).toBeVisible();
    // The first jump passes midnight, from about 23:50 to 00:05. The later ones add a whole day
    // each and so stay shortly after midnight. The page is never reloaded, so it has to notice the
    // new date itself.
    await page.clock.fastForward(day === 0 ? 15 * MINUTE : 24 * 60 * MINUTE);
  }
});

test('a photo of a meal is estimated, corrected and logged', async ({ page, signInAs }) => {
  await signInAs('nutrition');
  await page.goto('/member/nutrition-tracking');
  await press(page, 'عکس وعده');
  await page.getByRole('checkbox').click();
  const before = await energy(page);
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'انتخاب از گالری');
  await (await chooser).setFiles(mealPhoto);
  // The estimate may take a while, so this press waits longer for its button to appear.
  await page.getByRole('button', { name: /^جزئیات تشخیص/ }).click({ timeout: 30_000 });

  await press(page, 'انتخاب ماده غذایی');
  await page.getByRole('textbox', { name: 'جست‌وجوی غذا' }).fill('سس کچاپ');
  await page.getByRole('radio', { name: 'سس کچاپ', exact: true }).click();
  await page.getByRole('button', { name: 'اعمال اصلاح' }).last().click();
  await page.getByRole('button', { name: 'حذف مورد' }).first().click();
  await expect(page.getByRole('button', { name: /^جزئیات تشخیص · 2 مورد/ })).toBeVisible();
  await press(page, 'تأیید و ثبت در امروز');
  await expect(page.getByText('برآورد عکس پس از تأیید تو در ثبت امروز ذخیره شد.')).toBeVisible();
  await expect.poll(() => energy(page)).toBeGreaterThan(before + 200);
});

test('the calories of the day are the same on every page of two phones after each change', async ({
  browser,
  page,
  server,
  signInAs,
}) => {
  // A separate browser context shares no cookies or storage with the first, so it acts as a second
  // phone with its own session.
  const other = await (await browser.newContext({ baseURL: server.url })).newPage();
  const tab = (phone: Page, name: string) =>
    phone.getByRole('navigation', { name: 'ناوبری اصلی' }).getByRole('button', { name }).click();

  /** Checks the total on every page that shows it, and returns to the log. */
  async function expectTotal(total: number, phone: Page) {
    // The pattern's one group captures the figure. A page that doesn't show it yet yields NaN,
    // which fails the comparison and is polled again. Differences below 1 are allowed, because
    // some pages show whole numbers.
    const shows = async (figure: RegExp) => {
      const shown = async () => Number(figure.exec(plain(await phone.locator('body').innerText()))?.[1]);
      await expect.poll(async () => Math.abs((await shown()) - total), `${figure}, ${total}`).toBeLessThan(1);
    };
    await press(phone, 'بازگشت');
    await shows(/دریافت امروز\s*([\d.]+)/);
    await tab(phone, 'امروز');
    await shows(/ثبت‌شده:\s*(\d+)/);
    await tab(phone, 'پیشرفت');
    await phone.getByText('کالری', { exact: true }).first().click();
    await shows(/کالری دریافتی:\s*(\d+)/);
    await tab(phone, 'تغذیه');
    await press(phone, 'ثبت تغذیه');
    await shows(/کالری ثبت‌شده\s*(\d+)/);
  }

  async function expectOnBoth(total: number) {
    // Each phone walks through its own pages, so both can be checked at the same time.
    await Promise.all([page, other].map((phone) => expectTotal(total, phone)));
  }

  for (const phone of [page, other]) {
    await signInAs('nutrition', phone);
    await tab(phone, 'تغذیه');
    await press(phone, 'ثبت تغذیه');
  }
  const before = await energy(page);
  await press(page, 'ثبت دستی');
  await page.getByRole('textbox', { name: 'کالری تقریبی' }).fill('۳۰۰');
  await press(page, 'ثبت تقریبی');
  await expectOnBoth(before + 300);

  await press(other, 'نصف مقدار');
  // Halving the 300 just logged leaves about 150 above the start, hence the limit of 200. The
  // value read here is then expected everywhere.
  await expect.poll(() => energy(other)).toBeLessThan(before + 200);
  await expectOnBoth(await energy(other));
});

for (const [who, seen] of [
  ['the finger', 'طبق برنامه'],
  ['whoever has scrolled up meanwhile', 'کالری ثبت‌شده'],
] as const) {
  test(`a check-in that adds the planned meals does not move the page away from ${who}`, async ({
    page,
    server,
    signInAs,
  }) => {
    await signInAs('nutrition');
    await page.goto('/member/nutrition-tracking');
    // Turns off the browser's scroll anchoring, because the app on a phone has none.
    await page.addStyleTag({ content: '* { overflow-anchor: none !important }' });
    // Holds back the answer for a second, which leaves time to scroll and measure before the
    // planned meals arrive.
    server.service.fail({ path: '/api', method: 'PUT', delay: 1000 });
    const byPlan = page.getByRole('button', { name: 'طبق برنامه', exact: true });
    await byPlan.click();
    const part = page.getByLabel(seen, { exact: true });
    await part.scrollIntoViewIfNeeded();
    const box = await part.boundingBox();
    await expect(byPlan).toHaveAttribute('aria-pressed', 'true');
    // With a precision of 0 the position may differ by less than half a pixel.
    expect((await part.boundingBox())!.y).toBeCloseTo(box!.y, 0);
  });
}
