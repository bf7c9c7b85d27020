/*
 * Runs the coach's review screen against a simulated service while the same coach, another coach
 * or the member acts on the case from somewhere else. Apart from the test of a failed claim, each
 * test opens a case from the queue, which claims it, and then interferes through `elsewhere`, a
 * service fault, a clock jump or navigation. The checks look at the text on screen, the requests
 * sent or the case as the service stores it. Time is simulated too, so waits of many minutes cost
 * nothing, and their lengths depend on the limits in `useClaims`.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { DOUBLE_PRESS } from '@/design/doublePress';
import { openScreen } from '@/testing/openScreen';
import { CoachWorkoutReviewScreen } from './CoachWorkoutReviewScreen';

const REVIEWS = '/api/v1/coach/workout-reviews';
/**
 * Matches the heading of a queue group by its first words. The group has to be pressed before the
 * cases in it can be.
 */
const GROUP = /^(امروز|این هفته)/;
const SAVED = 'پیش‌نویس با موفقیت ذخیره شد.';

const note = () => screen.getByLabelText('یادداشت مربی برای کاربر');
const explanation = () => screen.getByLabelText('توضیح اصلاحات الزامی برای رد');

type App = Awaited<ReturnType<typeof openScreen>>;

async function openQueue() {
  const app = await openScreen(<CoachWorkoutReviewScreen />, { as: 'coach' });
  await app.wait();
  await app.press(GROUP);
  return app;
}

async function openCase() {
  const app = await openQueue();
  await app.press('شروع بازبینی');
  await app.wait();
  return app;
}

/** Writes to the open case as the same coach on another device. */
async function elsewhere(app: App, action: string, change: object) {
  // Reads the case first, so that the write carries the current revision and isn't refused as
  // stale. A draft sends the stored days and note back, and `change` comes last to override them.
  const path = `${REVIEWS}/${idOf(app)}`;
  const { draft, draft_revision, coach_note } = (await app.call(path, { as: 'coach' })).body;
  const body = {
    expected_revision: draft_revision,
    ...(action === 'draft' && { days: draft.days, coach_note }),
    ...change,
  };
  const method = action === 'draft' ? 'PUT' : 'POST';
  expect(await app.call(`${path}/${action}`, { as: 'coach', method, body })).toMatchObject({ status: 200 });
}

/**
 * Takes the id from the first claim sent: a path ending in "/7/claim" gives "7". It throws if no
 * case has been claimed yet.
 */
const idOf = ({ requests }: App) =>
  requests
    .find(({ path }) => path.endsWith('/claim'))!
    .path.split('/')
    .at(-2)!;

test('a rejection that another device has already sent is not shown as done, and keeps its reason', async () => {
  const app = await openCase();
  await elsewhere(app, 'reject', { explanation: 'روز دوم سنگین است.' });
  // The two reasons differ on purpose. The desk takes a rejected case as proof of its own
  // rejection only if the stored reason equals the one it sent.
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  await app.press('برگشت برای اصلاح');
  expect(screen.queryByText('برنامه برای اصلاح برگشت داده شد.')).toBeNull();
  screen.getByText('این بررسی قبلاً رد شده است.');
  expect(explanation().props.value).toBe('حرکت پا کم است.');
});

test('a newer draft from another device does not replace unsaved text until the coach chooses', async () => {
  const app = await openCase();
  fireEvent.changeText(note(), 'آرام شروع کن');
  await elsewhere(app, 'draft', { coach_note: 'از جای دیگر' });
  // The reconnect makes the desk fetch the case again, which is how it learns of the other
  // device's draft.
  await app.goOffline();
  await app.goOnline();
  await app.wait();
  // One more edit after the fetch has to build on the coach's own text, and submission stays
  // disabled while the two versions conflict.
  fireEvent.changeText(note(), 'آرام شروع کن!');
  expect(note().props.value).toBe('آرام شروع کن!');
  expect(screen.getByRole('button', { name: 'ارسال برای تأیید کاربر' })).toBeDisabled();

  await app.press('دور ریختن تغییرات ذخیره‌نشده');
  await app.wait(1000);
  expect(note().props.value).toBe('از جای دیگر');
  fireEvent.changeText(note(), 'هر دو');
  // This time nothing is fetched before the save, so the conflict comes up only on the press.
  // Keeping the own text then raises the draft's `expected_revision` to the newer one, which lets
  // the second save replace the other note.
  await elsewhere(app, 'draft', { coach_note: 'باز هم' });
  await app.press('ذخیرهٔ پیش‌نویس');
  expect(screen.queryByText(SAVED)).toBeNull();
  expect(note().props.value).toBe('هر دو');
  await app.press('نوشتهٔ خودم بماند');
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
  const { body } = await app.call(`${REVIEWS}/${idOf(app)}`, { as: 'coach' });
  expect(body.coach_note).toBe('هر دو');
});

