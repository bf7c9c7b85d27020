/*
 * Adds the routes with which a coach lists, claims, corrects, submits and rejects workout reviews.
 * The queue gets the rules for views and claims and finds the cases; changes go to the shared
 * workout plans, and the answer is the case as it then stands. A case has to be claimed first.
 * Saving a draft, submitting and rejecting then pass through `openCase`, which checks the claim
 * and the revision before anything is changed.
 */
import { z } from 'zod';
import { openInboxes } from '../notifications/inboxes';
import { type Person } from '../people';
import { reviewProfileSummary } from '../profile-onboarding/reviewProfileSummary';
import { readBody, readQuery } from '../requests';
import { type Subject } from '../serviceContext';
import { checkDraft, draftInput } from '../workouts/coachDraft';
import { type Exercise } from '../workouts/exercises';
import { checkRevision, COACH_LEASE, type PlanCase, reviewRecord } from '../workouts/planCases';
import { readAgreement, readRejection } from '../workouts/reviewAnswers';
import { openWorkoutPlans } from '../workouts/workoutPlans';
import { allowedExercises, exerciseOptions } from './exerciseOptions';
import { type Forbidden, onlyFor, specialistQueue } from './queue';

const queueQuery = z.strictObject({ view: z.enum(['pending', 'mine', 'approved']) });

/**
 * Maps a status in which an action is refused to the error code of the answer. Renewing a claim
 * uses this map alone, while edits add the two statuses below.
 */
const closed: Forbidden<PlanCase> = { superseded: 'REVIEW_SUPERSEDED' };
const notEditable: Forbidden<PlanCase> = {
  ...closed,
  approved: 'REVIEW_ALREADY_APPROVED',
  awaiting_member_acceptance: 'REVIEW_INVALID_STATE',
};

/** Whether this coach can claim the case. */
const isFree = ({ status }: PlanCase, isMine: boolean, isHeld: boolean) =>
  status === 'pending' ||
  (status === 'claimed' && !isHeld) ||
  // A plan that was sent back or rejected can only be claimed again by the coach who had it.
  (isMine && !isHeld && ['member_changes_requested', 'rejected'].includes(status));

/**
 * Compares with null instead of testing for truth, so that time 0 still gives
 * `1970-01-01T00:00:00.000Z`.
 */
const instant = (time: number | null) => (time === null ? null : new Date(time).toISOString());

/**
 * Picks the fields for the response, so that whatever else an exercise holds stays out of it.
 */
const exerciseOption = ({
  id,
  name_fa,
  name_en,
  prescription_mode,
  duration_min_seconds,
  duration_max_seconds,
}: Exercise) => ({ id, name_fa, name_en, prescription_mode, duration_min_seconds, duration_max_seconds });

