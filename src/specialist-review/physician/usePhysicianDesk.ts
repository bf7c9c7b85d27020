import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { useApi } from '@/session/useApi';
import { physicianKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { type DeskKind, useDesk } from '../desk/useDesk';
import { clinicalDeeds } from './clinicalDeeds';
import {
  createPhysicianNutritionReviewApi,
  type NutritionReviewQueueItem,
  type PhysicianDecision,
  type PhysicianNutritionReviewApi,
  type PhysicianQueueView,
} from './physicianReviewApi';
import {
  hasRequiredPhysicianDecisionNotes,
  isPhysicianPlanReadOnly,
  physicianErrorMessage,
  samePhysicianPlanRevision,
} from './physicianReviewRules';
import { planEdits } from './planEdits';
import { DEFAULT_SUPPLEMENT_DRAFT, type SupplementOrderDraft } from './supplementDraft';

/** What has been typed about one case. */
export type CaseWork = {
  notes: string;
  internalNotes: string;
  /** Not saved yet, by `gramsKey`. */
  grams: Record<string, string>;
  requestedTests: string;
  labReviewNotes: string;
  /** A new order. */
  supplement: SupplementOrderDraft;
  /** The order that is being changed, which takes the new one's place in the form until it is saved or given up. */
  changedOrder: { id: string; supplement: SupplementOrderDraft } | null;
};

const physicianDesk: DeskKind<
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
  // Each edit gives the plan another id.
  read: (api, { plan_id }, known) => api.getPlan(known?.id ?? plan_id),
  idOf: ({ review_id }) => review_id,
  isFree: ({ status }) => status === 'pending' || status === 'changes_requested',
  isUnderReview: ({ status }) => status === 'in_review',
  revisionOf: ({ revision }) => revision,
  isSame: samePhysicianPlanRevision,
  nothingTyped: {
    notes: '',
    internalNotes: '',
    grams: {},
    requestedTests: 'CBC',
    labReviewNotes: '',
    supplement: DEFAULT_SUPPLEMENT_DRAFT,
    changedOrder: null,
  },
  messageOf: physicianErrorMessage,
  movedOn: 'نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.',
};

const decidedStatuses = { approve: 'approved', request_changes: 'changes_requested', reject: 'rejected' };

/** Where what comes of a decision is said. */
export const DECISION = 'decision';

export type PhysicianDesk = ReturnType<typeof usePhysicianDesk>;

/** The physician's desk: the plan of the open case with all that is known of its member, and what is done about them. */
export function usePhysicianDesk() {
  const api = useApi(createPhysicianNutritionReviewApi);
  const desk = useDesk(physicianDesk, api);
  const { id, item, shown: plan, view, isOffline } = desk;

  const access = useQuery({ queryKey: [...physicianKeys.all, 'access'], queryFn: api.getAccess, retry: false });
  const isOpen = { enabled: id !== null };
  const planId = plan?.id ?? item?.plan_id ?? '';
  // They are about the member, whatever becomes of the plan.
  const memberKey = (record: string) => physicianKeys.detail(`${id ?? 'selected'}:${record}`);
  const medicalContext = useQuery({
    queryKey: memberKey('medical-context'),
    queryFn: () => api.getMedicalContext(planId),
    ...isOpen,
  });
  const labs = useQuery({ queryKey: memberKey('labs'), queryFn: () => api.getLabs(planId), ...isOpen });
  const supplementOrders = useQuery({
    queryKey: memberKey('supplement-orders'),
    queryFn: () => api.listSupplementOrders(planId),
    ...isOpen,
  });
  const foods = useQuery({
    queryKey: [...physicianKeys.all, 'foods'],
    queryFn: api.listFoods,
    staleTime: 'static',
    ...isOpen,
  });
  const supplementCatalogue = useQuery({
    queryKey: [...physicianKeys.all, 'supplement-catalogue'],
    queryFn: api.listSupplementCatalogue,
    staleTime: 'static',
    ...isOpen,
  });

  const isReadOnly =
    isOffline ||
    (plan !== undefined &&
      (view === 'approved' || item?.status === 'approved' || isPhysicianPlanReadOnly(plan.review_status, isOffline)));
  const openCase = { ...desk, api, plan: isReadOnly ? undefined : plan };

  return {
    ...desk,
    plan,
    access,
    medicalContext,
    labs,
    supplementOrders,
    foods,
    supplementCatalogue,
    isReadOnly,
    ...planEdits(openCase),
    ...clinicalDeeds(openCase),

    decide(action: PhysicianDecision) {
      if (!plan || isReadOnly) return;
      const work = desk.work();
      if (action !== 'approve' && !hasRequiredPhysicianDecisionNotes(work.notes)) {
        return desk.refuse(DECISION, 'برای درخواست اصلاح یا رد برنامه، توضیح الزامی است.');
      }
      const notes = work.notes.trim() || null;
      const internalNotes = work.internalNotes.trim() || null;
      desk.run({
        button: action,
        place: DECISION,
        done: action === 'approve' ? 'نسخه با موفقیت تأیید شد.' : 'تصمیم پزشک ثبت شد.',
        before: () => desk.unmoved(plan),
        send: ({ id: revision }) => api.action(revision, revision, action, notes, internalNotes),
        async proof({ id: revision }) {
          // Nothing tells whether the confidential note has arrived.
          if (internalNotes !== null) return null;
          const now = await api.getPlan(revision);
          const isDone = now.review_status === decidedStatuses[action];
          return isDone && (notes === null || now.physician_user_visible_notes === notes) ? now : null;
        },
        onDone(next) {
          desk.keep(next);
          desk.clear({ notes: work.notes, internalNotes: work.internalNotes });
        },
      });
    },
  };
}
