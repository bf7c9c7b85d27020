/*
 * Checks the two parts of the body results that respond to a pointer: the muscle map and the
 * before-and-after divider. Each test signs in as a sample person, opens the history page and then
 * compares positions or ARIA values.
 */
import { expect, test } from '../app';

test('a tapped area stays under the finger while its finding appears above it', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/member/body-analysis-history');
  await page.getByRole('button', { name: 'مشاهده نتیجه' }).click();
  await page.getByRole('tab', { name: 'آنالیز عضلات' }).click();
  const map = page.getByTestId('body-analysis-map-image');
  const box = (await map.boundingBox())!;
  // Taps at fractions of the map's size, so the point stays on the chest at any width.
  await page.mouse.click(box.x + box.width * 0.42, box.y + box.height * 0.25);
  await expect(page.getByTestId('body-analysis-selected-detail')).toContainText('سینه');
  // With a precision of 0, the map may shift by less than half a pixel.
  expect((await map.boundingBox())!.y).toBeCloseTo(box.y, 0);

  // For the keyboard, each area also has a button.
  await page.getByRole('button', { name: /^کمر و میان‌تنه/ }).press('Enter');
  await expect(page.getByTestId('body-analysis-selected-detail')).toContainText('کمر و میان‌تنه');
});

test('the divider between before and after follows the finger and the arrow keys', async ({ page, signInAs }) => {
  await signInAs('both');
  await page.goto('/member/body-analysis-history');
  const divider = page.getByRole('slider', { name: 'موقعیت مقایسهٔ قبل و بعد' }).first();
  await divider.scrollIntoViewIfNeeded();
  await expect(divider.getByText('قبل', { exact: true })).toBeVisible();
  const { x, y, width } = (await divider.boundingBox())!;
  await page.mouse.move(x + width / 2, y + 50);
  await page.mouse.down();
  // The button stays pressed: a quarter of the width gives 25, and 40 pixels beyond the left edge
  // still gives 0.
  await page.mouse.move(x + width / 4, y + 60);
  await expect(divider).toHaveAttribute('aria-valuenow', '25');
  await page.mouse.move(x - 40, y + 60);
  await expect(divider).toHaveAttribute('aria-valuenow', '0');
  await page.mouse.up();
  // Starting from 0, one key press adds 5.
  await divider.press('ArrowRight');
  await expect(divider).toHaveAttribute('aria-valuenow', '5');
});
