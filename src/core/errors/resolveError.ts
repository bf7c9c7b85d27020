/*
 * Turns any thrown value into one displayable error. `resolveError` guards `resolve`, which
 * chooses a path by the error's class: a reply from the service, a failed transport, an unknown
 * outcome or, for other values, what `failureKind` makes of them. Only replies look up the `texts`
 * argument; the other paths read `requestErrors` directly, so they show the same wording with the
 * small default set as with a full catalogue. All paths end in `copyFor`, which picks the wording
 * for the audience and language.
 */
import { type accountErrors } from './catalog/account';
import { requestErrors } from './catalog/requests';
import {
  ApiError,
  CODE_BY_STATUS,
  TransportError,
  type ApiErrorDetail,
  type ApiErrorMeta,
  type TransportErrorKind,
  UnknownOutcomeError,
} from './apiError';
import { type BilingualText, type ErrorAudience, type ErrorCatalogEntry } from './ErrorCatalogEntry';
import { failureKind } from './failureKind';

export type AppErrorOptions = {
  /** The service also calls a physician "doctor". */
  audience: ErrorAudience | 'doctor';
  /** Only `'auth'` has an effect: on the texts of a 401, 409 or 429 without an error code. */
  context:
    | 'generic'
    | 'profile'
    | 'workout'
    | 'workout_generation'
    | 'nutrition'
    | 'body_photo'
    | 'body_analysis'
    | 'specialist_review'
    | 'auth'
    | 'access';
  locale: keyof BilingualText;
  networkState?: 'online' | 'offline' | 'unknown';
};

export type FieldError = { field: string | null; code: string; message: string };

export type ResolvedAppError = {
  title: string;
  message: string;
  action: string | null;
  severity: 'silent' | 'warning' | 'error';
  retryable: boolean;
  code: string;
  status: number | null;
  requestId: string | null;
  fieldErrors: FieldError[];
  meta: ApiErrorMeta;
  showTechnicalDetails: boolean;
};

/**
 * The codes are checked against `accountErrors` through a type-only import, so the account texts
 * aren't loaded with this module.
 */
const SIGN_IN_CODE_BY_STATUS: Readonly<Partial<Record<number, keyof typeof accountErrors>>> = {
  401: 'AUTH_INVALID_CREDENTIALS',
  409: 'AUTH_EMAIL_ALREADY_REGISTERED',
  429: 'AUTH_RATE_LIMITED',
};

const TRANSPORT_CODES: Readonly<Record<TransportErrorKind, keyof typeof requestErrors>> = {
  offline: 'OFFLINE',
  timeout: 'REQUEST_TIMEOUT',
  aborted: 'REQUEST_ABORTED',
  network: 'NETWORK_ERROR',
};

const FIELD_SENTENCES = {
  missing: { fa: (label: string) => `${label} وارد نشده است.`, en: (label: string) => `${label} is required.` },
  outOfRange: {
    fa: (label: string) => `${label} باید در بازه مجاز باشد.`,
    en: (label: string) => `${label} must be within the supported range.`,
  },
  invalid: { fa: (label: string) => `${label} معتبر نیست.`, en: (label: string) => `${label} is invalid.` },
};

const UNNAMED_FIELD: BilingualText = { fa: 'این فیلد', en: 'This field' };

/** User-facing texts, keyed by the service's error codes and field names. */
export type ErrorTexts = {
  catalogue: Readonly<Record<string, ErrorCatalogEntry>>;
  fieldLabels: Readonly<Record<string, BilingualText>>;
};

/**
 * Without a prototype, a service code such as "constructor" finds nothing and gets the fallback
 * text, instead of an inherited member of `Object`.
 */
const GENERAL_TEXTS: ErrorTexts = { catalogue: Object.assign(Object.create(null), requestErrors), fieldLabels: {} };

/** Converts any thrown value to the error that the user sees. Never throws. */
export function resolveError(error: unknown, options: AppErrorOptions, texts = GENERAL_TEXTS): ResolvedAppError {
  try {
    return resolve(error, options, texts);
  } catch {
    // A property of `error` can't be read, so `error` is handled as an unknown error.
    return resolve(undefined, options, texts);
  }
}

function resolve(error: unknown, options: AppErrorOptions, texts: ErrorTexts): ResolvedAppError {
  if (error instanceof ApiError) return resolveReply(error, options, texts);
  if (error instanceof TransportError) return resolveMissingReply(error.kind, error.requestId, options);
  if (error instanceof UnknownOutcomeError) return resolveWithoutReply('OUTCOME_UNKNOWN', null, options);
  // `networkState` matters only here, for errors that are none of the three classes above.
  const kind = failureKind(error, options.networkState);
  return kind ? resolveMissingReply(kind, null, options) : resolveUnknown(options);
}

