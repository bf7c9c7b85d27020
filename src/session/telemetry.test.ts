/*
 * Checks what telemetry lets through: text redacted by pattern, records redacted by key, and
 * contexts reduced to known keys with plain values. The loggers get a mocked adapter and a fixed
 * ID factory, so whole contexts can be compared. The diagnostic reporter is module state, set
 * before each test and removed afterwards.
 */
import {
  configureMobileDiagnosticReporter,
  MobileTelemetryLogger,
  redactLogData,
  redactLogMessage,
  type TelemetryAdapter,
} from './telemetry';

const adapter = { captureMessage: jest.fn(), captureException: jest.fn() } satisfies TelemetryAdapter;
const reporter = jest.fn();

function logger() {
  return new MobileTelemetryLogger(adapter, () => 'fresh-id');
}

/**
 * Returns the context as the adapter received it, or undefined if the adapter wasn't called.
 */
function contextOf(context: Record<string, unknown>) {
  logger().captureMessage('event_name', 'info', context);
  return adapter.captureMessage.mock.lastCall?.[2];
}

beforeEach(() => {
  // Also removes mock implementations, so an adapter made to throw in one test doesn't throw in
  // the next.
  jest.resetAllMocks();
  configureMobileDiagnosticReporter(reporter);
});

afterEach(() => configureMobileDiagnosticReporter(null));

test.each([
  ['Authorization: bearer abc.def', 'Authorization: Bearer [REDACTED]'],
  ['sent cookie = sid123; then', 'sent Cookie=[REDACTED] then'],
  ['opening https://example.com/plans/7?token=x now', 'opening [REDACTED] now'],
  ['PASSWORD = hunter2 and api-key=k', 'PASSWORD=[REDACTED] and api-key=[REDACTED]'],
  ['ask sara.ahmadi@mail.example.com.', 'ask [REDACTED].'],
  ['from=sara@mail.example&to=ali@mail.example', '[REDACTED][REDACTED]'],
  ['call +98 (912) 345-6789 today', 'call +[REDACTED] today'],
  ['jwt eyJhbGciOi.eyJzdWIi.c2ln', 'jwt [REDACTED]'],
  ['3 sets of 12', '3 sets of 12'],
])('only secrets and personal data are redacted in "%s"', (text, redacted) => {
  expect(redactLogMessage(text)).toBe(redacted);
});

test('redacting 200,000 characters without an email address takes less than a second', () => {
  // The worst case for the email pattern: with a required `@` it would search again from each
  // letter. The optional part lets it take the word in one match and put it back.
  const text = 'a'.repeat(200_000);
  const start = Date.now();
  expect(redactLogMessage(text)).toBe(text);
  expect(Date.now() - start).toBeLessThan(1000);
});

test('sensitive fields of a record are redacted at any depth', () => {
  const record: Record<string, unknown> = {
    userName: 'sara@example.com',
    'USER-ID': 7,
    steps: [1, 'password=x', { labResults: { iron: 12 }, weight: 70 }],
  };
  // A record that contains itself would recurse without end; an ancestor met again is replaced
  // instead.
  record.self = record;

  expect(redactLogData(record)).toEqual({
    userName: '[REDACTED]',
    'USER-ID': '[REDACTED]',
    steps: [1, 'password=[REDACTED]', { labResults: '[REDACTED]', weight: 70 }],
    self: '[REDACTED]',
  });
});

test('a context keeps known keys with plain values only', () => {
  // `path` and `message` aren't known keys. `Infinity` and the object are dropped, while a given
  // null stays. The forged `event` is overwritten by the real name.
  expect(
    contextOf({
      path: '/api/v1/profile/7',
      message: 'text',
      operation: 'mail to sara@example.com',
      http_status: null,
      duration_ms: Infinity,
      attempt: 0,
      success: true,
      stage: { secret: 1 },
      event: 'forged',
    }),
  ).toEqual({
    operation: 'mail to [REDACTED]',
    http_status: null,
    attempt: 0,
    success: true,
    event: 'event_name',
    correlation_id: 'fresh-id',
  });
});

test.each([
  { id: 'a UUID', given: '12345678-1234-4123-8123-123456789012', kept: true },
  { id: 'an ID of 128 characters', given: 'a'.repeat(128), kept: true },
  { id: 'an ID of 129 characters', given: 'a'.repeat(129), kept: false },
  { id: 'a text with a space', given: 'sara ahmadi', kept: false },
])('$id is kept as the correlation ID: $kept', ({ given, kept }) => {
  // A rejected ID is replaced by a new one, not redacted or shortened.
  expect(contextOf({ correlation_id: given })).toMatchObject({ correlation_id: kept ? given : 'fresh-id' });
});

test('captureException calls both the adapter and the reporter, and catches their errors', () => {
  adapter.captureException.mockImplementation(() => {
    throw new Error('adapter');
  });
  reporter.mockImplementation(() => {
    throw new Error('reporter');
  });

  logger().captureException('request_failed', new TypeError('sara cannot sign in'), { component: 'NativeTransport' });

  // The mock records its arguments even though it throws. The adapter gets a generic error, so the
  // original text can't leak through it.
  const [error, context] = adapter.captureException.mock.lastCall ?? [];
  expect(String(error)).not.toContain('sara');
  expect(context).toEqual({
    component: 'NativeTransport',
    correlation_id: 'fresh-id',
    error_type: 'TypeError',
    event: 'request_failed',
  });
  expect(reporter).toHaveBeenCalledWith(expect.objectContaining({ exception_type: 'TypeError' }));
});
