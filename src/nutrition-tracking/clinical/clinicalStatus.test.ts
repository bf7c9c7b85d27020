import { supplementSafetyPresentation } from './clinicalStatus';

test.each([
  ['without hard blocks is not blocked', { hard_blocks: [] }, false],
  ['with a hard block is blocked', { hard_blocks: [{ code: 'UPPER_LIMIT' }] }, true],
  ['without a safety check is blocked', undefined, true],
  ['with an incomplete safety check is blocked', {}, true],
])('a supplement order %s', (_, safety, blocked) => {
  expect(supplementSafetyPresentation(safety as { hard_blocks: unknown[] }).blocked).toBe(blocked);
});
