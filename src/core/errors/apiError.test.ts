/*
 * Checks how error replies become `ApiError` objects, which parts of a body survive, and which
 * request ids are accepted. The tables feed bodies of many shapes to `parseApiErrorPayload` and
 * compare the code, message, details and meta. Further tests pass bodies that throw while being
 * read, and create correlation ids with and without the platform's crypto API. The word "secret"
 * marks values that must not reach the error.
 */
import { ApiError, createCorrelationId, parseApiErrorPayload, safeRequestId, TransportError } from './apiError';

const FALLBACK = 'The request could not be completed.';

describe('an error reply becomes an ApiError', () => {
  const problem = { loc: ['body', 'email'], msg: 'Field required', type: 'missing' };

  // A `detail` key decides even if its value is null, so the code "X" beside it is ignored. A text
  // is used as the message under `detail`, but not as the whole body.
  test.each([
    { reply: 'no body', status: 500, body: null, code: 'INTERNAL_SERVER_ERROR', message: FALLBACK },
    { reply: 'a bare text', status: 404, body: 'gone', code: 'NOT_FOUND', message: FALLBACK },
    { reply: 'a text as detail', status: 404, body: { detail: 'gone' }, code: 'NOT_FOUND', message: 'gone' },
    { reply: 'an empty detail', status: 404, body: { detail: '' }, code: 'NOT_FOUND', message: FALLBACK },
    { reply: 'an empty list', status: 422, body: { detail: [] }, code: 'VALIDATION_ERROR', message: FALLBACK },
    { reply: 'an unlisted status', status: 410, body: {}, code: 'BAD_REQUEST', message: FALLBACK },
    { reply: 'an empty code', status: 400, body: { code: '', message: '' }, code: 'BAD_REQUEST', message: FALLBACK },
    {
      reply: 'a record as detail and a code beside it',
      status: 409,
      body: { detail: { code: 'MEAL_LOCKED', message: 'locked' }, code: 'OTHER', message: 'other' },
      code: 'MEAL_LOCKED',
      message: 'locked',
    },
    { reply: 'null as detail', status: 403, body: { detail: null, code: 'X' }, code: 'FORBIDDEN', message: FALLBACK },
  ])('a reply with $reply becomes $code: "$message"', ({ status, body, code, message }) => {
    expect(parseApiErrorPayload(status, body)).toMatchObject({ status, code, message, details: null, meta: {} });
  });

  test.each([
    { where: 'under detail', status: 422, body: { detail: [problem, 'noise'] } },
    { where: 'as the whole body', status: 400, body: [problem] },
  ])('a list of field problems $where is a validation error', ({ status, body }) => {
    // The entry "noise" isn't a record and is dropped. The code is the same for 422 and 400,
    // because it comes from the list and not from the status.
    const error = parseApiErrorPayload(status, body);
    expect(error).toMatchObject({ code: 'VALIDATION_ERROR', message: 'The request contains invalid fields.' });
    expect(error.validationDetails).toEqual([problem]);
  });

  test('field errors keep only known properties of the right type', () => {
    // The number as `code`, the null within `loc` and the unknown `input` must go. An entry with
    // nothing known stays as an empty object.
    const fields = [{ field: 'email', code: 7, loc: ['body', null, 0], input: 'secret' }, {}];
    expect(parseApiErrorPayload(422, { fields }).details).toEqual([{ field: 'email', loc: ['body', 0] }, {}]);
  });

  test('meta has only known keys with JSON values, and overrides the same keys at the top level', () => {
    const { meta } = parseApiErrorPayload(429, {
      reset_at: 'outer',
      reason_codes: ['A'],
      password: 'secret',
      meta: { reset_at: 'inner', problems: [1, NaN], current_state: { step: 2, odd: Infinity }, token: 'secret' },
    });
    // One NaN removes the whole `problems` list, whereas `current_state` loses only its `odd`
    // member. `reason_codes` comes from the top level, and the inner `reset_at` wins.
    expect(meta).toEqual({ reset_at: 'inner', reason_codes: ['A'], current_state: { step: 2 } });
  });

  test.each([
    { ids: 'the first valid one in the body', body: { request_id: 'a b', requestId: 'body-2' }, requestId: 'body-2' },
    { ids: 'the one in the header if the body has no valid one', body: { request_id: 'a b' }, requestId: 'header-1' },
  ])('the request id is $ids', ({ body, requestId }) => {
    expect(parseApiErrorPayload(500, body, { requestId: 'header-1' }).requestId).toBe(requestId);
  });

  test('whether an error is retryable depends on the reply, or else on its status', () => {
    // Without a second argument, `retryable` is undefined in the body, which counts as not given.
    const retryable = (status: number, value?: unknown) => parseApiErrorPayload(status, { retryable: value }).retryable;
    expect([408, 425, 429, 500, 504].map((status) => retryable(status))).toEqual([true, true, true, true, true]);
    // "yes" isn't a boolean, so the status 409 decides. A real boolean overrides the status, as
    // with 400 and 503.
    expect([retryable(409), retryable(409, 'yes'), retryable(400, true), retryable(503, false)]).toEqual([
      false,
      false,
      true,
      false,
    ]);
  });
});

