import { type WorkoutPlan, type WorkoutPlanDay } from '@/workouts/plans/workoutPlanRecords';
import { type WorkoutReview, type WorkoutReviewStatus } from '@/workouts/review/workoutReviewRecords';
import { MINUTE } from '../days';
import { type Person } from '../people';
import { conflict } from '../problem';
import { type DraftDay } from './coachDraft';
import { planDifferences } from './planDifferences';
import { type PlanAnswers, type Program } from './programs';

/** How long a coach's claim lasts unless it is renewed. */
export const COACH_LEASE = 10 * MINUTE;

export type Proposal = { days: WorkoutPlanDay[]; coachNote: string | null };

/** One generated plan with its review. */
export type PlanCase = {
  planId: string;
  reviewId: string;
  member: Person;
  program: Program;
  /** The member's answers when the plan was generated. */
  answers: PlanAnswers;
  source: 'ai' | 'internal_engine';
  createdAt: number;
  status: WorkoutReviewStatus;
  specialist: Person | null;
  leaseEndsAt: number | null;
  revision: number;
  generated: WorkoutPlanDay[];
  draft: DraftDay[];
  coachNote: string | null;
  /** What the coach last proposed to the member. */
  proposal: Proposal | null;
  memberNote: string | null;
  rejectionNote: string | null;
  approvedAt: number | null;
  /**
   * The days that the member follows. They start as `generated` and change with an accepted proposal or a replaced
   * exercise.
   */
  days: WorkoutPlanDay[];
  /** True for an approved plan that a newer approved one has replaced. */
  isReplaced: boolean;
};

export const isOpen = ({ status }: PlanCase) =>
  ['pending', 'claimed', 'awaiting_member_acceptance', 'member_changes_requested'].includes(status);

export const isActive = ({ status, isReplaced }: PlanCase) => status === 'approved' && !isReplaced;

export function statusOf(plan: PlanCase): string {
  if (isActive(plan)) return 'active';
  return isOpen(plan) ? 'pending_review' : 'superseded';
}

function coachReview(plan: PlanCase): WorkoutPlan['coach_review'] {
  const coach_display_name = plan.specialist?.name ?? null;
  if (plan.status === 'approved') {
    return { state: 'coach_approved', coach_display_name, coach_note: plan.coachNote };
  }
  if (plan.rejectionNote !== null && !isOpen(plan)) {
    return { state: 'coach_rejected', coach_display_name, coach_note: plan.rejectionNote };
  }
  return isOpen(plan) ? { state: 'pending_coach_review', coach_display_name, coach_note: null } : null;
}

const isLonger = (days: readonly WorkoutPlanDay[], { session_duration_minutes }: PlanAnswers) =>
  days.some(({ estimated_duration_minutes }) => (estimated_duration_minutes ?? 0) > session_duration_minutes);

export const planRecord = (plan: PlanCase, days = plan.days): WorkoutPlan => ({
  id: plan.planId,
  status: statusOf(plan),
  is_active: isActive(plan),
  created_at: new Date(plan.createdAt).toISOString(),
  plan_duration_weeks: plan.answers.plan_duration_weeks,
  generation_source: plan.source,
  coach_review: coachReview(plan),
  days,
  warnings: isLonger(days, plan.answers) ? ['SESSION_DURATION_EXTENDED_TO_PRESERVE_CORE'] : [],
  ai_coach_program_explanation_fa: plan.program.plan.ai_coach_program_explanation_fa,
  body_analysis_provenance: null,
});

/** The case as the member sees it. */
export const reviewRecord = (plan: PlanCase): WorkoutReview => ({
  id: plan.reviewId,
  draft_revision: plan.revision,
  status: plan.status,
  coach_display_name: plan.specialist?.name ?? null,
  coach_note: plan.proposal?.coachNote ?? null,
  source_plan: planRecord(plan, plan.generated),
  proposed_plan: plan.proposal && planRecord(plan, plan.proposal.days),
  difference_summary: plan.proposal ? planDifferences(plan.generated, plan.proposal.days) : [],
  member_rejection_note: plan.memberNote,
});

/** Rejects a write that is based on an older revision. */
export function checkRevision({ revision }: PlanCase, expected: number) {
  if (expected !== revision) throw conflict('The draft has changed.', 'STALE_DRAFT_REVISION');
}
