import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type PhysicianNutritionReviewApi } from './physicianReviewApi';
import { DEFAULT_SUPPLEMENT_DRAFT, type SupplementOrderDraft } from './supplementDraft';

/** What has been typed about one case. */
export type CaseWork = {
  notes: string;
  internalNotes: string;
  /** Not saved yet, by `gramsKey`. */
  grams: Record<string, string>;
  requestedTests: string;
  labReviewNotes: string;
  supplement: SupplementOrderDraft;
  /** The order that the draft changes; without one it is a new order. */
  editingOrderId: string | null;
};

export const NOTHING_TYPED: CaseWork = {
  notes: '',
  internalNotes: '',
  grams: {},
  requestedTests: 'CBC',
  labReviewNotes: '',
  supplement: DEFAULT_SUPPLEMENT_DRAFT,
  editingOrderId: null,
};

/** What the service knows of the member beside the plan; it stays the same when the plan gets a new revision. */
export const memberRecords = ['medical-context', 'labs', 'supplement-orders'] as const;
export type MemberRecord = (typeof memberRecords)[number];

export type Operation = {
  /** What was pressed; it shows that the operation is under way. */
  button: string;
  /** Where a failure is said; left out, at the top of the page. */
  place?: string;
  act: () => Promise<void>;
  onFailure?: () => Promise<unknown>;
};

/** What the desk gives to whatever is done in its open case. */
export type OpenCase = {
  api: PhysicianNutritionReviewApi;
  /** Nothing while the case may only be read. */
  plan: NutritionPlan | undefined;
  work: CaseWork;
  write: (change: (work: CaseWork) => Partial<CaseWork>) => void;
  /** Does one thing at a time, and answers whether it went through. */
  operate: (operation: Operation) => Promise<boolean>;
  /** The plan as the service has it, if that is still what the physician has before them. */
  revalidateSelected: (shown: NutritionPlan) => Promise<NutritionPlan | null>;
  acceptPlan: (from: string, next: NutritionPlan) => void;
  reload: (record: MemberRecord | 'plan') => Promise<void>;
  fail: (text: string, place?: string) => void;
  succeed: (text: string, place?: string) => void;
};
