/*
 * Defines the errors that a request can end with and builds them from untrusted input.
 * `parseApiErrorPayload` looks for the content in the body or under its `detail` key, then reads
 * it as a record, a list of field problems or a text. If reading throws, the error is built from
 * the status alone, so the caller still gets an `ApiError`. Details, meta and request ids pass
 * through filters that copy known parts, and the raw body isn't attached to the error. The
 * constructors filter the request id themselves, and that of `ApiError` also the meta, so errors
 * created directly obey the same rules.
 */
import { isRecord } from '../isRecord';
import { isRetryableStatus } from './retryableStatus';

export type JsonValue = null | boolean | number | string | readonly JsonValue[] | { readonly [key: string]: JsonValue };

export type ApiErrorMeta = Readonly<Record<string, JsonValue>>;

/**
 * All properties are optional, because `readDetail` leaves out those that are missing or have the
 * wrong type. An entry can even be empty.
 */
export type ApiErrorDetail = {
  readonly field?: string;
  readonly code?: string;
  readonly message?: string;
  readonly type?: string;
  readonly loc?: readonly (string | number)[];
  readonly msg?: string;
};

/**
 * `meta` and `requestId` are `unknown` because the constructor filters them; callers can pass raw
 * values.
 */
type ApiErrorOptions = {
  validationDetails?: readonly ApiErrorDetail[] | null;
  retryable?: boolean;
  meta?: unknown;
  requestId?: unknown;
};

export type TransportErrorKind = 'offline' | 'timeout' | 'aborted' | 'network';

export const CORRELATION_ID_HEADER = 'X-Correlation-ID';

/**
 * Statuses that aren't listed get their code from `fallbackCode`: 504 becomes
 * INTERNAL_SERVER_ERROR and 410 BAD_REQUEST.
 */
export const CODE_BY_STATUS: Readonly<Partial<Record<number, string>>> = {
  400: 'BAD_REQUEST',
  401: 'UNAUTHORIZED',
  403: 'FORBIDDEN',
  404: 'NOT_FOUND',
  409: 'CONFLICT',
  422: 'VALIDATION_ERROR',
  429: 'RATE_LIMITED',
  500: 'INTERNAL_SERVER_ERROR',
  502: 'BAD_GATEWAY',
  503: 'SERVICE_UNAVAILABLE',
};

/**
 * `allowedMeta` copies these keys and no others, so a new field of the service stays out of `meta`
 * until it is added here.
 */
const META_KEYS = [
  'missing_fields',
  'problems',
  'reason_codes',
  'reset_at',
  'retry_after_seconds',
  'safety_status',
  'current_state',
] as const;

/** An error response, with a status outside 200 to 299. Its message is for developers, never for the screen. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly status: number;
  readonly code: string | null;
  readonly details: readonly ApiErrorDetail[] | null;
  /** The same list as `details`. */
  readonly validationDetails: readonly ApiErrorDetail[] | null;
  readonly retryable: boolean;
  readonly meta: ApiErrorMeta;
  readonly requestId: string | null;

  constructor(
    status: number,
    message: string,
    details: readonly ApiErrorDetail[] | null = null,
    code: string | null = null,
    options: ApiErrorOptions = {},
  ) {
    super(message);
    this.status = status;
    this.code = code;
    this.details = options.validationDetails ?? details;
    this.validationDetails = this.details;
    // `??` keeps an explicit false, so a reply can rule out a retry that its status would allow.
    this.retryable = options.retryable ?? isRetryableStatus(status);
    this.meta = allowedMeta(options.meta);
    this.requestId = safeRequestId(options.requestId);
  }
}

/** No complete response to the request arrived. */
export class TransportError extends Error {
  override readonly name = 'TransportError';
  readonly kind: TransportErrorKind;
  readonly requestId: string | null;

  constructor(kind: TransportErrorKind, requestId: unknown = null) {
    super(transportMessage(kind));
    this.kind = kind;
    this.requestId = safeRequestId(requestId);
  }
}

/** A write was sent, but it is unknown whether the service carried it out. */
export class UnknownOutcomeError extends Error {
  override readonly name = 'UnknownOutcomeError';

  constructor(cause: unknown) {
    super('Nobody knows whether the service has done it.', { cause });
  }
}

/** Converts any error response to an `ApiError`; `body` is its parsed JSON, or null if it had none. */
export function parseApiErrorPayload(
  status: number,
  body: unknown,
  options: { fallbackMessage?: string; requestId?: string | null } = {},
): ApiError {
  const { fallbackMessage = 'The request could not be completed.', requestId = null } = options;
  try {
    return readErrorBody(status, body, fallbackMessage, requestId);
  } catch {
    // Uses nothing from the body, so what made the reading fail can't fail again here.
    return new ApiError(status, fallbackMessage, null, fallbackCode(status), { requestId });
  }
}

