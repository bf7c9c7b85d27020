import { type NutritionEstimate, type NutritionTargetRange } from '@/nutrition-plans/targets/nutritionTargetRecords';
import { lifeOf } from '../lives/lives';
import { conflict, notFound, Problem } from '../problem';
import { openProfiles, type Profile, safetyVerdict } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';

const KCAL_PER_KG = 7700;
/** In grams per day. */
const LEAST_FIBRE = 25;

const activityFactors: Record<string, number> = { sedentary: 1.2, light: 1.375, moderate: 1.55, very_active: 1.725 };

/** The default weight change of each goal, in kilograms per week. */
const weeklyRates: Record<string, number> = {
  lose_weight: -0.5,
  fat_loss: -0.5,
  gain_weight: 0.35,
  build_muscle: 0.2,
  body_recomposition: -0.1,
  strength: 0.1,
};
const SAFE_RATE = 0.5;

const micronutrientsFor = (isMale: boolean, age: number): [code: string, amount: number, unit: string][] => [
  ['calcium_mg', age >= (isMale ? 71 : 51) ? 1200 : 1000, 'mg/day'],
  ['folate_mcg_dfe', 400, 'mcg/day'],
  ['iron_mg', isMale || age >= 51 ? 8 : 18, 'mg/day'],
  ['magnesium_mg', isMale ? 420 : 320, 'mg/day'],
  ['potassium_mg', isMale ? 3400 : 2600, 'mg/day'],
  ['vitamin_b12_mcg', 2.4, 'mcg/day'],
  ['vitamin_d_mcg', age >= 71 ? 20 : 15, 'mcg/day'],
  ['zinc_mg', isMale ? 11 : 8, 'mg/day'],
];

const whole = Math.round;
const range = (bounds: Omit<NutritionTargetRange, 'unit'>, unit = 'g/day'): NutritionTargetRange => ({
  ...bounds,
  unit,
});

function trainingFactor({ exercise, training }: Profile): number {
  if (exercise?.trains) return exercise.days_per_week * 0.02;
  return training ? training.training_days_per_week * 0.025 : 0;
}

/** If a physician has to make the plan, the targets maintain the current weight. */
const keepsWeight = ({ safety }: Pick<Profile, 'safety'>) =>
  safety !== null && safetyVerdict(safety).outcome === 'physician_manual_plan_required';

/** Energy by the Mifflin-St Jeor equation, adjusted for the planned weight change and divided into macronutrients. */
function estimateFor(profile: Profile, year: number, revision: number, correction: number): NutritionEstimate {
  const shared = profile.shared!;
  const nutrition = profile.nutrition!;
  const { current_weight_kg: weight, height_cm: height, sex } = shared;
  const age = year - Number(shared.birth_date.slice(0, 4));
  const bmr = whole(10 * weight + 6.25 * height - 5 * age + (sex === 'male' ? 5 : -161));
  const tdee = whole(bmr * ((activityFactors[nutrition.daily_activity_level] ?? 1.375) + trainingFactor(profile)));

  const goalRate = weeklyRates[shared.fitness_goal] ?? 0;
  const recommended = keepsWeight(profile) ? 0 : goalRate;
  const rate = nutrition.target_weight_change_kg_per_week ?? null;
  // The goal decides whether the weight rises or falls; the member only chooses how fast.
  const requested = rate === null || goalRate === 0 ? rate : Math.sign(goalRate) * Math.abs(rate);
  const wanted = requested ?? recommended;
  const isOverridden = nutrition.weight_rate_mode === 'user_override';
  const most = keepsWeight(profile) ? 0 : isOverridden ? Infinity : SAFE_RATE;
  const allowed = Math.max(-most, Math.min(most, wanted));
  const energyWanted = whole((tdee + (allowed * KCAL_PER_KG) / 7 + correction) / 10) * 10;
  const energy = Math.max(sex === 'male' ? 1500 : 1200, energyWanted);
  // The weight falls more slowly than allowed if the lowest target provides more energy.
  const applied =
    energy === energyWanted ? allowed : whole((((energy - tdee - correction) * 7) / KCAL_PER_KG) * 100) / 100;

  // Enough to preserve muscle while the weight changes, but at most a quarter of the energy.
  const protein = whole(Math.min(weight * 1.7, (energy * 0.25) / 4));
  const fat = whole((energy * 0.3) / 9);
  const carbohydrate = whole((energy - protein * 4 - fat * 9) / 4);
  return {
    status: 'active',
    is_stale: false,
    confidence: 'high',
    confidence_reasons: [
      ...(applied !== wanted ? ['WEIGHT_RATE_CLAMPED_FOR_AUTOMATIC_SAFETY'] : []),
      ...(isOverridden && requested !== null ? ['WEIGHT_RATE_USER_OVERRIDE_APPLIED'] : []),
    ],
    targets: {
      goal_calories: range(
        { minimum: whole(energy * 0.95), preferred: energy, maximum: whole(energy * 1.05) },
        'kcal/day',
      ),
      tdee: range({ preferred: tdee }, 'kcal/day'),
      bmr: range({ preferred: bmr }, 'kcal/day'),
      protein: range({ minimum: whole(protein * 0.82), preferred: protein, maximum: whole(protein * 1.3) }),
      carbohydrate: range({ minimum: 130, preferred: carbohydrate, maximum: whole(carbohydrate * 1.25) }),
      total_fat: range({ minimum: whole(fat * 0.7), preferred: fat, maximum: whole(fat * 1.2) }),
      fibre: range({ minimum: LEAST_FIBRE, preferred: Math.max(LEAST_FIBRE, whole((energy / 1000) * 14)) }),
      free_sugar: range({ preferred_maximum: whole((energy * 0.05) / 4), maximum: whole((energy * 0.1) / 4) }),
      saturated_fat: range({ maximum: whole((energy * 0.1) / 9) }),
      trans_fat: range({ maximum: whole(((energy * 0.01) / 9) * 10) / 10 }),
      sodium: range({ maximum: 2300 }, 'mg/day'),
    },
    micronutrients: Object.fromEntries(
      micronutrientsFor(sex === 'male', age).map(([code, amount, unit]) => [
        code,
        { target_value: amount, unit, reference_kind: 'RDA', confidence: 'high' },
      ]),
    ),
    input_snapshot: {
      requested_weight_change_kg_per_week: requested,
      recommended_weight_change_kg_per_week: recommended,
      applied_weight_change_kg_per_week: applied,
      weight_rate_mode: nutrition.weight_rate_mode,
    },
    policy_version: 'nutrition-policy-v3',
    formula_version: 'mifflin-st-jeor-v1',
    revision,
  };
}

