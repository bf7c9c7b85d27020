/** Keys of the collapsible sections on the review screens. */
export const reviewDisclosureKeys = {
  profileBodyTraining: 'profile-body-training',
  profileNutrition: 'profile-nutrition',
  profileMedical: 'profile-medical',
  coachRationale: 'coach-rationale',
  coachWorkoutDay: 'coach-workout-day',
  coachWorkoutExercise: 'coach-workout-exercise',
  physicianEvidence: 'physician-evidence',
  physicianNutrients: 'physician-nutrients',
  physicianPlanDay: 'physician-plan-day',
  physicianPlanMeal: 'physician-plan-meal',
} as const;

/**
 * The union is built from the values, not the property names: 'profile-nutrition' belongs to it,
 * 'profileNutrition' doesn't. Without `as const` above it would widen to string, and the defaults
 * would no longer have to list each section.
 */
export type ReviewDisclosureKey = (typeof reviewDisclosureKeys)[keyof typeof reviewDisclosureKeys];

/** Whether a section is expanded initially. */
export const reviewDisclosureDefaults: Readonly<Record<ReviewDisclosureKey, boolean>> = {
  'profile-body-training': false,
  'profile-nutrition': false,
  'profile-medical': false,
  'coach-rationale': false,
  'coach-workout-day': false,
  'coach-workout-exercise': false,
  'physician-evidence': false,
  'physician-nutrients': false,
  'physician-plan-day': false,
  'physician-plan-meal': false,
};

/**
 * No fallback is needed for a typed key, because the Record type makes a section without a default
 * a compile error.
 */
export function reviewDisclosureDefaultExpanded(key: ReviewDisclosureKey): boolean {
  return reviewDisclosureDefaults[key];
}
