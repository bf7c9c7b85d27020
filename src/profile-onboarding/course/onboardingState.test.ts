import { type ProductMode } from '@/core/profile/profileRecords';
import {
  canTransitionOnboardingState,
  createInitialOnboardingState,
  deserializeOnboardingState,
  getOnboardingSteps,
  isOnboardingState,
  type OnboardingEvent,
  type OnboardingState,
  OnboardingTransitionError,
  serializeOnboardingState,
  transitionOnboardingState,
} from './onboardingState';

const answers = { told: 'something' };
const events = [
  { type: 'select_product_mode', mode: 'training' },
  { type: 'save_shared_profile', profile: answers },
  { type: 'save_nutrition_safety', safety: answers },
  { type: 'save_training_profile', profile: answers },
  { type: 'save_exercise_context', exercise: answers },
  { type: 'save_nutrition_basics', basics: answers },
  { type: 'save_nutrition_profile', profile: answers },
  { type: 'complete' },
  { type: 'back' },
] as unknown as OnboardingEvent[];

const at = (mode: ProductMode | null, step: string, change: object = {}) =>
  ({ ...createInitialOnboardingState(), mode, step, revision: 3, ...change }) as OnboardingState;

const outcome = (state: OnboardingState, event: OnboardingEvent) => {
  try {
    return transitionOnboardingState(state, event).step;
  } catch (error) {
    return (error as OnboardingTransitionError).code;
  }
};

// Answers for another step fail: with `invalid_mode` if the mode has no such step, otherwise with `invalid_step`.
test.each([
  [null, ['product_mode']],
  ['training', getOnboardingSteps('training')],
  ['nutrition', getOnboardingSteps('nutrition')],
  ['both', getOnboardingSteps('both')],
] as const)('each step of the mode %s leads on with its own answers, and back', (mode, steps) => {
  const stepOf: Record<string, string> = {
    select_product_mode: 'product_mode',
    save_shared_profile: 'shared_profile',
    save_nutrition_safety: 'nutrition_safety',
    save_training_profile: 'training_profile',
    save_exercise_context: 'exercise_context',
    save_nutrition_basics: 'nutrition_basics',
    save_nutrition_profile: 'nutrition_preferences',
    complete: 'review',
  };
  steps.forEach((step, index) => {
    const expected = events.map(({ type }) => {
      if (type === 'back') return index === 0 || step === 'complete' ? 'no_previous_step' : steps[index - 1];
      if (stepOf[type] === step) return steps[index + 1] ?? 'shared_profile';
      const isOfMode =
        type === 'complete' || type === 'select_product_mode' || steps.some((own) => own === stepOf[type]);
      return isOfMode ? 'invalid_step' : 'invalid_mode';
    });
    expect([step, ...events.map((event) => outcome(at(mode, step), event))]).toEqual([step, ...expected]);
    expect(events.map((event) => canTransitionOnboardingState(at(mode, step), event))).toEqual(
      expected.map((result) => steps.some((own) => own === result) || result === 'shared_profile'),
    );
  });
});

test('going back keeps every answer; choosing a mode, the same one too, starts them afresh', () => {
  const state = at('nutrition', 'shared_profile', { shared: answers, safety: answers });
  const back = transitionOnboardingState(state, { type: 'back' });
  expect(back).toEqual({ ...state, step: 'product_mode', revision: 4 });
  const again = transitionOnboardingState(back, { type: 'select_product_mode', mode: 'nutrition' });
  expect(again).toEqual(at('nutrition', 'shared_profile', { revision: 5 }));
  expect(transitionOnboardingState(again, { type: 'reset' })).toEqual(createInitialOnboardingState());
});

test.each([
  ['pristine', createInitialOnboardingState(), true],
  ['without a mode, changed before', at(null, 'product_mode'), true],
  ['without a mode, further on', at(null, 'shared_profile'), false],
  ['without a mode, with answers', at(null, 'product_mode', { shared: answers }), false],
  ["at another mode's step", at('training', 'nutrition_safety'), false],
  ["with another mode's answers", at('training', 'review', { safety: answers }), true],
  ['of an unknown mode', at('toString' as ProductMode, 'shared_profile'), false],
  ['of another version', at('both', 'review', { schema_version: '1' }), false],
  ['with half a revision', at('both', 'review', { revision: 1.5 }), false],
  ['with a list for answers', at('both', 'review', { safety: [] }), false],
  ['without a section', at('both', 'review', { nutrition: undefined }), false],
  ['that is a list', [], false],
])('a state %s', (_, state, isValid) => {
  expect(isOnboardingState(state)).toBe(isValid);
  expect(deserializeOnboardingState(JSON.stringify(state))).toEqual(isValid ? state : null);
  if (isValid) {
    expect(deserializeOnboardingState(serializeOnboardingState(state as OnboardingState))).toEqual(state);
  } else {
    const refusal = new OnboardingTransitionError('invalid_state', 'Onboarding state is not compatible');
    expect(() => serializeOnboardingState(state as OnboardingState)).toThrow(refusal);
    expect(() => transitionOnboardingState(state as OnboardingState, { type: 'reset' })).toThrow(refusal);
  }
});

test('a text that is no JSON holds no state', () => {
  expect(deserializeOnboardingState('{"schema_version":1')).toBeNull();
});
