/*
 * Builds the client for the physician's nutrition endpoints on top of a session's request
 * function. Replies to reads are checked and normalised before the screens get them. Plan edits
 * and decisions go through `change`, which sends the revision the physician saw and resolves to
 * the checked plan from the reply. The other writes resolve to the raw reply, so callers that need
 * proof of such a write read the data again.
 */
import { checkedList, checkedRecord } from '@/core/checkedReply';
import { instantIn, recordIn, recordsIn, textIn, textsIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { type ReviewMedicalCondition, type ReviewMedication } from '@/core/profile/reviewProfileSummaryRecords';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import {
  type LabDocument,
  type SupplementCatalogueItem,
  type SupplementOrder,
} from '@/nutrition-tracking/clinical/clinicalRecords';
import { wholePlan } from '@/nutrition-plans/plans/wholePlan';
import { wholeDocument, wholeOrder, wholeSupplement } from '@/nutrition-tracking/clinical/clinicalApi';
import { type SessionRequest } from '@/session/transport/nativeTransport';

/**
 * `string & {}` also accepts statuses the app doesn't know, while editors still suggest the listed
 * ones. Code that reads a status therefore needs a fallback, as `physicianReviewStatusLabel` has.
 */
export type PhysicianReviewStatus =
  | 'pending'
  | 'in_review'
  | 'awaiting_lab_information'
  | 'changes_requested'
  | 'approved'
  | 'rejected'
  | 'invalidated_by_revision'
  | (string & {});

/**
 * Sent unchanged as the `view` parameter of the queue request. The desk uses `pending` for waiting
 * cases and `claimed` for the physician's own.
 */
export type PhysicianQueueView = 'pending' | 'claimed' | 'approved';
export type PhysicianDecision = 'approve' | 'request_changes' | 'reject';

export type NutritionReviewQueueItem = {
  review_id: string;
  /** Each edit of the plan changes this id. */
  plan_id: string;
  member_display_name: string | null;
  status: PhysicianReviewStatus;
  overdue: boolean;
  requested_at: string | null;
  reviewed_at: string | null;
};

export type PhysicianMedicalContext = {
  safety_outcome: string;
  flags: Record<string, boolean>;
  conditions: ReviewMedicalCondition[];
  medications: ReviewMedication[];
  physician_dietary_restrictions: string | null;
  other_relevant_condition: string | null;
  safety_reason_codes: string[];
};

export type PhysicianFoodOption = { id: string; name_fa: string };

/**
 * The types of the last three fields allow one value each: `true` and two empty lists.
 * `supplementPayload` fills them in, so a draft has no fields for them.
 */
export type SupplementOrderInput = {
  supplement_id: string;
  dose_amount: number;
  dose_unit: string;
  daily_units: number;
  frequency: string;
  duration_days: number;
  instructions: string;
  rationale: string;
  rationale_user_visible: true;
  linked_gap_codes: never[];
  linked_lab_document_ids: never[];
};

const NUTRITION = '/api/v1/nutrition';
const DESK = `${NUTRITION}/physician`;

const wholeItem = (item: NutritionReviewQueueItem): NutritionReviewQueueItem => ({
  ...item,
  requested_at: instantIn(item.requested_at),
  reviewed_at: instantIn(item.reviewed_at),
});

/** Requires the plan's days, so that nobody decides on a plan without them. */
const checkedPlan = (reply: unknown) =>
  wholePlan(checkedRecord<NutritionPlan>('nutrition plan', reply, ['id', 'days']));

export function createPhysicianNutritionReviewApi(request: SessionRequest) {
  // `needed` lists the fields the reply must have. Its type is tied to the keys of `Reply`, so a
  // misspelt field name doesn't compile.
  const read = async <Reply>(name: string, path: string, needed: readonly (keyof Reply)[]) =>
    checkedRecord<Reply>(name, await request({ path }), needed);
  /** Leaves out entries without an id. */
  const list = async <Item extends { id: string }>(name: string, path: string) =>
    checkedList<Item>(name, await request({ path })).filter(({ id }) => textIn(id));
  // Resolves to the reply unchecked. A write whose reply is a plan should use `change` instead.
  const send = (path: string, method: 'POST' | 'PUT', body?: object) => request({ path, method, body });
  // Without `path` this is the address of the plan itself. With `/labs` it ends in `/plans/`, the
  // encoded id and `/labs`.
  const planPath = (planId: string, path = '') => `${DESK}/plans/${pathId(planId)}${path}`;
  // The plan in the reply can have another id than `planId`. Callers must continue with the
  // returned plan, because a further edit under the old id fails with `STALE_PLAN_REVISION`.
  const change = async (planId: string, path: string, body: object) =>
    checkedPlan(await send(planPath(planId, path), 'POST', body));

  return {
    getAccess: () => read<{ authorized: boolean }>('physician access', `${DESK}/access`, ['authorized']),
    // Queue entries have `review_id` and `plan_id` instead of `id`, so the `list` helper above
    // would drop them all. Both ids are required here: the first claims the case and the second
    // opens its plan.
    list: async (view: PhysicianQueueView) =>
      checkedList<NutritionReviewQueueItem>(
        'nutrition review queue',
        await request({ path: `${DESK}/reviews?view=${view}` }),
      )
        .filter(({ review_id, plan_id }) => textIn(review_id) && textIn(plan_id))
        .map(wholeItem),
    getPlan: async (planId: string) => checkedPlan(await request({ path: planPath(planId) })),
    /** Rejects a response that lacks one of these fields. Otherwise the physician could overlook a risk. */
    async getMedicalContext(planId: string): Promise<PhysicianMedicalContext> {
      // The check covers just the presence of these four fields. Their contents are narrowed
      // below, after the spread, so that the narrowed values replace the raw ones.
      const context = await read<PhysicianMedicalContext>('medical context', planPath(planId, '/medical-context'), [
        'conditions',
        'flags',
        'medications',
        'safety_reason_codes',
      ]);
      return {
        ...context,
        flags: recordIn(context.flags) as Record<string, boolean>,
        conditions: recordsIn(context.conditions) as PhysicianMedicalContext['conditions'],
        medications: recordsIn(context.medications) as PhysicianMedicalContext['medications'],
        safety_reason_codes: textsIn(context.safety_reason_codes),
      };
    },
    // Entries without an id are already gone when `wholeDocument` runs. `reviewLab` in
    // `clinicalWrites` depends on the ids here, since it finds the reviewed document again by its
    // id.
    getLabs: async (planId: string) =>
      (await list<LabDocument>('laboratory documents', planPath(planId, '/labs'))).map(wholeDocument),
    listSupplementOrders: async (planId: string) =>
      (await list<SupplementOrder>('supplement orders', planPath(planId, '/supplement-orders'))).map(wholeOrder),
    listFoods: () => list<PhysicianFoodOption>('food list', `${NUTRITION}/foods`),
    listSupplementCatalogue: async () =>
      (await list<SupplementCatalogueItem>('supplement catalogue', `${NUTRITION}/supplements/catalogue`)).map(
        wholeSupplement,
      ),

    claim: (reviewId: string) => send(`${DESK}/reviews/${pathId(reviewId)}/claim`, 'POST'),
    // Leaving out `internal_notes` sends an explicit null. Whether `notes` may be null depends on
    // the decision: the service accepts it for an approval and refuses it for a rejection.
    action: (
      planId: string,
      expected_plan_revision_id: string,
      action: PhysicianDecision,
      notes: string | null,
      internal_notes: string | null = null,
    ) => change(planId, '/action', { expected_plan_revision_id, action, notes, internal_notes }),
    // `grams` is the new amount, not a difference: sending 55 results in 55 grams. The range of 1
    // to 5000 is checked in `saveQuantity` of `planEdits`, not here.
    adjustFoodQuantity: (
      planId: string,
      expected_plan_revision_id: string,
      meal_id: string,
      food_id: string,
      grams: number,
    ) => change(planId, '/edits/food-quantity', { expected_plan_revision_id, meal_id, food_id, grams }),
    removeMeal: (planId: string, expected_plan_revision_id: string, meal_id: string) =>
      change(planId, '/edits/remove-meal', { expected_plan_revision_id, meal_id }),
    replaceFood: (
      planId: string,
      expected_plan_revision_id: string,
      meal_id: string,
      food_id: string,
      replacement_food_id: string,
    ) => change(planId, '/edits/replace-food', { expected_plan_revision_id, meal_id, food_id, replacement_food_id }),
    // Uses `send` rather than `change`, so it doesn't resolve to a plan. `clinicalWrites` makes
    // sure beforehand that there is at least one test and that the reason isn't blank.
    requestLabs: (
      planId: string,
      expected_plan_revision_id: string,
      requested_tests: string[],
      user_visible_reason: string,
    ) =>
      send(planPath(planId, '/request-labs'), 'POST', {
        expected_plan_revision_id,
        requested_tests,
        user_visible_reason,
      }),
    reviewLab: (labId: string, review_status: 'reviewed' | 'requires_follow_up', notes: string | null) =>
      send(`${DESK}/labs/${pathId(labId)}/review`, 'PUT', { notes, review_status }),
    // The caller can't know the new order's id in advance. After an unclear outcome,
    // `clinicalWrites` looks for an order with an id it hadn't seen before and compares its
    // content using `isOrderOf`.
    createSupplementOrder: (planId: string, input: SupplementOrderInput) =>
      send(planPath(planId, '/supplement-orders'), 'POST', input),
    // Addresses the order by its own id, without a plan id or an expected revision, so unlike the
    // plan edits it sends nothing that could reveal an outdated plan.
    updateSupplementOrder: (orderId: string, input: SupplementOrderInput) =>
      send(`${DESK}/supplement-orders/${pathId(orderId)}`, 'PUT', input),
    // `SupplementTransition` in `clinicalWrites` is derived from the second parameter. Keep
    // `status` in that position, or that type silently becomes another one.
    transitionSupplementOrder: (orderId: string, status: 'active' | 'cancelled' | 'completed' | 'discontinued') =>
      send(`${DESK}/supplement-orders/${pathId(orderId)}/transition`, 'POST', { status }),
  };
}

/**
 * Derived from the factory, so a changed method shows up as a type error wherever the desk or the
 * writes use it.
 */
export type PhysicianNutritionReviewApi = ReturnType<typeof createPhysicianNutritionReviewApi>;
