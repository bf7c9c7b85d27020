import { randomUUID } from 'node:crypto';
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { type NutritionPlanDay, type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { openConversations } from '../conversations/conversations';
import { dateAt, DAY } from '../days';
import { type NutritionPlanLife } from '../lives/life';
import { lives } from '../lives/lives';
import { planIds } from '../lives/planIds';
import { openFoods } from '../foods/foods';
import { type Person } from '../people';
import { conflict, notFound } from '../problem';
import { openProfiles, safetyVerdict } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';
import { dayWithTotals, plannedWeek, type PlanRole, sortedBy, suitableMeals, withTotals } from './mealPlanner';
import { planRecord, weeklyBudget, weeklyCost } from './planRecord';
import { type NutritionReview, type Revision } from './planRevisions';
import { openTargets } from './targets';

type Bundle = { id: string; member: Person; ideal: Revision; budget: Revision; selected: PlanRole | null };

/** Every revision of everyone's nutrition plans, with the physicians' cases. */
export function openNutritionPlans(context: ServiceContext) {
  const { now } = context;
  const foods = context.shared(openFoods);
  const profiles = context.shared(openProfiles);
  const targets = context.shared(openTargets);
  const conversations = context.shared(openConversations);
  const openedAt = now();
  const reviews: NutritionReview[] = [];
  const bundles: Bundle[] = [];

  const dateOf = (daysAgo: number) => dateAt(openedAt - daysAgo * DAY);

  const planDays = (member: Person, role: PlanRole, seed: string) =>
    plannedWeek(foods, { profile: profiles.of(member), targets: targets.current(member.id)!.targets, role, seed });

  /** The order matters: a member's `latest` plan is the last one here that isn't archived. */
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
      specialist: plan.review.specialist,
      requestedAt: openedAt - plan.review.requestedDaysAgo * DAY,
      reviewedAt: ['approved', 'rejected'].includes(plan.review.status)
        ? openedAt - Math.max(0, plan.review.requestedDaysAgo - 0.8) * DAY
        : null,
      userVisibleNotes: plan.review.status === 'approved' ? 'برنامه با شرایطت سازگار است. آب کافی بنوش.' : null,
    };
    if (review) keepReview(review, planId);
    const isReady = !review || review.status === 'approved';
    // Planned on first access, as most of these plans are never read.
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
    const { reviewId, member, specialist } = review;
    conversations.keep({ kind: 'nutrition', reviewId, planId, member, specialist });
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

  /** Returns the plan to edit; rejects an edit that is based on an older revision. */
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

  /** Revision numbers continue across all plans of a member. */
  const nextRevision = (memberId: string) => history(memberId).length + 1;

  /** Archives the plan and replaces it with a new revision. */
  function revise(plan: Revision, days: NutritionPlanDay[], operation: string, by: 'member' | 'physician'): Revision {
    const next: Revision = {
      ...plan,
      id: randomUUID(),
      revision: nextRevision(plan.member.id),
      createdAt: now(),
      days: days.map(dayWithTotals),
      changes: by === 'physician' ? [...plan.changes, { operation }] : plan.changes,
    };
    const offered = bundle(plan.member.id);
    if (offered?.[plan.role] === plan) {
      // Inserts the new revision right after the old one, because the order of `revisions` decides which plan is
      // `latest`.
      offered[plan.role] = next;
      revisions.splice(revisions.indexOf(plan) + 1, 0, next);
    } else {
      revisions.push(next);
    }
    plan.lifecycle = 'archived';
    if (next.review) keepReview(next.review, next.id);
    return next;
  }

  /** For a plan or an edit that needs the physician's approval. */
  function sendToReview(plan: Revision): Revision {
    const earlier = plan.review;
    const review: NutritionReview = {
      reviewId: randomUUID(),
      member: plan.member,
      status: 'pending',
      specialist: null,
      requestedAt: now(),
      reviewedAt: null,
      userVisibleNotes: null,
    };
    plan.review = review;
    plan.lifecycle = 'in_review';
    keepReview(review, plan.id);
    // The earlier review, with its conversation, stays with the plan that the member follows meanwhile.
    if (earlier) keepReview(earlier, planOf(earlier).id);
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

  /** The planned day of the plan that was active on this date. */
  function dayOn(memberId: string, date: string): NutritionPlanDay | null {
    // An edit that needs the physician's approval counts from the approval on.
    const since = ({ createdAt, review }: Revision) => Math.max(createdAt, review?.reviewedAt ?? 0);
    // The latest version of the plan that started last.
    const plan = history(memberId)
      .filter((known) => !known.review || known.review.status === 'approved')
      .filter((known) => known.startDate && known.startDate <= date && dateAt(since(known)) <= date)
      .toSorted((one, other) => one.startDate!.localeCompare(other.startDate!) || since(one) - since(other))
      .at(-1);
    return plan?.days[korvantaWeekdayFromIsoDate(date)] ?? null;
  }

  /** Also invalidates the review if the plan is still in review. */
  function archive(plan: Revision) {
    if (plan.review && plan.lifecycle === 'in_review') plan.review.status = 'invalidated_by_revision';
    plan.lifecycle = 'archived';
  }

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
    if (suitableMeals(foods, profiles.of(member), 'lunch').length === 0) {
      return { outcome: 'infeasible', reason_codes: [] };
    }
    targets.generate(member.id);
    const create = (role: PlanRole, revision: number): Revision => {
      const id = randomUUID();
      return {
        id,
        revision,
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
    const revision = nextRevision(member.id);
    const [ideal, budget] = [create('ideal', revision), create('budget', revision + 1)];
    if (nutrition.budget_style === 'strict' && weeklyCost(budget) > weeklyBudget(profiles.of(member))) {
      return { outcome: 'infeasible', reason_codes: ['STRICT_BUDGET_EXCEEDED'] };
    }
    // The new plan replaces those that were never started; an active plan stays until the new one starts.
    for (const plan of history(member.id)) if (plan.lifecycle !== 'active') archive(plan);
    bundles.push({ id: randomUUID(), member, ideal, budget, selected: null });
    // `budget` comes last, which makes it the member's `latest` plan until `ideal` is selected.
    revisions.push(ideal, budget);
    if (outcome !== 'standard_automatic') [budget, ideal].forEach(sendToReview);
    return { outcome: 'success', reason_codes: [] };
  }

  function start(plan: Revision, startDate: string): Revision {
    if (plan.lifecycle === 'active') throw conflict('The plan runs already.', 'NUTRITION_PLAN_ALREADY_STARTED');
    if (plan.lifecycle !== 'ready_to_start') throw conflict('The plan is not ready.', 'NUTRITION_PLAN_NOT_READY');
    for (const other of history(plan.member.id)) {
      if (other !== plan) archive(other);
      // The new plan replaces this one before its first day, or on that day.
      if (other.startDate && other.startDate >= startDate) other.startDate = null;
    }
    plan.lifecycle = 'active';
    plan.startDate = startDate;
    return plan;
  }

  /** The member's latest pair of plans, `ideal` and `budget`, until one of them starts. */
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
    // Moves the chosen version to the end, which makes it the member's `latest` plan.
    const chosen = offered[role];
    revisions.push(...revisions.splice(revisions.indexOf(chosen), 1));
    return chosen;
  }

  const planOf = (review: NutritionReview) => revisions.findLast((plan) => plan.review === review)!;

  return {
    history,
    active,
    latest,
    byId,
    requirePlan,
    requireNewest,
    requireMeal,
    record: (plan: Revision) => planRecord(context, plan),
    dayOn,
    revise,
    changeMeal,
    sendToReview,
    generate,
    start,
    bundle,
    select,
    reviews: (): readonly NutritionReview[] => reviews,
    planOf,
    keepReview,
    /**
     * Called when the physician approves the plan. An approved edit of the active plan replaces the active plan at
     * once.
     */
    release(plan: Revision) {
      const replaced = plan.startDate ? history(plan.member.id).filter((other) => other !== plan) : [];
      for (const earlier of replaced) if (earlier.lifecycle === 'active') earlier.lifecycle = 'archived';
      plan.lifecycle = plan.startDate ? 'active' : 'ready_to_start';
      // If the member has chosen neither version, the approved one is selected.
      const offered = bundle(plan.member.id);
      if (offered?.selected === null && offered[plan.role] === plan) select(offered.id, plan.member, plan.role);
    },
    /** Replaces these days with new ones, which repeat as few of the plan's meals as possible. Locked meals stay. */
    withOtherDays(plan: Revision, dayIndexes: readonly number[]): NutritionPlanDay[] {
      const planned = new Set(plan.days.flatMap(({ meals }) => meals.map(({ meal_code }) => meal_code)));
      const known = ({ meals }: NutritionPlanDay) => meals.filter(({ meal_code }) => planned.has(meal_code)).length;
      const fresh = sortedBy(planDays(plan.member, plan.role, randomUUID()), known);
      return plan.days.map((day) => {
        if (!dayIndexes.includes(day.day_index)) return day;
        const others = fresh.shift()!.meals;
        return {
          ...day,
          meals: day.meals.map((meal) => {
            if (meal.is_locked) return meal;
            const same = others.find(
              ({ slot_role, slot_index }) => slot_role === meal.slot_role && slot_index === meal.slot_index,
            );
            return same ?? meal;
          }),
        };
      });
    },
  };
}
