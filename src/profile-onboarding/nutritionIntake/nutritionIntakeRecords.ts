/**
 * These shapes carry the medical and exercise answers of the nutrition intake and the verdict on
 * the medical ones. The list of flags is the source for the others: its union type keys the input
 * record, so a flag added here becomes a required boolean there.
 */
export const safetyFlags = [
  'dangerous_food_reaction_history',
  'pregnant',
  'breastfeeding',
  'eating_disorder_diagnosed',
  'eating_disorder_active_symptoms',
  'emergency_or_danger_symptoms',
  'complex_medication_food_interaction',
] as const;

export type SafetyFlag = (typeof safetyFlags)[number];

export type NutritionSafetyInput = Record<SafetyFlag, boolean> & {
  conditions: { code: string; details: string | null }[];
  medications: { name: string; dosage: string | null; notes: string | null }[];
  physician_dietary_restrictions: string | null;
  other_relevant_condition: string | null;
};

/** The service's verdict on the medical answers. */
export type NutritionSafetyRecord = {
  can_continue_onboarding: boolean;
  requires_physician_review: boolean;
  message: string;
  /** "unsupported_or_hard_blocked" is the hard block. */
  outcome: string;
};

/**
 * `trains` decides the shape: only a true value brings the exercise details along.
 */
export type StructuredExerciseInput =
  | { trains: false }
  | {
      trains: true;
      /** "resistance", "endurance", "mixed" or "other". */
      exercise_type: string;
      days_per_week: number;
      minutes_per_session: number;
      intensity: string;
    };
