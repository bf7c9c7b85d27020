/*
 * Sends the app's JSON requests, downloads and uploads to one configured backend. The three public
 * methods choose a payload, a deadline and a reader, then share `call`, which runs `exchangeWith`
 * and the reader under one deadline. `exchangeWith` adds headers, logs the outcome and turns an
 * error status into an `ApiError`. Each transport keeps its own idempotency keys, which outlive a
 * single request: they are reused while a plan generation may still have succeeded, and dropped
 * after a final response, a profile change or an auth request.
 */
import { ApiError, parseApiErrorPayload, TransportError } from '@/core/errors/apiError';
import { failureKind } from '@/core/errors/failureKind';
import { resolveBackendResourceUrl } from '../backendUrl';
import { diagnosticWorkflow } from '../diagnostics/diagnosticWorkflow';
import { CORRELATION_ID_HEADER, createCorrelationId, mobileLogger, type MobileTelemetryLogger } from '../telemetry';
import { withinDeadline } from './deadline';
import { type DownloadedFile, readDownloadedFile } from './downloadedFile';
import { createGenerationRequestKeys, IDEMPOTENCY_KEY_HEADER, savesProfile } from './generationRequestKeys';
import { encodeMultipart, type MultipartPart } from './multipart';
import { send } from './send';
import { requireWholeBody } from './wholeBody';

export type RequestOptions = {
  /** Relative to the API base URL, query included. */
  path: string;
  method?: string;
  /** Sent as JSON. */
  body?: unknown;
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /** For plan generations: the ID of the newest plan on the page. A new ID leads to a new idempotency key. */
  knownPlans?: string;
};

/**
 * The body is built from `parts` alone; a `body` given here isn't sent.
 */
export type UploadOptions = RequestOptions & { parts: readonly MultipartPart[] };

/** Resolves with the parsed JSON, or undefined for a response without content. */
export type SessionRequest = (options: RequestOptions) => Promise<unknown>;
export type SessionDownload = (options: RequestOptions) => Promise<DownloadedFile>;
export type SessionUpload = (options: UploadOptions) => Promise<unknown>;

export type NativeTransport = { request: SessionRequest; download: SessionDownload; upload: SessionUpload };

export type NativeTransportOptions = {
  apiBaseUrl: string;
  /** Sent as the `Origin` header on a phone. A browser sets that header itself and ignores ours. */
  trustedOrigin: string | null;
  fetchImpl?: (url: string, init: RequestInit) => Promise<Response>;
  logger?: Pick<MobileTelemetryLogger, 'captureMessage' | 'captureException'>;
  correlationIdFactory?: () => string;
  /**
   * Asked only when a failure has to be classified.
   */
  networkStateProvider?: () => string;
};

type Payload = { body: RequestInit['body']; contentType: string };

type Exchange = Payload & {
  operation: keyof NativeTransport;
  path: string;
  method: string;
  headers: Record<string, string> | undefined;
  requestId: string;
  knownPlans: string | undefined;
};

/**
 * Keeps responses and cookies off the device, where the next user would find them. Phones ignore `cache`, so
 * `requestHeaders` also sends `Cache-Control`.
 */
const LEAVES_NO_TRACE = { cache: 'no-store', credentials: 'omit' } as const;

const SHORT_DEADLINE = 30_000;
const LONG_DEADLINE = 180_000;
const SIGN_IN_PATHS = '/api/v1/auth/';
const PROFILE_STATUS_PATH = '/api/v1/profile/status';
const DIAGNOSTICS_PATH = '/api/v1/diagnostics/client';

