/*
 * Covers the food and meal catalogues from both sides: a member searches, pages and unfolds
 * entries, and an administrator adds a food, prices it and deletes it. The second test cleans up
 * through the page itself, because its last step removes the food it made.
 */
import { expect, test } from '../app';

test('foods can be searched and paged, and a meal shows its ingredients', async ({ page, signInAs }) => {
  await signInAs('nutrition');
  await page.goto('/member/food-catalogue');
  const foods = page.getByRole('heading', { level: 2 });
  await expect(foods).toHaveCount(24);
  // Remembered so that the next page can be told from this one by content and not only by its page
  // number.
  const first = await foods.first().innerText();
  await page.getByRole('button', { name: 'بعدی' }).click();
  await expect(page.getByText('۲ / ۸۵')).toBeVisible();
  await expect(foods.first()).not.toHaveText(first);
  // The query is English while the expected result is Persian, so the search has to cover both
  // names.
  await page.getByRole('textbox', { name: 'جستجوی مواد غذایی' }).fill('lentil');
  await page.keyboard.press('Enter');
  await expect(foods.filter({ hasText: 'عدس پخته' }).first()).toBeVisible();

  await page.goto('/member/meal-catalogue');
  await page.getByRole('radio', { name: 'ناهار' }).click();
  await page.getByRole('button', { expanded: false }).first().click();
  await expect(page.getByText('الزامی').first()).toBeVisible();
});

test('an administrator publishes a food, sets its price and removes it', async ({ page, signInAs }) => {
  await signInAs('admin');
  await page.goto('/member/food-catalogue');
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const fill = (name: string, text: string) => page.getByRole('textbox', { name, exact: true }).fill(text);
  const food = page.getByRole('heading', { name: 'عدسی خانه' });

  await press('+ افزودن ماده غذایی');
  await fill('شناسه انگلیسی', 'house-lentils');
  await fill('نام فارسی', 'عدسی خانه');
  await fill('نام انگلیسی', 'House lentils');
  await fill('گروه غذایی', 'legumes');
  await fill('نام منبع', 'جدول');
  await fill('لینک منبع', 'https://table.example/1');
  // Each nutrient gets the same amount in Persian digits, which the form must accept as numbers.
  for (const nutrient of ['کالری (kcal)', 'پروتئین (g)', 'کربوهیدرات (g)', 'چربی (g)', 'فیبر (g)']) {
    await fill(nutrient, '۱۲');
  }
  await press('افزودن به کاتالوگ');
  await expect(food).toBeVisible();

  await press('ویرایش قیمت');
  await fill('قیمت', '۸۵٬۰۰۰');
  await fill('دلیل', 'قیمت بازار تهران');
  await press('ذخیره قیمت');
  await expect(page.getByText(/۸۵٬۰۰۰/)).toBeVisible();

  // The first press asks and the second confirms. Exact names keep the two buttons apart, since
  // the shorter name is part of the longer one.
  await press('حذف');
  await press('حذف ماده غذایی');
  await expect(food).toBeHidden();
});
