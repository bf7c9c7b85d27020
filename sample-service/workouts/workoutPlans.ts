import { type WorkoutPlan, type WorkoutPlanDay } from '@/workouts/plans/workoutPlanRecords';
import { type WorkoutReview, type WorkoutReviewStatus } from '@/workouts/review/workoutReviewRecords';
import { openConversations } from '../conversations/conversations';
import { DAY, MINUTE } from '../days';
import { type Life, type WorkoutPlanLife } from '../lives/life';
import { lives } from '../lives/lives';
import { planIds } from '../lives/planIds';
import { openInboxes } from '../notifications/inboxes';
import { type Notice } from '../notifications/notificationSamples';
import { type Person, people } from '../people';
import { conflict, forbidden, notFound, Problem } from '../problem';
import { openProfiles } from '../profile-onboarding/profiles';
import { reviewProfileSummary } from '../profile-onboarding/reviewProfileSummary';
import { type ServiceContext } from '../serviceContext';
import { checkDraft, type DraftDay, draftOf, planDaysOf } from './coachDraft';
import { type Exercise, openExercises } from './exercises';
import { planDifferences } from './planDifferences';
import { daysOf, type Program, programOf, suitableProgram, withExercise } from './programs';
import { sampleCorrections } from './sampleCorrections';

/** How long a coach keeps a case without renewing the claim. */
const LEASE = 10 * MINUTE;
/** Between two plans of one member. */
const COOLDOWN = MINUTE;

type Proposal = { days: WorkoutPlanDay[]; coachNote: string | null };

/** One generated plan with its review. */
export type PlanCase = {
  planId: string;
  reviewId: string;
  member: Person;
  program: Program;
  source: 'ai' | 'internal_engine';
  createdAt: number;
  status: WorkoutReviewStatus;
  /** Whoever has the case. */
  coach: Person | null;
  leaseEndsAt: number | null;
  revision: number;
  generated: WorkoutPlanDay[];
  draft: DraftDay[];
  coachNote: string | null;
  /** What the coach last sent to the member. */
  proposal: Proposal | null;
  memberNote: string | null;
  rejectionNote: string | null;
  approvedAt: number | null;
  /** What the member trains by: as generated until a coach's proposal is accepted. */
  days: WorkoutPlanDay[];
  /** An accepted plan that a newer accepted one has replaced. */
  isReplaced: boolean;
};

const isOpen = ({ status }: PlanCase) =>
  ['pending', 'claimed', 'awaiting_member_acceptance', 'member_changes_requested'].includes(status);

const isActive = ({ status, isReplaced }: PlanCase) => status === 'approved' && !isReplaced;

function statusOf(plan: PlanCase): string {
  if (isActive(plan)) return 'active';
  return isOpen(plan) ? 'pending_review' : 'superseded';
}

function coachReview(plan: PlanCase): WorkoutPlan['coach_review'] {
  const coach_display_name = plan.coach?.name ?? null;
  if (plan.status === 'approved') {
    return { state: 'coach_approved', coach_display_name, coach_note: plan.coachNote };
  }
  if (plan.rejectionNote !== null && !isOpen(plan)) {
    return { state: 'coach_rejected', coach_display_name, coach_note: plan.rejectionNote };
  }
  return isOpen(plan) ? { state: 'pending_coach_review', coach_display_name, coach_note: null } : null;
}

export const planRecord = (plan: PlanCase, days = plan.days): WorkoutPlan => ({
  id: plan.planId,
  status: statusOf(plan),
  is_active: isActive(plan),
  created_at: new Date(plan.createdAt).toISOString(),
  plan_duration_weeks: plan.program.plan.plan_duration_weeks,
  generation_source: plan.source,
  coach_review: coachReview(plan),
  days,
  warnings: plan.program.plan.warnings,
  ai_coach_program_explanation_fa: plan.program.plan.ai_coach_program_explanation_fa,
  body_analysis_provenance: null,
});

/** A case as its member sees it. */
export const reviewRecord = (plan: PlanCase): WorkoutReview => ({
  id: plan.reviewId,
  draft_revision: plan.revision,
  status: plan.status,
  coach_display_name: plan.coach?.name ?? null,
  coach_note: plan.proposal?.coachNote ?? null,
  source_plan: planRecord(plan, plan.generated),
  proposed_plan: plan.proposal && planRecord(plan, plan.proposal.days),
  difference_summary: plan.proposal ? planDifferences(plan.generated, plan.proposal.days) : [],
  member_rejection_note: plan.memberNote,
});

