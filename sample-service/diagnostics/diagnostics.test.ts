/*
 * Sends an event whose only field is a stage with spaces, and expects a 422 that names it and the
 * five required fields left out.
 */
import { expectRefusals } from '../testing/openTestService';

test('diagnostic events with free text or missing fields are refused', () =>
  expectRefusals([
    {
      path: '/api/v1/diagnostics/client',
      body: { events: [{ stage: 'what I typed' }] },
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: [
        'events.0.event_id',
        'events.0.platform',
        'events.0.component',
        'events.0.operation',
        'events.0.stage',
        'events.0.error_code',
      ],
    },
  ]));