test('a note that was changed back does not block a newer draft from another device', async () => {
  const app = await openCase();
  // Typing a letter and removing it leaves a draft equal to the saved one. It has to count as no
  // draft, or the newer note would be held back as a conflict.
  fireEvent.changeText(note(), 'آ');
  fireEvent.changeText(note(), '');
  await elsewhere(app, 'draft', { coach_note: 'از جای دیگر' });
  await app.goOffline();
  await app.goOnline();
  await app.wait();
  expect(note().props.value).toBe('از جای دیگر');
  // Saving trims the note, but the field must keep the trailing space; otherwise the coach
  // couldn't type a space between two words.
  fireEvent.changeText(note(), 'از جای دیگر ');
  expect(note().props.value).toBe('از جای دیگر ');
});

test('typed text stays readable when another device submits the case', async () => {
  const app = await openCase();
  fireEvent.changeText(note(), 'آرام شروع کن');
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  await elsewhere(app, 'submit', {});
  await app.press('برگشت برای اصلاح');
  expect(screen.queryByText('برنامه برای اصلاح برگشت داده شد.')).toBeNull();
  // The submission closes the case, so its fields no longer show unsaved input. `unsentIn` joins
  // the note and the explanation with a line break instead.
  screen.getByText('آرام شروع کن\nحرکت پا کم است.');
});

test.each([
  { decision: 'a submission', decide: (app: App) => app.press('ارسال برای تأیید کاربر'), isProposed: true },
  { decision: 'a rejection', decide: (app: App) => app.press('برگشت برای اصلاح'), isProposed: false },
  { decision: 'a submission elsewhere', decide: (app: App) => elsewhere(app, 'submit', {}), isProposed: true },
])('$decision discards the coach’s unsaved changes', async ({ decide, isProposed }) => {
  const app = await openCase();
  await app.press(/^روز ۱/);
  await app.press(/^حرکت ۱/);
  const sets = () => screen.getAllByLabelText('ست')[0]!;
  fireEvent.changeText(sets(), '9');
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  await decide(app);
  await app.returnToFront();
  // A closed case shows the saved draft in any event, so a leftover edit could come to light only
  // once the member sends the case back. A rejected case is still open and needs no such step.
  if (isProposed) {
    const body = { expected_revision: 1, explanation: 'سبک‌تر باشد.' };
    await app.call(`/api/v1/workout-reviews/${idOf(app)}/reject`, { as: 'both', body });
    await app.returnToFront();
    screen.getByText('درخواست اصلاح کاربر');
  }
  // 4 is the saved number of sets; 9 would mean that the edit had outlived the decision.
  expect(sets().props.value).toBe('4');
});

test('unsaved text is discarded when the coach leaves the desk', async () => {
  const app = await openCase();
  fireEvent.changeText(note(), 'آرام شروع کن');
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  await app.press('بازگشت');
  // Lets the double-press time pass, so that the second press counts by itself. The first press
  // leaves the case, the second leaves the desk.
  await app.wait(DOUBLE_PRESS);
  await app.press('بازگشت');
  expect(app.path()).toBe('/member');
  act(() => router.replace('/'));
  await app.wait();
  fireEvent.press(screen.getByText('در حال بررسی من'));
  await app.wait();
  await app.press(GROUP);
  await app.press('مشاهده پرونده');
  expect([note().props.value, explanation().props.value]).toEqual(['', '']);
});

