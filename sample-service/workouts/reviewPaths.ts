import { createMiddleware } from 'hono/factory';
import { oneOf, record, text, wholeNumber } from '../fields';
import { forbidden, notFound, Problem } from '../problem';
import { readBody, readQuery } from '../requests';
import { type SignedIn, type Subject } from '../serviceContext';
import { readDraft } from './coachDraft';
import { type Exercise } from './exercises';
import { openWorkoutPlans, type PlanCase, reviewRecord } from './workoutPlans';

const expected_revision = wholeNumber({ min: 1, max: 1_000_000 });
const decision = record({ expected_revision });
const refusal = record({ expected_revision, explanation: text({ min: 0, max: 2000 }) });
const queueQuery = record({ view: oneOf('pending', 'mine', 'approved') });

function requireExplanation(explanation: string): string {
  if (explanation.trim()) return explanation;
  throw new Problem(422, 'REVIEW_EXPLANATION_REQUIRED', 'An explanation is required.');
}

const coachOnly = createMiddleware<SignedIn>(async (c, next) => {
  if (c.var.person.specialty !== 'coach') throw forbidden('For coaches only.', 'COACH_ROLE_REQUIRED');
  await next();
});

const instant = (time: number | null) => (time === null ? null : new Date(time).toISOString());

const exerciseOption = ({
  id,
  name_fa,
  name_en,
  prescription_mode,
  duration_min_seconds,
  duration_max_seconds,
}: Exercise) => ({ id, name_fa, name_en, prescription_mode, duration_min_seconds, duration_max_seconds });

/** The reviews of the workout plans: the member's answers, and the coach's desk. */
export const reviewPaths: Subject = (context) => {
  const { api, signedIn } = context;
  const plans = context.shared(openWorkoutPlans);

  api.get('/workout-reviews/current', signedIn, (c) => {
    const plan = plans.proposalFor(c.var.person);
    if (!plan) throw notFound('A proposal', 'REVIEW_NOT_FOUND');
    return c.json(reviewRecord(plan));
  });
  api.post('/workout-reviews/:id/accept', signedIn, async (c) => {
    const { expected_revision } = await readBody(c, decision);
    return c.json(reviewRecord(plans.answer(c.var.person, c.req.param('id'), expected_revision, null)));
  });
  api.post('/workout-reviews/:id/reject', signedIn, async (c) => {
    const { expected_revision, explanation } = await readBody(c, refusal);
    const reason = requireExplanation(explanation);
    return c.json(reviewRecord(plans.answer(c.var.person, c.req.param('id'), expected_revision, reason)));
  });

  const memberFacts = ({ member }: PlanCase) => {
    const { display_name, fitness_goal, experience_level } = plans.profileSummary(member);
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
    const { template_selection, coach_quality_metrics } = plan.program;
    const scores = Object.values(template_selection.score);
    return {
      ...reviewRecord(plan),
      ...memberFacts(plan),
      coach_note: plan.coachNote,
      draft: { days: plan.draft },
      profile_summary: plans.profileSummary(plan.member),
      template_selection: {
        ...template_selection,
        score: { ...template_selection.score, total: scores.reduce((sum, score) => sum + score, 0) },
      },
      coach_quality_metrics,
      exercise_options: plans.exerciseOptions(plan).map(exerciseOption),
      lease_expires_at: instant(plan.leaseEndsAt),
    };
  }

  api.get('/coach/workout-reviews', signedIn, coachOnly, (c) =>
    c.json(plans.queue(c.var.person, readQuery(c, queueQuery).view).map(queueItem)),
  );

  // The pattern leaves "/access" beside it alone.
  const CASE = '/coach/workout-reviews/:id{[0-9a-f]{8}-[0-9a-f-]{27}}';
  api.get(CASE, signedIn, coachOnly, (c) => c.json(caseRecord(plans.caseOf(c.var.person, c.req.param('id')))));
  api.post(`${CASE}/claim`, signedIn, coachOnly, (c) =>
    c.json(caseRecord(plans.claim(c.var.person, c.req.param('id')))),
  );
  api.post(`${CASE}/renew`, signedIn, coachOnly, (c) =>
    c.json(caseRecord(plans.renew(c.var.person, c.req.param('id')))),
  );
  api.put(`${CASE}/draft`, signedIn, coachOnly, async (c) => {
    const { days, coach_note, expected_revision } = await readBody(c, readDraft, 'INVALID_DRAFT');
    return c.json(caseRecord(plans.saveDraft(c.var.person, c.req.param('id'), expected_revision, days, coach_note)));
  });
  api.post(`${CASE}/submit`, signedIn, coachOnly, async (c) => {
    const { expected_revision } = await readBody(c, decision);
    return c.json(caseRecord(plans.submit(c.var.person, c.req.param('id'), expected_revision)));
  });
  api.post(`${CASE}/reject`, signedIn, coachOnly, async (c) => {
    const { expected_revision, explanation } = await readBody(c, refusal);
    const reason = requireExplanation(explanation);
    return c.json(caseRecord(plans.reject(c.var.person, c.req.param('id'), expected_revision, reason)));
  });
};
