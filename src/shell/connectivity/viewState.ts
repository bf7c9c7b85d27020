/*
 * Maps a query result to the one state a screen should show, and turns errors into a kind and a
 * message. `getMobileViewState` checks its conditions from the strongest to the weakest and
 * returns at the first match, so their order is the actual rule. Errors that are neither offline
 * nor aborted go through `classifyMobileStateError`, which leaves the wording to `resolveAppError`
 * and adds only the kind. Data that is already loaded is kept in the result whenever there is
 * some, so a screen can go on showing it.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { type AppErrorOptions, type ResolvedAppError, resolveAppError } from '@/core/errors/resolveAppError';
import { isRecord } from '@/core/isRecord';
import { type ConnectivityStatus } from './connectivityMonitor';

export type ClassifiedMobileError = {
  code: string;
  kind: 'validation' | 'permission' | 'server';
  message: string;
  presentation: ResolvedAppError;
  retryable: boolean;
  status: number | null;
};

export type MobileViewState<T> =
  | { status: 'offline'; data?: T; isStale?: boolean }
  | { status: 'loading'; data?: undefined }
  | { status: 'error'; error: ClassifiedMobileError; data?: T; isStale?: true }
  | { status: 'empty'; data: T; isStale: boolean }
  | { status: 'stale' | 'ready'; data: T };

export type MobileQueryResult<T> = {
  data: T | undefined;
  error: unknown;
  isError: boolean;
  isPending: boolean;
  isFetching: boolean;
  isStale: boolean;
  /** "paused" while the query waits for a connection. */
  fetchStatus?: 'fetching' | 'paused' | 'idle';
};

type MobileErrorOptions = Partial<Omit<AppErrorOptions, 'networkState'>> & {
  connectivityStatus?: ConnectivityStatus;
};

export type MobileViewStateOptions<T> = MobileErrorOptions & { isEmpty?: (data: T) => boolean };

/**
 * Undefined is not handled here, because `getMobileViewState` returns before calling `isEmpty`
 * when there is no data.
 */
const isAbsentOrEmptyList = (data: unknown) => data === null || (Array.isArray(data) && data.length === 0);

/** Decides which state a screen shows for a query. */
export function getMobileViewState<T>(
  result: MobileQueryResult<T>,
  { isEmpty = isAbsentOrEmptyList, ...options }: MobileViewStateOptions<T> = {},
): MobileViewState<T> {
  const { data, error, fetchStatus, isError, isFetching, isPending, isStale } = result;
  // Null counts as data: it means the answer came and there is no record, which leads to `empty`
  // and not to `loading`.
  const hasData = data !== undefined;

  // Comes first, so a pending or failed query also shows as offline. For example, a 500 with
  // loaded data and `connectivityStatus: 'offline'` gives `offline` with that data.
  if (options.connectivityStatus === 'offline' || fetchStatus === 'paused' || (isError && isOfflineFailure(error))) {
    return hasData ? { status: 'offline', data, isStale } : { status: 'offline' };
  }
  // A cancelled request is no failure to the user: earlier data shows as stale, and a first load
  // still shows as loading.
  if (isError && isAbortedFailure(error)) return hasData ? { status: 'stale', data } : { status: 'loading' };
  if (isPending && !hasData) return { status: 'loading' };
  if (isError) {
    const classified = classifyMobileStateError(error, options);
    return hasData
      ? { status: 'error', error: classified, data, isStale: true }
      : { status: 'error', error: classified };
  }
  if (!hasData) return { status: 'loading' };
  // An empty result has no separate stale status, so a running refetch is reported through
  // `isStale`.
  if (isEmpty(data)) return { status: 'empty', data, isStale: isStale || isFetching };
  return { status: isFetching || isStale ? 'stale' : 'ready', data };
}

export function classifyMobileStateError(error: unknown, options: MobileErrorOptions = {}): ClassifiedMobileError {
  const { audience = 'member', context = 'generic', locale = 'fa', connectivityStatus = 'unknown' } = options;
  const presentation = resolveAppError(error, { audience, context, locale, networkState: connectivityStatus });
  const { code, message, retryable, status } = presentation;
  return { code, kind: kindOf(presentation), message, presentation, retryable, status };
}

/** Returns the user-facing text of an error; `fallback` if `error` is null or undefined. */
export function mobileRequestErrorMessage(error: unknown, fallback: string, options?: MobileErrorOptions) {
  return error === null || error === undefined ? fallback : classifyMobileStateError(error, options).message;
}

function kindOf({ fieldErrors, status }: ResolvedAppError): ClassifiedMobileError['kind'] {
  // Checked before the permission statuses, so a 401 with field errors is `validation`. Other
  // statuses, such as 404, and errors without a status end up as `server`.
  if (status === 400 || status === 409 || status === 422 || fieldErrors.length > 0) return 'validation';
  return status === 401 || status === 403 ? 'permission' : 'server';
}

function isOfflineFailure(error: unknown) {
  if (error instanceof TransportError) return error.kind === 'offline';
  // An `ApiError` may mention "offline" in its text without the phone being offline. An
  // `AbortError` is left to `isAbortedFailure`.
  if (error instanceof ApiError || !isRecord(error) || error.name === 'AbortError') return false;
  return typeof error.message === 'string' && /offline/i.test(error.message);
}

function isAbortedFailure(error: unknown) {
  if (error instanceof TransportError) return error.kind === 'aborted';
  return isRecord(error) && error.name === 'AbortError';
}
