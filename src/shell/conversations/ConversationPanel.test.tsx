/*
 * Runs the conversation panel against the sample service and checks what happens to messages when
 * requests are slow, fail or lose their answer. Most tests set faults on the service, write and
 * send through the real text field, then move time on with `app.wait`. They look at three things:
 * the text left in the field, the messages in view and the bodies that were posted. Faults for GET
 * and POST are set separately, so the history can fail while sending works, and the other way
 * round.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useState } from 'react';
import { Button } from '@/design';
import { openScreen } from '@/testing/openScreen';
import { sampleConversations } from '../../../sample-service/lives/conversationSamples';
import { people } from '../../../sample-service/people';
import { ConversationPanel } from './ConversationPanel';

const CONVERSATIONS = '/api/v1/program-conversations';
/**
 * Waiting this long brings the panel's next refresh of the history.
 */
const POLL = 10_000;

const { bothNutrition, bothWorkout, trainingWorkout } = sampleConversations;
const { kind, planId, reviewId } = bothNutrition;

type App = Awaited<ReturnType<typeof openScreen>>;

const openPanel = () => openScreen(<ConversationPanel initiallyOpen kind={kind} planId={planId} />, { as: 'both' });

const composer = () => screen.getByLabelText('متن پیام');
const write = (text: string) => fireEvent.changeText(composer(), text);
/**
 * The bodies of the posted messages in the order they were sent, including attempts that failed.
 */
const posts = ({ requests }: App) =>
  requests
    .filter(({ method, path }) => method === 'POST' && path.startsWith(CONVERSATIONS))
    .map(({ body }) => body as { body: string; request_id: string });

/** Makes all requests for messages fail until `clearFaults`. Messages can still be sent. */
const cutOffHistory = ({ service }: App) => service.fail({ path: CONVERSATIONS, method: 'GET', answer: 'dropped' });

test('a message is listed while it is being sent, and only once afterwards', async () => {
  const app = await openPanel();
  app.service.fail({ path: CONVERSATIONS, method: 'POST', delay: 3000 });
  // The spaces around the text are removed before sending, as the posted body below shows.
  write('  جلسه خوب بود ');
  await app.press('ارسال');
  screen.getByText('جلسه خوب بود');
  screen.getByText('در حال ارسال…');
  screen.getByLabelText('در حال ارسال…');
  expect(composer().props.value).toBe('');

  // The answer has now arrived. The message from the history must replace the outgoing one, not
  // join it.
  await app.wait(3000);
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);
  expect(screen.queryByText('در حال ارسال…')).toBeNull();
  expect(posts(app)).toEqual([{ body: 'جلسه خوب بود', request_id: expect.any(String) }]);
});

test('a failed message keeps its idempotency key when retried, and gets a new one when edited', async () => {
  const app = await openPanel();
  // The first three attempts fail and the fourth succeeds.
  app.service.fail({ path: CONVERSATIONS, method: 'POST', answer: 'dropped', times: 3 });
  write('جلسه خوب بود');
  await app.press('ارسال');
  screen.getByText('ارسال ناموفق؛ دوباره تلاش کن.');
  expect(composer().props.value).toBe('جلسه خوب بود');

  // Added spaces at the end don't make it a different message, so the key must stay the same.
  // Pressing retry keeps it too.
  write('جلسه خوب بود  ');
  await app.press('ارسال');
  await app.press('تلاش دوباره');
  // New wording is a new message. With the old key, the service could take it for a repeat of the
  // first one.
  write('جلسه خیلی خوب بود');
  await app.press('ارسال');

  const [first, again, third, changed] = posts(app).map(({ request_id }) => request_id);
  expect([again, third]).toEqual([first, first]);
  expect(changed).not.toBe(first);
  expect(composer().props.value).toBe('');
  expect(screen.queryByText('ارسال ناموفق؛ دوباره تلاش کن.')).toBeNull();
});

