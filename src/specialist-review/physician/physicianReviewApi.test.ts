/*
 * Takes one case through the physician client against the sample service, from claim to approval,
 * then checks the status rules and the note check on their own. The first test is one sequence
 * whose steps depend on each other: every plan edit resolves to a plan with a new id, and the next
 * call has to use it. Refused calls sit between the successful ones to show that the case can
 * still be worked on afterwards.
 */
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { createPhysicianNutritionReviewApi, type SupplementOrderInput } from './physicianReviewApi';
import {
  hasRequiredPhysicianDecisionNotes,
  isPhysicianPlanReadOnly,
  physicianReviewStatusLabel,
  samePhysicianPlanRevision,
} from './physicianReviewRules';

test('a physician can claim a case, edit its plan, order a supplement and approve the plan', async () => {
  const service = createSampleService({ log: () => {} });
  const desk = createPhysicianNutritionReviewApi((await signInWithApp(service.fetch, 'physician')).request);
  expect(await desk.getAccess()).toEqual({ authorized: true });
  const [waiting] = await desk.list('pending');
  await desk.claim(waiting!.review_id);
  expect((await desk.list('claimed')).map(({ review_id }) => review_id)).toContain(waiting!.review_id);

  const plan = await desk.getPlan(waiting!.plan_id);
  expect((await desk.getMedicalContext(plan.id)).conditions.length).toBeGreaterThan(0);
  const meal = plan.days[0]!.meals[1]!;
  const [food] = meal.foods;
  // The plan's id is passed twice, as the plan to change and as the revision the physician expects
  // it to have.
  const weighed = await desk.adjustFoodQuantity(plan.id, plan.id, meal.id, food!.food_id!, 55);
  expect(weighed.days[0]!.meals[1]!.foods[0]!.grams).toBe(55);
  expect(samePhysicianPlanRevision(plan, weighed)).toBe(false);
  // `plan.id` is the id from before the weight change, so this removal is refused. The meal is
  // still there for the next call, which succeeds with `weighed.id`.
  await expect(desk.removeMeal(plan.id, plan.id, meal.id)).rejects.toMatchObject({ code: 'STALE_PLAN_REVISION' });
  const shorter = await desk.removeMeal(weighed.id, weighed.id, meal.id);

  const [supplement] = await desk.listSupplementCatalogue();
  const order: SupplementOrderInput = {
    supplement_id: supplement!.id,
    dose_amount: 1,
    dose_unit: 'قرص',
    daily_units: 1,
    frequency: 'روزی یک‌بار',
    duration_days: 30,
    instructions: 'با غذا',
    rationale: 'کمبود',
    rationale_user_visible: true,
    linked_gap_codes: [],
    linked_lab_document_ids: [],
  };
  await desk.createSupplementOrder(shorter.id, order);
  // The same order with 90 daily units instead of 1 is refused for its amount.
  await expect(desk.createSupplementOrder(shorter.id, { ...order, daily_units: 90 })).rejects.toMatchObject({
    code: 'SUPPLEMENT_UPPER_LIMIT_HARD_BLOCK',
  });
  const [ordered] = await desk.listSupplementOrders(shorter.id);
  await desk.transitionSupplementOrder(ordered!.id, 'active');
  // A rejection needs a note. The failed attempt leaves the case open, so the approval below still
  // goes through, and that one needs no note.
  await expect(desk.action(shorter.id, shorter.id, 'reject', null)).rejects.toMatchObject({
    code: 'REVIEW_NOTES_REQUIRED',
  });
  expect((await desk.action(shorter.id, shorter.id, 'approve', null)).review_status).toBe('approved');
});

// `in_review` is an open status, so its row is read-only just because it is offline. `new` is in
// neither table of the rules and shows the fallbacks: editable, with the general label.
test.each([
  ['approved', false, true, 'تأییدشده'],
  ['in_review', true, true, 'در حال بررسی'],
  ['changes_requested', false, false, 'نیازمند اصلاح'],
  ['new', false, false, 'نیازمند بررسی'],
])('a case that is %s (offline: %s) has read-only %s and the label «%s»', (status, isOffline, isReadOnly, label) => {
  expect([isPhysicianPlanReadOnly(status, isOffline), physicianReviewStatusLabel(status)]).toEqual([isReadOnly, label]);
});

test('a blank note does not count as a reason', () => {
  expect([' \n', ' نمک '].map(hasRequiredPhysicianDecisionNotes)).toEqual([false, true]);
});
