/*
 * Builds the texts that guide a workout: the lines of a plan's execution guide and the sentence
 * about cardio. For the guide, general tips come from the dictionary of the chosen language; the
 * advice of each exercise is then collected, cleaned and grouped, so that exercises with the same
 * advice share a line. Advice already covered by the general tips is filtered out by comparing it
 * with known default texts and rules. Any language other than `en`, or none, gives Persian.
 */
import { numberFormatter } from '../calendar/formatters';
import { enTranslation } from '../translations/enTranslation';
import { faTranslation } from '../translations/faTranslation';

/**
 * Every field may be missing or null; an entry without names can still contribute a tip.
 */
type GuidedExercise = {
  warmup_sets?: number | null;
  load_guidance?: string | null;
  progression_rule?: string | null;
  exercise?: { name_fa?: string | null; name_en?: string | null } | null;
};

/**
 * `modality_name` goes before `modality` where both are set.
 */
type CardioBlock = {
  duration_minutes?: number | null;
  modality_name?: string | null;
  modality?: string | null;
  intensity?: string | null;
};

// The service's default texts and rules. They aren't shown, because the general tips already cover them.
const DEFAULT_LOAD_GUIDANCE = 'Select a load that preserves the target RIR.';
/**
 * Has two uses: it marks an exercise as bodyweight, and it is kept out of the single tips because
 * the bodyweight tip replaces it.
 */
const BODYWEIGHT_LOAD_GUIDANCE = 'Use a bodyweight variation that preserves the target RIR.';
const BODYWEIGHT_RULE = 'bodyweight_double_progression_v1';
/**
 * Compared with the trimmed text as a whole, so a default text that differs in a single character
 * is shown as special advice.
 */
const COVERED_BY_STOCK_TIPS = new Set([DEFAULT_LOAD_GUIDANCE, BODYWEIGHT_LOAD_GUIDANCE]);
/**
 * These are identifiers, not sentences for a user. A rule that isn't listed here is taken for
 * readable advice and shown as it stands, so a new identifier has to be added.
 */
const KNOWN_RULES = new Set(['legacy', 'double_progression_v1', BODYWEIGHT_RULE]);

/**
 * Keys must match exactly, including capitals; other modalities are shown untranslated.
 */
const CARDIO_MODALITIES_FA = new Map([
  ['Stationary Bike', 'دوچرخه ثابت'],
  ['Treadmill', 'تردمیل'],
  ['Elliptical', 'الپتیکال'],
  ['Walking', 'پیاده‌روی'],
]);
/**
 * Two pairs of values share a Persian word, such as `low` and `light`.
 */
const CARDIO_INTENSITIES_FA = new Map([
  ['low', 'سبک'],
  ['light', 'سبک'],
  ['moderate', 'متوسط'],
  ['vigorous', 'شدید'],
  ['high', 'شدید'],
]);

/** The lines of a plan's execution guide: the general tips, then those for single exercises. */
export function workoutExecutionGuidance(exercises: readonly GuidedExercise[], language?: string): string[] {
  const isEnglish = language === 'en';
  const { guidance } = (isEnglish ? enTranslation : faTranslation).translation.workoutPlan;
  const lines = [
    guidance.form,
    guidance.warmup,
    guidance.rir,
    guidance.load,
    guidance.progress,
    guidance.recovery,
    guidance.pain,
  ];
  // Added once however many such exercises there are, and before the single tips.
  if (exercises.some(isBodyweightExercise)) lines.push(guidance.bodyweight);
  // A map keeps its insertion order, so the tips appear in the order in which the exercises first
  // bring them up.
  for (const [tip, names] of exerciseNamesByTip(exercises, isEnglish)) {
    // A tip without any known name stands alone, without a colon. Names are joined with the comma
    // of the chosen language.
    lines.push(names.size > 0 ? `${[...names].join(isEnglish ? ', ' : '، ')}: ${tip}` : tip);
  }
  // A set keeps the first of equal lines, so advice that repeats a general tip word for word
  // vanishes while the general tip stays in place. A line with names in front no longer equals the
  // general tip and is kept.
  return [...new Set(lines)];
}

