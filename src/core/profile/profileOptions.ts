// The service's codes for the choices in a profile. `answerOptions.ts` adds labels to most of them.

export const sexes = ['female', 'male', 'other', 'prefer_not_to_say'] as const;
/** Older profiles may hold other goals, which can't be chosen any more. */
export const fitnessGoals = [
  'lose_weight',
  'gain_weight',
  'fat_loss',
  'build_muscle',
  'body_recomposition',
  'strength',
] as const;
export const experienceLevels = ['first_month', 'beginner', 'intermediate', 'advanced'] as const;
export const trainingIntensities = ['light', 'moderate', 'vigorous'] as const;
export const trainingLocations = ['home', 'gym'] as const;
/**
 * The codes are also the keys of `homeTrainingSetupEquipment`, whose type requires an entry for
 * each of them.
 */
export const homeTrainingSetups = [
  'bodyweight_only',
  'dumbbells_available',
  'resistance_bands_available',
  'dumbbells_and_resistance_bands_available',
] as const;
export const availableEquipment = [
  'bodyweight',
  'dumbbell',
  'barbell',
  'cable',
  'machine',
  'resistance_band',
  'bench',
  'pull_up_bar',
] as const;
/**
 * In minutes. The last code is labelled as "more than 90 minutes", not as 120.
 */
export const sessionDurations = [30, 45, 60, 75, 90, 120] as const;
export const trainingCautions = ['lower_back', 'knee', 'shoulder', 'neck', 'wrist', 'other'] as const;
/** Saturday is 0. */
export const preferredWeekdays = [0, 1, 2, 3, 4, 5, 6] as const;
export const muscleGroups = [
  'chest',
  'back',
  'shoulders',
  'biceps',
  'triceps',
  'traps',
  'forearms',
  'neck',
  'glutes',
  'quadriceps',
  'hamstrings',
  'adductors',
  'abductors',
  'legs',
  'calves',
  'abs',
  'obliques',
  'lower_back',
] as const;
/**
 * A smaller choice than `muscleGroups`: areas such as traps, abs and lower back aren't offered as
 * a priority.
 */
export const userSelectablePriorityMuscles = [
  'chest',
  'back',
  'shoulders',
  'biceps',
  'triceps',
  'glutes',
  'quadriceps',
  'hamstrings',
  'calves',
] as const;
/** In weeks. */
export const planDurations = [4, 6, 8] as const;
export const workoutGenerationMethods = ['korvanta_coach', 'ai'] as const;
export const medicalConditionCodes = [
  'controlled_hypertension',
  'lipid_disorder',
  'type_2_diabetes_non_insulin',
  'stable_gastrointestinal',
  'kidney_disease',
  'dialysis',
  'liver_disease',
  'insulin_treated_diabetes',
  'other',
] as const;
export const productModes = ['training', 'nutrition', 'both'] as const;

export type HomeTrainingSetup = (typeof homeTrainingSetups)[number];

/**
 * Bodyweight and the pull-up bar are part of each setup, so they don't tell setups apart. Only
 * dumbbells and resistance bands do, and `deriveHomeTrainingSetupFromEquipment` relies on this.
 */
export const homeTrainingSetupEquipment: Readonly<Record<HomeTrainingSetup, readonly string[]>> = {
  bodyweight_only: ['bodyweight', 'pull_up_bar'],
  dumbbells_available: ['bodyweight', 'dumbbell', 'pull_up_bar'],
  resistance_bands_available: ['bodyweight', 'resistance_band', 'pull_up_bar'],
  dumbbells_and_resistance_bands_available: ['bodyweight', 'dumbbell', 'resistance_band', 'pull_up_bar'],
};

/** Empty for a stored setup that this version of the app doesn't know. */
export const equipmentForHomeTrainingSetup = (setup: HomeTrainingSetup): string[] => [
  ...(homeTrainingSetupEquipment[setup] ?? []),
];

/**
 * The reverse of `homeTrainingSetupEquipment`, for profiles that hold equipment but no setup. Null
 * means that no setup can be derived: the list is missing, empty, or has other equipment without
 * dumbbells or bands.
 */
export function deriveHomeTrainingSetupFromEquipment(equipment: readonly string[] | null): HomeTrainingSetup | null {
  if (!equipment || equipment.length === 0) return null;
  const hasDumbbells = equipment.includes('dumbbell');
  // Other items are ignored once bands or dumbbells are found: ["barbell", "dumbbell"] gives the
  // dumbbell setup, while ["barbell"] alone gives null.
  if (equipment.includes('resistance_band')) {
    return hasDumbbells ? 'dumbbells_and_resistance_bands_available' : 'resistance_bands_available';
  }
  if (hasDumbbells) return 'dumbbells_available';
  // The pull-up bar is accepted because the bodyweight setup includes it. The empty list has to be
  // excluded earlier, since `every` is true for it.
  const isOnlyBodyweight = equipment.every((item) => item === 'bodyweight' || item === 'pull_up_bar');
  return isOnlyBodyweight ? 'bodyweight_only' : null;
}

/**
 * A stored setup wins, even if the equipment suggests another. It is cast without a check, so an
 * unknown code passes through, and `equipmentForHomeTrainingSetup` then returns an empty list for
 * it.
 */
export const resolveHomeTrainingSetup = (
  setup: string | null,
  equipment: readonly string[] | null,
): HomeTrainingSetup | null => (setup as HomeTrainingSetup | null) ?? deriveHomeTrainingSetupFromEquipment(equipment);

/** Suggested weekdays by number of training days, the recommended set first. For six days there are no suggestions. */
export const trainingWeekdayPresets: Readonly<Record<number, readonly (readonly number[])[] | undefined>> = {
  2: [
    [0, 3],
    [1, 4],
    [2, 5],
  ],
  3: [
    [0, 2, 4],
    [1, 3, 5],
  ],
  4: [
    [0, 1, 3, 4],
    [1, 2, 4, 5],
  ],
  5: [
    [0, 1, 2, 4, 5],
    [0, 1, 3, 4, 5],
  ],
};

/**
 * A number of days without an entry, such as 6, gives an empty list, so callers needn't handle
 * undefined.
 */
export const getTrainingWeekdayPresets = (trainingDays: number) => trainingWeekdayPresets[trainingDays] ?? [];

/**
 * Relies on the recommended set being first in its list; null if there are no suggestions.
 */
export const getPrimaryTrainingWeekdayPreset = (trainingDays: number) =>
  getTrainingWeekdayPresets(trainingDays)[0] ?? null;

export function isTrainingWeekdayPreset(trainingDays: number, weekdays: readonly number[]): boolean {
  // Sorted as a copy, so the caller's list keeps its order. With three training days, [4, 0, 2]
  // becomes "0,2,4" and matches the first suggestion.
  const chosen = [...weekdays].sort((first, second) => first - second).join();
  // The suggestions are joined as they are written, so each one must list its days in ascending
  // order, or it would never match.
  return getTrainingWeekdayPresets(trainingDays).some((preset) => preset.join() === chosen);
}
