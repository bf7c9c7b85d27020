/*
 * Keeps one profile for each person and derives from it how far onboarding has come. A profile is
 * built at its first use, either from the sample life of that person or empty, and is afterwards
 * changed in place by the callers that hold it. The nutrition safety verdict is computed from the
 * saved answers when needed and never stored, so it can't disagree with them. The completion state
 * uses it to keep blocked members from moving on.
 */
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { emptyForm, recordOf } from '@/core/profile/answer';
import { trainingAnswers } from '@/core/profile/profileAnswers';
import {
  type NutritionProfileInput,
  type SharedProfileInput,
  type TrainingProfileInput,
} from '@/core/profile/profileRecords';
import { type NutritionSafetyInput, type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { DAY, dateAt, HOME_TIME_ZONE, HOUR } from '../days';
import { type Life } from '../lives/life';
import { lifeOf } from '../lives/lives';
import { foodId } from '../foods/foods';
import { type Person } from '../people';
import { type ServiceContext } from '../serviceContext';

type ProductMode = 'training' | 'nutrition' | 'both';

/**
 * Leaves out the shared answers, so a value such as the height has its one place in `shared`.
 */
export type TrainingAnswers = Omit<TrainingProfileInput, keyof SharedProfileInput> & {
  workout_generation_method: string | null;
};

/** Values measured at the same time; null if not measured. */
export type Measurement = {
  measured_at: string;
  weight_kg: number | null;
  waist_circumference_cm: number | null;
  hip_circumference_cm: number | null;
  shoulder_width_cm: number | null;
};

/**
 * The names of the four sections double as property names here, because `completionState` looks
 * sections up by name.
 */
export type Profile = {
  productMode: ProductMode | null;
  timeZone: string | null;
  /** The answers below are null until the member gives them. */
  shared: SharedProfileInput | null;
  training: TrainingAnswers | null;
  safety: NutritionSafetyInput | null;
  exercise: StructuredExerciseInput | null;
  nutrition: (NutritionProfileInput & Record<string, unknown>) | null;
  /** Oldest first, including the weights entered in the profile. */
  measurements: Measurement[];
  createdAt: string;
  updatedAt: string;
};

/**
 * Creates a new `measurements` array on each call, so no two profiles share one.
 */
const newProfile = (at: string): Profile => ({
  productMode: null,
  timeZone: null,
  shared: null,
  training: null,
  safety: null,
  exercise: null,
  nutrition: null,
  measurements: [],
  createdAt: at,
  updatedAt: at,
});

/**
 * The safety answers of a sample member without special risks. Conditions and medications are
 * added from the life.
 */
const noFlags = {
  dangerous_food_reaction_history: false,
  pregnant: false,
  breastfeeding: false,
  eating_disorder_diagnosed: false,
  eating_disorder_active_symptoms: false,
  emergency_or_danger_symptoms: false,
  complex_medication_food_interaction: false,
  physician_dietary_restrictions: null,
  other_relevant_condition: null,
};

const foodReference = (slug: string) => ({ target_type: 'food', target_id: foodId(slug) });

/**
 * Returns null if the life has no nutrition part, which leaves that section open. The answers are
 * given both as counts and as buckets: 2 meals a day become `two_main_meals`, and any other count
 * becomes `three_main_meals`.
 */
function nutritionOf({ nutrition }: Life): Profile['nutrition'] {
  return (
    nutrition && {
      daily_activity_level: nutrition.daily_activity_level,
      individual_monthly_food_budget_irr: nutrition.monthly_food_budget_irr,
      budget_style: nutrition.budget_style,
      weight_rate_mode: 'safe',
      allergy_catalogue_items: nutrition.allergies.map((slug) => ({ ...foodReference(slug), details: null })),
      intolerance_catalogue_items: [],
      allergies: [],
      intolerances: [],
      dietary_pattern: nutrition.dietary_pattern,
      main_meal_count_bucket: nutrition.meals_per_day === 2 ? 'two_main_meals' : 'three_main_meals',
      snack_count_bucket: nutrition.snacks_per_day === 1 ? 'one_snack' : 'two_snacks',
      meals_per_day: nutrition.meals_per_day,
      snacks_per_day: nutrition.snacks_per_day,
      preferred_plan_start_day: 'saturday',
      favourite_catalogue_items: nutrition.favourite_foods.map(foodReference),
      disliked_catalogue_items: nutrition.disliked_foods.map(foodReference),
      favourite_foods: [],
      disliked_foods: [],
      religious_cultural_exclusions: [],
      work_shift_context: null,
      daily_check_in_enabled: true,
      preferred_check_in_time: '21:00:00',
    }
  );
}

/** Weekly values from joining until today, with the small fluctuations of a real scale. */
function measurementsOf(life: Life, now: number): Measurement[] {
  const { first, now: current } = life.weightKg;
  // 30 days since joining make 4 full weeks and thus 5 entries, from week 0 to week 4. The last
  // one lies 30 - 28 = 2 days and 3 hours before `now`.
  const weeks = Math.floor(life.joinedDaysAgo / 7);
  return Array.from({ length: weeks + 1 }, (_, week) => {
    // A life shorter than a week has a single entry. It counts as done, which avoids 0 / 0 and
    // gives it the current weight.
    const done = weeks === 0 ? 1 : week / weeks;
    // From 90 to 84 kg in 4 weeks, week 2 is half done: 87 plus a wave of about -0.25 is rounded
    // to 86.8. The last week has no wave, so its weight agrees with the current weight in the
    // shared answers.
    const wave = week === weeks ? 0 : Math.sin(week * 2.3) * 0.25;
    // Counted back from the last week, so the newest entry has tape values whenever the life has a
    // waist value. Every second week before it has them too.
    const hasTape = life.waist_circumference_cm !== null && (weeks - week) % 2 === 0;
    // Adds 0.8 cm for each kilogram still to lose. With the 3 kg left in week 2 of that example,
    // the waist is 2.4 cm above its final value, and in the last week nothing is added.
    const more = (1 - done) * (first - current) * 0.8;
    return {
      measured_at: new Date(now - (life.joinedDaysAgo - week * 7) * DAY - 3 * HOUR).toISOString(),
      weight_kg: Math.round((first + (current - first) * done + wave) * 10) / 10,
      waist_circumference_cm: hasTape ? Math.round((life.waist_circumference_cm! + more) * 10) / 10 : null,
      hip_circumference_cm: hasTape ? Math.round((life.hip_circumference_cm! + more) * 10) / 10 : null,
      shoulder_width_cm: null,
    };
  });
}

/** The weekday from which the life counts its training days. */
function firstWeekday({ workoutPlans }: Life, now: number): number {
  // Takes the last plan in the list that has started. Without one the count begins today.
  const startedDaysAgo = workoutPlans.findLast((plan) => plan.startedDaysAgo !== null)?.startedDaysAgo ?? 0;
  return korvantaWeekdayFromIsoDate(dateAt(now - startedDaysAgo * DAY));
}

function profileOf(life: Life, now: number): Profile {
  const joinedAt = new Date(now - life.joinedDaysAgo * DAY).toISOString();
  // At home the equipment contains `bodyweight` and `pull_up_bar`, with dumbbells and bands
  // between them if the setup names them. For any other location it is null.
  const isAtHome = life.training?.training_location === 'home';
  const setup = life.training?.home_training_setup ?? '';
  // The training days of a life are offsets from this weekday. With 5 as the first day, the
  // offsets 0, 2 and 4 become 5, 0 and 2, and are stored sorted as 0, 2, 5.
  const first = firstWeekday(life, now);
  // In `training` the empty form is spread first so that every question has a value, then the
  // life's answers, then the derived fields, which must stay last to win.
  return {
    productMode: life.productMode,
    timeZone: HOME_TIME_ZONE,
    shared: {
      birth_date: life.birth_date,
      current_weight_kg: life.weightKg.now,
      display_name: life.person.name ?? '',
      fitness_goal: life.fitness_goal,
      height_cm: life.height_cm,
      sex: life.sex,
    },
    training: life.training && {
      ...recordOf(trainingAnswers, emptyForm(trainingAnswers)),
      ...life.training,
      training_days_per_week: life.training.preferred_weekdays.length,
      preferred_weekdays: life.training.preferred_weekdays.map((day) => (first + day) % 7).toSorted(),
      shoulder_circumference_cm: life.shoulder_circumference_cm,
      waist_circumference_cm: life.waist_circumference_cm,
      hip_circumference_cm: life.hip_circumference_cm,
      available_equipment: isAtHome
        ? [
            'bodyweight',
            ...(setup.includes('dumbbells') ? ['dumbbell'] : []),
            ...(setup.includes('resistance_bands') ? ['resistance_band'] : []),
            'pull_up_bar',
          ]
        : null,
      workout_generation_method: 'korvanta_coach',
    },
    safety: life.nutrition && {
      ...noFlags,
      conditions: life.medical.conditions.map((code) => ({ code, details: null })),
      medications: life.medical.medications.map((name) => ({ name, dosage: null, notes: null })),
    },
    // Only members in `nutrition` mode are asked about their exercise.
    exercise: life.productMode === 'nutrition' ? { trains: false } : null,
    nutrition: nutritionOf(life),
    measurements: measurementsOf(life, now),
    createdAt: joinedAt,
    updatedAt: joinedAt,
  };
}

export type Section = 'shared' | 'safety' | 'training' | 'nutrition';

/** The onboarding sections, in order. `missing` is the completion state of a profile without that section. */
const questions: { section: Section; modes: ProductMode[]; missing: string }[] = [
  { section: 'shared', modes: ['training', 'nutrition', 'both'], missing: 'shared_profile_incomplete' },
  { section: 'safety', modes: ['nutrition', 'both'], missing: 'medical_review_information_incomplete' },
  { section: 'training', modes: ['training', 'both'], missing: 'training_onboarding_incomplete' },
  { section: 'nutrition', modes: ['nutrition', 'both'], missing: 'nutrition_onboarding_incomplete' },
];

/**
 * Reports the first open section of the chosen mode. In `training` mode with the shared answers
 * alone, the result is `training_onboarding_incomplete`; once the training answers exist, it is
 * `training_ready`.
 */
export function completionState(profile: Profile): string {
  const { productMode } = profile;
  if (!productMode) return 'product_mode_not_selected';
  // Safety answers that block onboarding count as open even though they are saved, so the member
  // stays at this section until they change.
  const isOpen = (section: Section) =>
    section === 'safety'
      ? !profile.safety || !safetyVerdict(profile.safety).can_continue_onboarding
      : !profile[section];
  // `find` stops at the first match, so the order of `questions` decides what the member is asked
  // next.
  const open = questions.find(({ section, modes }) => modes.includes(productMode) && isOpen(section));
  return open?.missing ?? `${productMode}_ready`;
}

/**
 * One of these conditions is enough to need a plan written by the physician. Other conditions lead
 * to a review of an automatic plan.
 */
const physicianPlans = ['kidney_disease', 'dialysis', 'liver_disease', 'insulin_treated_diabetes'];

/** Whether the medical answers allow a nutrition plan, and whether a physician is needed. */
export function safetyVerdict(safety: NutritionSafetyInput) {
  const codes = safety.conditions.map(({ code }) => code);
  // The checks run from the strictest to the mildest and the first match wins. A pregnant member
  // with danger symptoms is therefore blocked here and doesn't reach the next check.
  if (safety.emergency_or_danger_symptoms || safety.eating_disorder_active_symptoms) {
    return verdict(
      'unsupported_or_hard_blocked',
      'با این پاسخ‌ها نمی‌توانیم برنامهٔ غذایی بدهیم. لطفاً اول به پزشک مراجعه کن.',
    );
  }
  if (codes.some((code) => physicianPlans.includes(code)) || safety.pregnant || safety.eating_disorder_diagnosed) {
    return verdict('physician_manual_plan_required', 'پزشک کروانتا برنامهٔ غذایی‌ات را خودش تنظیم می‌کند.');
  }
  // A single medication is enough for a review, and so is any text in the two free answers. Null
  // and empty texts don't count.
  const needsPhysician =
    codes.length > 0 ||
    safety.medications.length > 0 ||
    safety.breastfeeding ||
    safety.dangerous_food_reaction_history ||
    safety.complex_medication_food_interaction ||
    Boolean(safety.physician_dietary_restrictions || safety.other_relevant_condition);
  return needsPhysician
    ? verdict(
        'automatic_draft_requires_physician_review',
        'برنامه‌ات ساخته می‌شود و پیش از شروع، پزشک آن را بررسی می‌کند.',
      )
    : verdict('standard_automatic', 'می‌توانی برنامهٔ غذایی بگیری.');
}

/**
 * Derives both flags from the outcome so that they can't contradict it. For
 * `physician_manual_plan_required` both are true: the member goes on, and a physician is involved.
 * As a `const` it must be initialised before `safetyVerdict` is first called, so don't call that
 * while this module loads.
 */
const verdict = (outcome: string, message: string) => ({
  can_continue_onboarding: outcome !== 'unsupported_or_hard_blocked',
  requires_physician_review: outcome !== 'standard_automatic',
  outcome,
  message,
});

export function openProfiles({ now }: ServiceContext) {
  const profiles = new Map<string, Profile>();
  // Sample profiles are dated from this moment, however late they are first used. An empty profile
  // takes the time of its first use instead.
  const openedAt = now();

  // Returns the stored object itself, not a copy. Routes rely on this when they assign to its
  // fields.
  function byId(personId: string): Profile {
    const known = profiles.get(personId);
    if (known) return known;
    const life = lifeOf(personId);
    const profile = life ? profileOf(life, openedAt) : newProfile(new Date(now()).toISOString());
    // Stored before it is returned, because otherwise the next call would build a new profile and
    // lose the changes.
    profiles.set(personId, profile);
    return profile;
  }

  return { byId, of: (person: Person) => byId(person.id) };
}
