/*
 * Tests the coach's desk through its whole screen, against a sample service that records requests
 * and can fail, delay or lose replies. Most tests start with `openFirstCase`, which claims a case
 * from the queue, and then press buttons by their visible Persian labels. They check both the text
 * on the screen and the requests sent, because a repeated or lost request may leave no trace on
 * the screen.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { ApiError } from '@/core/errors/apiError';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { type WorkoutReviewDraft } from './coachReviewRecords';
import { coachReviewErrorMessage } from './coachReviewRules';
import { CoachWorkoutReviewScreen } from './CoachWorkoutReviewScreen';

/**
 * The start of the warning that `Decision` shows while the draft differs from the saved one, so
 * its absence means that nothing is unsaved.
 */
const UNSAVED = /^تغییرات ذخیره‌نشده فرستاده نمی‌شوند/;
/**
 * Functions and not stored elements, because leaving a case and opening it again mounts new
 * fields.
 */
const note = () => screen.getByLabelText('یادداشت مربی برای کاربر');
const explanation = () => screen.getByLabelText('توضیح اصلاحات الزامی برای رد');

/**
 * Waits twice: first for the queue, then for the reply to the claim. Faults are set before the
 * screen opens, so they can already affect the claim.
 */
async function openFirstCase(faults?: Fault[]) {
  const desk = await openScreen(<CoachWorkoutReviewScreen />, { as: 'coach', faults });
  await desk.wait();
  await desk.press(/^(امروز|این هفته)/);
  await desk.press('شروع بازبینی');
  await desk.wait();
  return desk;
}

test('typed text survives a visit to the queue, and the rejection reason also survives a save', async () => {
  const { press, requests, wait } = await openFirstCase();
  expect(screen.queryByText(UNSAVED)).toBeNull();
  // The trailing space is deliberate: it must still be there after the visit to the queue, which
  // shows that typed text is not normalized on the way.
  fireEvent.changeText(note(), 'آرام شروع کن ');
  fireEvent.changeText(explanation(), 'روز دوم سنگین است.');
  expect(screen.getByText(UNSAVED)).toBeOnTheScreen();

  await press('بازگشت');
  await press(/^(امروز|این هفته)/);
  // The case is claimed by now, so its button offers to view it and no longer to start the review.
  await press('مشاهده پرونده');
  await wait();
  expect(note().props.value).toBe('آرام شروع کن ');
  await press('ذخیرهٔ پیش‌نویس');
  expect(screen.getByText('پیش‌نویس با موفقیت ذخیره شد.')).toBeOnTheScreen();
  expect(screen.queryByText(UNSAVED)).toBeNull();
  expect(explanation().props.value).toBe('روز دوم سنگین است.');

  await press('ارسال برای تأیید کاربر');
  expect(screen.getByText('پیشنهاد برای تأیید کاربر ارسال شد.')).toBeOnTheScreen();
  expect(screen.getByText('پیشنهاد ارسال‌شده برای کاربر')).toBeOnTheScreen();
  // A submitted case is read-only, so the whole decision section has gone, including this field.
  expect(screen.queryByLabelText('توضیح اصلاحات الزامی برای رد')).toBeNull();
  expect(requests.filter(({ path }) => path.endsWith('/submit'))).toHaveLength(1);
});

test('discarding changes restores a removed day, and a press right after it sends nothing', async () => {
  const { press, requests } = await openFirstCase();
  // Anchored at both ends, so that it counts the titles of the day cards and not buttons such as
  // the one that removes day 1.
  const days = () => screen.getAllByRole('button', { name: /^روز [۰-۹]$/ });
  await press('روز ۱');
  await press('حذف روز ۱');
  expect(days()).toHaveLength(4);
  await press('دور ریختن تغییرات ذخیره‌نشده');
  expect(days()).toHaveLength(5);
  expect(screen.queryByText(UNSAVED)).toBeNull();
  // There is no wait after the discard, so these presses come within the time of a double tap.
  // Both must be ignored.
  for (const button of ['ذخیرهٔ پیش‌نویس', 'ارسال برای تأیید کاربر']) await press(button);
  expect(requests.filter(({ path }) => /(draft|submit)$/.test(path))).toEqual([]);
});

test('a claim, a draft and a submission succeed although their responses are lost', async () => {
  const path = '/api/v1/coach/workout-reviews/';
  // The claim is a POST too, so even opening the case has to recover from a lost reply.
  const { press } = await openFirstCase(['POST', 'PUT'].map((method) => ({ path, method, answer: 'lost' })));
  fireEvent.changeText(note(), 'آرام شروع کن ');
  await press('ذخیرهٔ پیش‌نویس');
  expect(screen.getByText('پیش‌نویس با موفقیت ذخیره شد.')).toBeOnTheScreen();
  // The field now shows the note without the trailing space that was typed.
  expect(note().props.value).toBe('آرام شروع کن');
  await press('ارسال برای تأیید کاربر');
  expect(screen.getByText('پیشنهاد برای تأیید کاربر ارسال شد.')).toBeOnTheScreen();
});

