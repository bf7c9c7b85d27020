import { randomUUID } from 'node:crypto';
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import {
  type NutritionPlan,
  type NutritionPlanDay,
  type NutritionPlanMeal,
} from '@/nutrition-plans/plans/nutritionPlanRecords';
import { openConversations } from '../conversations/conversations';
import { addDays, dateAt, DAY, daysBetween } from '../days';
import { type NutritionPlanLife, type NutritionReviewStatus } from '../lives/life';
import { lives } from '../lives/lives';
import { planIds } from '../lives/planIds';
import { openInboxes } from '../notifications/inboxes';
import { openFoods } from '../foods/foods';
import { type Person } from '../people';
import { conflict, notFound, Problem } from '../problem';
import { openProfiles, safetyVerdict } from '../profile-onboarding/profiles';
import { reviewProfileSummary } from '../profile-onboarding/reviewProfileSummary';
import { type ServiceContext } from '../serviceContext';
import { openTimelineParts } from '../workouts/programTimeline';
import { dayWithTotals, plannedDay, type PlanRole, withTotals } from './mealPlanner';
import { planNutrients } from './planNutrients';
import { openTargets } from './targets';

const WEEKS_A_MONTH = 365.25 / 12 / 7;

/** A physician's case. It follows the plan from revision to revision. */
export type NutritionReview = {
  reviewId: string;
  member: Person;
  status: NutritionReviewStatus;
  physician: Person | null;
  requestedAt: number;
  reviewedAt: number | null;
  userVisibleNotes: string | null;
};

/** One state of a plan. Every change makes a new one. */
export type Revision = {
  id: string;
  revision: number;
  member: Person;
  role: PlanRole;
  createdAt: number;
  lifecycle: 'ready_to_start' | 'active' | 'archived' | 'in_review';
  review: NutritionReview | null;
  startDate: string | null;
  days: NutritionPlanDay[];
  changes: { operation: string }[];
};

type Bundle = { id: string; member: Person; ideal: Revision; budget: Revision; selected: PlanRole | null };

const lifecycles: Record<NutritionReviewStatus, string> = {
  pending: 'pending_physician_review',
  in_review: 'physician_review_in_progress',
  awaiting_lab_information: 'awaiting_lab_information',
  changes_requested: 'changes_requested',
  approved: 'ready_to_start',
  rejected: 'rejected',
  invalidated_by_revision: 'archived',
};

const decisionNotices = {
  approve: { event_type: 'physician_plan_approved', title: 'برنامهٔ غذایی‌ات تأیید شد' },
  request_changes: { event_type: 'physician_changes_requested', title: 'پزشک دربارهٔ برنامهٔ غذایی‌ات نظر داد' },
  reject: { event_type: 'physician_plan_rejected', title: 'پزشک برنامهٔ غذایی‌ات را تأیید نکرد' },
};

