/*
 * Compares the weight trend of the last 28 full days with the planned one and offers a small
 * change of the energy target if they differ. One route returns the review; the other works it out
 * again and applies the change only if the plan and the signature still match. Nothing is stored
 * between the two calls, so the signature is what ties a confirmation to the figures the member
 * saw. The review itself only reads from plans, targets, profiles and the food log.
 */
import { z } from 'zod';
import { type NutritionProgressReviewReply } from '@/nutrition-tracking/progressReview/nutritionProgressApi';
import { addDays, dateAt, datesFrom, DAY } from '../days';
import { text, uuid } from '../fields';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { type Revision } from '../nutrition-plans/planRevisions';
import { openTargets } from '../nutrition-plans/targets';
import { conflict, invalidFields } from '../problem';
import { openProfiles, safetyVerdict } from '../profile-onboarding/profiles';
import { readBody } from '../requests';
import { sampleId } from '../sampleId';
import { type Subject } from '../serviceContext';
import { openFoodLog } from './foodLog';

const JUDGED_DAYS = 28;
const SMALL_CHANGE_KCAL = 150;

const confirmation = z.strictObject({ expected_plan_id: uuid, signature: text({ max: 200 }), confirmed: z.boolean() });

/**
 * Gives NaN for an empty list, so callers make sure that there is at least one value.
 */
const average = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
const whole = (value: number | null) => value && Math.round(value);
/**
 * Keeps a missing value as null, because `Number(null)` would be 0 and look like a target of no
 * change.
 */
const numberOf = (value: string | number | null | undefined) => ((value ?? null) === null ? null : Number(value));
const hundredths = (value: number) => Math.round(value * 100) / 100;

type Weighing = { at: number; weight: number };

/** In kilograms per week, by linear regression. Null if the weighings cover less than a week. */
function weeklyChange(weighings: Weighing[]): number | null {
  // Takes the weighings to be in order of time, as `areEnough` does too.
  const [first, last] = [weighings[0], weighings.at(-1)];
  // The minimum of a week also keeps `spread` above zero, so the division below is defined.
  if (!first || !last || last.at - first.at < 7 * DAY) return null;
  const [time, weight] = [average(weighings.map(({ at }) => at)), average(weighings.map((one) => one.weight))];
  const spread = weighings.reduce((sum, { at }) => sum + (at - time) ** 2, 0);
  // The slope is in kilograms per millisecond. With 80 kg on day 0 and 79 kg on day 14, the means
  // are day 7 and 79.5 kg, the sum is -7 and the spread 98 in days, so the result is -0.5 kg per
  // week.
  const slope = weighings.reduce((sum, one) => sum + (one.at - time) * (one.weight - weight), 0) / spread;
  return hundredths(slope * 7 * DAY);
}

/** Whether the weights can show a trend: there have to be enough of them, well spread over the period. */
function areEnough(weighings: Weighing[], start: number, end: number): boolean {
  const [first, last] = [weighings[0], weighings.at(-1)];
  // Counts separate UTC days, so four weighings on one day count as one.
  if (!first || !last || new Set(weighings.map(({ at }) => Math.floor(at / DAY))).size < 4) return false;
  const middle = (start + end) / 2;
  // With a period from day 0 to day 28, weighings on days 2, 9, 16 and 22 pass. With day 20 as the
  // last they fail, since it lies 8 days before the end.
  return last.at - first.at >= 14 * DAY && first.at < middle && last.at >= middle && end - last.at <= 7 * DAY;
}