test('a number field can be emptied while typing, and is limited to its range on blur', async () => {
  const { press, requests } = await openFirstCase();
  await press(/^روز ۱/);
  await press(/^حرکت ۱/);
  const sets = screen.getAllByLabelText('ست')[0]!;
  fireEvent.changeText(sets, '');
  expect(sets.props.value).toBe('');
  // 25 is accepted while typing and becomes 10, the upper limit, when the field loses the focus.
  // The request below must carry the number 10 and not the typed text.
  fireEvent.changeText(sets, '25');
  fireEvent(sets, 'blur');
  expect(screen.getAllByLabelText('ست')[0]!.props.value).toBe('10');
  await press('ذخیرهٔ پیش‌نویس');
  const draft = requests.find(({ path }) => path.endsWith('/draft'))?.body as WorkoutReviewDraft;
  expect(draft.days[0]!.exercises[0]!.sets).toBe(10);
});

test('a typed value moves with its exercise, and is not shown for another after its removal', async () => {
  const { press } = await openFirstCase();
  await press(/^روز ۱/);
  await press(/^حرکت ۱/);
  const sets = () => screen.getAllByLabelText('ست')[0]!.props.value;
  expect(sets()).toBe('4');
  fireEvent.changeText(screen.getAllByLabelText('ست')[0]!, '7');
  // The exercise goes from position 1 to 2 and then to 3, so each button has the number of its
  // position at that moment. The open editor must follow it and still show 7.
  await press('پایین بردن حرکت ۱');
  await press('پایین بردن حرکت ۲');
  expect(sets()).toBe('7');
  await press('حذف حرکت ۳');
  // 3 is neither the original 4 nor the typed 7, so the field belongs to another exercise.
  expect(sets()).toBe('3');
});

test('a double press adds or removes only one day or exercise', async () => {
  const { press, wait } = await openFirstCase();
  const count = (titles: RegExp) => screen.getAllByRole('button', { name: titles }).length;
  const [days, exercises] = [/^روز [۰-۹]$/, /^حرکت [۰-۹] · /];
  async function pressTwice(name: string) {
    for (const touch of [name, name]) await press(touch);
    // Separates the pairs of presses, so that the first press of the next pair is not ignored as
    // part of a double tap.
    await wait(1000);
  }
  expect(count(days)).toBe(5);
  await press('روز ۱');
  await pressTwice('حذف روز ۱');
  expect(count(days)).toBe(4);
  await pressTwice('افزودن روز');
  expect(count(days)).toBe(5);
  // Only day 1 is open, so this counts the exercises of that day. It must drop by one and then
  // return to the same number.
  const planned = count(exercises);
  await press(exercises);
  await pressTwice('حذف حرکت ۱');
  expect(count(exercises)).toBe(planned - 1);
  await pressTwice('افزودن حرکت به روز ۱');
  expect(count(exercises)).toBe(planned);
});

test('a late response to a claim renewal does not undo a decision', async () => {
  const { press, service, requests, wait } = await openFirstCase();
  // Delays the reply to a single POST, which is the renewal; the rejection that follows is
  // answered normally.
  service.fail({ method: 'POST', path: '/api/v1/coach', replyDelay: 20_000, times: 1 });
  await wait(8 * 60_000);
  expect(requests.filter(({ path }) => path.endsWith('/renew'))).toHaveLength(1);
  // The first attempt has no reason and is refused with a message. The second has one and goes
  // through.
  await press('برگشت برای اصلاح');
  expect(screen.getByText('برای رد برنامه، توضیح اصلاحات الزامی است.')).toBeOnTheScreen();
  fireEvent.changeText(explanation(), 'روز دوم سنگین است.');
  await press('برگشت برای اصلاح');
  // Longer than the delay of 20 seconds, so the late reply has arrived before the final check.
  await wait(30_000);
  expect(screen.getByText('برگشت‌داده‌شده برای اصلاح')).toBeOnTheScreen();
});

test('a case that another coach has claimed shows an error, and the queue is refetched', async () => {
  const { press, requests, service, wait } = await openScreen(<CoachWorkoutReviewScreen />, { as: 'coach' });
  await wait();
  await press(/^(امروز|این هفته)/);
  const taken = { code: 'REVIEW_ALREADY_CLAIMED', message: 'Taken.' };
  service.fail({ method: 'POST', answer: { status: 409, body: taken }, times: 1 });
  const lists = () => requests.filter(({ path }) => path.includes('?view=')).length;
  // Counted after the first load of the queue, so that only a refetch after the refusal can raise
  // it.
  const before = lists();
  await press('شروع بازبینی');
  await wait();
  expect(lists()).toBeGreaterThan(before);
  // This heading belongs to an open case, so its absence shows that the refused case was not
  // opened.
  expect(screen.queryByText('پروندهٔ برنامه')).toBeNull();
  // The expected text comes from the same function that the app uses, so a new wording doesn't
  // break the test.
  const refusal = new ApiError(409, 'Taken.', null, taken.code);
  expect(screen.getByText(coachReviewErrorMessage(refusal))).toBeOnTheScreen();
});

test('a double press on the back button returns to the queue without leaving the desk', async () => {
  const { press, path } = await openFirstCase();
  // The first press closes the case. Without a guard, the second would act on the queue and leave
  // the desk.
  for (const touch of ['بازگشت', 'بازگشت']) await press(touch);
  expect(path()).toBe('/');
});
