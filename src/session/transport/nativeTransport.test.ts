/*
 * Tests the transport from its public methods down to the arguments of a mocked `fetchImpl`, with
 * the neighbouring modules left real. Tests set the reply, call `request`, `download` or `upload`,
 * then check the outcome, the sent headers or the log calls. The mocks are shared and reset before
 * each test, while `transport()` builds a new instance with its own idempotency keys and
 * correlation IDs. Tests about retries must therefore keep using one instance.
 */
import { createNativeTransport, type NativeTransport, type NativeTransportOptions } from './nativeTransport';

const fetchImpl = jest.fn<Promise<Response>, [string, RequestInit]>();
const logger = { captureMessage: jest.fn(), captureException: jest.fn() };

function transport(options: Partial<NativeTransportOptions> = {}): NativeTransport {
  let calls = 0;
  return createNativeTransport({
    apiBaseUrl: 'https://service.example',
    trustedOrigin: 'https://app.example',
    fetchImpl,
    logger,
    // Numbered IDs make the expected values predictable: the first call of a transport is call-1.
    correlationIdFactory: () => `call-${++calls}`,
    ...options,
  });
}

const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
/**
 * Reads the latest call by default; pass an index to look at an earlier one.
 */
const sentHeaders = (call = fetchImpl.mock.calls.length - 1) => fetchImpl.mock.calls[call]![1].headers as Headers;

/** A connection without any response until the request is aborted. */
const silence = (_url: string, { signal }: RequestInit) =>
  new Promise<Response>((_, reject) => {
    // Nothing else settles this promise, so a test ends only if the transport aborts the signal or
    // stops waiting.
    signal!.addEventListener('abort', () => reject(new DOMException('Aborted', 'AbortError')));
  });

/** A response whose connection drops after the first bytes. */
const brokenReply = (status: number) =>
  new Response(
    new ReadableStream({
      start(controller) {
        controller.enqueue(new TextEncoder().encode('{"items": ['));
        // The status and headers are readable as usual, but reading the body rejects with this
        // error.
        controller.error(new TypeError('terminated'));
      },
    }),
    { status },
  );

beforeEach(() => {
  // Also removes the implementations, so a reply set in one test can't leak into the next.
  jest.resetAllMocks();
});

test('a request sends the default headers unless the caller sets them, and returns the JSON response', async () => {
  // Builds a new `Response` per call, because a body can be read only once.
  fetchImpl.mockImplementation(async () => json({ id: 1 }));
  const { request } = transport();

  await expect(request({ path: '/api/v1/notes?page=2' })).resolves.toEqual({ id: 1 });
  expect(fetchImpl).toHaveBeenCalledWith(
    'https://service.example/api/v1/notes?page=2',
    expect.objectContaining({ method: 'GET', body: undefined, cache: 'no-store', credentials: 'omit' }),
  );
  // Iterating `Headers` gives lower-case names, hence the spelling of these keys.
  expect(Object.fromEntries(sentHeaders())).toEqual({
    'cache-control': 'no-store',
    'content-type': 'application/json',
    origin: 'https://app.example',
    'x-correlation-id': 'call-1',
  });

  // The lower-case header name must still replace the default `Content-Type`, since header names
  // ignore case.
  await request({ path: '/api/v1/notes', method: 'POST', body: { a: 'ب' }, headers: { 'content-type': 'text/plain' } });
  expect(fetchImpl.mock.calls[1]![1]).toMatchObject({ method: 'POST', body: '{"a":"ب"}' });
  expect(sentHeaders().get('Content-Type')).toBe('text/plain');
  expect(logger.captureMessage).toHaveBeenCalledTimes(2);
});

