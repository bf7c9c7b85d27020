import { DOUBLE_PRESS } from '@/design/doublePress';
import { serviceCalls } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

const DESK = '/api/v1/coach/workout-reviews';

test('a new plan goes to the coach, comes back, is started, trained by and printed', async ({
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
  const newest = queue.toSorted((one, other) => other.created_at.localeCompare(one.created_at))[0]!;
  const { draft_revision } = (await call(`${DESK}/${newest.id}/claim`, { as: 'coach', method: 'POST' })).body;
  await call(`${DESK}/${newest.id}/submit`, { as: 'coach', body: { expected_revision: draft_revision } });

  await page.reload();
  await page.getByRole('button', { name: 'تأیید تغییرات مربی' }).click();
  await page.getByRole('button', { exact: true, name: 'شروع برنامه' }).click();
  // Sooner it would be the second touch of the start.
  await page.getByRole('button', { name: 'تکمیل جلسه' }).click({ delay: DOUBLE_PRESS });
  await expect(page.getByText('تمرین امروز کامل شد')).toBeVisible();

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
  await page
    .getByRole('button', { name: /^پخش پیش‌نمایش (?!جلسه)/ })
    .first()
    .click();
  await expect(playing).toHaveCount(1);
  await page.getByRole('button', { name: /^روز ۳/ }).click();
  await expect(playing).toHaveCount(0);
});
