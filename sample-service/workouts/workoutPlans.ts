/*
 * Keeps the sample service's workout plans in memory, each as a case that a coach reviews and a
 * member accepts or sends back. Opening it turns the sample lives into cases. Later, generate adds
 * a case, redraft and propose carry the coach's changes to the member, and answer settles the
 * proposal or returns it. The methods share one array, plans, and change its cases in place, so a
 * case from reviews or generate is live, while history, active and byId convert theirs with
 * planRecord. A case must be proposed before a member can answer it.
 */
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import { openConversations } from '../conversations/conversations';
import { DAY, MINUTE } from '../days';
import { type Life, type WorkoutPlanLife } from '../lives/life';
import { lives } from '../lives/lives';
import { planIds } from '../lives/planIds';
import { trainingAnswers } from '../lives/trainingAnswers';
import { openInboxes } from '../notifications/inboxes';
import { type Notice } from '../notifications/notificationSamples';
import { type Person, people } from '../people';
import { conflict, notFound, Problem } from '../problem';
import { openProfiles } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';
import { type DraftDay, draftOf, planDaysOf } from './coachDraft';
import { type Exercise, openExercises } from './exercises';
import {
  checkRevision,
  COACH_LEASE,
  isActive,
  isOpen,
  type PlanCase,
  planRecord,
  type Proposal,
  statusOf,
} from './planCases';
import { daysOf, type PlanAnswers, type Program, programOf, suitableProgram, withExercise } from './programs';
import { sampleCorrections } from './sampleCorrections';

/** The minimum time between generating two plans for one member. */
const COOLDOWN = MINUTE;