export function createNativeTransport({
  apiBaseUrl,
  trustedOrigin,
  fetchImpl = send,
  logger = mobileLogger,
  correlationIdFactory = createCorrelationId,
  networkStateProvider = () => 'unknown',
}: NativeTransportOptions): NativeTransport {
  // Lives as long as the transport, so a retry must go through the same instance to reuse its key.
  const generationKeys = createGenerationRequestKeys();

  async function call<Result>(
    operation: keyof NativeTransport,
    { path, method = 'GET', headers, signal: cancellation, knownPlans }: RequestOptions,
    payload: Payload,
    deadline: number,
    read: (response: Response, method: string) => Promise<Result>,
  ): Promise<Result> {
    // One ID per call links the request header, the log entries and any `TransportError`.
    const requestId = correlationIdFactory();
    // Reading the body happens inside the deadline too, so a response that stalls halfway still
    // times out.
    return withinDeadline({ deadline, cancellation, requestId }, async (signal) => {
      const exchange = { ...payload, operation, path, method, headers, requestId, knownPlans };
      const { response, key } = await exchangeWith(exchange, signal);
      try {
        const result = await read(response, method);
        // Keeps the idempotency key until the whole body has arrived: if the connection breaks, the retry needs it.
        generationKeys.completed(path, response.status, key);
        return result;
      } catch (failure) {
        // A complete response that isn't JSON stays a `SyntaxError`; a dropped connection becomes a `TransportError`.
        throw failure instanceof SyntaxError ? failure : withKind(failure, requestId);
      }
    });
  }

  /** Resolves with a successful response whose body is still unread, and the idempotency key of the request. */
  async function exchangeWith(exchange: Exchange, signal: AbortSignal) {
    const { operation, path, method, body, requestId } = exchange;
    const isLogged = !path.startsWith(DIAGNOSTICS_PATH);
    const startedAt = Date.now();
    let status: number | null = null;
    // A function, so that each log entry gets the duration and status of its own moment. The
    // status stays null if no response arrived.
    const logContext = () => ({
      correlation_id: requestId,
      duration_ms: Date.now() - startedAt,
      http_status: status,
      method,
    });

    // Happens before sending, so the keys are gone even if this request fails: a save whose
    // response was lost may still have changed the profile.
    if (path.startsWith(SIGN_IN_PATHS) || savesProfile(path, method)) generationKeys.clear();
    const headers = generationKeys.headers(path, method, requestHeaders(exchange), exchange.knownPlans);
    // Null for requests without a key. That matches no kept key, so such a request can't drop one.
    const key = headers.get(IDEMPOTENCY_KEY_HEADER);
    try {
      const response = await fetchImpl(requestUrl(path), { ...LEAVES_NO_TRACE, method, headers, body, signal });
      status = response.status;
      if (!response.ok) {
        // The status alone decides, before the error body is read: a 422 drops the key, while a
        // 503 keeps it for the retry.
        generationKeys.completed(path, status, key);
        // Thrown inside the `try`, so that error statuses are logged by the same `catch` as
        // connection failures.
        throw await readApiError(response);
      }
      // The body is still unread here, so the logged duration ends with the arrival of the
      // headers.
      if (isLogged) logger.captureMessage('native_request_completed', 'info', { ...logContext(), operation });
      return { response, key };
    } catch (failure) {
      if (isLogged) {
        logger.captureException('native_request_failed', failure, {
          ...logContext(),
          component: 'NativeTransport',
          error_code: 'API_REQUEST_FAILED',
          operation: diagnosticWorkflow(path, operation),
          stage: 'failed',
        });
      }
      throw withKind(failure, requestId);
    }
  }

  function requestHeaders({ headers: given, contentType, requestId }: Exchange): Headers {
    const headers = new Headers(given);
    const defaults = {
      Origin: trustedOrigin,
      'Content-Type': contentType,
      'Cache-Control': 'no-store',
      [CORRELATION_ID_HEADER]: requestId,
    };
    for (const [name, value] of Object.entries(defaults)) {
      // `has` ignores case, so a caller's `content-type` wins over the default. Without a trusted
      // origin, no `Origin` is set.
      if (value !== null && !headers.has(name)) headers.set(name, value);
    }
    return headers;
  }

  function requestUrl(path: string): string {
    // Refuses even the backend's own absolute URL. A path like //other.example/api passes this
    // test and is left to `resolveBackendResourceUrl`.
    if (/^https?:\/\//i.test(path)) {
      throw new Error('Native API request paths must be relative to the configured backend');
    }
    return resolveBackendResourceUrl(path, apiBaseUrl);
  }

  function withKind(failure: unknown, requestId: string): unknown {
    // Errors that already have their final type pass through unchanged, so a status or kind isn't
    // overwritten.
    if (!(failure instanceof Error) || failure instanceof ApiError || failure instanceof TransportError) return failure;
    const kind = failureKind(failure, networkStateProvider());
    return kind ? new TransportError(kind, requestId) : failure;
  }

  return {
    // `async` turns an error thrown while building the payload, such as a circular `body`, into a
    // rejection. The same holds for the other two methods.
    request: async (options) =>
      call('request', options, jsonPayload(options.body), requestDeadline(options.path), readJson),
    download: async (options) =>
      call('download', options, jsonPayload(options.body), LONG_DEADLINE, readDownloadedFile),
    upload: async (options) => call('upload', options, encodeMultipart(options.parts), LONG_DEADLINE, readJson),
  };
}

function jsonPayload(body: unknown): Payload {
  // Without a `body`, `JSON.stringify` returns undefined, so nothing is sent as content.
  return { body: JSON.stringify(body), contentType: 'application/json' };
}

function requestDeadline(path: string): number {
  // Drops the query first, so /api/v1/profile/status?fresh=1 still gets 30 seconds, while
  // /api/v1/profile/status/log gets 180.
  const resource = path.replace(/[?#].*$/s, '');
  return resource.startsWith(SIGN_IN_PATHS) || resource === PROFILE_STATUS_PATH ? SHORT_DEADLINE : LONG_DEADLINE;
}

async function readJson(response: Response, method: string): Promise<unknown> {
  if (response.status === 204) return undefined;
  const text = await response.text();
  try {
    return JSON.parse(text);
  } catch (failure) {
    // Must come before the check for an empty body, or a write whose response was cut off would
    // pass as a success.
    requireWholeBody(response, new TextEncoder().encode(text));
    // A write may succeed with an empty body. Callers that need the response check it.
    if (text === '' && method !== 'GET') return undefined;
    throw failure;
  }
}

async function readApiError(response: Response): Promise<ApiError> {
  const requestId = response.headers.get(CORRELATION_ID_HEADER);
  // An HTML page or a broken connection gives null here, so the caller still learns the status.
  const body = await response.json().catch(() => null);
  return parseApiErrorPayload(response.status, body, { requestId });
}
