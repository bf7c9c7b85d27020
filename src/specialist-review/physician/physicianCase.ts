import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { physicianKeys } from '@/shell/queries/queryKeys';
import { type DeskKind, type useDesk } from '../desk/useDesk';
import {
  type NutritionReviewQueueItem,
  type PhysicianNutritionReviewApi,
  type PhysicianQueueView,
} from './physicianReviewApi';
import { physicianErrorMessage, samePhysicianPlanRevision } from './physicianReviewRules';
import { DEFAULT_SUPPLEMENT_DRAFT, type SupplementOrderDraft } from './supplementDraft';

/** What the physician has typed about one case. */
type CaseWork = {
  notes: string;
  internalNotes: string;
  /** Unsaved amounts, by `gramsKey`. */
  grams: Record<string, string>;
  requestedTests: string;
  labReviewNotes: string;
  /** The form for a new order. */
  supplement: SupplementOrderDraft;
  /** An existing order being edited. Until it is saved or cancelled, the form shows it instead of `supplement`. */
  changedOrder: { id: string; supplement: SupplementOrderDraft } | null;
};

/** `close` of `usePhysicianDesk` clears these fields, because the plan may change before the case is opened again. */
export const freshCase = {
  notes: '',
  internalNotes: '',
  grams: {},
  supplement: DEFAULT_SUPPLEMENT_DRAFT,
  changedOrder: null,
} satisfies Partial<CaseWork>;

export const physicianDesk: DeskKind<
  PhysicianNutritionReviewApi,
  PhysicianQueueView,
  NutritionReviewQueueItem,
  NutritionPlan,
  CaseWork
> = {
  keys: physicianKeys,
  queues: { waiting: 'pending', own: 'claimed' },
  list: (api, view) => api.list(view),
  async claim(api, { review_id }) {
    await api.claim(review_id);
    return undefined;
  },
  // The queue's `plan_id` may be outdated, because each edit changes the plan's id.
  read: (api, { plan_id }, known) => api.getPlan(known?.id ?? plan_id),
  idOf: ({ review_id }) => review_id,
  isFree: ({ status }) => status === 'pending' || status === 'changes_requested',
  isUnderReview: ({ status }) => status === 'in_review',
  revisionOf: ({ revision }) => revision,
  isSame: samePhysicianPlanRevision,
  nothingTyped: { ...freshCase, requestedTests: 'CBC', labReviewNotes: '' },
  messageOf: physicianErrorMessage,
  movedOn: 'نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.',
};

/** The desk's state and functions, for writes to the open case. */
export type OpenCase = ReturnType<
  typeof useDesk<PhysicianNutritionReviewApi, PhysicianQueueView, NutritionReviewQueueItem, NutritionPlan, CaseWork>
> & {
  api: PhysicianNutritionReviewApi;
  /** Undefined while the case is read-only. */
  plan: NutritionPlan | undefined;
};