/** Proposes another energy target if the food log and the weights of the 28 days up to yesterday call for it. */
export const progressReviewPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const plans = context.shared(openNutritionPlans);
  const targets = context.shared(openTargets);
  const profiles = context.shared(openProfiles);
  const foodLog = context.shared(openFoodLog);

  // The checks run in a fixed order and the first that applies decides the status. Every reply
  // carries the same figures, whatever the status.
  function review(memberId: string): NutritionProgressReviewReply {
    const plan = plans.active(memberId);
    // On 2026-12-24 this runs from 2026-11-26 to 2026-12-23, leaving out the current day, whose
    // log may still grow.
    const dates = datesFrom(addDays(dateAt(now()), -JUDGED_DAYS), JUDGED_DAYS);
    const start = Date.parse(dates[0]!);
    const today = start + JUDGED_DAYS * DAY;
    const days = dates.map((date) => ({
      ...foodLog.adherence(memberId, date),
      energy: foodLog.totals(memberId, date).energy_kcal ?? 0,
    }));
    // A day without energy counts as not logged rather than as a fast, so it doesn't pull the
    // averages down.
    const logged = days.filter(({ energy }) => energy > 0);
    const reliable = logged.filter(
      ({ status, tracking_completeness: share }) => status === 'sufficient' && share >= 60,
    );
    // Returning an empty list drops days without a share, but a share of 0 stays in the average.
    const adherence = logged.flatMap(({ calorie_adherence: share }) => share ?? []);
    const weighings = profiles.byId(memberId).measurements.flatMap(({ measured_at, weight_kg: weight }) => {
      const at = Date.parse(measured_at);
      return weight !== null && at >= start && at < today ? { at, weight } : [];
    });
    const estimate = targets.current(memberId);
    const snapshot = estimate?.input_snapshot;
    const target = numberOf(snapshot?.applied_weight_change_kg_per_week);
    const current = estimate?.targets.goal_calories?.preferred ?? null;
    const observed = weeklyChange(weighings);
    const figures = {
      start: dates[0]!,
      end: dates.at(-1)!,
      plan_id: plan?.id ?? null,
      checked_in_days: days.filter(({ check_in_status: status }) => status !== 'not_recorded').length,
      logged_days: logged.length,
      reliable_logged_days: reliable.length,
      adherence_percent: adherence.length > 0 ? whole(average(adherence)) : null,
      average_logged_kcal: logged.length > 0 ? whole(average(logged.map(({ energy }) => energy))) : null,
      weighing_days: weighings.length,
      observed_kg_per_week: observed,
      target_kg_per_week: target,
      current_calories: current,
    };
    // Nothing can be confirmed by default; only the last return below overrides this.
    const decide = (status: NutritionProgressReviewReply['status'], ...reason_codes: string[]) => ({
      ...figures,
      status,
      reason_codes,
      can_confirm: false,
    });

    const correctedAt = targets.correctedAt(memberId);
    // Comes before the cooldown: after a correction the member needs a newer plan, however much
    // time has passed. Once there is one, the rest of the seven days since the correction still
    // has to go by.
    if (correctedAt !== null && (!plan || correctedAt > plan.createdAt)) return decide('new_plan_required');
    if (correctedAt !== null && now() - correctedAt < 7 * DAY) return decide('cooldown');
    if (!plan || reliable.length < 14) return decide('insufficient_data', 'FOOD_LOG_INCOMPLETE');
    // Compares with null, since 0 is a valid target for keeping the weight.
    if (!areEnough(weighings, start, today) || observed === null || target === null || current === null) {
      return decide('insufficient_data', 'WEIGHINGS_INCOMPLETE');
    }
    // Low adherence ends the review before the trend is judged, because weights say little about a
    // target that wasn't followed. No known adherence counts as 0.
    if ((figures.adherence_percent ?? 0) < 75) return decide('improve_adherence', 'LOW_ADHERENCE');
    if (Math.abs(observed - target) < 0.15) return decide('continue');
    const { safety } = profiles.byId(memberId);
    if (safety && safetyVerdict(safety).requires_physician_review)
      return decide('specialist_review', 'MEDICAL_CONTEXT');
    // With a target of -0.5, an observed -0.8 is too fast a loss and adds 150 kcal, while -0.2 is
    // too slow and takes 150 away.
    const change = observed < target ? SMALL_CHANGE_KCAL : -SMALL_CHANGE_KCAL;
    return {
      ...decide('adjustment_available', 'WEIGHT_TREND_OFF_TARGET'),
      can_confirm: true,
      proposed_calories: current + change,
      proposed_rate_kg_per_week: numberOf(snapshot?.requested_weight_change_kg_per_week),
      signature: signatureOf(plan, { ...figures, change }),
    };
  }

  // Covers the plan and all the figures, including the dates of the period, so a proposal lapses
  // when the day changes or a new entry alters a figure.
  const signatureOf = (plan: Revision, figures: object) =>
    sampleId('progress review', plan.id, JSON.stringify(figures));

  api.get('/nutrition/progress-review', signedIn, (c) => c.json(review(c.var.person.id)));

  api.post('/nutrition/progress-review/confirm', signedIn, async (c) => {
    const { expected_plan_id, signature, confirmed } = await readBody(c, confirmation);
    // The schema lets `false` through, so that it is refused here with an error on the field.
    if (!confirmed) throw invalidFields([{ field: 'confirmed', code: 'value', message: 'Has to be true' }]);
    const memberId = c.var.person.id;
    // Worked out anew rather than taken from the request, which sends back only the plan id and
    // the signature.
    const proposal = review(memberId);
    const isSame = proposal.plan_id === expected_plan_id && proposal.signature === signature;
    if (!isSame || !proposal.can_confirm) throw conflict('The plan or the figures have moved on.');
    // `correct` gets the difference, not the new target: from 2000 to 1850 kcal it is -150.
    const { revision } = targets.correct(memberId, proposal.proposed_calories! - proposal.current_calories!);
    return c.json({ estimate_id: sampleId('estimate', memberId, String(revision)), targets_updated: true });
  });
};