/** Every member's nutrition plans, revision by revision, with the physicians' cases. */
export function openNutritionPlans(context: ServiceContext) {
  const { now } = context;
  const foods = context.shared(openFoods);
  const profiles = context.shared(openProfiles);
  const targets = context.shared(openTargets);
  const conversations = context.shared(openConversations);
  const inboxes = context.shared(openInboxes);
  const openedAt = now();
  const reviews: NutritionReview[] = [];
  const bundles: Bundle[] = [];

  const today = () => dateAt(now());
  const dateOf = (daysAgo: number) => dateAt(openedAt - daysAgo * DAY);

  const planDays = (member: Person, role: PlanRole, seed: string) => {
    const profile = profiles.of(member);
    const energy = targets.current(member.id)?.targets.goal_calories?.preferred ?? 2000;
    return Array.from({ length: 7 }, (_, index) => plannedDay(foods, { profile, energy, role, seed }, index));
  };

  /** The oldest of a member first. */
  const revisions: Revision[] = lives.flatMap((life) =>
    life.nutritionPlans.map((plan, index) => lived(life.person, plan, index)),
  );

  function lived(member: Person, plan: NutritionPlanLife, index: number): Revision {
    const { planId, reviewId } = planIds('nutrition', member.id, index);
    const isLast = index === (lives.find(({ person }) => person.id === member.id)?.nutritionPlans.length ?? 0) - 1;
    const review = plan.review && {
      reviewId,
      member,
      status: plan.review.status,
      physician: plan.review.specialist,
      requestedAt: openedAt - plan.review.requestedDaysAgo * DAY,
      reviewedAt: ['approved', 'rejected'].includes(plan.review.status)
        ? openedAt - Math.max(0, plan.review.requestedDaysAgo - 0.8) * DAY
        : null,
      userVisibleNotes: plan.review.status === 'approved' ? 'برنامه با شرایطت سازگار است. آب کافی بنوش.' : null,
    };
    if (review) keepReview(review, planId);
    const isReady = !review || review.status === 'approved';
    // Most services never look at most plans.
    let days: NutritionPlanDay[] | undefined;
    return {
      id: planId,
      revision: index + 1,
      member,
      role: 'ideal',
      createdAt: openedAt - plan.createdDaysAgo * DAY,
      lifecycle: !isLast
        ? 'archived'
        : plan.startedDaysAgo !== null
          ? 'active'
          : isReady
            ? 'ready_to_start'
            : 'in_review',
      review,
      startDate: plan.startedDaysAgo === null ? null : dateOf(plan.startedDaysAgo),
      get days() {
        return (days ??= planDays(member, 'ideal', planId));
      },
      changes: [],
    };
  }

  function keepReview(review: NutritionReview, planId: string) {
    if (!reviews.includes(review)) reviews.push(review);
    const { reviewId, member, physician } = review;
    conversations.keep({ kind: 'nutrition', reviewId, planId, member, specialist: physician });
  }

  const history = (memberId: string) => revisions.filter(({ member }) => member.id === memberId);
  const byId = (id: string) => revisions.find((revision) => revision.id === id);
  const active = (memberId: string) => history(memberId).findLast(({ lifecycle }) => lifecycle === 'active');
  const latest = (memberId: string) => history(memberId).findLast(({ lifecycle }) => lifecycle !== 'archived');

  function requirePlan(id: string, member?: Person): Revision {
    const plan = byId(id);
    if (!plan || (member && plan.member.id !== member.id)) throw notFound('The plan', 'NUTRITION_PLAN_NOT_FOUND');
    return plan;
  }

  /** The plan that an edit is meant for, if it still is the newest state. */
  function requireNewest(id: string, expectedRevisionId: string, member?: Person): Revision {
    const plan = requirePlan(id, member);
    if (plan.lifecycle === 'archived' || expectedRevisionId !== plan.id) {
      throw conflict('The plan has moved on.', 'STALE_PLAN_REVISION');
    }
    return plan;
  }

  function requireMeal(plan: Revision, mealId: string): NutritionPlanMeal {
    const meal = plan.days.flatMap(({ meals }) => meals).find(({ id }) => id === mealId);
    if (!meal) throw notFound('The meal', 'MEAL_NOT_FOUND');
    return meal;
  }

  /** Puts a changed plan in the place of the present one. */
  function revise(plan: Revision, days: NutritionPlanDay[], operation: string, by: 'member' | 'physician'): Revision {
    const next: Revision = {
      ...plan,
      id: randomUUID(),
      revision: plan.revision + 1,
      createdAt: now(),
      days: days.map(dayWithTotals),
      changes: by === 'physician' ? [...plan.changes, { operation }] : plan.changes,
    };
    plan.lifecycle = 'archived';
    revisions.push(next);
    if (next.review) keepReview(next.review, next.id);
    return next;
  }

  /** For a plan or a change of one that needs the physician's word. */
  function sendToReview(plan: Revision): Revision {
    const review: NutritionReview = {
      reviewId: randomUUID(),
      member: plan.member,
      status: 'pending',
      physician: null,
      requestedAt: now(),
      reviewedAt: null,
      userVisibleNotes: null,
    };
    plan.review = review;
    plan.lifecycle = 'in_review';
    keepReview(review, plan.id);
    return plan;
  }

  const changeMeal = (plan: Revision, mealId: string, change: (meal: NutritionPlanMeal) => NutritionPlanMeal | null) =>
    plan.days.map((day) => ({
      ...day,
      meals: day.meals.flatMap((meal) => {
        if (meal.id !== mealId) return meal;
        const changed = change(meal);
        return changed ? withTotals(foods, changed) : [];
      }),
    }));

  const weeklyCost = ({ days }: Pick<Revision, 'days'>) => days.reduce((sum, { cost_irr }) => sum + cost_irr, 0);

  const weeklyBudget = (member: Person) =>
    Math.round((profiles.of(member).nutrition?.individual_monthly_food_budget_irr ?? 0) / WEEKS_A_MONTH);

  /** The days of a plan that runs are those of this week; of all others, those from its start on. */
  function firstShownDay({ lifecycle, startDate, createdAt }: Revision): string {
    const start = startDate ?? dateAt(createdAt);
    const saturday = addDays(today(), -korvantaWeekdayFromIsoDate(today()));
    return lifecycle === 'active' && start < saturday ? saturday : start;
  }

  function record(plan: Revision): NutritionPlan {
    const { review, member } = plan;
    const cost = weeklyCost(plan);
    const budget = weeklyBudget(member);
    const nutrition = profiles.of(member).nutrition;
    const isApproved = review?.status === 'approved';
    const firstDay = firstShownDay(plan);
    const firstWeekday = korvantaWeekdayFromIsoDate(firstDay);
    return {
      id: plan.id,
      revision: plan.revision,
      plan_role: plan.role,
      lifecycle_status: plan.lifecycle === 'in_review' && review ? lifecycles[review.status] : plan.lifecycle,
      is_user_visible: true,
      physician_review_required: review !== null,
      physician_approved: isApproved,
      physician_approved_at: isApproved && review.reviewedAt ? new Date(review.reviewedAt).toISOString() : null,
      review_status: review?.status ?? 'not_required',
      physician_user_visible_notes: review?.userVisibleNotes ?? null,
      physician_change_summary: plan.changes,
      preference_refresh_required: false,
      start_date: plan.startDate,
      warning_codes: review && !isApproved ? ['PHYSICIAN_REVIEW_REQUIRED'] : [],
      budget_status: cost <= budget ? 'within_budget' : cost <= budget * 1.15 ? 'flexible_overage' : 'over_budget',
      weekly_cost_irr: cost,
      weekly_budget_irr: budget,
      price_snapshot: { references: 'market', observed_at: new Date(plan.createdAt).toISOString() },
      input_snapshot: {
        main_meals_per_day: nutrition?.meals_per_day ?? null,
        snacks_per_day: nutrition?.snacks_per_day ?? null,
      },
      nutrients: planNutrients(plan.days, targets.current(member.id) ?? targets.generate(member.id)),
      // Each weekday has its day.
      days: plan.days.map((day) => ({
        ...day,
        plan_date: addDays(firstDay, (day.day_index - firstWeekday + 7) % 7),
      })),
      profile_summary: reviewProfileSummary(context, member),
      food_data_manifest: { source: 'catalogue', version: 'sample-v1' },
    };
  }

  /** The day of the active plan that falls on this date. */
  function dayOn(memberId: string, date: string): NutritionPlanDay | null {
    const plan = active(memberId);
    if (!plan?.startDate || date < plan.startDate) return null;
    return plan.days[korvantaWeekdayFromIsoDate(date)] ?? null;
  }

  context.shared(openTimelineParts).nutrition = (memberId, date) => {
    const plan = active(memberId) ?? latest(memberId);
    if (!plan) return { state: 'no_plan' };
    if (plan.lifecycle === 'in_review') return { state: 'pending_review', plan_id: plan.id };
    if (plan.lifecycle === 'ready_to_start' || !plan.startDate) return { state: 'ready_to_start', plan_id: plan.id };
    if (plan.startDate > date) return { state: 'scheduled_start', plan_id: plan.id };
    const day = dayOn(memberId, date);
    const place = {
      absolute_day_number: daysBetween(plan.startDate, date) + 1,
      pattern_day_index: korvantaWeekdayFromIsoDate(date),
      nutrient_totals: day?.nutrient_totals ?? {},
    };
    return {
      state: 'active',
      plan_id: plan.id,
      day_id: day && `${plan.id}/${day.day_index}`,
      ...place,
      effective_today: place,
    };
  };

  function generate(member: Person): { outcome: string; reason_codes: string[] } {
    const { productMode, nutrition, safety } = profiles.of(member);
    if (productMode === 'training') throw conflict('This member came for training.', 'NUTRITION_PRODUCT_MODE_REQUIRED');
    if (!nutrition || !safety) return { outcome: 'failed', reason_codes: ['NUTRITION_PROFILE_REQUIRED'] };
    const { outcome } = safetyVerdict(safety);
    if (outcome === 'unsupported_or_hard_blocked') {
      return { outcome: 'safety_blocked', reason_codes: ['UNSUPPORTED_OR_HARD_BLOCKED'] };
    }
    if (outcome === 'physician_manual_plan_required') {
      return { outcome: 'safety_blocked', reason_codes: ['PHYSICIAN_MANUAL_PLAN_REQUIRED'] };
    }
    targets.generate(member.id);
    const create = (role: PlanRole): Revision => {
      const id = randomUUID();
      return {
        id,
        revision: history(member.id).length + 1,
        member,
        role,
        createdAt: now(),
        lifecycle: 'ready_to_start',
        review: null,
        startDate: null,
        days: planDays(member, role, id),
        changes: [],
      };
    };
    const [ideal, budget] = [create('ideal'), create('budget')];
    if (nutrition.budget_style === 'strict' && weeklyCost(budget) > weeklyBudget(member)) {
      return { outcome: 'infeasible', reason_codes: ['STRICT_BUDGET_EXCEEDED'] };
    }
    // What was never started gives way to the new plan; what is followed stays until that starts.
    for (const plan of history(member.id)) {
      if (plan.lifecycle === 'active' || plan.lifecycle === 'archived') continue;
      if (plan.review && plan.lifecycle === 'in_review') plan.review.status = 'invalidated_by_revision';
      plan.lifecycle = 'archived';
    }
    bundles.push({ id: randomUUID(), member, ideal, budget, selected: null });
    revisions.push(budget, ideal);
    if (outcome !== 'standard_automatic') [budget, ideal].forEach(sendToReview);
    return { outcome: 'success', reason_codes: [] };
  }

  function start(plan: Revision, startDate: string): Revision {
    if (plan.lifecycle === 'active') throw conflict('The plan runs already.', 'NUTRITION_PLAN_ALREADY_STARTED');
    if (plan.lifecycle !== 'ready_to_start') throw conflict('The plan is not ready.', 'NUTRITION_PLAN_NOT_READY');
    for (const earlier of history(plan.member.id)) if (earlier !== plan) earlier.lifecycle = 'archived';
    plan.lifecycle = 'active';
    plan.startDate = startDate;
    return plan;
  }

  /** The bundle offers a choice until one of its plans is started. */
  function bundle(memberId: string) {
    const offered = bundles.findLast(({ member }) => member.id === memberId);
    return offered && [offered.ideal, offered.budget].every(({ lifecycle }) => lifecycle !== 'archived')
      ? offered
      : undefined;
  }

  function select(bundleId: string, member: Person, role: PlanRole): Revision {
    const offered = bundles.find(({ id }) => id === bundleId);
    if (!offered || offered.member.id !== member.id) throw notFound('The bundle', 'PLAN_BUNDLE_NOT_FOUND');
    if (bundle(member.id) !== offered) throw conflict('The choice is over.', 'PLAN_SELECTION_INVALID');
    offered.selected = role;
    // The chosen one is the newest.
    const chosen = offered[role];
    revisions.push(...revisions.splice(revisions.indexOf(chosen), 1));
    return chosen;
  }

  function requireReview(reviewId: string): NutritionReview {
    const review = reviews.find((asked) => asked.reviewId === reviewId);
    if (!review) throw notFound('The review', 'REVIEW_NOT_FOUND');
    return review;
  }

  function claim(reviewId: string, physician: Person): NutritionReview {
    const review = requireReview(reviewId);
    if (review.physician && review.physician.id !== physician.id) {
      throw conflict('Another physician has the case.', 'REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN');
    }
    if (review.status === 'in_review') return review;
    if (!['pending', 'changes_requested'].includes(review.status)) {
      throw conflict('The case is not open.', 'REVIEW_ALREADY_ASSIGNED');
    }
    review.status = 'in_review';
    review.physician = physician;
    keepReview(review, planOf(review).id);
    return review;
  }

  const planOf = (review: NutritionReview) => revisions.findLast((plan) => plan.review === review)!;

  type Decision = { action: 'approve' | 'request_changes' | 'reject'; notes: string | null };

  function decide(plan: Revision, { action, notes }: Decision): Revision {
    const { review } = plan;
    if (!review || !['in_review', 'awaiting_lab_information'].includes(review.status)) {
      throw conflict('The case is not under review.', 'REVIEW_NOT_IN_PROGRESS');
    }
    if (action !== 'approve' && !notes) throw new Problem(422, 'REVIEW_NOTES_REQUIRED', 'Say why.');
    review.status = ({ approve: 'approved', request_changes: 'changes_requested', reject: 'rejected' } as const)[
      action
    ];
    review.reviewedAt = now();
    review.userVisibleNotes = notes;
    if (action === 'approve') {
      plan.lifecycle = plan.startDate ? 'active' : 'ready_to_start';
      // What an approved change has replaced was followed up to now.
      const replaced = plan.startDate ? history(plan.member.id).filter((other) => other !== plan) : [];
      for (const earlier of replaced) if (earlier.lifecycle === 'active') earlier.lifecycle = 'archived';
    }
    inboxes.deliver(plan.member.id, { ...decisionNotices[action], body: notes ?? 'می‌توانی برنامه را شروع کنی.' });
    return plan;
  }

  return {
    history,
    active,
    latest,
    byId,
    requirePlan,
    requireNewest,
    requireMeal,
    record,
    weeklyCost,
    dayOn,
    today,
    revise,
    changeMeal,
    sendToReview,
    generate,
    start,
    bundle,
    select,
    reviews: (): readonly NutritionReview[] => reviews,
    planOf,
    claim,
    decide,
    /** The day that a partial regeneration puts in place of the present one: locked meals stay. */
    anotherDay(plan: Revision, day: NutritionPlanDay): NutritionPlanDay {
      const energy = targets.current(plan.member.id)?.targets.goal_calories?.preferred ?? 2000;
      const wishes = { profile: profiles.of(plan.member), energy, role: plan.role, seed: randomUUID() };
      const fresh = plannedDay(foods, wishes, day.day_index);
      return {
        ...day,
        meals: day.meals.map((meal) => {
          if (meal.is_locked) return meal;
          const same = fresh.meals.find(
            ({ slot_role, slot_index }) => slot_role === meal.slot_role && slot_index === meal.slot_index,
          );
          return same ?? meal;
        }),
      };
    },
  };
}
