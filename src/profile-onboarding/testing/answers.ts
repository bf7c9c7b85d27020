/*
 * Supplies ready answers, an in-memory draft store and a builder of onboarding states for tests.
 * The section constants are made with the same form converters the stages use, where there is one,
 * so they follow changes in the conversion.
 */
import { emptyForm, recordOf } from '@/core/profile/answer';
import { trainingAnswers } from '@/core/profile/profileAnswers';
import {
  emptyNutritionBasicsFormValues,
  emptyNutritionPreferencesFormValues,
  emptySafetyFormValues,
  nutritionBasicsFromForm,
  nutritionInputFromForms,
  safetyInputFromForm,
} from '../answers/nutritionForms';
import { type OnboardingDraftLoadResult } from '../course/NativeOnboardingController';
import { createInitialOnboardingState, type OnboardingState } from '../course/onboardingState';

/** The answers of a new member, one constant per section. */
export const shared = {
  birth_date: '1995-05-05',
  current_weight_kg: 64,
  display_name: 'نیلوفر',
  fitness_goal: 'fat_loss',
  height_cm: 168,
  sex: 'female',
};
/**
 * Later spreads win: the empty training answers come after shared, and the literals below override
 * both. A key of trainingAnswers without a literal here keeps its empty value.
 */
export const training = {
  ...shared,
  ...recordOf(trainingAnswers, emptyForm(trainingAnswers)),
  shoulder_circumference_cm: null,
  waist_circumference_cm: 74.5,
  hip_circumference_cm: null,
  experience_level: 'beginner',
  training_age_months: null,
  training_days_per_week: 3,
  preferred_weekdays: [0, 2, 4],
  priority_muscles: null,
  training_location: 'gym',
  home_training_setup: null,
  available_equipment: null,
  session_duration_minutes: 60,
  training_intensity: 'moderate',
  training_cautions: [],
  plan_duration_weeks: 4,
};
export const safety = safetyInputFromForm(emptySafetyFormValues());
/**
 * The budget is text, as a form field holds it. basics and preferences both start from this form,
 * so they agree on it.
 */
const basicsForm = { ...emptyNutritionBasicsFormValues(), monthly_food_budget_toman: '9000000' };
export const basics = nutritionBasicsFromForm(basicsForm);
export const preferences = nutritionInputFromForms(basicsForm, emptyNutritionPreferencesFormValues());

/**
 * The methods reach the draft through this, so call them on the object rather than detached. Tests
 * can also read stored directly.
 */
export function memoryDraft(stored: OnboardingState | null = null) {
  return {
    stored,
    // Hands out the stored object itself, not a copy.
    async load(): Promise<OnboardingDraftLoadResult> {
      return this.stored ? { status: 'valid', savedAt: 0, state: this.stored } : { status: 'missing' };
    },
    async save(state: OnboardingState) {
      this.stored = state;
    },
    async clear() {
      this.stored = null;
    },
  };
}

/**
 * change is spread last, so it can override even mode and step.
 */
export const stateAt = (
  mode: OnboardingState['mode'],
  step: OnboardingState['step'],
  change: Partial<OnboardingState> = {},
) => ({
  ...createInitialOnboardingState(),
  mode,
  step,
  ...change,
});
