/*
 * Supplies the wording of an exercise's page in Persian and English, and turns service codes into
 * readable names. Persian labels come from the shared tables in `exerciseCopy`. English names are
 * derived from the code itself, with a map for exceptions. The Persian tables decide for both
 * languages whether a code is known.
 */
import { exerciseCopy } from '../exerciseCopy';

/**
 * Both languages need the same keys, because the components read `copy[language]` without
 * checking. `as const` keeps the texts read-only.
 */
const copy = {
  fa: {
    bodyRegion: 'ناحیه بدن',
    details: 'مشخصات حرکت',
    difficulty: exerciseCopy.difficulty,
    equipment: exerciseCopy.equipment,
    focus: exerciseCopy.focus,
    instructions: exerciseCopy.instructions,
    library: exerciseCopy.library,
    noInformation: 'اطلاعاتی ثبت نشده است.',
    secondaryMuscles: exerciseCopy.secondaryMuscles,
    safety: exerciseCopy.safety,
    targetMuscle: 'عضله هدف',
    guide: 'راهنمای حرکت',
    unknownExercise: exerciseCopy.unknownExercise,
    unavailable: 'بررسی نشده',
    back: 'بازگشت',
    offline: 'برای دریافت جزئیات حرکت به اینترنت وصل شو.',
    saved: 'نمایش جزئیات ذخیره‌شده؛ اتصال اینترنت برقرار نیست.',
  },
  en: {
    bodyRegion: 'Body region',
    details: 'Exercise details',
    difficulty: 'Difficulty',
    equipment: 'Equipment',
    focus: 'Muscle focus',
    instructions: 'Instructions',
    library: 'Exercise library',
    noInformation: 'No information recorded.',
    secondaryMuscles: 'Secondary muscles',
    safety: 'Safety',
    targetMuscle: 'Target muscle',
    guide: 'Exercise guide',
    unknownExercise: 'Exercise not found',
    unavailable: 'Not available',
    back: 'Back',
    offline: 'Connect to the internet to load exercise details.',
    saved: 'Showing saved exercise details; the internet is unavailable.',
  },
} as const;

export const exerciseDetailCopy = copy;

/** The label tables in `exerciseCopy` that the exercise's page uses. */
type Vocabulary = 'bodyRegions' | 'muscles' | 'muscleFocuses' | 'difficulties' | 'equipments';

// By default, the English name is the code with spaces instead of underscores. These codes need a better one.
const englishNames = new Map([
  ['anti_extension', 'Anti-extension'],
  ['anti_rotation', 'Anti-rotation'],
  ['brachialis_brachioradialis', 'Brachialis and brachioradialis'],
  ['front_delt', 'Front deltoid'],
  ['glute_max', 'Gluteus maximus'],
  ['glute_medius_minimus', 'Gluteus medius and minimus'],
  ['hamstrings_hip_extension', 'Hamstring hip extension'],
  ['hamstrings_knee_flexion', 'Hamstring knee flexion'],
  ['hip_flexion_posterior_tilt', 'Hip flexion and posterior tilt'],
  ['lateral_delt', 'Lateral deltoid'],
  ['mid_back_rhomboids', 'Mid-back and rhomboids'],
  ['mid_lower_traps', 'Mid and lower traps'],
  ['pull_up_bar', 'Pull-up bar'],
  ['rear_delt', 'Rear deltoid'],
  ['triceps_lateral_medial_heads', 'Lateral and medial triceps heads'],
  ['triceps_long_head', 'Long head of triceps'],
]);

/** Translates a service code into the page's language. Returns `unavailable` if `exerciseCopy` has no label for it. */
export function exerciseTerm(vocabulary: Vocabulary, code: string | null | undefined, language: 'fa' | 'en'): string {
  // The wider type lets any string from the service be used as a key; the next line checks that it
  // exists.
  const labels: Readonly<Record<string, string>> = exerciseCopy[vocabulary];
  // `hasOwn` ignores inherited properties, so a code such as "constructor" counts as unknown. An
  // entry in `englishNames` alone is not enough: without a label in `exerciseCopy`, the code is
  // unavailable in English too.
  if (!code || !Object.hasOwn(labels, code)) return copy[language].unavailable;
  if (language === 'fa') return labels[code]!;
  // "upper_body" becomes "Upper body". "pull_up_bar" would become "Pull up bar", so the map
  // supplies "Pull-up bar" instead.
  return englishNames.get(code) ?? (code[0]!.toUpperCase() + code.slice(1)).replaceAll('_', ' ');
}

/**
 * An empty list joins to an empty string and gives a dash. An unknown code in a list keeps its
 * place as the text for an unavailable value. Persian uses its own comma.
 */
export const exerciseTerms = (vocabulary: Vocabulary, codes: readonly string[], language: 'fa' | 'en'): string =>
  codes.map((code) => exerciseTerm(vocabulary, code, language)).join(language === 'fa' ? '، ' : ', ') || '—';