/** Every member's workout plans, each with the review that it goes through. */
export function openWorkoutPlans(context: ServiceContext) {
  const { now } = context;
  const exercises = context.shared(openExercises);
  const profiles = context.shared(openProfiles);
  const conversations = context.shared(openConversations);
  const inboxes = context.shared(openInboxes);
  const openedAt = now();

  /** The oldest of a member first. */
  const plans = lives.flatMap((life) => life.workoutPlans.map((plan, index) => lived(life, plan, index)));
  plans.forEach(keepConversation);

  function keepConversation({ reviewId, planId, member, coach }: PlanCase) {
    conversations.keep({ kind: 'workout', reviewId, planId, member, specialist: coach });
  }

  function generated(member: Person, program: Program, ids: ReturnType<typeof planIds>, createdAt: number): PlanCase {
    const days = daysOf(program, ids.planId);
    return {
      ...ids,
      member,
      program,
      source: profiles.of(member).training?.workout_generation_method === 'ai' ? 'ai' : 'internal_engine',
      createdAt,
      status: 'pending',
      coach: null,
      leaseEndsAt: null,
      revision: 1,
      generated: days,
      draft: draftOf(days),
      coachNote: null,
      proposal: null,
      memberNote: null,
      rejectionNote: null,
      approvedAt: null,
      days,
      isReplaced: false,
    };
  }

  function lived({ person, workoutPlans }: Life, life: WorkoutPlanLife, index: number): PlanCase {
    const { status, specialist } = life.review;
    const program = programOf(life.program);
    const plan = generated(person, program, planIds('workout', person.id, index), openedAt - life.createdDaysAgo * DAY);
    Object.assign(plan, { status, coach: specialist, leaseEndsAt: status === 'claimed' ? openedAt + LEASE : null });
    if (status === 'awaiting_member_acceptance' || status === 'member_changes_requested') {
      plan.draft = sampleCorrections(plan.draft, plan.generated);
      plan.coachNote = program.coach_note;
      plan.revision = 2;
      plan.proposal = proposalOf(plan);
    }
    if (status === 'member_changes_requested') {
      plan.memberNote = 'روزهای فرد به باشگاه نمی‌رسم. می‌شود حرکت‌های پا را کمتر کنید؟';
    }
    if (status === 'rejected') {
      plan.rejectionNote = 'تعداد جلسه‌ها با وقتی که نوشته‌ای جور نیست. پروفایلت را به‌روز کن و برنامهٔ تازه بساز.';
    }
    if (status === 'approved') {
      plan.coachNote = program.coach_note;
      plan.approvedAt = plan.createdAt + DAY / 4;
      plan.isReplaced = workoutPlans.slice(index + 1).some(({ review }) => review.status === 'approved');
    }
    return plan;
  }

  function proposalOf({ draft, generated: source, coachNote }: PlanCase): Proposal {
    return { days: planDaysOf(draft, source, exerciseById), coachNote };
  }

  function exerciseById(id: string): Exercise {
    const exercise = exercises.byId(id);
    if (!exercise) throw notFound('The exercise');
    return exercise;
  }

  const ofMember = (memberId: string) => plans.filter(({ member }) => member.id === memberId).toReversed();

  function planOf(member: Person, planId: string): PlanCase {
    const plan = ofMember(member.id).find((own) => own.planId === planId);
    if (!plan) throw notFound('The plan', 'WORKOUT_PLAN_NOT_FOUND');
    return plan;
  }

  function tell(personId: string, event_type: string, { reviewId }: PlanCase, title: string, body: string) {
    const notice: Notice = { event_type, title, body, data: { review_id: reviewId } };
    inboxes.deliver(personId, notice);
  }

  function checkRevision({ revision }: PlanCase, expected: number) {
    if (expected !== revision) throw conflict('The draft has changed.', 'STALE_DRAFT_REVISION');
  }

  const holdsLease = ({ leaseEndsAt }: PlanCase) => leaseEndsAt !== null && leaseEndsAt > now();

  // What the coach may use: whatever the member has the equipment for.
  function exerciseOptions({ member }: PlanCase): Exercise[] {
    const training = profiles.of(member).training;
    const equipment = training?.training_location === 'home' ? training.available_equipment : null;
    return exercises
      .all()
      .filter(
        ({ content_type, equipment: needed }) =>
          content_type === 'exercise' && (!equipment || needed.every((item) => equipment.includes(item))),
      );
  }

  /** All exercises that a draft may hold: the options, and what the generated plan has anyway. */
  function allowedExercises(plan: PlanCase): Map<string, Exercise> {
    const planned = plan.generated.flatMap((day) => day.exercises.map(({ exercise }) => exerciseById(exercise.id)));
    return new Map([...exerciseOptions(plan), ...planned].map((exercise) => [exercise.id, exercise]));
  }

  function caseById(reviewId: string): PlanCase {
    const plan = plans.find((known) => known.reviewId === reviewId);
    if (!plan) throw notFound('The review', 'REVIEW_NOT_FOUND');
    return plan;
  }

  /** The case, for the coach who has it. */
  function caseOf(coach: Person, reviewId: string): PlanCase {
    const plan = caseById(reviewId);
    if (plan.coach && plan.coach.id !== coach.id && (plan.status !== 'claimed' || holdsLease(plan))) {
      throw forbidden('Another coach has this case.', 'SPECIALIST_RELATIONSHIP_REQUIRED');
    }
    return plan;
  }

  /** The case, for a write that needs the coach's claim. */
  function claimedCase(coach: Person, reviewId: string): PlanCase {
    const plan = caseOf(coach, reviewId);
    if (plan.status === 'superseded') throw conflict('A newer plan has replaced this one.', 'REVIEW_SUPERSEDED');
    if (plan.coach?.id !== coach.id) throw conflict('Nobody has claimed this case.', 'REVIEW_NOT_CLAIMED');
    return plan;
  }

  function checkLease(plan: PlanCase) {
    if (!holdsLease(plan)) throw conflict('The claim has ended.', 'REVIEW_LEASE_EXPIRED');
  }

  function checkEditable({ status }: PlanCase) {
    if (status === 'approved') throw conflict('The plan is approved.', 'REVIEW_ALREADY_APPROVED');
    if (status === 'awaiting_member_acceptance') {
      throw conflict('The proposal is with the member.', 'REVIEW_INVALID_STATE');
    }
  }

  return {
    /** The newest first. */
    history: (memberId: string): WorkoutPlan[] => ofMember(memberId).map((plan) => planRecord(plan)),
    active(memberId: string): WorkoutPlan | null {
      const plan = ofMember(memberId).find(isActive);
      return plan ? planRecord(plan) : null;
    },
    byId(planId: string): WorkoutPlan | undefined {
      const plan = plans.find((known) => known.planId === planId);
      return plan && planRecord(plan);
    },
    /** Every case, the oldest of each member first. */
    reviews: (): readonly PlanCase[] => plans,
    planOf: (member: Person, planId: string) => planRecord(planOf(member, planId)),

    generate(member: Person): PlanCase {
      const { shared, training } = profiles.of(member);
      if (!shared || !training) throw new Problem(422, 'PROFILE_INCOMPLETE', 'The training profile is incomplete.');
      const [newest] = ofMember(member.id);
      if (newest && now() - newest.createdAt < COOLDOWN) {
        throw new Problem(429, 'WORKOUT_GENERATION_COOLDOWN', 'The last plan is too new.');
      }
      const program = suitableProgram({ ...shared, ...training });
      if (!program) throw new Problem(422, 'WORKOUT_GENERATION_UNSUPPORTED', 'No programme suits these answers.');
      const plan = generated(member, program, planIds('workout', member.id, plans.length), now());
      for (const earlier of ofMember(member.id)) if (earlier.status !== 'approved') earlier.status = 'superseded';
      plans.push(plan);
      keepConversation(plan);
      for (const { id, specialty } of Object.values(people)) {
        const body = 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.';
        if (specialty === 'coach') tell(id, 'workout_review_required', plan, 'یک برنامهٔ تمرین منتظر بررسی است', body);
      }
      return plan;
    },

    /** Only what is behind the member can go. */
    remove(member: Person, planId: string) {
      const plan = planOf(member, planId);
      if (statusOf(plan) !== 'superseded') {
        throw conflict('Only an old version can be deleted.', 'WORKOUT_PLAN_DELETE_FAILED');
      }
      plans.splice(plans.indexOf(plan), 1);
    },

    /** Puts another exercise into the active plan for good. */
    replaceExercise(memberId: string, plannedId: string, exerciseId: string) {
      const plan = ofMember(memberId).find(isActive);
      if (!plan) return;
      plan.days = plan.days.map((day) => ({
        ...day,
        exercises: day.exercises.map((planned) =>
          planned.id === plannedId ? withExercise(planned, exerciseById(exerciseId)) : planned,
        ),
      }));
    },

    /** The proposal that the member has, or has sent back. */
    proposalFor: (member: Person) => ofMember(member.id).find((plan) => isOpen(plan) && plan.proposal),

    answer(member: Person, reviewId: string, expected: number, explanation: string | null): PlanCase {
      const plan = caseById(reviewId);
      if (plan.member.id !== member.id) throw notFound('The review', 'REVIEW_NOT_FOUND');
      if (plan.status === 'superseded') throw conflict('A newer plan has replaced this one.', 'REVIEW_SUPERSEDED');
      if (plan.status !== 'awaiting_member_acceptance') {
        throw conflict('No answer is expected.', 'REVIEW_INVALID_STATE');
      }
      checkRevision(plan, expected);
      const coachId = plan.coach?.id ?? '';
      const name = member.name ?? 'عضو';
      if (explanation !== null) {
        plan.status = 'member_changes_requested';
        plan.memberNote = explanation;
        tell(coachId, 'workout_plan_changes_requested', plan, 'درخواست اصلاح برنامه', `${name}: ${explanation}`);
        return plan;
      }
      for (const earlier of ofMember(member.id).filter(isActive)) earlier.isReplaced = true;
      plan.days = plan.proposal?.days ?? plan.days;
      Object.assign(plan, { status: 'approved', memberNote: null, approvedAt: now() });
      return plan;
    },

    caseOf,
    exerciseOptions,
    profileSummary: (member: Person) => reviewProfileSummary(context, member),

    /** What a coach may take on, what is theirs, and what is done. */
    queue(coach: Person, view: 'pending' | 'mine' | 'approved'): PlanCase[] {
      const isMine = (plan: PlanCase) => plan.coach?.id === coach.id;
      const isFree = (plan: PlanCase) =>
        plan.status === 'pending' ||
        (plan.status === 'claimed' && !holdsLease(plan)) ||
        // Sent back by the member or by the coach: whoever had the case corrects it.
        (isMine(plan) && !holdsLease(plan) && ['member_changes_requested', 'rejected'].includes(plan.status));
      if (view === 'pending') return plans.filter(isFree);
      if (view === 'approved') return plans.filter((plan) => isMine(plan) && plan.status === 'approved');
      return plans.filter((plan) => isMine(plan) && !isFree(plan) && !['approved', 'superseded'].includes(plan.status));
    },

    claim(coach: Person, reviewId: string): PlanCase {
      const plan = caseById(reviewId);
      const { status } = plan;
      if (status === 'superseded') throw conflict('A newer plan has replaced this one.', 'REVIEW_SUPERSEDED');
      if (status === 'approved' || status === 'awaiting_member_acceptance') {
        throw conflict('The review is completed.', 'REVIEW_ALREADY_COMPLETED');
      }
      const isTaken = status === 'claimed' ? holdsLease(plan) : status !== 'pending';
      if (isTaken && plan.coach?.id !== coach.id) {
        throw conflict('Another coach has this case.', 'REVIEW_ALREADY_CLAIMED');
      }
      Object.assign(plan, { status: 'claimed', coach, leaseEndsAt: now() + LEASE });
      keepConversation(plan);
      return plan;
    },

    renew(coach: Person, reviewId: string): PlanCase {
      const plan = claimedCase(coach, reviewId);
      checkLease(plan);
      plan.leaseEndsAt = now() + LEASE;
      return plan;
    },

    saveDraft(coach: Person, reviewId: string, expected: number, days: DraftDay[], coachNote: string | null): PlanCase {
      const plan = claimedCase(coach, reviewId);
      checkEditable(plan);
      checkLease(plan);
      checkRevision(plan, expected);
      checkDraft(days, allowedExercises(plan));
      // Days and exercises that are new get their ids here, so that the next save finds them again.
      plan.draft = draftOf(planDaysOf(days, plan.generated, exerciseById));
      plan.coachNote = coachNote;
      plan.revision += 1;
      return plan;
    },

    submit(coach: Person, reviewId: string, expected: number): PlanCase {
      const plan = claimedCase(coach, reviewId);
      checkEditable(plan);
      checkLease(plan);
      checkRevision(plan, expected);
      Object.assign(plan, {
        status: 'awaiting_member_acceptance',
        proposal: proposalOf(plan),
        memberNote: null,
        rejectionNote: null,
        leaseEndsAt: null,
      });
      const body = `${coach.name ?? 'مربی'} برنامه‌ات را بررسی کرد. پیشنهادش را ببین و پاسخ بده.`;
      tell(plan.member.id, 'workout_plan_acceptance_required', plan, 'پیشنهاد مربی رسید', body);
      return plan;
    },

    reject(coach: Person, reviewId: string, expected: number, explanation: string): PlanCase {
      const plan = claimedCase(coach, reviewId);
      if (plan.status === 'rejected') throw conflict('The plan is rejected.', 'REVIEW_ALREADY_REJECTED');
      checkEditable(plan);
      checkLease(plan);
      checkRevision(plan, expected);
      Object.assign(plan, { status: 'rejected', rejectionNote: explanation, leaseEndsAt: null });
      return plan;
    },
  };
}