/** Everyone's energy and nutrient targets, which stay the same until new ones are generated. */
export function openTargets(context: ServiceContext) {
  const { now } = context;
  const profiles = context.shared(openProfiles);
  const estimates = new Map<string, { estimate: NutritionEstimate; madeFrom: string }>();
  /** The energy that progress reviews have added to a member's target, and the time of the last change. */
  const corrections = new Map<string, { energy: number; at: number }>();

  /** What the targets are computed from: when it changes, they are stale. */
  const basis = ({ shared, training, exercise, nutrition, safety }: Profile) =>
    JSON.stringify([shared, training?.training_days_per_week, exercise, nutrition, keepsWeight({ safety })]);

  function generate(memberId: string): NutritionEstimate {
    const profile = profiles.byId(memberId);
    if (!profile.shared) throw conflict('The shared profile is missing.', 'SHARED_PROFILE_REQUIRED');
    if (!profile.nutrition) throw conflict('The nutrition profile is missing.', 'NUTRITION_PROFILE_REQUIRED');
    if (!profile.safety) throw conflict('The safety questions are open.', 'SAFETY_SCREEN_REQUIRED');
    if (!safetyVerdict(profile.safety).can_continue_onboarding) {
      throw new Problem(409, 'NUTRITION_ESTIMATE_BLOCKED', 'The medical answers forbid it.');
    }
    const revision = (estimates.get(memberId)?.estimate.revision ?? 0) + 1;
    const correction = corrections.get(memberId)?.energy ?? 0;
    const estimate = estimateFor(profile, new Date(now()).getUTCFullYear(), revision, correction);
    estimates.set(memberId, { estimate, madeFrom: basis(profile) });
    return estimate;
  }

  return {
    generate,
    /** Keeps the current targets if no new ones can be computed. */
    renew(memberId: string) {
      const { nutrition, safety } = profiles.byId(memberId);
      if (nutrition && safety && safetyVerdict(safety).can_continue_onboarding) generate(memberId);
    },
    /** Adjusts the energy target to the member's weight trend. */
    correct(memberId: string, energy: number): NutritionEstimate {
      corrections.set(memberId, { energy: (corrections.get(memberId)?.energy ?? 0) + energy, at: now() });
      return generate(memberId);
    },
    correctedAt: (memberId: string): number | null => corrections.get(memberId)?.at ?? null,
    /** Null until the first targets are generated. Sample members with a plan always have targets. */
    current(memberId: string): NutritionEstimate | null {
      const kept = estimates.get(memberId);
      if (!kept) return lifeOf(memberId)?.nutritionPlans.length ? generate(memberId) : null;
      return { ...kept.estimate, is_stale: kept.madeFrom !== basis(profiles.byId(memberId)) };
    },
  };
}

export const noEstimate = () => notFound('The estimate', 'NUTRITION_ESTIMATE_NOT_FOUND');
