/*
 * Checks `useWrite` as a user would meet it: a component with one button per write is rendered
 * over a real query client, and its texts show the loaded notes and the state of the last write. A
 * test renders with `open`, starts a write by its button's name with `press`, and moves the fake
 * clock with `settle`. The stub `read` and the `client` are shared by the tests and renewed before
 * each one. The later tables cover lost responses, retries, callers that leave and the dialog for
 * late failures.
 */
import { onlineManager, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactNode } from 'react';
import { Text } from 'react-native';
import { ApiError, TransportError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { Button } from '@/design/components/Button';
import { LateFailures } from './LateFailures';
import { createMobileQueryClient } from './queryClient';
import { useQuery } from './useQuery';
import { type Write, useWrite } from './useWrite';

type Note = { id: string; text: string };

const read = jest.fn<Promise<Note[]>, []>();
/**
 * Replaced before each test, so no cached notes or pending mutations carry over. `wrapper` reads
 * the variable when it renders, and so gets the new client.
 */
let client = createMobileQueryClient();

type NotesProps = { writes: Record<string, Write<unknown>>; subject?: string; changesNothing?: boolean };

/**
 * The name of a write is at once its button's label and the input of `run`. The outcome text gives
 * "busy" precedence, because a hook can be busy with another component's write while it still
 * holds an outcome of its own.
 */
function Notes({ writes, ...options }: NotesProps) {
  const { data = [] } = useQuery({ queryKey: ['notes'], queryFn: read });
  const { isBusy, outcome, run, running } = useWrite((name: string) => writes[name]!, options);
  const error =
    outcome?.error && resolveAppError(outcome.error, { audience: 'member', context: 'generic', locale: 'en' }).code;
  return (
    <>
      {Object.keys(writes).map((name) => (
        <Button key={name} label={name} loading={running === name} onPress={() => run(name)} />
      ))}
      <Text>{`notes: ${data.map(({ text }) => text).join(', ')}`}</Text>
      <Text>{`outcome: ${isBusy ? 'busy' : outcome ? (error ?? 'done') : 'none'}`}</Text>
    </>
  );
}

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={client}>
    <LateFailures>{children}</LateFailures>
  </QueryClientProvider>
);
// TanStack Query notifies its observers in a later task.
const settle = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds + 5));

async function open(...parts: NotesProps[]) {
  const view = render(
    <>
      {parts.map((part, index) => (
        <Notes key={index} {...part} />
      ))}
    </>,
    { wrapper },
  );
  // Lets the first `read` finish, so that a test normally starts with loaded notes.
  await settle();
  return view;
}

/**
 * Moves the clock by only 5 ms. A write that takes longer is still pending afterwards, and the
 * test must call `settle` again to see its outcome.
 */
async function press(name: string) {
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
}

const lost = new TransportError('network');

beforeEach(() => {
  jest.useFakeTimers();
  client = createMobileQueryClient();
  read.mockReset().mockResolvedValue([]);
});

// The online state belongs to the whole module, not to a client, so the offline test would
// otherwise affect the tests after it.
afterEach(() => onlineManager.setOnline(true));

test('ignores a second press before the re-render, across all hooks with the same subject', async () => {
  const send = jest.fn(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  await open({ writes: { add: { send } }, subject: 'notes' }, { writes: { remove: { send } }, subject: 'notes' });
  // The shared `act` holds back the re-render until all three presses are done. So the buttons
  // can't know of the first write yet, and only the check of the mutation cache in `run` can stop
  // the other two.
  act(() => {
    fireEvent.press(screen.getByRole('button', { name: 'add' }));
    fireEvent.press(screen.getByRole('button', { name: 'add' }));
    fireEvent.press(screen.getByRole('button', { name: 'remove' }));
  });
  await settle();
  expect(send).toHaveBeenCalledTimes(1);
  expect(screen.getAllByText('outcome: busy')).toHaveLength(2);
  // The first write ends after 1000 ms and frees the subject, so "remove" can now send the second
  // request.
  await settle(1000);
  await press('remove');
  expect(send).toHaveBeenCalledTimes(2);
});

test('queries are refetched after a write, whether it succeeds or fails', async () => {
  const notes: Note[] = [];
  // Returns a copy, because the query must see a new array. If the cached array itself grew, its
  // reference would stay the same and the component might not re-render.
  read.mockImplementation(async () => [...notes]);
  const send = async () => notes.push({ id: '1', text: 'bread' });
  // Changes the data and then fails, so the second note can only appear if a failed write
  // refetches too.
  const refused = async () => {
    notes.push({ id: '2', text: 'from another phone' });
    throw new ApiError(422, 'No');
  };
  await open({ writes: { add: { send }, refuse: { send: refused } } });
  await press('add');
  screen.getByText('notes: bread');
  screen.getByText('outcome: done');
  await press('refuse');
  screen.getByText('notes: bread, from another phone');
  screen.getByText('outcome: VALIDATION_ERROR');
});

test('a first load from before the write does not replace the refetched data', async () => {
  // The first load takes 500 ms, but `open` and `press` together take only 10 ms, so the write
  // overlaps with it. After 500 ms more, the old response would have arrived and must not have
  // replaced "new".
  read.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 500, [{ id: '0', text: 'old' }])));
  read.mockResolvedValue([{ id: '1', text: 'new' }]);
  await open({ writes: { add: { send: async () => null } } });
  await press('add');
  screen.getByText('notes: new');
  await settle(500);
  screen.getByText('notes: new');
});

