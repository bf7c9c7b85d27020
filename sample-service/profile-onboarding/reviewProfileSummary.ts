/*
 * Flattens a member's stored profile into the summary that is shown beside a plan. Missing
 * sections become null or assumed values instead of errors, so an unfinished profile can be
 * summarised too. Food ids are replaced by names from the catalogue, while the safety outcome and
 * the onboarding state are computed anew on each call.
 */
import { type ReviewProfileSummary } from '@/core/profile/reviewProfileSummaryRecords';
import { DAY } from '../days';
import { openFoods } from '../foods/foods';
import { type Person } from '../people';
import { type ServiceContext } from '../serviceContext';
import { trainingFields } from './answerFields';
import { completionState, openProfiles, safetyVerdict, type TrainingAnswers } from './profiles';

/** For members who were never asked about training. */
const unanswered = Object.fromEntries(
  [...trainingFields, 'workout_generation_method'].map((field) => [field, null]),
) as { [Field in keyof TrainingAnswers]: null };

/**
 * An average year that includes leap days. An age of 12965 days gives 35.5 years, which is rounded
 * down to 35.
 */
const YEAR = 365.25 * DAY;

/** Used for answers that the profile lacks; the app doesn't ask for most of them. */
const assumedNutrition = {
  metabolic_basis: null,
  plan_style: 'balanced',
  cooking_skill: 'basic',
  maximum_cooking_time_minutes: 45,
  cooking_frequency_per_week: 7,
  meal_preparation_preference: null,
  refrigerator_access: true,
  freezer_access: true,
  supplied_meals_per_week: 0,
  supplied_meal_source: null,
  preferred_variety: null,
  maximum_meal_repetition_per_week: 3,
  accepts_leftovers: true,
  accepts_batch_cooking: false,
  target_weight_change_kg_per_week: null,
  weight_rate_mode: null,
  cooking_equipment: null,
};

/** A member's answers, as specialists see them beside a plan. */
export function reviewProfileSummary(context: ServiceContext, member: Person): ReviewProfileSummary {
  const profile = context.shared(openProfiles).of(member);
  const { shared, training, nutrition, safety, exercise, measurements } = profile;
  const foods = context.shared(openFoods);
  // The measurements are ordered from oldest to newest, so `findLast` gives the latest. Weight and
  // tape are searched separately because one entry may lack either, and their dates can differ.
  const lastWeight = measurements.findLast(({ weight_kg }) => weight_kg !== null);
  // The waist alone decides which entry counts as the last tape measurement.
  const lastTape = measurements.findLast(({ waist_circumference_cm }) => waist_circumference_cm !== null);
  // The profile has no dates for its single sections, so nutrition and medical both get those of
  // the whole profile.
  const times = { created_at: profile.createdAt, updated_at: profile.updatedAt };

  // Gives names typed by the member the same shape as catalogue entries, so both can stand in one
  // list.
  const named = (kind: string, names: readonly string[]) => names.map((name) => ({ kind, name, details: null }));
  // An id that the catalogue doesn't know is left out, because `flatMap` drops the empty array. A
  // null list gives no entries.
  const fromCatalogue = (kind: string, items: readonly { target_id: string }[] | null) =>
    named(
      kind,
      (items ?? []).flatMap(({ target_id }) => foods.foodOrMeal(target_id)?.name_fa ?? []),
    );

  // The order of the spreads matters. In `nutrition` the stored answers follow the assumed ones
  // and replace them: `weight_rate_mode` is assumed null, but a stored `safe` wins. A stored null
  // wins as well. The weight falls back from the last measurement to the shared answers and then
  // to null. `flags` collects whatever safety answers are booleans, so a new yes-or-no question
  // appears there without a change here, while texts and lists are kept out.
  return {
    ...(training ?? unanswered),
    display_name: shared?.display_name ?? member.name,
    age: shared && Math.floor((context.now() - Date.parse(shared.birth_date)) / YEAR),
    birth_date: shared?.birth_date ?? null,
    sex: shared?.sex ?? null,
    product_mode: profile.productMode,
    timezone: profile.timeZone,
    height_cm: shared?.height_cm ?? null,
    weight_kg: lastWeight?.weight_kg ?? shared?.current_weight_kg ?? null,
    weight_measured_at: lastWeight?.measured_at ?? null,
    measurements_measured_at: lastTape?.measured_at ?? null,
    fitness_goal: shared?.fitness_goal ?? null,
    profile_created_at: profile.createdAt,
    profile_updated_at: profile.updatedAt,
    physical_limitations: null,
    nutrition: nutrition && {
      ...assumedNutrition,
      ...nutrition,
      ...times,
      onboarding_status: completionState(profile),
      food_items: [
        ...fromCatalogue('allergy', nutrition.allergy_catalogue_items),
        ...named('allergy', nutrition.allergies),
        ...fromCatalogue('intolerance', nutrition.intolerance_catalogue_items),
        ...named('intolerance', nutrition.intolerances),
        ...fromCatalogue('favourite', nutrition.favourite_catalogue_items),
        ...named('favourite', nutrition.favourite_foods),
        ...fromCatalogue('disliked', nutrition.disliked_catalogue_items),
        ...named('disliked', nutrition.disliked_foods),
      ],
      structured_exercise: exercise && {
        exercise_type: null,
        days_per_week: null,
        minutes_per_session: null,
        intensity: null,
        ...exercise,
        source: 'member',
        confirmed_at: profile.updatedAt,
      },
    },
    medical: safety && {
      safety_outcome: safetyVerdict(safety).outcome,
      physician_dietary_restrictions: safety.physician_dietary_restrictions,
      other_relevant_condition: safety.other_relevant_condition,
      medical_condition_policy_version: '1',
      safety_decision_created_at: profile.updatedAt,
      ...times,
      flags: Object.fromEntries(
        Object.entries(safety).flatMap(([name, value]) => (typeof value === 'boolean' ? [[name, value]] : [])),
      ),
      conditions: safety.conditions,
      medications: safety.medications,
      safety_reason_codes: safety.conditions.map(({ code }) => code),
    },
  };
}
