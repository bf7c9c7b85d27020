/*
 * Drives the member's workout page in a browser: a plan's way from request to print, the playback
 * of clips, and the position of elements while the content around them changes or fails to load.
 * The coach's part goes through the service's API instead of a page, so the member's page is
 * reloaded afterwards. The layout tests compare bounding boxes. Each test signs in before it opens
 * the page.
 */
import { DOUBLE_PRESS } from '@/design/doublePress';
import { serviceCalls } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

const DESK = '/api/v1/coach/workout-reviews';

test('a new plan can be reviewed by the coach, accepted, started, trained and printed', async ({
  server,
  page,
  signInAs,
}) => {
  await signInAs('both');
  await page.goto('/member/workouts');
  await page.getByRole('button', { name: 'به‌روزرسانی برنامه' }).click();
  await expect(page.getByText('در انتظار تایید مربی')).toBeVisible();

  const { call } = serviceCalls(server.service, server.url);
  const queue: { id: string; created_at: string }[] = (await call(`${DESK}?view=pending`, { as: 'coach' })).body;
  // Comparing `other` with `one` sorts the latest `created_at` first, so the review just requested
  // in the browser is picked even if the queue holds others.
  const newest = queue.toSorted((one, other) => other.created_at.localeCompare(one.created_at))[0]!;
  const { draft_revision } = (await call(`${DESK}/${newest.id}/claim`, { as: 'coach', method: 'POST' })).body;
  await call(`${DESK}/${newest.id}/submit`, { as: 'coach', body: { expected_revision: draft_revision } });

  await page.reload();
  await page.getByRole('button', { name: 'تأیید تغییرات مربی' }).click();
  await page.getByRole('button', { exact: true, name: 'شروع برنامه' }).click();
  // Holds the button down, because the app ignores a quick press right after the plan's start.
  await page.getByRole('button', { name: 'تکمیل جلسه' }).click({ delay: DOUBLE_PRESS });
  await expect(page.getByText('تمرین امروز کامل شد')).toBeVisible();

  // Listens before the click, because a popup that opens earlier would be missed. Awaiting it here
  // would block the click that opens it.
  const tab = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'دانلود PDF' }).click();
  expect((await tab).url()).toMatch(/^blob:/);
});

test('one clip plays at a time, and none in a closed day', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/member/workouts');
  const playing = page.locator('video');
  await page.getByRole('button', { name: /^پخش پیش‌نمایش جلسه/ }).click();
  await expect(playing).toHaveCount(1);
  // The lookahead skips the session's own preview, started above, whose name begins with the same
  // words.
  await page
    .getByRole('button', { name: /^پخش پیش‌نمایش (?!جلسه)/ })
    .first()
    .click();
  await expect(playing).toHaveCount(1);
  await page.getByRole('button', { name: /^روز ۳/ }).click();
  await expect(playing).toHaveCount(0);
});

test('a tapped day stays under the finger when the open one above it closes', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/member/workouts');
  const first = page.getByRole('button', { name: /^روز ۱/, expanded: false });
  const day = page.getByRole('button', { name: /^روز ۳/ });
  // Which day is open depends on the date.
  await expect(page.getByRole('button', { name: /^روز /, expanded: true })).toBeVisible();
  // `isVisible` doesn't wait, which is why an open day must be seen first. If day 1 is already
  // open, the locator matches nothing and the click is skipped.
  if (await first.isVisible()) await first.click();
  await day.scrollIntoViewIfNeeded();
  // Measured after scrolling, because `click` would otherwise scroll by itself and move the box.
  const box = await day.boundingBox();
  await day.click();
  await expect(day).toHaveAttribute('aria-expanded', 'true');
  // With precision 0 the difference must stay below half a pixel: 300 to 300.4 passes, 300.6
  // doesn't.
  expect((await day.boundingBox())!.y).toBeCloseTo(box!.y, 0);
});

test('the workout card stays in place when a session is skipped', async ({ page, signInAs }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await signInAs('training');
  await page.goto('/member/workouts');
  await expect(page.getByText('چک‌این هفتگی')).toBeVisible();
  const card = page.getByTestId('workout-timeline-card');
  await card.evaluate((element) => element.scrollIntoView({ block: 'end' }));
  const box = await card.boundingBox();
  await card.getByRole('button', { name: 'رد کردن جلسه' }).click();
  await expect(card).toContainText('روز استراحت');
  expect((await card.boundingBox())!.y).toBeCloseTo(box!.y, 0);
});

test('the message for a missing clip fits into its tile', async ({ page, signInAs }) => {
  // Blocks still pictures as well as clips, and has to be in place before the page requests them.
  await page.route(/\.(webm|mp4|webp|jpe?g|png)$/, (route) => route.abort());
  await signInAs('training');
  await page.goto('/member/workouts');
  const tile = page.getByRole('button', { name: /^پخش پیش‌نمایش (?!جلسه)/ }).first();
  const words = (await tile.getByText('نمایش حرکت آماده نیست').boundingBox())!;
  const { y, height } = (await tile.boundingBox())!;
  // Compares the lower edges: words at 100 with a height of 40 just fit a tile at 90 with a height
  // of 50.
  expect(words.y + words.height).toBeLessThanOrEqual(y + height);
});
