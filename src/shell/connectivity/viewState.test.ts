import { ApiError, TransportError } from '@/core/errors/apiError';
import { classifyMobileStateError, getMobileViewState, mobileRequestErrorMessage } from './viewState';

const loaded = { data: ['a plan'], error: null, isError: false, isPending: false, isFetching: false, isStale: false };
const loading = { ...loaded, data: undefined, isPending: true, isFetching: true };
const failed = (error: unknown) => ({ ...loaded, data: undefined, error, isError: true });
const refreshFailed = (error: unknown) => ({ ...loaded, error, isError: true, isStale: true });

const aborted = new TransportError('aborted');
const down = new ApiError(500, 'The worker went offline');
const data = loaded.data;

test.each([
  { what: 'a first load', result: loading, view: { status: 'loading' } },
  { what: 'a plan', result: loaded, view: { status: 'ready', data } },
  { what: 'a plan that is being refreshed', result: { ...loaded, isFetching: true }, view: { status: 'stale', data } },
  { what: 'an empty list', result: { ...loaded, data: [] }, view: { status: 'empty', data: [], isStale: false } },
  {
    what: 'an absent record that is being refreshed',
    result: { ...loaded, data: null, isFetching: true },
    view: { status: 'empty', data: null, isStale: true },
  },
  { what: 'a cancelled load', result: failed(aborted), view: { status: 'loading' } },
  { what: 'a cancelled refresh', result: refreshFailed(aborted), view: { status: 'stale', data } },
  { what: 'a load without network', result: failed(new TransportError('offline')), view: { status: 'offline' } },
  { what: 'a failure that says so', result: failed(new Error('Device is OFFLINE')), view: { status: 'offline' } },
  { what: 'a failure of the service', result: failed(down), view: { status: 'error' } },
  {
    what: 'a refresh that failed',
    result: refreshFailed(down),
    view: { status: 'error', data, isStale: true },
  },
])('$what shows as $view.status', ({ result, view }) => {
  const { error, ...shown } = { error: undefined, ...getMobileViewState<unknown>(result) };
  expect(shown).toEqual(view);
  expect(error !== undefined).toBe(view.status === 'error');
});

test('without network everything is offline, with the plan that is there', () => {
  const offline = { connectivityStatus: 'offline' } as const;
  expect(getMobileViewState(refreshFailed(down), offline)).toEqual({ status: 'offline', data, isStale: true });
  expect(getMobileViewState(loading, offline)).toEqual({ status: 'offline' });
});

test('a screen decides what is empty to it', () => {
  const isEmpty = (plans: string[]) => !plans.includes('another plan');
  expect(getMobileViewState(loaded, { isEmpty }).status).toBe('empty');
});

const fieldError = [{ loc: ['body', 'email'], msg: 'taken', type: 'value_error' }];

test.each([
  { failure: 'a conflict', error: new ApiError(409, 'Conflict'), kind: 'validation' },
  { failure: 'a refusal that names fields', error: new ApiError(401, 'No', fieldError), kind: 'validation' },
  { failure: 'a refusal', error: new ApiError(403, 'Forbidden'), kind: 'permission' },
  { failure: 'a missing record', error: new ApiError(404, 'Missing'), kind: 'server' },
  { failure: 'no reply', error: new TransportError('timeout'), kind: 'server' },
])('$failure is of the kind $kind', ({ error, kind }) => {
  const classified = classifyMobileStateError(error);
  expect(classified.kind).toBe(kind);
  expect(mobileRequestErrorMessage(error, 'fallback')).toBe(classified.message);
});

test('no failure has no message of its own', () => {
  expect(mobileRequestErrorMessage(null, 'fallback')).toBe('fallback');
});