/** The coach's desk: correcting workout plans and proposing them to their members. */
export const coachPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const plans = context.shared(openWorkoutPlans);
  const inboxes = context.shared(openInboxes);
  const coachOnly = onlyFor('coach');
  // A claim and an edit answer with different codes for the same status: an approved case gives
  // `REVIEW_ALREADY_COMPLETED` here but `REVIEW_ALREADY_APPROVED` in `notEditable`.
  const queue = specialistQueue(now, {
    specialty: 'coach',
    cases: plans.reviews,
    views: {
      pending: isFree,
      // Excludes what `isFree` accepts, so no case is in both views. A claimed case that is held
      // is in its coach's `mine`; once it is no longer held, it moves to `pending`, for every
      // coach. A case awaiting the member's acceptance stays in `mine`.
      mine: (plan, isMine, isHeld) =>
        isMine && !isFree(plan, isMine, isHeld) && !['approved', 'superseded'].includes(plan.status),
      approved: ({ status }, isMine) => isMine && status === 'approved',
    },
    claimed: 'claimed',
    lease: COACH_LEASE,
    unclaimable: {
      ...closed,
      approved: 'REVIEW_ALREADY_COMPLETED',
      awaiting_member_acceptance: 'REVIEW_ALREADY_COMPLETED',
    },
    taken: 'REVIEW_ALREADY_CLAIMED',
  });

  const memberFacts = ({ member }: PlanCase) => {
    const { display_name, fitness_goal, experience_level } = reviewProfileSummary(context, member);
    return { member_display_name: display_name, fitness_goal, experience_level };
  };

  const queueItem = (plan: PlanCase) => ({
    id: plan.reviewId,
    status: plan.status,
    ...memberFacts(plan),
    created_at: instant(plan.createdAt),
    approved_at: instant(plan.approvedAt),
  });

  /** The case as the coach sees it. */
  function caseRecord(plan: PlanCase) {
    const { template_selection } = plan.program;
    // Summed from the stored parts: scores of 3 and 2 give a `total` of 5. The total goes into a
    // copy below; if it were stored in the program, the next call would count it as a part and
    // return 10.
    const scores = Object.values(template_selection.score);
    const review = reviewRecord(plan);
    return {
      ...review,
      ...memberFacts(plan),
      coach_note: plan.coachNote,
      draft: { days: plan.draft },
      profile_summary: reviewProfileSummary(context, plan.member),
      template_selection: {
        ...template_selection,
        score: { ...template_selection.score, total: scores.reduce((sum, score) => sum + score, 0) },
      },
      coach_quality_metrics: {
        hard_validation_status: review.source_plan.warnings?.length ? 'VALID_WITH_CONSTRAINTS' : 'VALID',
      },
      exercise_options: exerciseOptions(context, plan).map(exerciseOption),
      lease_expires_at: instant(plan.leaseEndsAt),
    };
  }

  // Has no `coachOnly`, so that other signed-in people get `authorized: false` instead of an
  // error.
  api.get('/coach/workout-reviews/access', signedIn, (c) => c.json({ authorized: c.var.person.specialty === 'coach' }));

  // The view has no default: a request without one, or with an unknown one, is refused.
  api.get('/coach/workout-reviews', signedIn, coachOnly, (c) =>
    c.json(queue.list(readQuery(c, queueQuery).view, c.var.person).map(queueItem)),
  );

  // Matches only ids, so that this route never catches "/access".
  const CASE = '/coach/workout-reviews/:id{[0-9a-f]{8}-[0-9a-f-]{27}}';

  api.get(CASE, signedIn, coachOnly, (c) =>
    c.json(caseRecord(queue.requireOwn(queue.byId(c.req.param('id')), c.var.person))),
  );

  api.post(`${CASE}/claim`, signedIn, coachOnly, (c) => {
    const plan = queue.claim(c.req.param('id'), c.var.person);
    // Reached only if the claim succeeded, since `claim` is called first and an error there ends
    // the request.
    plans.keepConversation(plan);
    return c.json(caseRecord(plan));
  });

  api.post(`${CASE}/renew`, signedIn, coachOnly, (c) => {
    // Needs the claim but no revision, as the request has no body to take one from.
    const plan = queue.requireClaim(queue.byId(c.req.param('id')), c.var.person, closed);
    queue.renew(plan);
    return c.json(caseRecord(plan));
  });

  /** Returns the case to edit; throws unless this coach has claimed it and `expectedRevision` is its latest. */
  function openCase(reviewId: string, coach: Person, expectedRevision: number, forbidden = notEditable): PlanCase {
    // The claim is checked before the revision, so a coach without a claim learns that first,
    // whatever revision was sent.
    const plan = queue.requireClaim(queue.byId(reviewId), coach, forbidden);
    // Keeps a change based on an older draft, for example from a second tab, from replacing a
    // newer one.
    checkRevision(plan, expectedRevision);
    return plan;
  }

  api.put(`${CASE}/draft`, signedIn, coachOnly, async (c) => {
    const { days, coach_note, expected_revision } = await readBody(c, draftInput, 'INVALID_DRAFT');
    // The body is read before this line, and nothing is awaited after it. No other request can
    // therefore change the plan between the checks and the change. Keep it so when adding steps;
    // the same holds for submitting and rejecting.
    const plan = openCase(c.req.param('id'), c.var.person, expected_revision);
    // Has to come before `redraft`: if a check throws, the plan keeps its old draft.
    checkDraft(days, allowedExercises(context, plan));
    plans.redraft(plan, days, coach_note);
    return c.json(caseRecord(plan));
  });

  api.post(`${CASE}/submit`, signedIn, coachOnly, async (c) => {
    const { expected_revision } = await readAgreement(c);
    const plan = openCase(c.req.param('id'), c.var.person, expected_revision);
    // The request carries no draft, so what is proposed is the plan as last saved; corrections
    // have to be sent to the draft path first.
    plans.propose(plan);
    return c.json(caseRecord(plan));
  });

  api.post(`${CASE}/reject`, signedIn, coachOnly, async (c) => {
    const { expected_revision, explanation } = await readRejection(c);
    // Also refuses a second rejection, which `notEditable` alone doesn't name. `as const` keeps
    // the code's literal type, which would otherwise widen to `string`.
    const forbidden = { ...notEditable, rejected: 'REVIEW_ALREADY_REJECTED' } as const;
    const plan = openCase(c.req.param('id'), c.var.person, expected_revision, forbidden);
    // Clears the end of the lease as well, so the record shows none. By `isFree`, a rejected case
    // can be claimed again only by the coach who had it.
    Object.assign(plan, { status: 'rejected', rejectionNote: explanation, leaseEndsAt: null });
    const title = 'مربی برنامهٔ تمرینت را برای اصلاح برگرداند';
    // The member reads the coach's explanation word for word, under a Persian title saying that
    // the coach has sent the plan back for correction.
    inboxes.deliver(plan.member.id, { event_type: 'workout_plan_rejected', title, body: explanation });
    return c.json(caseRecord(plan));
  });
};