test.each([
  {
    reply: 'a 502 with an HTML page',
    // The body isn't JSON, so the error is built from the status alone, and the request ID comes
    // from the response header instead of call-1.
    answer: async () =>
      new Response('<html>Bad gateway</html>', { status: 502, headers: { 'X-Correlation-ID': 'srv-1' } }),
    failure: { name: 'ApiError', status: 502, code: 'BAD_GATEWAY', retryable: true, requestId: 'srv-1' },
  },
  {
    reply: 'an interrupted 409',
    // The status is already known when the body breaks, so this is still an `ApiError` and not a
    // network failure.
    answer: async () => brokenReply(409),
    failure: { name: 'ApiError', status: 409, code: 'CONFLICT' },
  },
  {
    reply: 'an interrupted 200',
    // With a successful status, the same broken body means that the result is lost, so it counts
    // as a network failure.
    answer: async () => brokenReply(200),
    failure: { name: 'TransportError', kind: 'network', requestId: 'call-1' },
  },
  {
    reply: 'a 200 shorter than its Content-Length',
    // The body has 11 of the 40 announced bytes. Without the length check, this would look like
    // malformed JSON.
    answer: async () => new Response('{"items": [', { headers: { 'Content-Length': '40' } }),
    failure: { name: 'TransportError', kind: 'network', requestId: 'call-1' },
  },
  {
    reply: 'an empty 200',
    // Nothing is missing here, so the parse error stays. After a write, an empty body resolves
    // with undefined instead.
    answer: async () => new Response('', { status: 200 }),
    failure: { name: 'SyntaxError' },
  },
  {
    reply: 'a connection error in a browser',
    // Browsers report connection errors as a `TypeError`. The next two cases use a plain `Error`,
    // where the message has to tell the kinds apart.
    answer: async () => Promise.reject(new TypeError('Failed to fetch')),
    failure: { name: 'TransportError', kind: 'network', requestId: 'call-1' },
  },
  {
    reply: 'a connection error on the phone',
    answer: async () => Promise.reject(new Error('fetch failed: Unable to resolve host')),
    failure: { name: 'TransportError', kind: 'network' },
  },
  {
    reply: 'a timeout on the phone',
    // The platform's own timeout gets the same kind as a deadline that runs out in the transport.
    answer: async () => Promise.reject(new Error('fetch failed: timeout')),
    failure: { name: 'TransportError', kind: 'timeout' },
  },
])('$reply rejects the request with $failure.name', async ({ answer, failure }) => {
  fetchImpl.mockImplementation(answer);
  await expect(transport().request({ path: '/api/v1/notes' })).rejects.toMatchObject(failure);
});

test('a failed request is logged with its correlation ID, unless it is the diagnostics upload', async () => {
  fetchImpl.mockImplementation(async () => json({ detail: 'No' }, 500));
  const { request } = transport();

  await expect(request({ path: '/api/v1/nutrition/profile' })).rejects.toThrow('No');
  // The logged operation is the workflow found from the path, not the name of the transport
  // method.
  expect(logger.captureException).toHaveBeenCalledWith(
    'native_request_failed',
    expect.objectContaining({ status: 500 }),
    expect.objectContaining({ correlation_id: 'call-1', http_status: 500, method: 'GET', operation: 'nutrition' }),
  );

  await expect(request({ path: '/api/v1/diagnostics/client', method: 'POST' })).rejects.toThrow('No');
  // The count is still one after the second failure, so the diagnostics upload added no entry.
  expect(logger.captureException).toHaveBeenCalledTimes(1);
});

test('a request is refused unless its path is relative and on the configured service', async () => {
  const { request } = transport();
  // Refused although the host matches, and the upper-case scheme shows that the check ignores
  // case.
  await expect(request({ path: 'HTTPS://service.example/api/v1/notes' })).rejects.toThrow('must be relative');
  // Has no scheme, yet would resolve to another host.
  await expect(request({ path: '//other.example/api' })).rejects.toThrow('configured backend origin');
  expect(fetchImpl).not.toHaveBeenCalled();
});