test('the parser never throws, even for cyclic, deeply nested or unreadable bodies', () => {
  const cycle: Record<string, unknown> = { code: 'MEAL_LOCKED' };
  // Copying `problems` never reaches an end and overflows the stack. The failure must cost this
  // one key, while `reset_at` beside it survives.
  cycle.meta = { problems: cycle, reset_at: 'soon' };
  expect(parseApiErrorPayload(409, cycle)).toMatchObject({ code: 'MEAL_LOCKED', meta: { reset_at: 'soon' } });

  const deep = JSON.parse(`{"code":"MEAL_LOCKED","problems":${'['.repeat(50_000)}${']'.repeat(50_000)}}`);
  expect(parseApiErrorPayload(409, deep)).toMatchObject({ code: 'MEAL_LOCKED', meta: {} });

  // Every operation on a revoked proxy throws, even `Array.isArray`.
  const revoked = Proxy.revocable({}, {});
  revoked.revoke();
  // The getter is enumerable, so spreading the object throws as well as reading `code`.
  const throwing = Object.defineProperty({}, 'code', { enumerable: true, get: () => fail() });
  for (const body of [throwing, { detail: throwing }, revoked.proxy, [revoked.proxy], Symbol('x'), () => 1, 7n]) {
    expect(parseApiErrorPayload(409, body, { requestId: 'header-1' })).toMatchObject({
      status: 409,
      code: 'CONFLICT',
      message: FALLBACK,
      requestId: 'header-1',
    });
  }
});

test('a request id is kept only when it is safe to log and show', () => {
  expect(safeRequestId('a'.repeat(128))).toHaveLength(128);
  // In turn: too long, empty, a space, a line break, letters outside ASCII, a number and null.
  expect(['a'.repeat(129), '', 'a b', 'a\n', 'شناسه', 12, null].map(safeRequestId)).toEqual(Array(7).fill(null));
  expect(new TransportError('timeout', 'a b')).toMatchObject({ requestId: null, message: 'The request timed out.' });
  expect(new ApiError(401, 'Authentication required')).toMatchObject({ code: null, retryable: false, requestId: null });
});

test('correlation ids are unique and valid, with and without the crypto API', () => {
  const withSource = [createCorrelationId(), createCorrelationId()];
  // Without `crypto`, the ids come from the clock and `Math.random`. The property is restored
  // before the first expectation, so a failed one can't leave it replaced for later tests.
  const source = jest.replaceProperty(globalThis, 'crypto', undefined as unknown as Crypto);
  const withoutSource = [createCorrelationId(), createCorrelationId()];
  source.restore();

  const ids = [...withSource, ...withoutSource];
  expect(new Set(ids).size).toBe(4);
  expect(ids.map(safeRequestId)).toEqual(ids);
  // The random part may be shorter than eight characters, or even empty, because `Math.random` can
  // return a number with few digits in base 36.
  expect(withoutSource[0]).toMatch(/^korvanta-[0-9a-z]+-[0-9a-z]{0,8}$/);
});

function fail(): never {
  throw new Error('unreadable');
}
