/*
 * Assembles the English dictionary from the imported groups and a few short groups written in
 * place. The result has the type of the Persian dictionary, so a key that exists there and is
 * absent here stops compilation. The execution guide of a workout plan reads its general tips
 * straight from this object, without a lookup by key.
 */
import { bodyAnalysis } from './en/bodyAnalysis';
import { bodyPhotos } from './en/bodyPhotos';
import { signIn } from './en/signIn';
import { type TranslationResource } from './TranslationResource';

/**
 * The groups of `signIn` are spread directly into `translation`, so a later group of the same name
 * would replace one of them. The `guidance` texts also serve for comparison: the execution guide
 * drops a line that equals an earlier one, so advice reading "Stop for sharp or unusual pain."
 * disappears in English. Rewording `pain` would make that advice show up as a second line, and the
 * tests for the guide expect the present wording.
 */
export const enTranslation: TranslationResource = {
  translation: {
    ...signIn,
    onboarding: {
      fields: { height: 'Height (cm)', weight: 'Current weight (kg)' },
      validation: {
        birthDateInvalid: 'This date of birth isn’t valid.',
        birthDateUnder18: 'You must be at least 18 years old to use Korvanta.',
        birthDateOutOfRange: 'This date of birth is outside the range that Korvanta supports.',
      },
    },
    bodyPhotos,
    bodyAnalysis,
    workoutPlan: {
      guidance: {
        form: 'Use controlled technique on every repetition.',
        warmup: 'Warm up your body; before working sets, use light sets and gradually increase the load.',
        rir: 'RIR means repetitions in reserve; RIR 1 means you could do about one more repetition with good form.',
        load: 'Choose a load that allows the target repetitions with the RIR shown beside each exercise.',
        progress:
          'For weighted exercises, reps first, then load: after all sets reach the top of the rep range with good form and target RIR for two sessions, add the smallest available weight increment.',
        recovery: 'Prioritize enough sleep, food, and recovery alongside training.',
        pain: 'Stop for sharp or unusual pain.',
        bodyweight:
          'For bodyweight exercises, choose a variation that preserves target RIR; after mastering the top of the rep range with good form, use a harder variation.',
      },
    },
  },
};
