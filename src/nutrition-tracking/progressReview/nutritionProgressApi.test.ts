/*
 * Tests the progress-review client on two levels. Stubbed request functions show which replies it
 * refuses and that an incomplete proposal stops before the network. The last test signs in to the
 * sample service and runs the whole cycle of review, confirmation and second review, where each
 * step depends on the state that the previous one left.
 */
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { createNutritionProgressApi } from './nutritionProgressApi';

const valid = { status: 'continue', reason_codes: [], can_confirm: false, start: '2026-12-01', end: '2026-12-24' };

// Each case spoils one field of `valid`. The status `toString` is there because every object
// inherits a property of that name, so a lookup that includes inherited keys would accept it.
test.each([
  ['an unknown status', { status: 'toString' }],
  ['reasons that are not a list', { reason_codes: 'none' }],
  ['no can_confirm', { can_confirm: undefined }],
  ['no start date', { start: null }],
  ['an invalid end date', { end: 'yesterday' }],
])('a review with %s is refused', async (_, change) => {
  const api = createNutritionProgressApi(async () => ({ ...valid, ...change }));
  await expect(api.review()).rejects.toThrow('Invalid progress review response');
});

test('an incomplete proposal is never sent, and an invalid confirmation response is rejected', async () => {
  // The text 'true' is truthy, so this reply fails only because the client compares with the
  // boolean `true`.
  const request = jest.fn(async (): Promise<unknown> => ({ estimate_id: 'estimate', targets_updated: 'true' }));
  const api = createNutritionProgressApi(request);
  const proposal = {
    ...valid,
    status: 'adjustment_available' as const,
    can_confirm: true,
    plan_id: 'p',
    signature: 's',
  };
  for (const part of [{ can_confirm: false }, { plan_id: '' }, { signature: null }]) {
    await expect(api.confirm({ ...proposal, ...part })).rejects.toThrow('No available proposal');
  }
  // Must come before the next line, whose complete proposal does reach `request`.
  expect(request).not.toHaveBeenCalled();
  await expect(api.confirm(proposal)).rejects.toThrow('Invalid confirmation response');
});

test('a confirmed proposal changes the targets once, and a new plan is required afterwards', async () => {
  const { request } = await signInWithApp(createSampleService({ log: () => {} }).fetch, 'both');
  const api = createNutritionProgressApi(request);
  const proposal = await api.review();
  expect(proposal).toMatchObject({ status: 'adjustment_available', can_confirm: true, logged_days: 25 });
  // The refused signature leaves the proposal open: the unchanged one is confirmed next.
  await expect(api.confirm({ ...proposal, signature: 'of last week' })).rejects.toMatchObject({ status: 409 });

  await api.confirm(proposal);
  const estimate = await request({ path: '/api/v1/nutrition/estimates/current' });
  expect(estimate).toMatchObject({ targets: { goal_calories: { preferred: proposal.proposed_calories } } });
  await expect(api.confirm(proposal)).rejects.toMatchObject({ status: 409 });
  expect(await api.review()).toMatchObject({ status: 'new_plan_required', can_confirm: false });
});
