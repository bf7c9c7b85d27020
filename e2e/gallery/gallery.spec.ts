/*
 * Drives the gallery in a real browser and checks what unit tests can't: focus, scrolling,
 * keyboard and touch input, accessible names and layout. One sample server starts before the tests
 * and closes after them, and each test loads the page afresh, so component state doesn't carry
 * over. The static files must already be in build/gallery, because nothing here builds them. Most
 * checks use Playwright's retrying expectations; positions are read once, so they need a settled
 * page.
 */
import { expect, type Page, test } from '@playwright/test';
import { startSampleServer } from '../../sample-service/server';

// Runs in one worker, so that all tests share one server.
test.describe.configure({ mode: 'default' });

let gallery: Awaited<ReturnType<typeof startSampleServer>>;

test.beforeAll(async () => {
  // Port 0 asks for any free port, so tests must take the address from gallery.url.
  gallery = await startSampleServer({ port: 0, staticDirectory: 'build/gallery' });
});

test.afterAll(() => gallery.close());

test.beforeEach(({ page }) => page.goto(gallery.url));

/**
 * Finds one option of a date picker by its test ID, such as test-date-option-month-12. Values are
 * Persian calendar numbers in Latin digits.
 */
const choice = (page: Page, picker: string, field: string, value: number) =>
  page.getByTestId(`${picker}-option-${field}-${value}`);

// 1403 is a leap year in the Persian calendar, so month 12 has a day 30, which is 2025-03-20. In
// 1404 that month ends on day 29, so the chosen day must fall back to 29, which is 2026-03-20.
test('a chosen date gives the right ISO date, even if a change of year removes the leap day', async ({ page }) => {
  await page.getByTestId('test-date-trigger').tap();
  await choice(page, 'test-date', 'year', 1403).tap();
  await choice(page, 'test-date', 'month', 12).tap();
  await choice(page, 'test-date', 'day', 30).tap();
  await page.getByRole('button', { name: 'انتخاب', exact: true }).tap();
  await expect(page.getByText('2025-03-20')).toBeVisible();

  await page.getByTestId('test-date-trigger').tap();
  await choice(page, 'test-date', 'year', 1404).tap();
  await page.getByRole('button', { name: 'انتخاب', exact: true }).tap();
  await expect(page.getByText('2026-03-20')).toBeVisible();
});

test('the date picker opens at the chosen date, and ends at its limits', async ({ page }) => {
  await page.getByTestId('birth-date-trigger').tap();
  for (const [field, value] of Object.entries({ day: 29, month: 12, year: 1373 })) {
    // A ratio of 1 requires the whole option to be visible, not just an edge of it.
    await expect(choice(page, 'birth-date', field, value)).toBeInViewport({ ratio: 1 });
  }
  // Year 1386 must not exist at all, while 1304 need only be in the page, as it may be scrolled
  // out of view.
  await expect(choice(page, 'birth-date', 'year', 1386)).toHaveCount(0);
  await expect(choice(page, 'birth-date', 'year', 1304)).toBeAttached();
});

test('the chosen day stays in place when the month gets shorter, and the mouse wheel scrolls the years', async ({
  page,
}) => {
  await page.getByTestId('visit-trigger').tap();
  const day = choice(page, 'visit', 'day', 15);
  // Month 6 has 31 days and month 12 has 29 or 30, so the later change shortens the list of days.
  await choice(page, 'visit', 'month', 6).tap();
  await day.tap();
  const box = await day.boundingBox();
  await choice(page, 'visit', 'month', 12).tap();
  // Waits until the new month has taken effect, because the position below is read once, without
  // retries.
  await expect(choice(page, 'visit', 'month', 12)).toBeChecked();
  expect(await day.boundingBox()).toEqual(box);

  // Puts the pointer over the years, so that the wheel scrolls that column.
  await choice(page, 'visit', 'year', 1405).hover();
  await page.mouse.wheel(0, 1500);
  await expect(choice(page, 'visit', 'year', 1405)).not.toBeInViewport();
});

// The picker sits inside a pressable card, so a touch that also reached the card would expand it
// and set aria-expanded to true.
test('a touch in a sheet does not reach the card that holds it', async ({ page }) => {
  await page.getByTestId('since-trigger').tap();
  await page.getByRole('dialog').getByText('روز', { exact: true }).tap();
  await page.getByRole('button', { name: 'انتخاب', exact: true }).tap();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'روند پایبندی' })).toHaveAttribute('aria-expanded', 'false');
});

