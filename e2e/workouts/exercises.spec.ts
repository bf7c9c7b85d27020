/*
 * Walks through the exercise library as a member: searching in two languages, filtering, paging,
 * and going to an exercise and back. The steps build on each other, since the filters chosen early
 * must still be there at the end.
 */
import { expect, test } from '../app';

test('exercises can be searched in Persian and English, and filters are kept after viewing one', async ({
  page,
  signInAs,
}) => {
  await signInAs('training');
  await page.goto('/member/exercises');
  const search = page.getByRole('textbox', { name: 'جستجوی حرکت' });
  const first = page.getByRole('heading', { level: 3 }).first();
  for (const words of ['پرس سینه', 'bench press']) {
    await search.fill(words);
    await expect(first).toHaveText('پرس سینه با هالتر');
  }
  // Cleared so that the filters below apply to the whole library.
  await search.fill('');

  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  await choose('بالاتنه');
  await choose('سینه');
  await expect(page.getByText('۱ / ۴')).toBeVisible();
  await page.getByRole('button', { name: 'صفحه بعد' }).click();
  await expect(page.getByText('۲ / ۴')).toBeVisible();
  // After paging, the top of the new list must be in view, not the place where the button was.
  await expect(first).toBeInViewport();
  await choose('بالاسینه');
  await expect(page.getByRole('button', { name: 'حذف فیلتر: تمرکز: بالاسینه' })).toBeVisible();

  // The old page number must go when the filter changes. Waiting for this also keeps the next step
  // from reading a name in the old list.
  await expect(page.getByText('۲ / ۴')).toBeHidden();
  const name = await first.innerText();
  await page.getByRole('button', { name: `مشاهده حرکت: ${name}` }).click();
  await expect(page.getByTestId('exercise-media-card-title')).toHaveText(name);
  await page.getByRole('button', { name: 'بازگشت' }).last().click();
  await expect(page.getByRole('button', { name: 'حذف فیلتر: تمرکز: بالاسینه' })).toBeVisible();

  // Opened by its URL, the page has no history, so Back leads to the library.
  await page.goto('/member/exercises/squat');
  await page.getByRole('button', { name: 'بازگشت' }).last().click();
  await expect(page).toHaveURL(/\/member\/exercises$/);
});
