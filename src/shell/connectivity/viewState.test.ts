/*
 * Pins down which view state a query result leads to, and how errors are classified and worded.
 * The results are built by spreading `loaded`, so each case differs from a settled, fresh query
 * only in the fields it names. The cases also fix the precedence between states: offline beats an
 * error, and a cancelled request is not shown as an error.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { classifyMobileStateError, getMobileViewState, mobileRequestErrorMessage } from './viewState';

const loaded = { data: ['a plan'], error: null, isError: false, isPending: false, isFetching: false, isStale: false };
const loading = { ...loaded, data: undefined, isPending: true, isFetching: true };
/**
 * A first load that failed has no data, while a failed refresh below still holds the earlier data
 * and is stale.
 */
const failed = (error: unknown) => ({ ...loaded, data: undefined, error, isError: true });
const refreshFailed = (error: unknown) => ({ ...loaded, error, isError: true, isStale: true });

const aborted = new TransportError('aborted');
/**
 * The message contains "offline" on purpose: an `ApiError` must show as an error, although a plain
 * `Error` with that word shows as offline.
 */
const down = new ApiError(500, 'The worker went offline');
const data = loaded.data;

test.each([
  { what: 'a first load', result: loading, view: { status: 'loading' } },
  { what: 'a loaded plan', result: loaded, view: { status: 'ready', data } },
  { what: 'a plan that is being refreshed', result: { ...loaded, isFetching: true }, view: { status: 'stale', data } },
  { what: 'an empty list', result: { ...loaded, data: [] }, view: { status: 'empty', data: [], isStale: false } },
  {
    what: 'a missing record that is being refreshed',
    result: { ...loaded, data: null, isFetching: true },
    view: { status: 'empty', data: null, isStale: true },
  },
  { what: 'a cancelled load', result: failed(aborted), view: { status: 'loading' } },
  { what: 'a cancelled refresh', result: refreshFailed(aborted), view: { status: 'stale', data } },
  { what: 'a load while offline', result: failed(new TransportError('offline')), view: { status: 'offline' } },
  { what: 'an error about being offline', result: failed(new Error('Device is OFFLINE')), view: { status: 'offline' } },
  { what: 'a 500', result: failed(down), view: { status: 'error' } },
  {
    what: 'a failed refetch',
    result: refreshFailed(down),
    view: { status: 'error', data, isStale: true },
  },
])('$what shows as $view.status', ({ result, view }) => {
  // Takes the classified error out, so that the rest can be compared exactly. The `undefined`
  // default covers views that have no `error` key.
  const { error, ...shown } = { error: undefined, ...getMobileViewState<unknown>(result) };
  expect(shown).toEqual(view);
  // An error object is present exactly when the status is `error`.
  expect(error !== undefined).toBe(view.status === 'error');
});

test('every query shows as offline without a connection, and keeps its data', () => {
  const offline = { connectivityStatus: 'offline' } as const;
  // The 500 alone would give `error`; the missing connection takes precedence.
  expect(getMobileViewState(refreshFailed(down), offline)).toEqual({ status: 'offline', data, isStale: true });
  expect(getMobileViewState(loading, offline)).toEqual({ status: 'offline' });
});

test('a screen can define which data counts as empty', () => {
  // Returns true for `['a plan']`, which the default check would not call empty.
  const isEmpty = (plans: string[]) => !plans.includes('another plan');
  expect(getMobileViewState(loaded, { isEmpty }).status).toBe('empty');
});

const fieldError = [{ loc: ['body', 'email'], msg: 'taken', type: 'value_error' }];

test.each([
  { failure: 'a 409', error: new ApiError(409, 'Conflict'), kind: 'validation' },
  { failure: 'a 401 with field errors', error: new ApiError(401, 'No', fieldError), kind: 'validation' },
  { failure: 'a 403', error: new ApiError(403, 'Forbidden'), kind: 'permission' },
  { failure: 'a 404', error: new ApiError(404, 'Missing'), kind: 'server' },
  { failure: 'a timeout', error: new TransportError('timeout'), kind: 'server' },
])('$failure is classified as a $kind error', ({ error, kind }) => {
  const classified = classifyMobileStateError(error);
  expect(classified.kind).toBe(kind);
  expect(mobileRequestErrorMessage(error, 'fallback')).toBe(classified.message);
});

test('the fallback message is used if there is no error', () => {
  expect(mobileRequestErrorMessage(null, 'fallback')).toBe('fallback');
});