test('a long list in a sheet renders only nearby rows, and its last row can be chosen', async ({ page }) => {
  await page.getByRole('button', { name: 'باز کردن فهرست بلند' }).tap();
  const rows = page.getByText(/^غذای شماره/);
  // Hovers over the fourth row, so that the wheel events below go to the list.
  await rows.nth(3).hover();
  const last = page.getByText('غذای شماره 600', { exact: true });
  // Rows are created as the list scrolls, so the last one may not exist yet. Each round scrolls
  // further and looks for 50 ms, until the row is in view.
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(last).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [10] });
  // Far fewer than the 600 items, which proves that distant rows are not kept in the page.
  expect(await rows.count()).toBeLessThan(100);
  await last.click();
  // The held value is the ID, which counts from 0, so row 600 gives 599.
  await expect(page.getByText('599', { exact: true })).toBeVisible();
});

test('a date can be chosen with the keyboard alone', async ({ page }) => {
  const trigger = page.getByRole('button', { name: 'تاریخ تولد' });
  await trigger.press('Enter');
  const days = page.getByRole('radiogroup', { name: 'روز' });
  const years = page.getByRole('radiogroup', { name: 'سال' });
  // In this right-to-left layout the right arrow goes back, from 29 to 28, and the left arrow goes
  // forward, from 1373 to 1374. Together they give 28 Esfand 1374, which is 1996-03-18.
  await days.getByRole('radio', { name: '۲۹', exact: true }).press('ArrowRight');
  await expect(days.getByRole('radio', { name: '۲۸', exact: true })).toBeFocused();
  await years.getByRole('radio', { checked: true }).press('ArrowLeft');
  await expect(years.getByRole('radio', { name: '۱۳۷۴' })).toBeChecked();
  await page.getByRole('button', { name: 'انتخاب', exact: true }).press('Enter');
  await expect(page.getByText('1996-03-18')).toBeVisible();
  // Closing the picker must return the focus to its trigger, or a keyboard user would lose their
  // place.
  await expect(trigger).toBeFocused();
});

test('the left arrow key selects the next choice, and the up arrow key the previous one', async ({ page }) => {
  // Indexes count from 0, so the left arrow moves from the second choice to the third, and the up
  // arrow moves back.
  const periods = page.getByTestId('period').getByRole('radio');
  await periods.nth(1).press('ArrowLeft');
  await expect(periods.nth(2)).toBeFocused();
  await expect(periods.nth(2)).toBeChecked();
  await periods.nth(2).press('ArrowUp');
  await expect(periods.nth(1)).toBeChecked();
});

test('the space bar toggles a switch without scrolling the page, and Enter follows a link', async ({ page }) => {
  const reminder = page.getByRole('switch', { name: 'یادآوری روزهای تمرین' });
  await reminder.press('Space');
  await expect(reminder).not.toBeChecked();
  await reminder.press('Space');
  await expect(reminder).toBeChecked();

  const box = await reminder.boundingBox();
  // By default the space bar scrolls a page, so an unchanged position shows that the switch
  // suppressed this.
  await reminder.press('Space');
  expect(await reminder.boundingBox()).toEqual(box);

  await page.getByRole('link', { name: 'همه حرکت‌ها' }).press('Enter');
  await expect(page.getByText('همه حرکت‌ها: 1')).toBeVisible();
});

// These choices are buttons, not radios, since moving through radios selects them and would send a
// request at each step. Focus must stay put on arrow keys; Tab moves to the next choice, and Enter
// presses it.
test('arrow keys do not press choices that send a request, but Enter does', async ({ page }) => {
  const reasons = page.getByRole('group', { name: 'دلیل تعویض' });
  const pain = reasons.getByRole('button', { name: 'درد دارم' });
  await pain.press('ArrowLeft');
  await pain.press('ArrowDown');
  await expect(pain).toBeFocused();
  await expect(page.getByText('فرستاده نشده')).toBeVisible();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(reasons.getByRole('button', { name: 'وسیله ندارم', pressed: true })).toBeFocused();
});

