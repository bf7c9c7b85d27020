/*
 * Goes through the onboarding of a signed-in newcomer, once completely with a restart in the
 * middle and once on a very small screen with a mistake. The first test ends by comparing the
 * stored profile with what was typed in Persian digits, so it covers the conversion as well as the
 * saving.
 */
import { expect, test } from '../app';
import { answerShared, answerTraining, choose, press, stored, write } from './answers';

test('onboarding for training and nutrition resumes after a restart and saves all answers', async ({
  page,
  signInAs,
}) => {
  await signInAs('newcomer');
  await press(page, 'تمرین و تغذیه');
  await answerShared(page);
  await expect(page.getByRole('heading', { name: 'قبل از تغذیه، ایمنی مهم‌تر است' })).toBeVisible();
  await page.getByRole('checkbox', { name: 'چربی خون' }).click();
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await answerTraining(page);

  await write(page, 'بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
  await press(page, 'ادامه');
  await page.getByRole('button', { name: 'حساسیت‌های غذایی افزودن' }).click();
  await write(page, 'حساسیت‌های غذایی جست‌وجو', 'بادام');
  await page.getByRole('button', { name: 'بادام درختی، ماده غذایی' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'بستن' }).first().click();
  await press(page, 'ادامه');
  await expect(page.getByRole('heading', { name: 'برنامه غذایی را برای زندگی‌ات تنظیم کن' })).toBeVisible();

  // Leaves the app and opens it again, which drops everything held in memory. The same question
  // must come up, and the answers before it must not be asked again.
  await page.goto('about:blank');
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'برنامه غذایی را برای زندگی‌ات تنظیم کن' })).toBeVisible();
  await write(page, 'وعده اصلی در روز', '۲');
  await press(page, 'ادامه');
  await press(page, 'ادامه');
  await press(page, 'بازبینی برنامه');
  await press(page, 'تأیید و شروع');
  await expect(page).toHaveURL(/\/member$/);

  // The weight was typed as ۶۴٫۵. The weekdays were never asked for: they follow from the three
  // training days a week.
  expect(await stored(page, 'profile')).toMatchObject({
    height_cm: 168,
    current_weight_kg: 64.5,
    preferred_weekdays: [0, 2, 4],
  });
  // The budget is typed in toman and stored in rial, ten to the toman, so 9,000,000 becomes
  // 90,000,000.
  expect(await stored(page, 'nutrition/profile')).toMatchObject({
    individual_monthly_food_budget_irr: 90_000_000,
    allergy_catalogue_items: [{ target_type: 'food', details: null }],
    meals_per_day: 2,
  });
});

test('exercise questions can be answered on a small phone after an invalid entry', async ({ page, signInAs }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await signInAs('newcomer');
  await press(page, 'تغذیه');
  await answerShared(page);
  for (let question = 1; question <= 3; question += 1) await press(page, 'ادامه');
  await page.getByRole('switch', { name: 'تمرین منظم دارم' }).click();
  await press(page, 'ادامه');
  // A week can't have eight days, so the step must stay open with a message until the entry is
  // corrected.
  await write(page, 'روز در هفته', '۸');
  await press(page, 'ادامه');
  await expect(page.getByText('این مورد را وارد کنید.')).toBeVisible();
  await write(page, 'روز در هفته', '۳');
  await choose(page, 'سبک');
  await press(page, 'ادامه');
  // Being visible isn't enough on a screen this small: the next heading has to be within view
  // without scrolling.
  await expect(page.getByRole('heading', { name: 'شرایط واقعی زندگی‌ات را بگو' })).toBeInViewport();
});
