/*
 * Drives the queue with fake timers, so the repeat window and the retry delays pass without real
 * waiting. The upload tests pass a `send` whose promise stays pending until the test settles it.
 * Meanwhile the first upload holds back the others, so a test can see what waits, what is dropped
 * and what goes out next. The other tests look only at what `enqueue` returns.
 */
import {
  createClientDiagnosticEvent,
  isClientDiagnosticEvent,
  type ClientDiagnosticEvent,
} from './clientDiagnosticEvent';
import { ClientDiagnosticsQueue } from './ClientDiagnosticsQueue';

function event(fields: Partial<ClientDiagnosticEvent> = {}): ClientDiagnosticEvent {
  const made = createClientDiagnosticEvent({
    platform: 'android',
    component: 'NativeTransport',
    operation: 'request',
    stage: 'failed',
    error_code: 'API_REQUEST_FAILED',
    ...fields,
  });
  if (!made) throw new Error('The fixture breaks the event format');
  return made;
}

/**
 * Each event gets its own operation and so its own repeat key; identical events would be refused
 * after the first.
 */
function events(count: number, prefix = 'operation') {
  return Array.from({ length: count }, (_, index) => event({ operation: `${prefix}${index}` }));
}

/** A service whose responses the test settles one by one. */
function service() {
  const batches: string[][] = [];
  const replies: { succeed: () => Promise<void>; fail: () => Promise<void> }[] = [];
  const send = ({ events: batch }: { events: ClientDiagnosticEvent[] }) =>
    new Promise<void>((resolve, reject) => {
      batches.push(batch.map(({ operation }) => operation));
      // Advancing by 0 ms after the reply runs the queue's follow-up steps, so a following batch
      // is already recorded when the awaited call returns.
      const settle = (reply: () => void) => async () => {
        reply();
        await jest.advanceTimersByTimeAsync(0);
      };
      replies.push({ succeed: settle(resolve), fail: settle(() => reject(new Error('offline'))) });
    });
  const reply = () => {
    const next = replies.shift();
    if (!next) throw new Error('Nothing was sent');
    return next;
  };
  return { batches, send, reply };
}

// Must run before a queue is built, because the constructor takes `Date.now` as its default clock
// and has to get the fake one.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['an unknown field', { note: 'sara' }],
  ['an empty component', { component: '' }],
  ['a stage that is too long', { stage: 'a'.repeat(81) }],
  ['a space in its operation', { operation: 'sara ahmadi' }],
  ['a line break in its operation', { operation: 'request\n' }],
  ['an unsupported platform', { platform: 'ios' }],
  ['a field named constructor', { constructor: 'x' }],
  ['a status above 599', { http_status: 600 }],
  ['a fractional duration', { duration_ms: 1.5 }],
  ['an unknown exception type', { exception_type: 'SaraError' }],
  ['a source location outside our bundles', { source_location: 'sara.js:1:1' }],
  ['an undefined version', { version: undefined }],
])('an event with %s is refused', (_, fields) => {
  const refused = { ...event(), ...fields };
  expect(isClientDiagnosticEvent(refused)).toBe(false);
  // A new queue remembers no keys, so false can only come from validation here.
  expect(new ClientDiagnosticsQueue({ send: async () => undefined }).enqueue(refused as ClientDiagnosticEvent)).toBe(
    false,
  );
});

test('the same failure is queued at most once a minute, whatever its request ID and duration', () => {
  const queue = new ClientDiagnosticsQueue({ send: async () => undefined });
  expect(queue.enqueue(event())).toBe(true);
  expect(queue.enqueue(event({ request_id: 'another', duration_ms: 5 }))).toBe(false);
  expect(queue.enqueue(event({ http_status: 500 }))).toBe(true);

  // A key is forgotten once its age reaches 60,000 ms, so exactly one minute is enough.
  jest.advanceTimersByTime(60_000);
  expect(queue.enqueue(event())).toBe(true);
});

test('only the latest 128 failures are checked for duplicates', () => {
  const queue = new ClientDiagnosticsQueue({ send: async () => undefined });
  // The 129th key pushes out `operation0`. The clock stands still, so no key expires by age.
  events(129).forEach((each) => queue.enqueue(each));
  expect(queue.enqueue(event({ operation: 'operation1' }))).toBe(false);
  expect(queue.enqueue(event({ operation: 'operation0' }))).toBe(true);
});

test('events are sent in batches of 10, and a full queue drops its oldest waiting events', async () => {
  const { batches, send, reply } = service();
  const queue = new ClientDiagnosticsQueue({ send });
  events(32).forEach((each) => queue.enqueue(each));
  // The first event goes out alone because `enqueue` starts a flush at once. Of the 31 that
  // follow, two exceed the capacity of 30, so `operation1` and `operation2` are dropped, while
  // `operation0` stays because it is being sent.
  expect(batches).toEqual([['operation0']]);
  expect(queue.size()).toBe(30);

  for (let sent = 0; sent < 4; sent += 1) await reply().succeed();

  expect(batches.map((batch) => batch.length)).toEqual([1, 10, 10, 9]);
  expect(batches[1]?.[0]).toBe('operation3');
  expect(queue.size()).toBe(0);
});

test('a failed upload is retried after 1, 2 and 4 seconds, then only with the next event', async () => {
  const { batches, send, reply } = service();
  const queue = new ClientDiagnosticsQueue({ send });
  queue.enqueue(event());
  await reply().fail();

  for (const delay of [1000, 2000, 4000]) {
    const attempts = batches.length;
    await jest.advanceTimersByTimeAsync(delay - 1);
    expect(batches).toHaveLength(attempts);
    await jest.advanceTimersByTimeAsync(1);
    await reply().fail();
  }
  // The first attempt and three retries make 4 uploads; after that no timer is left.
  await jest.advanceTimersByTimeAsync(600_000);
  expect(batches).toHaveLength(4);

  // A new event resets the used-up retry count, so both events go out at once and the next failure
  // waits 1 second again.
  queue.enqueue(event({ operation: 'later' }));
  expect(batches[4]).toEqual(['request', 'later']);
  await reply().fail();
  await jest.advanceTimersByTimeAsync(1000);
  expect(batches).toHaveLength(6);
});

test('clearing the queue during an upload discards the waiting events but keeps later ones', async () => {
  const { batches, send, reply } = service();
  const queue = new ClientDiagnosticsQueue({ send });
  events(3, 'before').forEach((each) => queue.enqueue(each));

  queue.clear();
  queue.enqueue(event({ operation: 'after' }));
  // `after` has to wait although the queue was cleared, since the old upload is still running and
  // uploads don't overlap.
  expect(batches).toEqual([['before0']]);

  await reply().succeed();
  expect(batches).toEqual([['before0'], ['after']]);
  await reply().succeed();
  expect(queue.size()).toBe(0);
});