test('a late response from before a save does not undo it', async () => {
  const app = await openCase();
  // Two reads get their replies three seconds late, after the save that follows. If such a reply
  // replaced the saved case, the note would vanish and the second save would carry an old
  // revision.
  app.service.fail({ path: REVIEWS, method: 'GET', replyDelay: 3000, times: 2 });
  await app.goOffline();
  await app.goOnline();
  fireEvent.changeText(note(), 'یک');
  await app.press('ذخیرهٔ پیش‌نویس');
  await app.wait(5000);
  expect(note().props.value).toBe('یک');
  fireEvent.changeText(note(), 'دو');
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
});

test('a draft with a new day counts as saved although its response is lost', async () => {
  const app = await openCase();
  await app.press('افزودن روز');
  // The service stores the draft but the reply is lost. The desk then reads the case and accepts
  // it as proof if its revision is higher than the one sent and its content equals the sent draft.
  app.service.fail({ path: REVIEWS, method: 'PUT', answer: 'lost', times: 1 });
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
});

test('a failed claim does not open a case that another coach’s expired claim has left free', async () => {
  const app = await openQueue();
  // The second coach claims these cases and lets the claims expire. Any coach can then read the cases, though their
  // status is still "claimed".
  const free = (await app.call(`${REVIEWS}?view=pending`, { as: 'coach' })).body;
  for (const { id, status } of free) {
    if (status === 'pending') await app.call(`${REVIEWS}/${id}/claim`, { as: 'secondCoach', method: 'POST' });
  }
  await app.wait(11 * 60_000);
  // Reading the case back after this failure would show "claimed", but that status stems from the
  // second coach. It must not pass for a successful claim.
  app.service.fail({ path: REVIEWS, method: 'POST', answer: 'dropped' });
  await app.press('شروع بازبینی');
  expect(screen.queryByText('پروندهٔ برنامه')).toBeNull();
});

test('a claim outlasts a visit to the queue and a failed renewal', async () => {
  const app = await openCase();
  fireEvent.changeText(note(), 'آرام شروع کن');
  await app.wait(6 * 60_000);
  await app.press('بازگشت');
  // Six minutes on the case and six in the queue exceed the seven after which a claim is renewed,
  // so a renewal has to happen while the case is off screen.
  await app.wait(6 * 60_000);
  await app.press(GROUP);
  await app.press('مشاهده پرونده');
  // One dropped renewal leaves the claim due, so the next look, half a minute later, tries again.
  // Only a refusal by the service ends the attempts.
  app.service.fail({ path: REVIEWS, method: 'POST', answer: 'dropped', times: 1 });
  await app.wait(9 * 60_000);
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
});

test('a renewal succeeds although another device has saved a draft, and shows that draft', async () => {
  const app = await openCase();
  await elsewhere(app, 'draft', { coach_note: 'از جای دیگر' });
  await app.wait(10 * 60_000);
  expect(note().props.value).toBe('از جای دیگر');
  // One renewal falls due within the ten minutes. A second would suggest that its reply, which
  // carries the newer revision, wasn't stored and the claim still looked old.
  expect(app.requests.filter(({ path }) => path.endsWith('/renew'))).toHaveLength(1);
});

test('an expired claim is renewed after the phone wakes, unless the case was decided meanwhile', async () => {
  const app = await openCase();
  const sleep = async () => {
    // Moves the clock without running timers, as on a sleeping phone. The 30 seconds after it
    // leave room for one look at the claims.
    jest.setSystemTime(Date.now() + 12 * 60_000);
    await app.wait(30_000);
  };
  fireEvent.changeText(note(), 'آرام شروع کن');
  await sleep();
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
  // The desk still believes that the case is claimed. If it claimed the case again after this
  // sleep, the rejection would be undone.
  await elsewhere(app, 'reject', { explanation: 'روز دوم سنگین است.' });
  await sleep();
  expect((await app.call(`${REVIEWS}/${idOf(app)}`, { as: 'coach' })).body.status).toBe('rejected');
});

