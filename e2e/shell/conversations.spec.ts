/*
 * Lets a member and a coach talk in the same conversation, each on a page of their own, and checks
 * that both end up with the same messages in the same order. The clock of each page is under the
 * control of the test, so a poll can be brought forward. In between, the member loses the
 * connection, so one message fails and is sent again after the coach has written.
 */
import { type Page } from '@playwright/test';
import { sampleConversations } from '../../sample-service/lives/conversationSamples';
import { expect, test } from '../app';

const { kind, reviewId } = sampleConversations.trainingWorkout;

/** The app polls for new messages every ten seconds. */
const comeToNextPoll = (page: Page) => page.clock.fastForward(10_000);

/** Exact, because the announcement for screen readers contains the text too, after the sender's name. */
const message = (page: Page, text: string) => page.getByText(text, { exact: true });

async function write(page: Page, text: string) {
  await page.getByLabel('متن پیام').fill(text);
  await page.getByRole('button', { name: 'ارسال', exact: true }).click();
}

test('a member and a coach see the same messages after one of them was offline', async ({
  baseURL,
  browser,
  page: member,
  signInAs,
}) => {
  const coach = await browser.newPage({ baseURL });
  await Promise.all([signInAs('training', member), signInAs('coach', coach)]);
  for (const page of [member, coach]) {
    // Must come before the page is opened, so that the timers of the app run on the controlled
    // clock.
    await page.clock.install();
    await page.goto(`/conversation?kind=${kind}&reviewId=${reviewId}`);
  }

  await member.getByRole('button', { name: 'پیام‌های قبلی' }).click();
  await write(member, 'جلسهٔ شنبه خوب بود.');
  // The message must have reached the service before the coach polls, or the poll would find
  // nothing new.
  await expect(member.getByText('در حال ارسال…')).toBeHidden();
  await expect(message(member, 'جلسهٔ شنبه خوب بود.')).toBeInViewport({ ratio: 1 });
  await comeToNextPoll(coach);
  await expect(coach.getByRole('status')).toContainText('جلسهٔ شنبه خوب بود.');
  await expect(message(coach, 'جلسهٔ شنبه خوب بود.')).toBeVisible();

  await member.context().setOffline(true);
  await write(member, 'زانویم هم اذیت نشد.');
  await expect(member.getByText('ارسال ناموفق؛ دوباره تلاش کن.')).toBeVisible();
  await write(coach, 'چه خبر خوبی!');
  await expect(message(coach, 'چه خبر خوبی!')).toBeVisible();

  await member.context().setOffline(false);
  // The missed message has to appear soon after the connection is back, without moving the clock.
  await expect(message(member, 'چه خبر خوبی!')).toBeVisible();
  await member.getByRole('button', { name: 'تلاش دوباره' }).last().click();
  await expect(member.getByLabel('متن پیام')).toHaveValue('');
  await expect(member.getByText('در حال ارسال…')).toBeHidden();
  await comeToNextPoll(coach);
  await expect(message(coach, 'زانویم هم اذیت نشد.')).toBeVisible();

  // Anchored at both ends, so the announcements that start with the sender's name don't count as
  // messages.
  const written = /^(جلسهٔ شنبه خوب بود\.|زانویم هم اذیت نشد\.|چه خبر خوبی!)$/;
  for (const page of [member, coach]) {
    // Reads the texts once without waiting, which is why the steps above wait for each message
    // first. The message about the knee was written before the coach's, but comes last because it
    // was delivered last.
    const texts = await page.getByText(written).allTextContents();
    expect(texts).toEqual(['جلسهٔ شنبه خوب بود.', 'چه خبر خوبی!', 'زانویم هم اذیت نشد.']);
  }
  await coach.close();
});
