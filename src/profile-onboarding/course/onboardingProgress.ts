/*
 * Calculates how far the user has come, both in the stages of the chosen mode and in the questions
 * of a list, and keeps question indexes within that list.
 */
import { type ProductMode } from '@/core/profile/profileRecords';
import { getOnboardingSteps, type OnboardingStep } from './onboardingState';

export function getOnboardingStageProgress(mode: ProductMode | null, step: OnboardingStep) {
  if (!mode) return { completed: 0, progress: 0, total: 0 };
  const steps = getOnboardingSteps(mode);
  // Leaves out the choice of the mode and everything from the review on. For training two stages
  // remain, so at `training_profile` one of two is completed and the progress is 0.5.
  const stages = steps.slice(1, steps.indexOf('review'));
  const isAnswered = step === 'review' || step === 'complete';
  // At `product_mode` the search gives -1, which becomes 0.
  const completed = isAnswered ? stages.length : Math.max(0, stages.indexOf(step));
  return { completed, progress: completed / stages.length, total: stages.length };
}

/** `current` counts from 1. */
export function getQuestionProgress(index: number, count: number) {
  // An empty list counts as one question, which avoids a division by zero. With 3 questions, index
  // 5 gives `current` 3 and progress 1.
  const total = Math.max(1, count);
  const current = Math.min(Math.max(index, 0), total - 1) + 1;
  return { current, progress: current / total, total };
}

/**
 * Stays on the last question at the end, and at 0 if the list is empty.
 */
export const nextQuestionIndex = (index: number, count: number) => Math.min(index + 1, Math.max(0, count - 1));

export const previousQuestionIndex = (index: number) => Math.max(0, index - 1);