export function openWorkoutPlans(context: ServiceContext) {
  const { now } = context;
  const exercises = context.shared(openExercises);
  const profiles = context.shared(openProfiles);
  const conversations = context.shared(openConversations);
  const inboxes = context.shared(openInboxes);
  // Must be set before the list below is built, because lived reads it. One clock reading serves
  // all sample plans, so createdDaysAgo 3 means exactly three days before this moment.
  const openedAt = now();

  /** Oldest first for each member. */
  const plans = lives.flatMap((life) => life.workoutPlans.map((plan, index) => lived(life, plan, index)));
  plans.forEach(keepConversation);

  function keepConversation({ reviewId, planId, member, specialist }: PlanCase) {
    conversations.keep({ kind: 'workout', reviewId, planId, member, specialist });
  }

  // Builds a new case: pending, revision 1, with no coach, lease or proposal. Its days and
  // generated start as the same array, so a later change has to assign new days rather than edit
  // them, or the generated version would change too.
  function generated(
    member: Person,
    program: Program,
    answers: PlanAnswers,
    ids: ReturnType<typeof planIds>,
    createdAt: number,
  ): PlanCase {
    const days = daysOf(program, ids.planId, answers);
    return {
      ...ids,
      member,
      program,
      answers,
      source: profiles.of(member).training?.workout_generation_method === 'ai' ? 'ai' : 'internal_engine',
      createdAt,
      status: 'pending',
      specialist: null,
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

  // Generates a sample plan as if it were new, then moves it on to the status in the sample data
  // and fills in the fields that this status needs.
  function lived({ person, workoutPlans }: Life, life: WorkoutPlanLife, index: number): PlanCase {
    const { status, specialist } = life.review;
    const program = programOf(life.program);
    // Uses the program's sample answers, because the profile may have changed since this plan was generated.
    const training = trainingAnswers[life.program]!;
    // The number of training days follows from the weekdays, so three preferred weekdays give 3.
    const answers = { ...training, training_days_per_week: training.preferred_weekdays.length };
    const plan = generated(
      person,
      program,
      answers,
      planIds('workout', person.id, index),
      openedAt - life.createdDaysAgo * DAY,
    );
    // Only a claimed case has a lease. It counts from the opening of the service, however old the
    // plan is.
    Object.assign(plan, { status, specialist, leaseEndsAt: status === 'claimed' ? openedAt + COACH_LEASE : null });
    // In both states the coach has already proposed something, so the draft is corrected and
    // counts as revision 2. The proposal comes last because proposalOf reads the draft and the
    // note set just before.
    if (status === 'awaiting_member_acceptance' || status === 'member_changes_requested') {
      plan.draft = sampleCorrections(plan.draft, plan.generated);
      plan.coachNote = program.coach_note;
      plan.revision = 2;
      plan.proposal = proposalOf(plan);
    }
    if (status === 'member_changes_requested') {
      plan.memberNote = 'برای هر جلسه وقت کمی دارم. می‌شود حرکت‌های پا را کمتر کنید؟';
    }
    if (status === 'rejected') {
      plan.rejectionNote = 'تعداد جلسه‌ها با وقتی که نوشته‌ای جور نیست. پروفایلت را به‌روز کن و برنامهٔ تازه بساز.';
    }
    if (status === 'approved') {
      plan.coachNote = program.coach_note;
      // A quarter of a day puts the approval six hours after the creation.
      plan.approvedAt = plan.createdAt + DAY / 4;
      // The member's plans are in order of age, so a later approved one replaces this one. If
      // plans 0 and 2 are approved, plan 0 is marked as replaced and plan 2 isn't.
      plan.isReplaced = workoutPlans.slice(index + 1).some(({ review }) => review.status === 'approved');
    }
    return plan;
  }

  // The result is stored apart from the draft, so a redraft leaves the last proposal as it was
  // until propose runs again.
  function proposalOf({ draft, generated: source, coachNote }: PlanCase): Proposal {
    return { days: planDaysOf(draft, source, exerciseById), coachNote };
  }

  // Throws for an unknown id. Callers here assign their result only after all lookups, so a failed
  // one leaves the case unchanged.
  function exerciseById(id: string): Exercise {
    const exercise = exercises.byId(id);
    if (!exercise) throw notFound('The exercise');
    return exercise;
  }

  // Returns a new, reversed array, so find gives the newest match first and plans keeps its own
  // order.
  const ofMember = (memberId: string) => plans.filter(({ member }) => member.id === memberId).toReversed();

  // Searches the member's own plans only, so another member's plan gives the same error as an
  // unknown id.
  function planOf(member: Person, planId: string): PlanCase {
    const plan = ofMember(member.id).find((own) => own.planId === planId);
    if (!plan) throw notFound('The plan', 'WORKOUT_PLAN_NOT_FOUND');
    return plan;
  }

  function tell(personId: string, event_type: string, { reviewId }: PlanCase, title: string, body: string) {
    const notice: Notice = { event_type, title, body, data: { review_id: reviewId } };
    inboxes.deliver(personId, notice);
  }

  // Searches the cases of all members. A caller that acts for one member has to compare the owner
  // itself, as answer does.
  function caseById(reviewId: string): PlanCase {
    const plan = plans.find((known) => known.reviewId === reviewId);
    if (!plan) throw notFound('The review', 'REVIEW_NOT_FOUND');
    return plan;
  }

  return {
    /** Newest first. */
    history: (memberId: string): WorkoutPlan[] => ofMember(memberId).map((plan) => planRecord(plan)),
    active(memberId: string): WorkoutPlan | null {
      const plan = ofMember(memberId).find(isActive);
      return plan ? planRecord(plan) : null;
    },
    byId(planId: string): WorkoutPlan | undefined {
      const plan = plans.find((known) => known.planId === planId);
      return plan && planRecord(plan);
    },
    /** All cases, oldest first for each member. */
    reviews: (): readonly PlanCase[] => plans,
    planOf: (member: Person, planId: string) => planRecord(planOf(member, planId)),

    // Throws for an incomplete profile, a plan that is too new or answers that no programme suits,
    // all before anything changes, so a failed request leaves the earlier plans as they were.
    generate(member: Person): PlanCase {
      const { shared, training } = profiles.of(member);
      if (!shared || !training) throw new Problem(422, 'PROFILE_INCOMPLETE', 'The training profile is incomplete.');
      const [newest] = ofMember(member.id);
      // With a cooldown of one minute, a request 59 seconds after the newest plan fails and one
      // after 60 seconds passes. A member without plans skips the check.
      if (newest && now() - newest.createdAt < COOLDOWN) {
        throw new Problem(429, 'WORKOUT_GENERATION_COOLDOWN', 'The last plan is too new.');
      }
      // Training answers come last, so they win where both parts have the same field.
      const answers = { ...shared, ...training };
      const program = suitableProgram(answers);
      if (!program) throw new Problem(422, 'WORKOUT_GENERATION_UNSUPPORTED', 'No programme suits these answers.');
      const plan = generated(member, program, answers, planIds('workout', member.id, plans.length), now());
      // Runs before the new plan joins the list, or it would supersede itself. Even a rejected
      // plan becomes superseded, but an approved one keeps its status until the member accepts a
      // successor.
      for (const earlier of ofMember(member.id)) if (earlier.status !== 'approved') earlier.status = 'superseded';
      plans.push(plan);
      keepConversation(plan);
      // The new case has no specialist yet, so everyone with the coach specialty is told.
      for (const { id, specialty } of Object.values(people)) {
        const body = 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.';
        if (specialty === 'coach') tell(id, 'workout_review_required', plan, 'یک برنامهٔ تمرین منتظر بررسی است', body);
      }
      return plan;
    },

    remove(member: Person, planId: string) {
      const plan = planOf(member, planId);
      if (statusOf(plan) !== 'superseded') {
        throw conflict('Only an old version can be deleted.', 'WORKOUT_PLAN_DELETE_FAILED');
      }
      plans.splice(plans.indexOf(plan), 1);
    },

    /** Replaces an exercise of the active plan permanently. */
    replaceExercise(memberId: string, plannedId: string, exerciseId: string) {
      const plan = ofMember(memberId).find(isActive);
      // Without an active plan this does nothing and reports no error.
      if (!plan) return;
      // Copies the days and the changed exercise instead of editing them, because generated can
      // hold the same array.
      plan.days = plan.days.map((day) => ({
        ...day,
        exercises: day.exercises.map((planned) =>
          planned.id === plannedId ? withExercise(planned, exerciseById(exerciseId)) : planned,
        ),
      }));
    },

    /** The open proposal, including one that the member has sent back. */
    proposalFor: (member: Person) => ofMember(member.id).find((plan) => isOpen(plan) && plan.proposal),

    // Null accepts the proposal; any other explanation, even an empty one, sends it back to the
    // coach. The checks come before the first change.
    answer(member: Person, reviewId: string, expected: number, explanation: string | null): PlanCase {
      const plan = caseById(reviewId);
      if (plan.member.id !== member.id) throw notFound('The review', 'REVIEW_NOT_FOUND');
      // Comes before the general state check, so that a replaced plan gets its own error code.
      if (plan.status === 'superseded') throw conflict('A newer plan has replaced this one.', 'REVIEW_SUPERSEDED');
      if (plan.status !== 'awaiting_member_acceptance') {
        throw conflict('No answer is expected.', 'REVIEW_INVALID_STATE');
      }
      checkRevision(plan, expected);
      const coachId = plan.specialist?.id ?? '';
      const name = member.name ?? 'عضو';
      if (explanation !== null) {
        plan.status = 'member_changes_requested';
        plan.memberNote = explanation;
        tell(coachId, 'workout_plan_changes_requested', plan, 'درخواست اصلاح برنامه', `${name}: ${explanation}`);
        return plan;
      }
      // Has to run before this plan is approved; afterwards it could count as active too and be
      // marked as replaced.
      for (const earlier of ofMember(member.id).filter(isActive)) earlier.isReplaced = true;
      plan.days = plan.proposal?.days ?? plan.days;
      Object.assign(plan, { status: 'approved', memberNote: null, approvedAt: now() });
      return plan;
    },

    keepConversation,
    /** New days and exercises get their ids here. */
    redraft(plan: PlanCase, days: DraftDay[], coachNote: string | null) {
      // Turns the draft into plan days and back, with the generated days as the source, so an
      // unknown exercise can fail before the draft is replaced.
      plan.draft = draftOf(planDaysOf(days, plan.generated, exerciseById));
      plan.coachNote = coachNote;
      plan.revision += 1;
    },
    /** Sends the draft to the member. */
    propose(plan: PlanCase) {
      // Ends the coach's lease and clears the notes of an earlier round. The plan's own days stay
      // the same until the member accepts.
      Object.assign(plan, {
        status: 'awaiting_member_acceptance',
        proposal: proposalOf(plan),
        memberNote: null,
        rejectionNote: null,
        leaseEndsAt: null,
      });
      const body = `${plan.specialist?.name ?? 'مربی'} برنامه‌ات را بررسی کرد. پیشنهادش را ببین و پاسخ بده.`;
      tell(plan.member.id, 'workout_plan_acceptance_required', plan, 'پیشنهاد مربی رسید', body);
    },
  };
}
