import { checkedList, checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import {
  type LabDocument,
  type SupplementCatalogueItem,
  type SupplementOrder,
} from '@/nutrition-tracking/clinical/clinicalRecords';
import { type SessionRequest } from '@/session/transport/nativeTransport';

export type PhysicianReviewStatus =
  | 'pending'
  | 'in_review'
  | 'awaiting_lab_information'
  | 'changes_requested'
  | 'approved'
  | 'rejected'
  | 'invalidated_by_revision'
  | (string & {});

export type PhysicianQueueView = 'pending' | 'claimed' | 'approved';
export type PhysicianDecision = 'approve' | 'request_changes' | 'reject';

export type NutritionReviewQueueItem = {
  review_id: string;
  /** The revision under review. */
  plan_id: string;
  member_display_name: string | null;
  status: PhysicianReviewStatus;
  overdue: boolean;
  requested_at: string;
  reviewed_at: string | null;
};

export type PhysicianMedicalContext = {
  safety_outcome: string;
  flags: Record<string, boolean>;
  conditions: { code: string; details: string | null }[];
  medications: { name: string; dosage: string | null; notes: string | null }[];
  physician_dietary_restrictions: string | null;
  other_relevant_condition: string | null;
  safety_reason_codes: string[];
};

export type PhysicianFoodOption = { id: string; name_fa: string };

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

const planFields = ['id', 'days'] as const;

/** Everything that the physician's desk asks of the service. Writes name the revision that they were made for. */
export function createPhysicianNutritionReviewApi(request: SessionRequest) {
  const read = async <Reply>(name: string, path: string, needed: readonly (keyof Reply)[]) =>
    checkedRecord<Reply>(name, await request({ path }), needed);
  const list = async <Item>(name: string, path: string) => checkedList<Item>(name, await request({ path }));
  const send = (path: string, method: 'POST' | 'PUT', body?: object) => request({ path, method, body });
  const planPath = (planId: string, path = '') => `${DESK}/plans/${pathId(planId)}${path}`;
  const change = async (planId: string, path: string, body: object) =>
    checkedRecord<NutritionPlan>('nutrition plan', await send(planPath(planId, path), 'POST', body), planFields);

  return {
    getAccess: () => read<{ authorized: boolean }>('physician access', `${DESK}/access`, ['authorized']),
    list: (view: PhysicianQueueView) =>
      list<NutritionReviewQueueItem>('nutrition review queue', `${DESK}/reviews?view=${view}`),
    getPlan: (planId: string) => read<NutritionPlan>('nutrition plan', planPath(planId), planFields),
    getMedicalContext: (planId: string) =>
      read<PhysicianMedicalContext>('medical context', planPath(planId, '/medical-context'), [
        'conditions',
        'flags',
        'medications',
        'safety_reason_codes',
      ]),
    getLabs: (planId: string) => list<LabDocument>('laboratory documents', planPath(planId, '/labs')),
    listSupplementOrders: (planId: string) =>
      list<SupplementOrder>('supplement orders', planPath(planId, '/supplement-orders')),
    listFoods: () => list<PhysicianFoodOption>('food list', `${NUTRITION}/foods`),
    listSupplementCatalogue: () =>
      list<SupplementCatalogueItem>('supplement catalogue', `${NUTRITION}/supplements/catalogue`),

    claim: (reviewId: string) => send(`${DESK}/reviews/${pathId(reviewId)}/claim`, 'POST'),
    action: (
      planId: string,
      expected_plan_revision_id: string,
      action: PhysicianDecision,
      notes: string | null,
      internal_notes: string | null = null,
    ) => change(planId, '/action', { expected_plan_revision_id, action, notes, internal_notes }),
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
    createSupplementOrder: (planId: string, input: SupplementOrderInput) =>
      send(planPath(planId, '/supplement-orders'), 'POST', input),
    updateSupplementOrder: (orderId: string, input: SupplementOrderInput) =>
      send(`${DESK}/supplement-orders/${pathId(orderId)}`, 'PUT', input),
    transitionSupplementOrder: (orderId: string, status: 'active' | 'cancelled' | 'completed' | 'discontinued') =>
      send(`${DESK}/supplement-orders/${pathId(orderId)}/transition`, 'POST', { status }),
  };
}

export type PhysicianNutritionReviewApi = ReturnType<typeof createPhysicianNutritionReviewApi>;