test('a message with a lost response leaves the text field once the history contains it', async () => {
  const app = await openPanel();
  cutOffHistory(app);
  // With `lost`, the service stores the message but the sender sees a failure; with `dropped`, the
  // message is never stored.
  app.service.fail({ path: CONVERSATIONS, method: 'POST', delay: 3000, answer: 'lost', times: 1 });
  write('جلسه خوب بود');
  await app.press('ارسال');
  write('زانویم هم');
  await app.wait(3000);
  // The failed text returns to the field in front of what was typed meanwhile, joined by a line
  // break.
  expect(composer().props.value).toBe('جلسه خوب بود\nزانویم هم');

  app.service.clearFaults();
  await app.wait(POLL);
  // The poll finds the first message in the history, so only its part is taken out of the field
  // and the newer text remains.
  expect(composer().props.value).toBe('زانویم هم');
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);

  await app.press('ارسال');
  expect(composer().props.value).toBe('');
  expect(screen.getAllByText('زانویم هم')).toHaveLength(1);
  expect(screen.queryByText('ارسال ناموفق؛ دوباره تلاش کن.')).toBeNull();
});

test('two taps before the re-render send only one message', async () => {
  const app = await openPanel();
  write('جلسه خوب بود');
  const button = screen.getByRole('button', { name: 'ارسال' });
  // Both presses happen inside one `act`, so the second one still meets the button as it was
  // rendered before the first. Disabling the button on re-render would come too late.
  act(() => [1, 2].forEach(() => fireEvent.press(button)));
  await app.wait();
  expect(posts(app)).toHaveLength(1);
});

test('typed text is kept when an edit changes the plan’s id, and cleared when the panel unmounts', async () => {
  // The edited plan has another id but gets the same conversation body, as if the review had
  // stayed the same.
  const EDITED = 'edited-plan';
  function Page() {
    const [id, setId] = useState<string>(planId);
    return (
      <>
        <Button label="edit" onPress={() => setId(EDITED)} />
        <ConversationPanel initiallyOpen kind={kind} planId={id} />
      </>
    );
  }
  const app = await openScreen(<Page />, { as: 'both' });
  const { body } = await app.call(`${CONVERSATIONS}/${kind}/${reviewId}`, { as: 'both' });
  app.service.fail({ path: `${CONVERSATIONS}/${kind}/by-plan/${EDITED}`, answer: { status: 200, body } });
  write('زانویم هم');
  await app.press('edit');
  expect(composer().props.value).toBe('زانویم هم');

  // Text that was only typed, and never sent, is not kept once the page is left. A failed message
  // is, as the tests below show.
  act(() => router.replace('/member'));
  act(() => router.replace('/'));
  await app.wait();
  expect(composer().props.value).toBe('');
});

async function leaveAndComeBack(app: App) {
  act(() => router.replace('/member'));
  // Long enough for a request delayed by 3000 ms to finish while the panel is unmounted.
  await app.wait(3000);
  act(() => router.replace('/'));
  await app.wait();
}

test('a failed message is restored after leaving the page, until it is sent or deleted', async () => {
  const app = await openPanel();
  const sendAndLeave = async (text: string) => {
    app.service.fail({ path: CONVERSATIONS, method: 'POST', delay: 3000, answer: 'dropped', times: 1 });
    write(text);
    await app.press('ارسال');
    await leaveAndComeBack(app);
    screen.getByText('ارسال ناموفق؛ دوباره تلاش کن.');
  };
  await sendAndLeave('جلسه خوب بود');
  await app.press('ارسال');
  const [first, again] = posts(app);
  // Compares whole bodies, so the restored message must also have kept its `request_id`.
  expect(again).toEqual(first);

  await leaveAndComeBack(app);
  // Once the message is sent, coming back must not restore it.
  expect(composer().props.value).toBe('');
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);

  await sendAndLeave('زانویم درد گرفت');
  // Restoring doesn't use the message up: it survives leaving a second time, and also another
  // failed attempt below.
  await leaveAndComeBack(app);
  expect(composer().props.value).toBe('زانویم درد گرفت');
  app.service.fail({ path: CONVERSATIONS, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('ارسال');
  await leaveAndComeBack(app);
  expect(composer().props.value).toBe('زانویم درد گرفت');
  // Emptying the field deletes the failed message for good.
  write('');
  await leaveAndComeBack(app);
  expect(composer().props.value).toBe('');
});

test('a message that fails while another text is typed is restored after that text is deleted', async () => {
  const app = await openPanel();
  // The delay outlasts the 3000 ms away from the page, so the failure arrives while the other text
  // is already in the field.
  app.service.fail({ path: CONVERSATIONS, method: 'POST', delay: 15_000, answer: 'dropped', times: 1 });
  write('زانویم درد گرفت');
  await app.press('ارسال');
  await leaveAndComeBack(app);
  write('سلام');
  await app.wait(15_000);
  write('');
  await leaveAndComeBack(app);
  expect(composer().props.value).toBe('زانویم درد گرفت');
});

test('a failed message does not count as sent because an earlier one has the same text', async () => {
  const app = await openPanel();
  cutOffHistory(app);
  write('ممنون');
  await app.press('ارسال');
  // The first message was accepted but isn't in the loaded history yet, and the second never
  // reaches the service. Both have the same text.
  app.service.fail({ path: CONVERSATIONS, method: 'POST', answer: 'dropped' });
  write('ممنون');
  await app.press('ارسال');

  app.service.clearFaults();
  await app.wait(POLL);
  expect(screen.getAllByText('ممنون')).toHaveLength(1);
  // The history contains the text once, and that belongs to the first message. Matching by text
  // alone would wrongly clear the second one.
  expect(composer().props.value).toBe('ممنون');
});

test('a sent message stays in view when the history cannot be refreshed', async () => {
  const app = await openPanel();
  cutOffHistory(app);
  write('جلسه خوب بود');
  await app.press('ارسال');
  // The notice has to say that the message was sent, or the user might send it again.
  screen.getByText('پیام ارسال شد؛ تاریخچه به‌روز نشد.');
  screen.getByText('جلسه خوب بود');

  app.service.clearFaults();
  await app.press('تلاش دوباره');
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);
  expect(screen.queryByText('تلاش دوباره')).toBeNull();
});

