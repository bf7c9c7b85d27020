/*
 * Pins down how `resolveAppError` turns whatever was thrown into the texts, code and severity
 * shown to a user. The cases go from replies of the service, through invalid fields and requests
 * that got no response, to values that are not errors at all. Most start from the `member` options
 * and override just the audience, context, locale or network state under test.
 */
import { ApiError, parseApiErrorPayload, TransportError } from './apiError';
import { type AppErrorOptions, resolveAppError } from './resolveAppError';

const member: AppErrorOptions = { audience: 'member', context: 'generic', locale: 'fa' };

function reply(status: number, code: string | null = null, retryable?: boolean) {
  return new ApiError(status, 'server text', null, code, { retryable });
}

describe('a reply of the service', () => {
  // Without a code the status picks one, and for 401 the context decides which. A code that came
  // with the reply wins over the context. An unknown but well-formed code such as BRAND_NEW is
  // kept, while its title falls back to the status: one text for 4xx, another for 5xx. Codes with
  // spaces or of 102 letters are dropped, so the 404 gives NOT_FOUND. `as const` keeps each
  // context a literal type that the options accept.
  test.each([
    { error: reply(401), context: 'auth', code: 'AUTH_INVALID_CREDENTIALS', title: 'ورود انجام نشد' },
    { error: reply(401), context: 'access', code: 'UNAUTHORIZED', title: 'ورود لازم است' },
    { error: reply(401, 'UNAUTHORIZED'), context: 'auth', code: 'UNAUTHORIZED', title: 'ورود لازم است' },
    { error: reply(405), context: 'generic', code: 'HTTP_ERROR', title: 'اطلاعات معتبر نیست' },
    { error: reply(504), context: 'generic', code: 'HTTP_ERROR', title: 'خطای غیرمنتظره' },
    { error: reply(409, 'BRAND_NEW'), context: 'generic', code: 'BRAND_NEW', title: 'اطلاعات معتبر نیست' },
    { error: reply(502, 'constructor'), context: 'generic', code: 'constructor', title: 'خطای غیرمنتظره' },
    { error: reply(404, 'not a code'), context: 'generic', code: 'NOT_FOUND', title: 'پیدا نشد' },
    { error: reply(404, 'a'.repeat(102)), context: 'generic', code: 'NOT_FOUND', title: 'پیدا نشد' },
    { error: reply(504, 'timeout'), context: 'generic', code: 'timeout', title: 'پاسخ هوش مصنوعی طول کشید' },
  ] as const)('a $error.status ($error.code) in context $context is $code', ({ error, context, code, title }) => {
    expect(resolveAppError(error, { ...member, context })).toMatchObject({ code, title, status: error.status });
  });

  // Being retryable does not settle the severity: 429 is a warning even when it is not, 503 only
  // when it is, and 408 stays an error although it is.
  test.each([
    { status: 429, retryable: false, severity: 'warning' },
    { status: 503, retryable: true, severity: 'warning' },
    { status: 503, retryable: false, severity: 'error' },
    { status: 408, retryable: true, severity: 'error' },
  ])('$status with retryable $retryable is of severity $severity', ({ status, retryable, severity }) => {
    expect(resolveAppError(reply(status, null, retryable), member)).toMatchObject({ severity, retryable });
  });

  test('the message depends on the audience, and only administrators see technical details', () => {
    const safety = reply(409, 'SAFETY_DECISION_NOT_FOUND');
    const forDoctor = resolveAppError(safety, { ...member, audience: 'doctor' });
    // Doctor and physician are two names for one audience, so the whole results must match, not
    // just the messages.
    expect(forDoctor).toEqual(resolveAppError(safety, { ...member, audience: 'physician' }));
    expect(forDoctor.message).not.toBe(resolveAppError(safety, member).message);

    const provider = reply(503, 'BODY_ANALYSIS_PROVIDER_UNAVAILABLE');
    expect(resolveAppError(provider, { ...member, audience: 'admin' })).toMatchObject({
      title: 'تحلیل بدن موقتاً در دسترس نیست',
      message: 'سرویس ارائه‌دهنده تحلیل بدن در دسترس نیست.',
      action: 'دوباره تلاش کنید',
      showTechnicalDetails: true,
    });
    expect(resolveAppError(provider, member).showTechnicalDetails).toBe(false);
  });
});

