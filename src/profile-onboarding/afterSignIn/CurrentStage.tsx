/*
 * Shows the form for the onboarding step that the member has reached. `state.step` picks the
 * stage, whose form starts from the saved answers where there are some. On submit the stage hands
 * its answers to `saveStage`, which runs the matching save method of the controller. The step
 * isn't changed here: the next stage appears once `useOnboarding` delivers a new `state`.
 */
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import {
  exerciseFormValuesForState,
  nutritionBasicsFormValuesForState,
  nutritionPreferencesFormValuesForState,
  safetyFormValuesForState,
} from '../answers/nutritionForms';
import { profileFormValuesForOnboarding } from '../answers/profileForm';
import { CompletedStage } from './stages/CompletedStage';
import { ExerciseStage } from './stages/ExerciseStage';
import { ModeStage } from './stages/ModeStage';
import { NutritionBasicsStage } from './stages/NutritionBasicsStage';
import { NutritionPreferencesStage } from './stages/NutritionPreferencesStage';
import { ReviewStage } from './stages/ReviewStage';
import { SafetyStage } from './stages/SafetyStage';
import { SharedProfileStage } from './stages/SharedProfileStage';
import { TrainingProfileStage } from './stages/TrainingProfileStage';
import { type useOnboarding } from './useOnboarding';

const modeCopy = {
  eyebrow: 'شروع با مربی کروانتا',
  title: 'بیشتر در چه زمینه‌ای به کمک نیاز داری؟',
  description: 'مسیرت را انتخاب کن؛ فقط همان سؤال‌هایی را می‌پرسیم که برای برنامه‌ات لازم است.',
  descriptions: {
    training: 'برنامه شخصی براساس بدن، هدف، سطح، زمان و تجهیزات',
    nutrition: 'برنامه غذایی متناسب با هدف، نیاز بدن، مواد در دسترس و بودجه',
    both: 'یک برنامه هماهنگ برای نتیجه بهتر',
  },
};

type CurrentStageProps = {
  wizard: ReturnType<typeof useOnboarding>;
  /**
   * Must be loaded already, so the parent may render this component only once `wizard.onboarding`
   * has a value.
   */
  onboarding: NonNullable<ReturnType<typeof useOnboarding>['onboarding']>;
};

export function CurrentStage({ wizard, onboarding }: CurrentStageProps) {
  const { state, unsent, isBlocked } = onboarding;
  const { getOptions } = useApi(createNutritionCatalogueApi);
  const { busy, saveStage } = wizard;
  // The props that the form stages share. Each stage spreads them first and then adds its own.
  const stage = { busy, failure: wizard.message, refused: wizard.refused, onBack: wizard.goBack };
  // Prefills the forms with answers of the public questionnaire that haven't reached the service yet.
  const given = unsent?.mode === state.mode ? unsent : null;
  // Saved answers win over the draft. The draft counts only if it was made for the same mode; a
  // "both" draft, for instance, is ignored once the member has chosen "training". With neither,
  // the form is built from null.
  const basics = state.nutritionBasics ?? given?.nutritionBasics ?? null;

  switch (state.step) {
    // The first step has no stage before it, so it gets no `onBack`.
    case 'product_mode':
      return <ModeStage busy={busy} copy={modeCopy} onSelect={wizard.selectMode} />;
    case 'shared_profile':
      return (
        <SharedProfileStage
          {...stage}
          initialValues={profileFormValuesForOnboarding(state.shared ?? given?.shared ?? null, null)}
          onSubmit={(profile) => saveStage((controller) => controller.saveSharedProfile(profile))}
        />
      );
    // `isBlocked` and `hasUnknownAnswers` are passed beside the values because the form can't tell
    // either from its own fields: the service may have decided on medical answers that this phone
    // doesn't hold.
    case 'nutrition_safety':
      return (
        <SafetyStage
          {...stage}
          blocked={isBlocked}
          hasUnknownAnswers={onboarding.controller.hasUnknownAnswers}
          initialValues={safetyFormValuesForState(state.safety ?? given?.safety ?? null)}
          onSubmit={(safety) => saveStage((controller) => controller.saveNutritionSafety(safety))}
        />
      );
    // This form carries the shared answers along with the training ones. An invalid name from the
    // earlier stage can therefore be reported when this stage is submitted.
    case 'training_profile':
      return (
        <TrainingProfileStage
          {...stage}
          initialValues={profileFormValuesForOnboarding(state.shared, state.training ?? given?.training ?? null)}
          onSubmit={(profile) => saveStage((controller) => controller.saveTrainingProfile(profile))}
        />
      );
    case 'exercise_context':
      return (
        <ExerciseStage
          {...stage}
          initialValues={exerciseFormValuesForState(state.structuredExercise ?? given?.structuredExercise ?? null)}
          onSubmit={(exercise) => saveStage((controller) => controller.saveExerciseContext(exercise))}
        />
      );
    case 'nutrition_basics':
      return (
        <NutritionBasicsStage
          {...stage}
          initialValues={nutritionBasicsFormValuesForState(basics)}
          onSubmit={(answers) => saveStage((controller) => controller.saveNutritionBasics(answers))}
          searchOptions={getOptions}
        />
      );
    // Takes the saved `state.nutritionBasics`, not `basics` with its fallback, and fills the form
    // from saved answers alone.
    case 'nutrition_preferences':
      return (
        <NutritionPreferencesStage
          {...stage}
          basics={state.nutritionBasics}
          initialValues={nutritionPreferencesFormValuesForState(state.nutrition)}
          onSubmit={(profile) => saveStage((controller) => controller.saveNutritionProfile(profile))}
          searchOptions={getOptions}
        />
      );
    // The decision comes from the controller, since `state.safety` may be empty although the
    // service has already decided on the medical answers.
    case 'review':
      return (
        <ReviewStage
          busy={busy}
          decision={onboarding.controller.safetyDecision}
          mode={state.mode}
          onComplete={wizard.complete}
          state={state}
        />
      );
    // The button calls `wizard.leave`. Leaving can fail while the profile status can't be loaded,
    // and then this stage stays open for another press.
    case 'complete':
      return <CompletedStage busy={busy} onContinue={wizard.leave} />;
  }
}