test('messages count as read only when the panel is open', async () => {
  const app = await openScreen(<ConversationPanel kind="workout" planId={trainingWorkout.planId} />, {
    as: 'training',
  });
  const receipts = () => app.requests.filter(({ path }) => path.endsWith('/read'));
  // The unread badge shows 2 while the panel is closed, and no read receipt has been sent.
  screen.getByText('۲');
  expect(receipts()).toEqual([]);

  await app.press('گفت‌وگو درباره برنامه');
  expect(receipts()).toHaveLength(1);
  expect(screen.queryByText('۲')).toBeNull();
});

test('an older page is dropped if the messages on screen were replaced while it loaded', async () => {
  const message = (id: string) => ({
    id,
    sender_id: people.physician.id,
    body: id,
    created_at: '2025-03-01T09:00:00Z',
  });
  const page = (older_cursor: string | null, id: string) => ({
    status: 200,
    body: { review_id: reviewId, available: true, unread_count: 0, older_cursor, messages: [message(id)] },
  });
  const byReview = `${CONVERSATIONS}/${kind}/${reviewId}`;
  // The by-plan answer serves the first load. The by-review answers are then used in order: the
  // older page, which takes 3000 ms longer than the poll interval, then the poll, then the second
  // request for older messages.
  const app = await openScreen(<ConversationPanel initiallyOpen kind={kind} planId={planId} />, {
    as: 'both',
    faults: [
      { path: `${CONVERSATIONS}/${kind}/by-plan`, answer: page('first', 'newest') },
      { path: byReview, answer: page(null, 'before first'), delay: POLL + 3000, times: 1 },
      // For the poll: the newest page no longer contains the message on screen.
      { path: byReview, answer: page('second', 'newer still'), times: 1 },
      { path: byReview, answer: page(null, 'before second') },
    ],
  });
  screen.getByText('newest');
  await app.press('پیام‌های قبلی');
  await app.wait(POLL);
  screen.getByText('newer still');
  // The slow older page arrives now. It continues from "newest", which is gone, so adding it would
  // leave a gap before "newer still".
  await app.wait(3000);
  expect(screen.queryByText('before first')).toBeNull();

  await app.press('پیام‌های قبلی');
  screen.getByText('before second');
  screen.getByText('newer still');
  // The last page has a null cursor, so there is nothing older to load.
  expect(screen.queryByText('پیام‌های قبلی')).toBeNull();
});

test('there is no text field until a coach is assigned', async () => {
  await openScreen(<ConversationPanel initiallyOpen kind="workout" planId={bothWorkout.planId} />, { as: 'both' });
  screen.getByText('ارسال پیام پس از تخصیص مربی برای برنامه‌ی شما فعال می‌شود.');
  expect(screen.queryByLabelText('متن پیام')).toBeNull();
});