describe('deadline and cancellation', () => {
  // Installed before the transport calls `setTimeout`, so that minutes of waiting pass at once.
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  // The rows show that the query doesn't count, that the status path must match exactly, and that
  // a download gets the long deadline even below the auth path.
  test.each([
    { operation: 'request', path: '/api/v1/auth/register', seconds: 30 },
    { operation: 'request', path: '/api/v1/profile/status?fresh=1', seconds: 30 },
    { operation: 'request', path: '/api/v1/profile/status/log', seconds: 180 },
    { operation: 'request', path: '/api/v1/profile', seconds: 180 },
    { operation: 'download', path: '/api/v1/auth/file', seconds: 180 },
  ] as const)('a $operation for $path times out after $seconds seconds', async ({ operation, path, seconds }) => {
    fetchImpl.mockImplementation(silence);
    // The rejection is caught right away, so it isn't reported as unhandled while the timers
    // advance.
    const outcome = transport()
      [operation]({ path })
      .catch((failure: unknown) => failure);
    const settled = jest.fn();
    void outcome.then(settled);

    // For 30 seconds, the request must still be pending at 29,999 ms and fail with the next
    // millisecond.
    await jest.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(settled).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    await expect(outcome).resolves.toMatchObject({ name: 'TransportError', kind: 'timeout', requestId: 'call-1' });
    // Rejecting the caller isn't enough: the connection itself must be told to stop, and no timer
    // may remain.
    expect(fetchImpl.mock.calls[0]![1].signal!.aborted).toBe(true);
    expect(jest.getTimerCount()).toBe(0);
  });

  test('a response body that never ends times out too', async () => {
    // The headers arrive at once, so this fails unless the deadline also covers reading the body.
    fetchImpl.mockImplementation(async () => new Response(new ReadableStream(), { status: 200 }));
    const outcome = expect(transport().request({ path: '/api/v1/profile/status' })).rejects.toMatchObject({
      kind: 'timeout',
    });
    await jest.advanceTimersByTimeAsync(30_000);
    await outcome;
  });

  test('aborting rejects a running request, and prevents one that has not been sent yet', async () => {
    fetchImpl.mockImplementation(silence);
    const { request } = transport();
    const caller = new AbortController();
    const outcome = expect(request({ path: '/api/v1/notes', signal: caller.signal })).rejects.toMatchObject({
      kind: 'aborted',
    });
    // `fetchImpl` has already been called by now, because the transport reaches it without
    // awaiting anything first.
    caller.abort();
    await outcome;

    // Uses the same signal, already aborted. The call count below stays at one, so nothing was
    // sent.
    await expect(request({ path: '/api/v1/notes', signal: caller.signal })).rejects.toMatchObject({ kind: 'aborted' });
    expect(fetchImpl).toHaveBeenCalledTimes(1);
  });
});

test('a plan generation keeps its idempotency key until a final response or an auth request', async () => {
  const { request } = transport();
  // A status of 0 stands for a connection that fails without a response.
  const generate = async (status: number) => {
    fetchImpl.mockImplementation(async () =>
      status ? json({}, status) : Promise.reject(new TypeError('Failed to fetch')),
    );
    await request({ path: '/api/v1/workout-plans/generate', method: 'POST', body: {} }).catch(() => {});
    return sentHeaders().get('Idempotency-Key');
  };

  // A 503, a lost connection and a 429 leave it open whether a plan was created, so the retries
  // must carry the same key.
  const first = await generate(503);
  expect(first).toBeTruthy();
  expect(await generate(0)).toBe(first);
  expect(await generate(429)).toBe(first);
  // A GET on the same path gets no key and doesn't drop the one being kept.
  await request({ path: '/api/v1/workout-plans/generate' }).catch(() => {});
  expect(sentHeaders().has('Idempotency-Key')).toBe(false);
  // The 201 request still carries the first key. Its response is final, so the key is dropped
  // afterwards.
  expect(await generate(201)).toBe(first);

  // A 422 is final as well, so the key used here isn't sent again.
  const second = await generate(422);
  expect(second).not.toBe(first);
  const third = await generate(500);
  expect(third).not.toBe(second);
  // The 500 before this kept the third key, so only the auth request can explain the new one
  // below.
  await request({ path: '/api/v1/auth/mobile/refresh', method: 'POST' }).catch(() => {});
  expect(await generate(500)).not.toBe(third);
});

