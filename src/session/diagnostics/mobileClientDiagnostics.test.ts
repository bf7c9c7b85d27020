/*
 * Checks what leaves the app when something fails, with personal text planted in URLs, bodies,
 * error names, messages and stacks. Each test starts with a new queue whose upload appends to
 * `sent`, and the transport's failures are routed to the same reporter. An idle queue calls its
 * upload synchronously, so a test can read `sent` right after reporting. Some tests call
 * `safeClientException` directly to check which stack frames it accepts.
 */
import { configureMobileDiagnosticReporter } from '../telemetry';
import { createNativeTransport } from '../transport/nativeTransport';
import { type ClientDiagnosticEvent } from './clientDiagnosticEvent';
import {
  clearMobileClientDiagnostics,
  configureMobileClientDiagnostics,
  installMobileRuntimeDiagnostics,
  reportMobileClientDiagnostic,
} from './mobileClientDiagnostics';
import { safeClientException } from './safeClientException';

jest.mock('@/platform/device', () => ({ applicationVersion: '1.0.0', buildNumber: '12', systemVersion: '34' }));

const PERSONAL = /sara|ahmadi|سارا|09123456789|diabet|example\.com/i;

let sent: ClientDiagnosticEvent[];

function errorWith(stack: string, message = 'failed') {
  return Object.assign(new Error(message), { stack });
}

beforeEach(() => {
  sent = [];
  // A new queue also forgets the repeat keys; otherwise uncaught-error cases with equal fields
  // would be refused as repeats.
  configureMobileClientDiagnostics(async (events) => void sent.push(...events));
  configureMobileDiagnosticReporter(reportMobileClientDiagnostic);
});

afterEach(() => {
  configureMobileDiagnosticReporter(null);
  clearMobileClientDiagnostics();
});

test('a failed request is reported with its correlation ID and without personal data', async () => {
  let sentId: string | null = null;
  const transport = createNativeTransport({
    apiBaseUrl: 'https://service.example.com',
    trustedOrigin: null,
    fetchImpl: async (_, init) => {
      // The ID is read from the outgoing header, to show that the report carries this one and not
      // the `request_id` of the server's reply.
      sentId = new Headers(init.headers).get('X-Correlation-ID');
      return new Response(JSON.stringify({ detail: 'سارا احمدی has diabetes', request_id: 'sara' }), { status: 422 });
    },
  });

  const request = transport.request({
    path: '/api/v1/nutrition/sara.ahmadi@example.com?phone=09123456789',
    method: 'POST',
    body: { note: 'diabetes' },
  });
  // The caller's error does contain the server's text, so the report has something to leave out.
  await expect(request).rejects.toThrow('diabetes');

  expect(sent).toEqual([
    {
      event_id: expect.any(String),
      platform: 'android',
      component: 'NativeTransport',
      operation: 'nutrition',
      stage: 'failed',
      error_code: 'API_REQUEST_FAILED',
      exception_type: 'Error',
      request_id: sentId,
      duration_ms: expect.any(Number),
      http_status: 422,
      version: '1.0.0',
      build: '12',
      os_version: '34',
    },
  ]);
  expect(JSON.stringify(sent)).not.toMatch(PERSONAL);
});

// The planted file name has the form of a web bundle name: letters, a hyphen, 8 characters and
// `.js`. The pattern alone would let it through, so the plain object depends on the `instanceof`
// check, and the error message on the search starting after it.
test.each([
  ['a thrown string', 'سارا احمدی 09123456789'],
  ['a thrown object', { message: 'diabetes', name: 'Sara', stack: 'x\n at SaraAhmadi-diabetes.js:1:1' }],
  ['an error named SaraAhmadi', Object.assign(new Error('diabetes'), { name: 'SaraAhmadi' })],
  ['an error whose message contains a stack frame', new Error('note:\n    at SaraAhmadi-diabetes.js:1:1\nend')],
  ['an error with a cause and extra fields', Object.assign(new Error('x', { cause: 'diabetes' }), { user: 'sara' })],
  [
    'an error whose stack cannot be read',
    Object.defineProperty(new Error('sara'), 'stack', {
      // Reading `stack` throws inside `safeClientException`, which then returns no fields; the
      // report still goes out with its operation and stage.
      get: () => {
        throw new Error('diabetes');
      },
    }),
  ],
])('the report of %s contains no personal data', (_, thrown) => {
  const previous = jest.fn();
  ErrorUtils.setGlobalHandler(previous);
  const remove = installMobileRuntimeDiagnostics();

  ErrorUtils.getGlobalHandler()(thrown, true);
  remove();

  expect(sent).toMatchObject([{ operation: 'global_error', stage: 'fatal', error_code: 'CLIENT_RUNTIME_ERROR' }]);
  expect(JSON.stringify(sent)).not.toMatch(PERSONAL);
  expect(previous).toHaveBeenCalledWith(thrown, true);
  expect(ErrorUtils.getGlobalHandler()).toBe(previous);
});

test.each([
  ['the Android bundle', '    at save (address at index.android.bundle:1:2345)', 'index.android.bundle:1:2345'],
  ['the web bundle', '    at https://example.com/js/entry-0a1b2c3d.js:7:15', 'entry-0a1b2c3d.js:7:15'],
  ['no other file', '    at /home/sara/notes.js:7:15', undefined],
])('the source location of an error is taken from %s', (_, frame, location) => {
  expect(safeClientException(errorWith(`Error: failed\n    at native\n${frame}\n`)).source_location).toBe(location);
});

test('the source location is not taken from the error message or from deep in the stack', () => {
  const frame = 'index.android.bundle:1:1';
  // With an empty message there is no text to skip; the location is ignored because the first line
  // of the stack isn't searched.
  expect(safeClientException(errorWith(`Error: ${frame}`, '')).source_location).toBeUndefined();
  // Only 20 lines after the message are searched. The `native` frames use them up, and the bundle
  // frame is the 21st.
  const deep = `Error: failed${'\n    at native'.repeat(20)}\n    at ${frame}`;
  expect(safeClientException(errorWith(deep)).source_location).toBeUndefined();
});

test('invalid fields are omitted or replaced, and a report with an impossible duration is dropped', () => {
  // The space makes the operation fall back to `request`. The ID is one character longer than the
  // 128 allowed, so it is left out, as is the null status.
  reportMobileClientDiagnostic({ operation: 'sara ahmadi', correlation_id: 'a'.repeat(129), http_status: null });
  reportMobileClientDiagnostic({ operation: 'slow', duration_ms: 90_000_000 });
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({ component: 'NativeTransport', operation: 'request', stage: 'failed' });
  expect(sent[0]).not.toHaveProperty('request_id');
  expect(sent[0]).not.toHaveProperty('http_status');
});

test('failures during the upload of a report are not reported', async () => {
  const operations: string[] = [];
  configureMobileClientDiagnostics(async (events) => {
    operations.push(...events.map(({ operation }) => operation));
    // Runs while the upload still counts as in flight, so it is ignored and must not show up in
    // `operations`.
    reportMobileClientDiagnostic({ operation: 'token_refresh' });
  });
  reportMobileClientDiagnostic({ operation: 'first' });
  // These turns let the first upload settle, so that the next report is accepted.
  await Promise.resolve();
  await Promise.resolve();
  reportMobileClientDiagnostic({ operation: 'second' });
  // A `nextTick` callback requested here waits until the pending promise callbacks have run, by
  // which time the second upload has started.
  await new Promise(process.nextTick);
  expect(operations).toEqual(['first', 'second']);
});