test('the outcome of a write comes into view beside its button, each time again', async ({ page }) => {
  const button = page.getByRole('button', { name: 'ثبت وزن امروز' });
  const outcome = page.getByRole('alert').filter({ hasText: 'وزن ثبت نشد' });
  // The second round fails with the same text, so it shows that a repeated outcome is brought into
  // view too. The button starts at the bottom edge each time, which leaves the message below it
  // out of view.
  for (let tries = 0; tries < 2; tries += 1) {
    await button.evaluate((element) => element.scrollIntoView({ block: 'end' }));
    await button.press('Enter');
    await expect(outcome).toBeInViewport({ ratio: 1 });
    await expect(button).toBeInViewport({ ratio: 1 });
    await expect(button).toBeFocused();
  }
  await button.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  // The outcome fits below the centred button, so the page must not scroll.
  const box = await button.boundingBox();
  await button.press('Enter');
  // Nothing can be awaited when no scroll is expected, so this allows half a second for an
  // unwanted one to happen.
  await page.waitForTimeout(500);
  expect(await button.boundingBox()).toEqual(box);
});

test("a write's outcome takes the focus if its button is gone, but not from a field being typed in", async ({
  page,
}) => {
  // This press removes the button, so the focus would be lost if the outcome didn't take it.
  await page.getByRole('button', { name: 'فرستادن برای مربی' }).press('Enter');
  await expect(page.getByRole('group', { name: 'برای مربی فرستاده شد.' })).toBeFocused();
  // A screen reader reads the focused element, so the outcome must not be announced a second time.
  await expect(page.getByRole('alert').filter({ hasText: 'برای مربی فرستاده شد.' })).toHaveCount(0);

  const note = page.getByRole('textbox', { name: 'یادداشت روز' });
  // The outcome appears after the first letter. All the letters arrive in the field only if the
  // focus never leaves it.
  await note.pressSequentially('خوب');
  await expect(page.getByRole('alert').filter({ hasText: 'یادداشت ذخیره نشد.' })).toBeInViewport({ ratio: 1 });
  await expect(note).toBeFocused();
  await expect(note).toHaveValue('خوب');
});

test('a refused form scrolls to its first invalid field and focuses it', async ({ page }) => {
  const save = page.getByRole('button', { name: 'ذخیره اندازه‌ها' });
  const waist = page.getByRole('textbox', { name: 'دور کمر' });
  // Moves the button to the top edge, which pushes the fields above it out of view; the next check
  // confirms this starting point.
  await save.evaluate((element) => element.scrollIntoView({ block: 'start' }));
  await expect(waist).not.toBeInViewport();
  await save.press('Enter');
  await expect(waist).toBeFocused();
  await expect(waist).toBeInViewport({ ratio: 1 });
});

test('the text below or inside the name of a control is its accessible description', async ({ page }) => {
  // Maps each control's accessible name to the description expected for it.
  const controls = { 'تاریخ تولد': '۲۹ اسفند ۱۳۷۳', 'روز اول: بالاتنه': '۶ حرکت، حدود ۵۰ دقیقه', آزمایش‌ها: 'به‌زودی' };
  for (const [name, description] of Object.entries(controls)) {
    await expect(page.getByRole('button', { name })).toHaveAccessibleDescription(description);
  }
});

// Registers one test per width, from a narrow phone to a wide window.
for (const width of [320, 390, 768, 1180]) {
  test(`no control or heading overflows a page that is ${width} points wide`, async ({ page }) => {
    const parts = page.getByRole('button').or(page.getByRole('heading')).or(page.getByRole('textbox'));
    await page.setViewportSize({ width, height: 900 });
    // Waits for the first part to render, since evaluateAll further down doesn't wait and would
    // pass on an empty list.
    await expect(parts.first()).toBeVisible();
    // Takes the tallest scrollHeight of any div, as the content may scroll inside an element
    // rather than in the document.
    const height = await page.evaluate(() =>
      Math.max(...Array.from(document.querySelectorAll('div'), (element) => element.scrollHeight)),
    );
    // Makes the window as tall as the content, so that one screenshot shows all of it.
    await page.setViewportSize({ width, height });
    // Text set in a fallback font has other widths, so the picture and the measurements wait for
    // the real fonts.
    await page.evaluate(() => document.fonts.ready);
    await page.screenshot({ path: `build/gallery-pictures/${width}.png` });

    // Collects the text of the parts that cross either side, so that a failure names them. At a
    // width of 320, one reaching from 300 to 330 is listed.
    const strays = await parts.evaluateAll((elements) =>
      elements
        .filter((element) => {
          const { left, right } = element.getBoundingClientRect();
          return left < 0 || right > window.innerWidth;
        })
        .map((element) => element.textContent),
    );
    expect(strays).toEqual([]);
  });
}
