import { people, samplePassword } from '../../sample-service/people';
import { device } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

/** The coach's desk without its screen. */
async function openDesk(baseURL: string) {
  const send = async (path: string, body?: object, token = '') => {
    const reply = await fetch(`${baseURL}/api/v1${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { 'Content-Type': 'application/json', Origin: baseURL, Authorization: `Bearer ${token}` },
      body: body && JSON.stringify(body),
    });
    return reply.json();
  };
  const account = { ...device, email: people.coach.email, password: samplePassword };
  const { access_token } = await send('/auth/mobile/password', account);
  return (path: string, body?: object) => send(`/coach/workout-reviews${path}`, body, access_token);
}

test('a new plan goes to the coach, comes back, is started, trained by and printed', async ({
  server,
  page,
  signInAs,
}) => {
  await signInAs('both');
  await page.goto('/member/workouts');
  await page.getByRole('button', { name: 'به‌روزرسانی برنامه' }).click();
  await expect(page.getByText('در انتظار تایید مربی')).toBeVisible();

  const desk = await openDesk(server.url);
  const queue: { id: string; created_at: string }[] = await desk('?view=pending');
  const newest = queue.toSorted((one, other) => other.created_at.localeCompare(one.created_at))[0]!;
  const { draft_revision } = await desk(`/${newest.id}/claim`, {});
  await desk(`/${newest.id}/submit`, { expected_revision: draft_revision });

  await page.reload();
  await page.getByRole('button', { name: 'تأیید تغییرات مربی' }).click();
  await page.getByRole('button', { exact: true, name: 'شروع برنامه' }).click();
  await page.getByRole('button', { name: 'تکمیل جلسه' }).click();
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