test('a save or submission right after a long sleep claims the case again and succeeds', async () => {
  const app = await openCase();
  // No wait follows the jump, so the press itself meets the ended claim. `underClaim` has to claim
  // the case again and resend, once for the save and once for the submission.
  const oversleep = () => jest.setSystemTime(Date.now() + 60 * 60_000);
  fireEvent.changeText(note(), 'آرام شروع کن');
  oversleep();
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
  oversleep();
  await app.press('ارسال برای تأیید کاربر');
  screen.getByText('پیشنهاد برای تأیید کاربر ارسال شد.');
});

test('a failed renewal is shown only beside its own case, and only until the claim works again', async () => {
  const app = await openCase();
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  // Without `times` the fault lasts until `clearFaults`. Eight minutes are enough for a renewal to
  // fall due and fail.
  app.service.fail({ path: REVIEWS, method: 'POST', answer: 'dropped' });
  await app.wait(8 * 60_000);
  const failure = () => screen.queryByText(/^عملیات بازبینی انجام نشد/);
  expect(failure()).toBeOnTheScreen();
  await app.press('بازگشت');
  expect(failure()).toBeNull();
  await app.press(GROUP);
  await app.press('مشاهده پرونده');
  app.service.clearFaults();
  await app.press('برگشت برای اصلاح');
  screen.getByText('برنامه برای اصلاح برگشت داده شد.');
  expect(failure()).toBeNull();
});

test.each([
  { answer: 'a rejection by the coach', bringBack: (app: App) => app.press('برگشت برای اصلاح') },
  {
    answer: 'a change request by the member',
    async bringBack(app: App) {
      await app.press('ارسال برای تأیید کاربر');
      const body = { expected_revision: 1, explanation: 'سبک‌تر باشد.' };
      await app.call(`/api/v1/workout-reviews/${idOf(app)}/reject`, { as: 'both', body });
      await app.returnToFront();
    },
  },
])('a case can be saved and submitted again after $answer', async ({ bringBack }) => {
  const app = await openCase();
  // Only the rejection needs this text: `decide` refuses to reject without an explanation.
  fireEvent.changeText(explanation(), 'حرکت پا کم است.');
  await bringBack(app);
  fireEvent.changeText(note(), 'آرام شروع کن');
  await app.press('ذخیرهٔ پیش‌نویس');
  screen.getByText(SAVED);
  await app.press('ارسال برای تأیید کاربر');
  screen.getByText('پیشنهاد برای تأیید کاربر ارسال شد.');
});

test.each([
  { code: 'REVIEW_LEASE_EXPIRED', status: 'pending', isClaimed: true },
  { code: 'REVIEW_NOT_CLAIMED', status: 'pending', isClaimed: true },
  { code: 'REVIEW_LEASE_EXPIRED', status: 'rejected', isClaimed: false },
  // Another coach has claimed the case.
  { code: 'REVIEW_NOT_CLAIMED', status: 'claimed', isClaimed: false },
])('a save after $code reclaims only a pending case (now $status)', async ({ code, status, isClaimed }) => {
  const app = await openCase();
  const path = `${REVIEWS}/${idOf(app)}`;
  const { body } = await app.call(path, { as: 'coach' });
  // Both faults work once: the save is refused, and the read that follows reports the status under
  // test. A second save would reach the service normally.
  app.service.fail({ path, method: 'PUT', answer: { status: 409, body: { code } }, times: 1 });
  app.service.fail({ path, method: 'GET', answer: { status: 200, body: { ...body, status } }, times: 1 });
  fireEvent.changeText(note(), 'آرام شروع کن');
  await app.press('ذخیرهٔ پیش‌نویس');
  // Opening the case has already sent one claim, so two mean that the save claimed it again.
  expect(app.requests.filter((sent) => sent.path === `${path}/claim`)).toHaveLength(isClaimed ? 2 : 1);
  expect(screen.queryAllByText(SAVED)).toHaveLength(isClaimed ? 1 : 0);
});