test('a hanging refetch delays the outcome by at most 4 seconds', async () => {
  await open({ writes: { add: { send: async () => null } } });
  // Set only after `open`, so the first load succeeds and just the refetch hangs. The outcome is
  // still "busy" after 5 ms and is there after about 4010 ms.
  read.mockImplementation(() => new Promise(() => {}));
  await press('add');
  screen.getByText('outcome: busy');
  await settle(4000);
  screen.getByText('outcome: done');
});

// These writes are neither removals nor repeatable, so `findProof` goes straight to `proof`.
// Without proof, a lost response or a 504 becomes an unknown outcome, while a 500 and a 409 keep
// their own error. A 403 is a refusal and is thrown before `proof` would be asked.
test.each([
  { answer: 'a lost response with proof of success', failure: lost, found: { id: '1' }, outcome: 'done' },
  { answer: 'a lost response without proof', failure: lost, found: null, outcome: 'OUTCOME_UNKNOWN' },
  { answer: 'a lost response and a failed proof', failure: lost, found: lost, outcome: 'OUTCOME_UNKNOWN' },
  { answer: 'a 504', failure: new ApiError(504, 'Late'), found: null, outcome: 'OUTCOME_UNKNOWN' },
  {
    answer: 'a 500',
    failure: new ApiError(500, 'Broken'),
    found: null,
    outcome: 'INTERNAL_SERVER_ERROR',
  },
  { answer: 'a 409', failure: new ApiError(409, 'Stale'), found: null, outcome: 'CONFLICT' },
  {
    answer: 'a 409 with proof of success',
    failure: new ApiError(409, 'Stale'),
    found: { id: '1' },
    outcome: 'done',
  },
  { answer: 'a 403, even with proof', failure: new ApiError(403, 'No'), found: { id: '1' }, outcome: 'FORBIDDEN' },
])('a write ends as $outcome after $answer', async ({ failure, found, outcome }) => {
  // `found` stands for three cases: an error is thrown, null means no proof, and an object is the
  // reply of the write that did succeed.
  const proof = async () => {
    if (found instanceof Error) throw found;
    return found;
  };
  await open({ writes: { add: { send: () => Promise.reject(failure), proof } } });
  await press('add');
  screen.getByText(`outcome: ${outcome}`);
});

test('a write fails at once while offline, without looking for proof of success', async () => {
  // Never resolves, so the outcome would stay "busy" if `proof` were called.
  const proof = jest.fn(() => new Promise<null>(() => {}));
  await open({ writes: { add: { send: () => Promise.reject(lost), proof } } });
  // Only now, because the first load in `open` needs the connection. `knowingOffline` then turns
  // the lost response into a `NeverSentError`, which `sendOnce` throws on without a retry.
  onlineManager.setOnline(false);
  await press('add');
  screen.getByText('outcome: OFFLINE');
  expect(proof).not.toHaveBeenCalled();
});

// Each list holds the answers to successive requests, with null for a success, and its length is
// also the expected number of requests. After two lost responses, the second error is dropped and
// the first one becomes the unknown outcome.
test.each([
  { after: 'a 404', answers: [new ApiError(404, 'Gone')], outcome: 'done' },
  { after: 'a lost response and a 404', answers: [lost, new ApiError(404, 'Gone')], outcome: 'done' },
  { after: 'a lost response and a success', answers: [lost, null], outcome: 'done' },
  { after: 'two lost responses', answers: [lost, lost], outcome: 'OUTCOME_UNKNOWN' },
  { after: 'a 403', answers: [new ApiError(403, 'No')], outcome: 'FORBIDDEN' },
])('a removal ends as $outcome after $after', async ({ answers, outcome }) => {
  const send = jest.fn(async () => {
    // Jest records a call before it runs the implementation, so the first call sees a length of 1
    // and takes answer 0.
    const answer = answers[send.mock.calls.length - 1];
    if (answer) throw answer;
  });
  await open({ writes: { remove: { send, removes: true } } });
  await press('remove');
  screen.getByText(`outcome: ${outcome}`);
  expect(send).toHaveBeenCalledTimes(answers.length);
});

