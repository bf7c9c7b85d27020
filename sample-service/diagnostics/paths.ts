/*
 * Collects diagnostic events from clients and lists them again. The POST route validates a batch
 * and appends its events to an array shared through the context, and the sample route returns that
 * same array. Events stay in order of arrival.
 */
import { z } from 'zod';
import { text, uuid } from '../fields';
import { readBody } from '../requests';
import { type Subject } from '../serviceContext';

const token = (max: number) => text({ max }).regex(/^[A-Za-z0-9_.:-]+$/);

/**
 * Matches a bundle's file name with two numbers after it, such as index.android.bundle:1:52034 or
 * main-Ab12Cd34.js:10:5. The pattern is anchored at both ends, so a name with a directory or host
 * before it fails.
 */
const sourceLocation =
  /^([A-Za-z][A-Za-z0-9]{0,60}-[A-Za-z0-9_-]{6,16}\.js|index\.android\.bundle|index\.ios\.bundle|main\.jsbundle):\d{1,7}:\d{1,7}$/;

/** Only short tokens and bounded numbers, so that no field can contain text written by a user. */
const diagnosticEvent = z.strictObject({
  event_id: uuid,
  platform: z.enum(['android', 'ios_pwa', 'web']),
  component: token(80),
  operation: token(80),
  stage: token(80),
  error_code: z.enum([
    'API_REQUEST_FAILED',
    'CLIENT_RENDER_ERROR',
    'CLIENT_RUNTIME_ERROR',
    'CLIENT_UNHANDLED_REJECTION',
  ]),
  request_id: token(128).optional(),
  version: token(64).optional(),
  build: token(64).optional(),
  duration_ms: z.int().min(0).max(86_400_000).optional(),
  http_status: z.int().min(100).max(599).optional(),
  os_version: token(40).optional(),
  exception_type: z
    .enum([
      'Error',
      'TypeError',
      'ReferenceError',
      'RangeError',
      'SyntaxError',
      'URIError',
      'EvalError',
      'AggregateError',
      'InvariantViolation',
    ])
    .optional(),
  source_location: text().regex(sourceLocation).optional(),
});

const batch = z.strictObject({ events: z.array(diagnosticEvent).min(1).max(10) });

export const openDiagnostics = (): z.infer<typeof diagnosticEvent>[] => [];

export const diagnosticsPaths: Subject = (context) => {
  const received = context.shared(openDiagnostics);

  // Needs no sign-in, so that failures before it are reported too.
  context.api.post('/diagnostics/client', async (c) => {
    // The whole batch is validated before anything is added, so one bad event keeps out the others
    // too.
    received.push(...(await readBody(c, batch)).events);
    return c.body(null, 204);
  });

  context.sample.get('/diagnostics', (c) => c.json({ events: received }));
};