test.each([
  { since: 'reading the profile', path: 'nutrition/profile', method: 'GET', isRetry: true },
  { since: 'changing the time zone', path: 'profile/timezone', method: 'PUT', isRetry: true },
  { since: 'saving the nutrition profile', path: 'nutrition/profile', method: 'PUT', isRetry: false },
  { since: 'saving medical answers', path: 'nutrition/safety', method: 'PUT', isRetry: false },
  { since: 'saving the training profile', path: 'profile', method: 'PATCH', isRetry: false },
  { since: 'finding a new plan', path: 'nutrition/plans/latest', method: 'GET', knownPlans: 'new', isRetry: false },
])('a generation keeps its idempotency key after $since: $isRetry', async ({ path, method, knownPlans, isRetry }) => {
  const { request } = transport();
  // No request gets a response, so a key can't be dropped by a final status. It also shows that a
  // save drops the key even if the save itself fails.
  fetchImpl.mockRejectedValue(new TypeError('Failed to fetch'));
  // Rows without `knownPlans` pass undefined, which falls back to the same old ID as the first
  // generation.
  const generate = async (knownPlans = 'old') => {
    await request({ path: '/api/v1/nutrition/plans', method: 'POST', knownPlans }).catch(() => {});
    return sentHeaders().get('Idempotency-Key');
  };
  const first = await generate();
  await request({ path: `/api/v1/${path}`, method }).catch(() => {});
  expect((await generate(knownPlans)) === first).toBe(isRetry);
});

test('an upload sends its parts as multipart form data, with safe filenames', async () => {
  fetchImpl.mockImplementation(async () => new Response(null, { status: 204 }));
  const { upload } = transport();
  // Contains a line break followed by two hyphens, like the start of a boundary, and bytes that
  // aren't valid text, so any conversion to a string would show.
  const photo = Uint8Array.of(0, 13, 10, 45, 45, 255);
  const parts = [
    { name: 'note', value: 'ناهار "سبک" 🥗' },
    { name: 'photo', bytes: photo, filename: 'a"\r\nb.jpg', contentType: 'image/jpeg' },
    { name: 'empty', bytes: new Uint8Array() },
  ];

  await expect(upload({ path: '/api/v1/meals', method: 'POST', parts })).resolves.toBeUndefined();
  const { body, headers } = fetchImpl.mock.calls[0]![1];
  // The platform's own parser reads the body back, using the boundary from the sent headers.
  const received = (await new Response(body, { headers }).formData()) as unknown as Map<string, unknown>;
  expect(received.get('note')).toBe('ناهار "سبک" 🥗');
  const file = received.get('photo') as File;
  // The quote, the carriage return and the line feed each become an underscore.
  expect([file.name, file.type]).toEqual(['a___b.jpg', 'image/jpeg']);
  expect(new Uint8Array(await file.arrayBuffer())).toEqual(photo);
  expect(received.get('empty')).toMatchObject({ name: 'upload.bin', type: 'application/octet-stream', size: 0 });

  await upload({ path: '/api/v1/meals', method: 'POST', parts });
  // Different content types mean different boundaries, even for identical parts.
  expect(sentHeaders(1).get('Content-Type')).not.toBe(sentHeaders(0).get('Content-Type'));
});

// Covers the fallbacks: the first file name in the header wins, a name that can't be decoded stays
// as it is, and an empty name becomes null.
test.each([
  { disposition: null, filename: null },
  { disposition: 'attachment; filename="plan 1.pdf"; size=3', filename: 'plan 1.pdf' },
  {
    disposition: "attachment; FILENAME*=utf-8''%D8%A8%D8%B1%D9%86%D8%A7%D9%85%D9%87.pdf; size=3",
    filename: 'برنامه.pdf',
  },
  { disposition: "attachment; filename=a.pdf; filename*=UTF-8''b.pdf", filename: 'a.pdf' },
  { disposition: 'attachment; filename="100%.pdf"', filename: '100%.pdf' },
  { disposition: 'attachment; filename=""', filename: null },
])('a download with disposition $disposition is named $filename', async ({ disposition, filename }) => {
  // Spreading null adds nothing, so the first row sends no `Content-Disposition` at all.
  const headers = { 'Content-Type': 'application/pdf', ...(disposition && { 'Content-Disposition': disposition }) };
  fetchImpl.mockImplementation(async () => new Response(Uint8Array.of(1, 2, 3), { headers }));
  await expect(transport().download({ path: '/media/plan' })).resolves.toEqual({
    bytes: Uint8Array.of(1, 2, 3),
    contentType: 'application/pdf',
    filename,
  });
});

test('a download shorter than its Content-Length fails as a network error', async () => {
  // Two bytes arrive where three were announced, so no partial file may be returned.
  fetchImpl.mockImplementation(async () => new Response(Uint8Array.of(1, 2), { headers: { 'Content-Length': '3' } }));
  await expect(transport().download({ path: '/media/plan' })).rejects.toMatchObject({ kind: 'network' });
});