// Differs from a removal in the last row: a 404 is an ordinary refusal here, so the request isn't
// repeated and the error is shown.
test.each([
  { after: 'a lost response and a success', answers: [lost, null], outcome: 'done' },
  { after: 'a 503 and a success', answers: [new ApiError(503, 'Down'), null], outcome: 'done' },
  { after: 'two lost responses', answers: [lost, lost], outcome: 'OUTCOME_UNKNOWN' },
  { after: 'a 404', answers: [new ApiError(404, 'Gone')], outcome: 'NOT_FOUND' },
])('a repeatable write ends as $outcome after $after', async ({ answers, outcome }) => {
  const send = jest.fn(async () => {
    const answer = answers[send.mock.calls.length - 1];
    if (answer) throw answer;
  });
  await open({ writes: { weigh: { send, isRepeatable: true } } });
  await press('weigh');
  screen.getByText(`outcome: ${outcome}`);
  expect(send).toHaveBeenCalledTimes(answers.length);
});

// Both conditions set `isTooLate` in `findProof`. There is no `proof` here either, so the write
// ends with an unknown outcome after a single request.
test.each([
  { when: 'after a timeout', kind: { isRepeatable: true }, failure: new TransportError('timeout'), leaves: false },
  { when: 'after its caller has unmounted', kind: { isRepeatable: true }, failure: lost, leaves: true },
  { when: 'after a timeout', kind: { removes: true }, failure: new TransportError('timeout'), leaves: false },
  { when: 'after its caller has unmounted', kind: { removes: true }, failure: lost, leaves: true },
])('a write with $kind is not retried $when', async ({ kind, failure, leaves }) => {
  const send = jest.fn(() => new Promise((_, reject) => setTimeout(reject, 1000, failure)));
  const view = await open({ writes: { save: { send, ...kind } } });
  await press('save');
  // The request fails only after 1000 ms, so the caller is already gone when `findProof` decides
  // about a retry.
  if (leaves) view.unmount();
  await settle(3000);
  expect(send).toHaveBeenCalledTimes(1);
  if (!leaves) screen.getByText('outcome: OUTCOME_UNKNOWN');
});

test.each([
  { what: 'is not sent', outlastsCaller: false, times: 0 },
  { what: 'is still sent with outlastsCaller', outlastsCaller: true, times: 1 },
  // Never sent after a sign-out, because another user may be signed in.
  { what: 'is never sent after a sign-out', outlastsCaller: true, signsOut: true, times: 0 },
])('a write whose caller unmounts during `before` $what', async ({ outlastsCaller, signsOut = false, times }) => {
  const send = jest.fn();
  // Stays pending for longer than the mutation cache keeps a settled mutation.
  const before = () => new Promise((resolve) => setTimeout(resolve, 600_000));
  const view = await open({ writes: { add: { before, send, outlastsCaller } } });
  await press('add');
  view.unmount();
  // Empties the mutation cache as a sign-out does. `isKnown` then returns false once `before`
  // ends, and `perform` throws a 401 instead of sending, even with `outlastsCaller`.
  if (signsOut) client.clear();
  await settle(600_000);
  expect(send).toHaveBeenCalledTimes(times);
});

/**
 * Fails after one second, which leaves time to replace the page while the write is pending.
 */
const late = { send: () => new Promise((_, reject) => setTimeout(reject, 1000, lost)) };

// In the second row, `before` itself fails with a lost response, but by then the caller is gone,
// so `CallerGoneError` replaces that error and counts as cancelled. `changesNothing` silences the
// dialog because `failsQuietly` takes its value by default.
test.each([
  { what: 'a failed write is reported', part: { writes: { add: late } }, isTold: true },
  { what: 'a failure before the request is not reported', part: { writes: { add: { ...late, before: late.send } } } },
  {
    what: 'a cancelled write is not reported',
    part: { writes: { add: { send: () => late.send().catch(() => Promise.reject(new TransportError('aborted'))) } } },
  },
  { what: 'a failure with changesNothing is not reported', part: { writes: { add: late }, changesNothing: true } },
])('$what in a dialog after the caller has unmounted', async ({ part, isTold = false }) => {
  const title = 'آخرین تغییرت را بررسی کن';
  const view = await open(part);
  await press('add');
  // In this first round the caller is still there when the write fails, so no case may open the
  // dialog.
  await settle(1000);
  expect(screen.queryByText(title)).toBeNull();

  await press('add');
  // Replaces only the page. `LateFailures` sits in the wrapper and stays mounted, so it can still
  // show the dialog; `unmount` would remove it as well.
  view.rerender(<Text>another page</Text>);
  await settle(1000);
  expect(screen.queryByText(title) !== null).toBe(isTold);
  if (isTold) await press('متوجه شدم');
  expect(screen.queryByText(title)).toBeNull();
});
