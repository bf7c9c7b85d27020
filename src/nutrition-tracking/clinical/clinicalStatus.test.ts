import { supplementSafetyPresentation } from './clinicalStatus';

test.each([
  ['checked', { hard_blocks: [] }, false],
  ['blocked', { hard_blocks: [{ code: 'UPPER_LIMIT' }] }, true],
  ['never checked', undefined, true],
  ['half checked', {}, true],
])('an order that was %s', (_, safety, blocked) => {
  expect(supplementSafetyPresentation(safety as { hard_blocks: unknown[] }).blocked).toBe(blocked);
});