function resolveReply(error: ApiError, options: AppErrorOptions, texts: ErrorTexts): ResolvedAppError {
  const { status, retryable, requestId, meta } = error;
  // The service's own code wins if it is well formed. Without one, a 409 becomes
  // AUTH_EMAIL_ALREADY_REGISTERED in the `'auth'` context and takes its code from `CODE_BY_STATUS`
  // elsewhere.
  const code =
    safeCode(error.code) ??
    (options.context === 'auth' ? SIGN_IN_CODE_BY_STATUS[status] : undefined) ??
    CODE_BY_STATUS[status] ??
    'HTTP_ERROR';
  // Replaces only the texts: a 503 with a code that the catalogue lacks reads like an internal
  // server error, but the result keeps its code.
  const fallback = status >= 500 ? requestErrors.INTERNAL_SERVER_ERROR : requestErrors.VALIDATION_ERROR;
  const copy = copyFor(texts.catalogue[code] ?? fallback, options);
  const fieldErrors = (error.validationDetails ?? []).map((detail) =>
    fieldError(detail, options.locale, texts.fieldLabels),
  );

  // Field messages replace the general message only for VALIDATION_ERROR; with other codes they
  // are still returned in `fieldErrors`. A 429 is a warning even if it isn't retryable, a 503 only
  // if it is.
  return {
    ...copy,
    message:
      code === 'VALIDATION_ERROR' && fieldErrors.length > 0
        ? fieldErrors.map((field) => field.message).join(' ')
        : copy.message,
    severity: status === 429 || (retryable && status >= 500) ? 'warning' : 'error',
    retryable,
    code,
    status,
    requestId,
    fieldErrors,
    meta,
    showTechnicalDetails: options.audience === 'admin',
  };
}

function resolveMissingReply(
  kind: TransportErrorKind,
  requestId: string | null,
  options: AppErrorOptions,
): ResolvedAppError {
  return resolveWithoutReply(TRANSPORT_CODES[kind] ?? 'NETWORK_ERROR', requestId, options);
}

function resolveWithoutReply(
  code: keyof typeof requestErrors,
  requestId: string | null,
  options: AppErrorOptions,
): ResolvedAppError {
  // An aborted request is the one case that stays silent and offers no retry.
  const aborted = code === 'REQUEST_ABORTED';
  return {
    ...copyFor(requestErrors[code], options),
    severity: aborted ? 'silent' : 'warning',
    retryable: !aborted,
    code,
    status: null,
    requestId,
    fieldErrors: [],
    meta: {},
    showTechnicalDetails: options.audience === 'admin',
  };
}

function resolveUnknown(options: AppErrorOptions): ResolvedAppError {
  return {
    ...copyFor(requestErrors.INTERNAL_SERVER_ERROR, options),
    severity: 'error',
    retryable: true,
    code: 'UNKNOWN_ERROR',
    status: null,
    requestId: null,
    fieldErrors: [],
    meta: {},
    showTechnicalDetails: options.audience === 'admin',
  };
}

function copyFor(entry: ErrorCatalogEntry, { audience, locale }: AppErrorOptions) {
  // Each text falls back on its own, so an audience may override just the title and keep the
  // general message and action.
  const forAudience = entry.audiences?.[audience === 'doctor' ? 'physician' : audience];
  return {
    title: (forAudience?.title ?? entry.title)[locale],
    message: (forAudience?.message ?? entry.message)[locale],
    action: (forAudience?.action ?? entry.action)?.[locale] ?? null,
  };
}

function fieldError(
  detail: ApiErrorDetail,
  locale: keyof BilingualText,
  labels: ErrorTexts['fieldLabels'],
): FieldError {
  // `||` also skips an empty field name, so that `loc` is used instead.
  const field = detail.field || fieldPath(detail.loc);
  const label = field ? (labels[field]?.[locale] ?? field) : UNNAMED_FIELD[locale];
  const code = detail.code ?? detail.type ?? '';
  return { field, code: safeCode(code) ?? 'invalid', message: FIELD_SENTENCES[fieldProblem(code)][locale](label) };
}

/**
 * Joins the location without the request part: `['body', 'profile', 'age']` gives "profile.age",
 * and `['body']` gives null, which leads to the `UNNAMED_FIELD` label.
 */
function fieldPath(loc: ApiErrorDetail['loc'] = []): string | null {
  return loc.filter((item) => item !== 'body' && item !== 'query' && item !== 'path').join('.') || null;
}

/**
 * Matches parts of the code, so "value_error.missing" counts as missing and "greater_than_equal"
 * as out of range. Anything else, even an empty code, is invalid.
 */
function fieldProblem(code: string): keyof typeof FIELD_SENTENCES {
  const problem = code.toLowerCase();
  if (problem === 'required' || problem.includes('missing')) return 'missing';
  return /greater|less|range|between/.test(problem) ? 'outOfRange' : 'invalid';
}

/**
 * Accepts at most 101 characters, starting with a letter or digit. Null makes the callers move on
 * to their next choice of code.
 */
function safeCode(value: string | null): string | null {
  return value !== null && /^[A-Za-z0-9][A-Za-z0-9_.-]{0,100}$/.test(value) ? value : null;
}
