import { createCorrelationId, safeRequestId } from '@/core/errors/apiError';
import { isWebUrl, parseUrl } from './backendUrl';
import { safeClientException } from './diagnostics/safeClientException';

export { CORRELATION_ID_HEADER, createCorrelationId } from '@/core/errors/apiError';

type TelemetryLevel = 'info' | 'error';
type TelemetryContext = Record<string, string | number | boolean | null>;

export type TelemetryAdapter = {
  captureMessage(event: string, level: TelemetryLevel, context: TelemetryContext): void;
  captureException(error: Error, context: TelemetryContext): void;
};

type DiagnosticReporter = (record: Record<string, unknown>) => void;

const REDACTED = '[REDACTED]';

const CONTEXT_KEYS = new Set([
  'app_version',
  'attempt',
  'build_number',
  'cache_hit',
  'component',
  'correlation_id',
  'duration_ms',
  'error_code',
  'error_type',
  'event',
  'http_status',
  'is_online',
  'method',
  'operation',
  'outcome',
  'permission_status',
  'platform',
  'release',
  'retryable',
  'route_kind',
  'screen',
  'stage',
  'status',
  'success',
  'type',
]);

const DEVELOPMENT_KEYS = new Set([
  'api_base_url',
  'environment',
  'error_type',
  'is_online',
  'message',
  'network_type',
  'operation',
  'role',
  'route_kind',
  'status',
  'target',
]);

const SENSITIVE_KEY =
  /token|authorization|cookie|password|secret|api[_-]?key|email|phone|user[_-]?id|image|photo|body|lab|medical|diagnos|symptom|medication|supplement|document|filename|uri|address|latitude|longitude|date[_-]?of[_-]?birth|dob|full[_-]?name|display[_-]?name/i;

// The URL pattern must come before the e-mail pattern, which could match a part of a URL.
const TEXT_REDACTIONS: readonly [pattern: RegExp, replacement: (match: string, group?: string) => string][] = [
  [/\bBearer\s+\S+/gi, () => `Bearer ${REDACTED}`],
  [/\bCookie\s*=\s*\S+/gi, () => `Cookie=${REDACTED}`],
  [/\b(?:https?|file|content):\/\/\S+/gi, () => REDACTED],
  [
    /\b(email|phone_number|phone|user[_-]?id|(?:access|refresh|id|device|fcm)[_-]?token|token|password|secret|api[_-]?key)\s*=\s*\S+/gi,
    (_, name) => `${name}=${REDACTED}`,
  ],
  // Redacts e-mail addresses. The part from the `@` on is optional, because requiring it would be slow on long words.
  [
    /[\w.!#$%&'*+/=?^{|}~`-]+(@\w(?:[\w-]{0,61}\w)?(?:\.\w(?:[\w-]{0,61}\w)?)+)?/g,
    (word, domain) => (domain ? REDACTED : word),
  ],
  [/\b\+?\d[\d\s().-]{7,}\d\b/g, () => REDACTED],
  [/\beyJ[\w-]+\.[\w-]+\.[\w-]+\b/g, () => REDACTED],
];

let diagnosticReporter: DiagnosticReporter | null = null;

/** Never throws. Passes on only redacted fields, never the error itself. */
export class MobileTelemetryLogger {
  constructor(
    private adapter: TelemetryAdapter | null = null,
    private readonly correlationIdFactory: () => string = createCorrelationId,
  ) {}

  setAdapter(adapter: TelemetryAdapter | null): void {
    this.adapter = adapter;
  }

  captureMessage(event: string, level: TelemetryLevel, context: Record<string, unknown> = {}): void {
    const { adapter } = this;
    if (!adapter) return;
    quietly(() => adapter.captureMessage(event, level, this.safeContext({ ...context, event })));
  }

  captureException(event: string, error: unknown, context: Record<string, unknown> = {}): void {
    quietly(() => {
      const safeContext = this.safeContext({ ...context, error_type: errorType(error), event });
      quietly(() => this.adapter?.captureException(new Error('Korvanta mobile telemetry exception'), safeContext));
      diagnosticReporter?.({ ...safeContext, ...safeClientException(error) });
    });
  }

  private safeContext(context: Record<string, unknown>): TelemetryContext {
    const safe: TelemetryContext = {};
    for (const [key, value] of Object.entries(context)) {
      if (!CONTEXT_KEYS.has(key)) continue;
      const safeValue = safeContextValue(value);
      if (safeValue !== null || value === null) safe[key] = safeValue;
    }
    // A valid correlation ID isn't redacted, though its digits may look like a phone number.
    safe.correlation_id = safeRequestId(context.correlation_id) ?? this.correlationIdFactory();
    return safe;
  }
}

export const mobileLogger = new MobileTelemetryLogger();

export function configureMobileTelemetry(adapter: TelemetryAdapter | null): void {
  mobileLogger.setAdapter(adapter);
}

/** Sets the callback that receives each captured exception, reduced to its safe fields. */
export function configureMobileDiagnosticReporter(reporter: DiagnosticReporter | null): void {
  diagnosticReporter = reporter;
}

export function redactLogMessage(text: string): string {
  return TEXT_REDACTIONS.reduce((redacted, [pattern, replacement]) => redacted.replace(pattern, replacement), text);
}

/** Returns a copy without personal data: strings are redacted by pattern, properties also by key. */
export function redactLogData(value: unknown): unknown {
  return redactWithin(value, []);
}

/** Logs to the console during development; does nothing in release builds and tests. */
export function logDevelopmentDiagnostic(
  event: string,
  level: TelemetryLevel,
  context: Record<string, unknown> = {},
): void {
  if (!__DEV__ || process.env.NODE_ENV === 'test') return;
  const shown = Object.entries(context)
    .filter(([key]) => DEVELOPMENT_KEYS.has(key))
    .map(([key, value]) => [key, key === 'api_base_url' ? safeDiagnosticUrl(value) : safeContextValue(value)]);
  console[level](`[korvanta] ${event}`, Object.fromEntries(shown));
}

function redactWithin(value: unknown, ancestors: readonly object[]): unknown {
  if (typeof value === 'string') return redactLogMessage(value);
  if (typeof value !== 'object' || value === null) return value;
  if (ancestors.includes(value)) return REDACTED;
  const path = [...ancestors, value];
  if (Array.isArray(value)) return value.map((item) => redactWithin(item, path));
  return Object.fromEntries(
    Object.entries(value).map(([key, member]) => [
      key,
      SENSITIVE_KEY.test(key) ? REDACTED : redactWithin(member, path),
    ]),
  );
}

function safeContextValue(value: unknown): string | number | boolean | null {
  if (typeof value === 'string') return redactLogMessage(value);
  if (typeof value === 'boolean') return value;
  return typeof value === 'number' && Number.isFinite(value) ? value : null;
}

/** Keeps only the scheme, host, port and path of a web URL: the rest could contain a name, a password or a token. */
export function safeDiagnosticUrl(value: unknown): string | null {
  const url = typeof value === 'string' ? parseUrl(value) : null;
  return url && isWebUrl(url) ? `${url.protocol}//${url.host}${url.pathname.replace(/\/$/, '')}` : null;
}

export function errorType(error: unknown): string {
  return error instanceof Error && /^[\w$.-]+$/.test(error.name) ? error.name : typeof error;
}

function quietly(task: () => void): void {
  try {
    task();
  } catch {
    // A logging failure must not break the code that logs.
  }
}
