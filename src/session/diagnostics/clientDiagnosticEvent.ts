/*
 * Defines the shape of a diagnostic event and checks it at runtime. Two tables map field names to
 * rules; `isClientDiagnosticEvent` demands the required names and refuses a field that has no rule
 * or fails it. `createClientDiagnosticEvent` adds an ID and runs the same check, so one bad field
 * costs the whole event. The rule builders at the end are function declarations, which lets the
 * tables call them while the module loads.
 */
import { randomUuid } from '@/platform/random';

/**
 * A new code must also go into the `error_code` rule in `REQUIRED`, or events with it are refused
 * at runtime.
 */
export type ClientDiagnosticErrorCode =
  'API_REQUEST_FAILED' | 'CLIENT_RENDER_ERROR' | 'CLIENT_RUNTIME_ERROR' | 'CLIENT_UNHANDLED_REJECTION';

/** All that the app sends about a failure: short codes and numbers, never the user's text. */
export type ClientDiagnosticEvent = {
  event_id: string;
  platform: 'android' | 'ios_pwa' | 'web';
  component: string;
  operation: string;
  stage: string;
  error_code: ClientDiagnosticErrorCode;
  request_id?: string;
  version?: string;
  build?: string;
  duration_ms?: number;
  http_status?: number;
  os_version?: string;
  exception_type?: string;
  source_location?: string;
};

type Rule = (value: unknown) => boolean;

export const CLIENT_EXCEPTION_TYPES: readonly string[] = [
  'Error',
  'TypeError',
  'ReferenceError',
  'RangeError',
  'SyntaxError',
  'URIError',
  'EvalError',
  'AggregateError',
  'InvariantViolation',
];

/** A location in one of the app's own bundles, for example "index.android.bundle:1:2345". */
export const CLIENT_SOURCE_PATTERN =
  /^(?:[A-Za-z][A-Za-z0-9]{0,60}-[\w-]{6,16}\.js|index\.(?:android|ios)\.bundle|main\.jsbundle):\d{1,7}:\d{1,7}$/;

const REQUIRED: Readonly<Record<string, Rule>> = {
  event_id: matches(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i),
  platform: isOneOf(['android', 'ios_pwa', 'web']),
  component: isTokenUpTo(80),
  operation: isTokenUpTo(80),
  stage: isTokenUpTo(80),
  error_code: isOneOf([
    'API_REQUEST_FAILED',
    'CLIENT_RENDER_ERROR',
    'CLIENT_RUNTIME_ERROR',
    'CLIENT_UNHANDLED_REJECTION',
  ]),
};

/**
 * An optional field must be absent rather than undefined, because these rules refuse undefined.
 */
const OPTIONAL: Readonly<Record<string, Rule>> = {
  request_id: isTokenUpTo(128),
  version: isTokenUpTo(64),
  build: isTokenUpTo(64),
  duration_ms: isWholeNumberWithin(0, 86_400_000),
  http_status: isWholeNumberWithin(100, 599),
  os_version: isTokenUpTo(40),
  exception_type: isOneOf(CLIENT_EXCEPTION_TYPES),
  source_location: matches(CLIENT_SOURCE_PATTERN),
};

export function createDiagnosticUuid(): string {
  return randomUuid();
}

/** Returns null if a field is missing, unknown or invalid. */
export function createClientDiagnosticEvent(
  fields: Readonly<Record<string, unknown>>,
  idFactory: () => string = createDiagnosticUuid,
): ClientDiagnosticEvent | null {
  // The new ID comes last, so it replaces an `event_id` given in `fields`.
  const event = { ...fields, event_id: idFactory() };
  return isClientDiagnosticEvent(event) ? event : null;
}

export function isClientDiagnosticEvent(value: unknown): value is ClientDiagnosticEvent {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return false;
  const entries = Object.entries(value);
  // Comparing with true also refuses unknown names, for which the optional call gives undefined.
  return (
    Object.keys(REQUIRED).every((name) => Object.hasOwn(value, name)) &&
    entries.every(([name, field]) => (ruleOf(REQUIRED, name) ?? ruleOf(OPTIONAL, name))?.(field) === true)
  );
}

/**
 * An empty string fails, and so do spaces, line breaks, `@` and `/`, which keeps out sentences,
 * email addresses and paths.
 */
export function isTokenUpTo(length: number): (value: unknown) => value is string {
  return (value): value is string =>
    typeof value === 'string' && value.length <= length && /^[A-Za-z0-9_.:-]+$/.test(value);
}

/**
 * The own-property check keeps a name such as `constructor` from finding a function inherited from
 * `Object.prototype`.
 */
function ruleOf(rules: Readonly<Record<string, Rule>>, name: string): Rule | undefined {
  return Object.hasOwn(rules, name) ? rules[name] : undefined;
}

/**
 * The pattern must not have the `g` flag, with which `test` would remember its position between
 * calls.
 */
function matches(pattern: RegExp): Rule {
  return (value) => typeof value === 'string' && pattern.test(value);
}

function isOneOf(values: readonly unknown[]): Rule {
  return (value) => values.includes(value);
}

/**
 * `Number.isInteger` doesn't convert, so the string '500' is refused. Both limits are included: a
 * status of 599 passes, 600 doesn't.
 */
function isWholeNumberWithin(least: number, most: number): Rule {
  return (value) => Number.isInteger(value) && Number(value) >= least && Number(value) <= most;
}
