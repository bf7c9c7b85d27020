/*
 * Turns failures into diagnostic events and hands them to one queue held by the module. Nothing is
 * reported until `configureMobileClientDiagnostics` has supplied an upload function. Uncaught
 * errors and rejections take the same way as other failures, through
 * `reportMobileClientDiagnostic`. Its input may hold values of any type: `eventFields` replaces or
 * omits unusable ones, and an event that still fails validation is dropped silently.
 */
import { applicationVersion, buildNumber, systemVersion } from '@/platform/device';
import { subscribeToUncaughtFailures } from '@/platform/uncaughtFailures';
import {
  createClientDiagnosticEvent,
  isTokenUpTo,
  type ClientDiagnosticErrorCode,
  type ClientDiagnosticEvent,
} from './clientDiagnosticEvent';
import { ClientDiagnosticsQueue } from './ClientDiagnosticsQueue';
import { safeClientException } from './safeClientException';

/** Callers may pass more properties, but only these are reported. */
type ClientDiagnosticInput = {
  component?: unknown;
  operation?: unknown;
  stage?: unknown;
  exception_type?: unknown;
  source_location?: unknown;
  correlation_id?: unknown;
  duration_ms?: unknown;
  http_status?: unknown;
};

let queue: ClientDiagnosticsQueue | null = null;
/**
 * A counter rather than a flag, since an upload of a replaced queue may still be running when the
 * new queue starts its own.
 */
let uploadsInFlight = 0;

/** Replaces the queue with an empty one that sends its batches through `upload`. */
export function configureMobileClientDiagnostics(upload: (events: ClientDiagnosticEvent[]) => Promise<unknown>): void {
  queue?.clear();
  queue = new ClientDiagnosticsQueue({
    send: async ({ events }) => {
      uploadsInFlight += 1;
      // The count must go down after a failure too, or nothing would be reported again. The
      // rejection passes on to the queue, which needs it to schedule a retry.
      try {
        await upload(events);
      } finally {
        uploadsInFlight -= 1;
      }
    },
  });
}

export function reportMobileClientDiagnostic(
  input: ClientDiagnosticInput,
  errorCode: ClientDiagnosticErrorCode = 'API_REQUEST_FAILED',
): void {
  // Reports nothing while reports are being sent: the failure may come from that very request.
  if (!queue || uploadsInFlight > 0) return;
  try {
    const event = createClientDiagnosticEvent(eventFields(input, errorCode));
    if (event) queue.enqueue(event);
  } catch {
    // A failed report must not break the app.
  }
}

export async function flushMobileClientDiagnostics(): Promise<void> {
  await queue?.flush();
}

/**
 * The queue itself stays in place, so later reports are still accepted.
 */
export function clearMobileClientDiagnostics(): void {
  queue?.clear();
}

/** Reports uncaught errors and unhandled rejections until the returned function is called. */
export function installMobileRuntimeDiagnostics(): () => void {
  return subscribeToUncaughtFailures({
    onError: (error, isFatal) =>
      reportUncaught(error, 'global_error', isFatal ? 'fatal' : 'unhandled', 'CLIENT_RUNTIME_ERROR'),
    onRejection: (reason) => reportUncaught(reason, 'promise_rejection', 'unhandled', 'CLIENT_UNHANDLED_REJECTION'),
  });
}

/**
 * A thrown value that isn't an Error adds no fields, so the report then holds little more than the
 * operation and stage.
 */
function reportUncaught(thrown: unknown, operation: string, stage: string, errorCode: ClientDiagnosticErrorCode): void {
  reportMobileClientDiagnostic(
    { component: 'AppRuntime', operation, stage, ...safeClientException(thrown) },
    errorCode,
  );
}

/**
 * Component, operation and stage are required and get a default, while unusable optional values
 * are mostly omitted: a status of 0 disappears. Exception type and location are only checked to be
 * strings here, so an unlisted type makes validation refuse the whole event.
 */
function eventFields(input: ClientDiagnosticInput, errorCode: ClientDiagnosticErrorCode): Record<string, unknown> {
  const { duration_ms: duration, http_status: status } = input;
  const fields = {
    platform: 'android',
    component: safeToken(input.component, 80) ?? 'NativeTransport',
    operation: safeToken(input.operation, 80) ?? 'request',
    stage: safeToken(input.stage, 80) ?? 'failed',
    error_code: errorCode,
    exception_type: typeof input.exception_type === 'string' ? input.exception_type : undefined,
    source_location: typeof input.source_location === 'string' ? input.source_location : undefined,
    request_id: safeToken(input.correlation_id, 128),
    version: safeToken(applicationVersion, 64),
    build: safeToken(buildNumber, 64),
    os_version: safeToken(systemVersion, 40),
    duration_ms: Number.isFinite(duration) ? duration : undefined,
    http_status: Number.isInteger(status) && Number(status) >= 100 ? status : undefined,
  };
  // Validation refuses a key whose value is undefined, so such keys have to go.
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));
}

/**
 * Numbers become text, so 12 gives '12'. Text that is too long or has other characters is refused
 * as a whole, not shortened.
 */
function safeToken(value: unknown, length: number): string | undefined {
  const text = typeof value === 'number' ? String(value) : value;
  return isTokenUpTo(length)(text) ? text : undefined;
}