export function createCorrelationId(): string {
  // Hermes has no `crypto`, and browsers offer `randomUUID` only in secure contexts (HTTPS, localhost).
  const source = globalThis.crypto as Partial<Crypto> | undefined;
  // Call it as a method of `source`: detached from its object, `randomUUID` throws.
  if (source?.randomUUID) return source.randomUUID();
  return `korvanta-${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
}

/** Returns the value if it is a well-formed request id, which is safe to log and show; otherwise null. */
export function safeRequestId(value: unknown): string | null {
  // Without the `m` flag, `$` matches only at the very end, so an id with a trailing line break is
  // rejected.
  return typeof value === 'string' && /^[A-Za-z0-9._:-]{1,128}$/.test(value) ? value : null;
}

function readErrorBody(status: number, body: unknown, fallbackMessage: string, requestId: string | null): ApiError {
  // An own `detail` key wins even if it is null or empty; fields beside it are then ignored.
  const content = isRecord(body) && Object.hasOwn(body, 'detail') ? body.detail : body;

  if (isRecord(content)) {
    // The inner meta is filtered before it is merged, so an unusable inner value can't displace a
    // usable one at the top level. The constructor then filters the merged result, which still
    // contains fields such as `message`. An id in the body takes precedence over the one passed
    // in.
    return new ApiError(
      status,
      nonEmptyText(content.message) ?? fallbackMessage,
      readDetails(content.fields),
      nonEmptyText(content.code) ?? fallbackCode(status),
      {
        retryable: typeof content.retryable === 'boolean' ? content.retryable : undefined,
        meta: { ...content, ...allowedMeta(content.meta) },
        requestId: safeRequestId(content.request_id) ?? safeRequestId(content.requestId) ?? requestId,
      },
    );
  }

  const details = readDetails(content);
  if (details) {
    return new ApiError(status, 'The request contains invalid fields.', details, 'VALIDATION_ERROR', { requestId });
  }

  // `content` equals `body` if there was no `detail`. A bare text, which might be a proxy's error
  // page, is therefore not used as the message.
  const detailText = content === body ? null : nonEmptyText(content);
  return new ApiError(status, detailText ?? fallbackMessage, null, fallbackCode(status), { requestId });
}

function readDetails(value: unknown): ApiErrorDetail[] | null {
  if (!Array.isArray(value)) return null;
  const details = value.filter(isRecord).map(readDetail);
  // Null instead of an empty list lets the caller go on to the fallback message and code.
  return details.length > 0 ? details : null;
}

function readDetail(record: Record<string, unknown>): ApiErrorDetail {
  const { field, code, message, type, loc, msg } = record;
  // Spreading false adds nothing, so a property of the wrong type is absent rather than undefined.
  return {
    ...(typeof field === 'string' && { field }),
    ...(typeof code === 'string' && { code }),
    ...(typeof message === 'string' && { message }),
    ...(typeof type === 'string' && { type }),
    ...(Array.isArray(loc) && { loc: loc.filter((item) => typeof item === 'string' || typeof item === 'number') }),
    ...(typeof msg === 'string' && { msg }),
  };
}

function allowedMeta(value: unknown): ApiErrorMeta {
  const meta: Record<string, JsonValue> = {};
  for (const key of META_KEYS) {
    // Each key has its own `try`, so a value that overflows the stack or throws when read costs
    // only that key.
    try {
      const allowed = isRecord(value) ? toJsonValue(value[key]) : undefined;
      if (allowed !== undefined) meta[key] = allowed;
    } catch {
      // Drops a value that is nested too deeply to read, and keeps the rest of the error.
    }
  }
  return meta;
}

/** Returns a copy of a JSON value; undefined if it isn't JSON. Leaves out members of an object that aren't JSON. */
function toJsonValue(value: unknown): JsonValue | undefined {
  if (value === null || typeof value === 'boolean' || typeof value === 'string') return value;
  // NaN and the infinities have no JSON form.
  if (typeof value === 'number') return Number.isFinite(value) ? value : undefined;
  if (Array.isArray(value)) {
    const items = value.map(toJsonValue);
    // One unusable item rejects the whole list, since leaving it out would shift the positions of
    // those after it.
    return items.includes(undefined) ? undefined : (items as JsonValue[]);
  }
  if (!isRecord(value)) return undefined;
  const members = Object.entries(value).map(([key, member]) => [key, toJsonValue(member)] as const);
  // Unlike a list, an object keeps its other members: { step: 2, odd: Infinity } becomes { step: 2
  // }.
  return Object.fromEntries(members.filter((member): member is [string, JsonValue] => member[1] !== undefined));
}

function nonEmptyText(value: unknown): string | null {
  return typeof value === 'string' && value !== '' ? value : null;
}

function fallbackCode(status: number): string {
  return CODE_BY_STATUS[status] ?? (status >= 500 ? 'INTERNAL_SERVER_ERROR' : 'BAD_REQUEST');
}

function transportMessage(kind: TransportErrorKind): string {
  switch (kind) {
    case 'offline':
      return 'The device is offline.';
    case 'timeout':
      return 'The request timed out.';
    case 'aborted':
      return 'The request was cancelled.';
    // Covers "network".
    default:
      return 'The network request failed.';
  }
}