/** Describes the cardio that follows a day's resistance training; null if there is none. */
export function cardioGuidance(cardio: CardioBlock | null | undefined, language?: string): string | null {
  const minutes = cardio?.duration_minutes;
  // `!(minutes > 0)` also turns away NaN, which `minutes <= 0` would let through.
  if (!cardio || typeof minutes !== 'number' || !(minutes > 0)) return null;
  const modality = cardio.modality_name ?? cardio.modality;
  const { intensity } = cardio;

  if (language === 'en') {
    const intensityPart = intensity ? `, ${intensity} intensity` : '';
    return `Cardio after resistance training: ${modality ?? 'Cardio'}, ${minutes} minutes${intensityPart}.`;
  }
  // The Persian name if there is one, else the modality as given, else the general word for
  // cardio.
  const modalityName = CARDIO_MODALITIES_FA.get(modality ?? '') ?? modality ?? 'هوازی';
  const intensityPart = intensity ? `، شدت ${CARDIO_INTENSITIES_FA.get(intensity) ?? intensity}` : '';
  // Gives Persian digits, so 20 becomes ۲۰; the English sentence inserts the number directly.
  const duration = numberFormatter('fa-IR').format(minutes);
  return `هوازی پس از تمرین مقاومتی: ${modalityName}، ${duration} دقیقه${intensityPart}.`;
}

/**
 * Either marker is enough, and both are compared after trimming.
 */
function isBodyweightExercise({ load_guidance, progression_rule }: GuidedExercise): boolean {
  return load_guidance?.trim() === BODYWEIGHT_LOAD_GUIDANCE || progression_rule?.trim() === BODYWEIGHT_RULE;
}

/**
 * Groups the exercises by the cleaned text of their tips. Keying by text merges equal advice, and
 * the set of names keeps an exercise that occurs twice from being listed twice.
 */
function exerciseNamesByTip(exercises: readonly GuidedExercise[], isEnglish: boolean): Map<string, Set<string>> {
  const namesByTip = new Map<string, Set<string>>();
  for (const entry of exercises) {
    const name = exerciseName(entry, isEnglish);
    for (const text of exerciseTips(entry, isEnglish)) {
      // Has to happen before the lookup: "Keep the  bar", a line break and "close." then finds the
      // same entry as "Keep the bar close."
      const tip = text.trim().replace(/\s+/g, ' ');
      // Advice made up of whitespace gets through the checks in `exerciseTips` and ends here.
      if (!tip) continue;
      const names = namesByTip.get(tip) ?? new Set();
      if (name) names.add(name);
      // Needed for a tip's first exercise; later it stores the same set again, which doesn't
      // change the tip's position.
      namesByTip.set(tip, names);
    }
  }
  return namesByTip;
}

/**
 * Lists what is special about one exercise, in a fixed order: warm-up, load, progression. The
 * warm-up line is worded without the exercise's name, so that exercises with the same number of
 * sets can be merged.
 */
function exerciseTips({ warmup_sets, load_guidance, progression_rule }: GuidedExercise, isEnglish: boolean): string[] {
  const tips: string[] = [];
  // Missing, null, zero and negative counts give no line.
  if (typeof warmup_sets === 'number' && warmup_sets > 0) {
    tips.push(
      isEnglish
        ? `${numberFormatter('en-US').format(warmup_sets)} warm-up sets before working sets.`
        : `${numberFormatter('fa-IR').format(warmup_sets)} ست گرم‌کردن پیش از ست‌های اصلی.`,
    );
  }
  // Only the comparison uses the trimmed text; the original is passed on and cleaned by
  // `exerciseNamesByTip`.
  if (load_guidance && !COVERED_BY_STOCK_TIPS.has(load_guidance.trim())) tips.push(load_guidance);
  if (progression_rule && !KNOWN_RULES.has(progression_rule.trim())) tips.push(progression_rule);
  return tips;
}

/**
 * Prefers the name in the chosen language, then the other one.
 */
function exerciseName({ exercise }: GuidedExercise, isEnglish: boolean): string {
  const names = isEnglish ? [exercise?.name_en, exercise?.name_fa] : [exercise?.name_fa, exercise?.name_en];
  // `Boolean` skips empty names as well as null and missing ones. Without any name the result is
  // empty, and the caller then adds none to the tip.
  return names.find(Boolean) ?? '';
}