describe('invalid fields', () => {
  // The leading `body` of `loc` is not part of the field name, and `type` becomes the code of the
  // field error.
  const invalid = parseApiErrorPayload(422, {
    detail: [
      { loc: ['body', 'weight_kg'], type: 'missing' },
      { loc: ['body', 'height_cm'], type: 'greater_than_equal' },
    ],
  });

  test('the message names every invalid field, in Persian and in English', () => {
    const resolved = resolveAppError(invalid, member);
    // One sentence for each field, joined in the order of the payload.
    expect(resolved).toMatchObject({
      title: 'اطلاعات معتبر نیست',
      message: 'وزن وارد نشده است. قد باید در بازه مجاز باشد.',
    });
    expect(resolved.fieldErrors.map(({ field, code }) => [field, code])).toEqual([
      ['weight_kg', 'missing'],
      ['height_cm', 'greater_than_equal'],
    ]);
    expect(resolveAppError(invalid, { ...member, locale: 'en' }).message).toBe(
      'Weight is required. Height must be within the supported range.',
    );
  });

  test('an error code with a message of its own keeps it despite invalid fields', () => {
    // Reuses the two parsed field details under a code that has its own text. The expected message
    // is resolved from the same code without details, so rewording the catalogue does not break
    // the test.
    const error = new ApiError(422, '', invalid.details, 'PREFERRED_WEEKDAYS_INVALID');
    const resolved = resolveAppError(error, member);
    expect(resolved.fieldErrors).toHaveLength(2);
    expect(resolved.message).toBe(resolveAppError(reply(422, 'PREFERRED_WEEKDAYS_INVALID'), member).message);
  });

  // An empty detail still gives an error, with no field and a general message. `not_required`
  // contains "required" but must not read as a missing value. `is missing` is not shaped like a
  // code, so the code becomes `invalid`, yet its words still choose the message. An empty `field`
  // falls back to `loc`. Names without a label, such as `constructor` or a nested path with its
  // list index, appear as they are.
  test.each([
    { detail: {}, field: null, code: 'invalid', message: 'This field is invalid.' },
    { detail: { field: 'email', code: 'required' }, field: 'email', code: 'required', message: 'Email is required.' },
    {
      detail: { field: 'email', code: 'not_required' },
      field: 'email',
      code: 'not_required',
      message: 'Email is invalid.',
    },
    { detail: { field: 'email', code: 'is missing' }, field: 'email', code: 'invalid', message: 'Email is required.' },
    { detail: { field: '', loc: ['body', 'email'] }, field: 'email', code: 'invalid', message: 'Email is invalid.' },
    { detail: { field: 'constructor' }, field: 'constructor', code: 'invalid', message: 'constructor is invalid.' },
    {
      detail: { loc: ['body', 'meals', 0, 'grams'], type: 'less_than' },
      field: 'meals.0.grams',
      code: 'less_than',
      message: 'meals.0.grams must be within the supported range.',
    },
  ])('a field error has the code $code and the message "$message"', ({ detail, ...expected }) => {
    const error = new ApiError(422, '', [detail], 'VALIDATION_ERROR');
    expect(resolveAppError(error, { ...member, locale: 'en' }).fieldErrors).toEqual([expected]);
  });
});

describe('a request without a response', () => {
  // Sets an own `name` on a plain Error, to imitate errors that platforms tell apart by name
  // alone.
  const named = (name: string, message = '') => Object.assign(new Error(message), { name });

  // The order of the checks matters where several fit. An abort comes before being offline, and a
  // kind already known from a TransportError is kept even while offline. A timeout message comes
  // before the TypeError rule, so `Request Timed Out` is not reported as a network error.
  test.each([
    { failure: 'a cancelled request', error: new TransportError('aborted', 'req-1'), code: 'REQUEST_ABORTED' },
    { failure: 'an abort while offline', error: named('AbortError'), offline: true, code: 'REQUEST_ABORTED' },
    {
      failure: 'a known timeout while offline',
      error: new TransportError('timeout'),
      offline: true,
      code: 'REQUEST_TIMEOUT',
    },
    { failure: 'anything else while offline', error: new Error('odd'), offline: true, code: 'OFFLINE' },
    { failure: 'an error named TimeoutError', error: named('TimeoutError'), code: 'REQUEST_TIMEOUT' },
    { failure: 'a message about a timeout', error: new TypeError('Request Timed Out'), code: 'REQUEST_TIMEOUT' },
    { failure: 'a TypeError', error: new TypeError('Load failed'), code: 'NETWORK_ERROR' },
    { failure: 'an object that mentions DNS', error: { message: 'DNS lookup' }, code: 'NETWORK_ERROR' },
  ])('$failure resolves to $code', ({ error, offline, code }) => {
    // A cancelled request is the one case that stays silent and offers no retry; the others are
    // retryable warnings.
    const aborted = code === 'REQUEST_ABORTED';
    expect(resolveAppError(error, { ...member, networkState: offline ? 'offline' : 'online' })).toMatchObject({
      code,
      severity: aborted ? 'silent' : 'warning',
      retryable: !aborted,
      status: null,
      requestId: error instanceof TransportError ? error.requestId : null,
    });
  });
});

test('whatever else is thrown resolves to an unexpected error', () => {
  // Reading any property of a revoked proxy throws, as does the `message` getter below. Resolving
  // an error must survive both, or the failure would be replaced by another one.
  const revoked = Proxy.revocable({}, {});
  revoked.revoke();
  const unreadable = {
    get message() {
      throw new Error('unreadable');
    },
  };
  const cycle = new Error('odd');
  // An error that is its own cause would trap code that follows causes without a stop.
  cycle.cause = cycle;
  // The bare string `network` must not count as a network failure, since only objects are searched
  // for a message. Symbols, and the object without a prototype added below, throw when put into a
  // template string.
  const values = [undefined, null, 'network', 7n, Symbol('x'), {}, { name: 5 }, cycle, unreadable, revoked.proxy];
  for (const value of [...values, Object.create(null)]) {
    // Compares the complete result, so a field added to it has to be added here too.
    expect(resolveAppError(value, member)).toEqual({
      title: 'خطای غیرمنتظره',
      message: 'انجام این عملیات با خطای غیرمنتظره روبه‌رو شد. دوباره تلاش کنید.',
      action: null,
      severity: 'error',
      retryable: true,
      code: 'UNKNOWN_ERROR',
      status: null,
      requestId: null,
      fieldErrors: [],
      meta: {},
      showTechnicalDetails: false,
    });
  }
});
