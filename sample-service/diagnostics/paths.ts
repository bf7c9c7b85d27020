import { listOf, oneOf, optional, type ReadBy, record, text, uuid, wholeNumber } from '../fields';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';

const token = (max: number) => text({ max, pattern: /^[A-Za-z0-9_.:-]+$/ });

const sourceLocation =
  /^([A-Za-z][A-Za-z0-9]{0,60}-[A-Za-z0-9_-]{6,16}\.js|index\.android\.bundle|index\.ios\.bundle|main\.jsbundle):\d{1,7}:\d{1,7}$/;

/** Only short tokens and bounded numbers, so that no field can contain text written by a user. */
const diagnosticEvent = record({
  event_id: uuid,
  platform: oneOf('android', 'ios_pwa', 'web'),
  component: token(80),
  operation: token(80),
  stage: token(80),
  error_code: oneOf('API_REQUEST_FAILED', 'CLIENT_RENDER_ERROR', 'CLIENT_RUNTIME_ERROR', 'CLIENT_UNHANDLED_REJECTION'),
  request_id: optional(token(128)),
  version: optional(token(64)),
  build: optional(token(64)),
  duration_ms: optional(wholeNumber({ min: 0, max: 86_400_000 })),
  http_status: optional(wholeNumber({ min: 100, max: 599 })),
  os_version: optional(token(40)),
  exception_type: optional(
    oneOf(
      'Error',
      'TypeError',
      'ReferenceError',
      'RangeError',
      'SyntaxError',
      'URIError',
      'EvalError',
      'AggregateError',
      'InvariantViolation',
    ),
  ),
  source_location: optional(text({ pattern: sourceLocation })),
});

const batch = record({ events: listOf(diagnosticEvent, { min: 1, max: 10 }) });

export const openDiagnostics = (): ReadBy<typeof diagnosticEvent>[] => [];

export const diagnosticsPaths: Subject = (context) => {
  const received = context.shared(openDiagnostics);

  // Needs no sign-in, so that failures before it are reported too.
  context.api.post('/diagnostics/client', async (c) => {
    received.push(...(await readBody(c, batch)).events);
    return c.body(null, 204);
  });

  context.sample.get('/diagnostics', (c) => c.json({ events: received }));
};
