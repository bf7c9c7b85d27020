/*
 * Checks the onboarding's state machine from the outside. The first table sends nearly every kind
 * of event to each step of each mode and compares the resulting step or error code with a rule
 * worked out separately in the test. The other tests cover what happens to the answers and the
 * revision, which states count as valid, and how states survive being written as text and read
 * back.
 */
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

/**
 * Any object will do as answers, because the state machine checks only that a section is a record,
 * not what is in it.
 */
const answers = { told: 'something' };
/**
 * One event of each type except `reset`, which is accepted at any step of a valid state and has a
 * test further down. The cast is needed because the answers are not real ones.
 */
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

/**
 * Starts at revision 3, so that counting up can be told apart from starting again at 0. The cast
 * also lets the tests build states that the type forbids.
 */
const at = (mode: ProductMode | null, step: string, change: object = {}) =>
  ({ ...createInitialOnboardingState(), mode, step, revision: 3, ...change }) as OnboardingState;

/**
 * Gives the new step or the error code, both as text, so that one list can hold successes and
 * failures.
 */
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
] as const)('each step of the mode %s accepts only its own answers and a step back', (mode, steps) => {
  // Names the step at which each event is accepted. `back` is missing because it does not belong
  // to a single step.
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
      // The first step has nothing before it, and a completed onboarding cannot be reopened.
      if (type === 'back') return index === 0 || step === 'complete' ? 'no_previous_step' : steps[index - 1];
      // Without a mode the list has just `product_mode` and no next entry. Choosing a mode leads
      // to `shared_profile` there as well, hence the fallback.
      if (stepOf[type] === step) return steps[index + 1] ?? 'shared_profile';
      // These two events save no answers of a particular mode, so at a wrong step they fail with
      // `invalid_step`, even if no mode has been chosen.
      const isOfMode =
        type === 'complete' || type === 'select_product_mode' || steps.some((own) => own === stepOf[type]);
      return isOfMode ? 'invalid_step' : 'invalid_mode';
    });
    // The step is put in front of both lists so that a failure shows which step it belongs to.
    expect([step, ...events.map((event) => outcome(at(mode, step), event))]).toEqual([step, ...expected]);
    // An expected result that names a step means the event is allowed; an error code means it is
    // not. `shared_profile` is added because the list without a mode does not contain it.
    expect(events.map((event) => canTransitionOnboardingState(at(mode, step), event))).toEqual(
      expected.map((result) => steps.some((own) => own === result) || result === 'shared_profile'),
    );
  });
});

// The revision goes from 3 to 4 with the step back and to 5 with the choice of the mode, so it
// keeps counting although the answers are cleared. Only the reset returns it to 0.
test('a step back keeps all answers, but choosing a mode clears them, even the same mode again', () => {
  const state = at('nutrition', 'shared_profile', { shared: answers, safety: answers });
  const back = transitionOnboardingState(state, { type: 'back' });
  expect(back).toEqual({ ...state, step: 'product_mode', revision: 4 });
  const again = transitionOnboardingState(back, { type: 'select_product_mode', mode: 'nutrition' });
  expect(again).toEqual(at('nutrition', 'shared_profile', { revision: 5 }));
  expect(transitionOnboardingState(again, { type: 'reset' })).toEqual(createInitialOnboardingState());
});

// `toString` is a name that every plain object inherits, so it would pass as a mode if inherited
// properties counted. Answers of another mode are valid, whereas a step of another mode is not.
test.each([
  ['is valid when new', createInitialOnboardingState(), true],
  ['is valid without a mode at the first step', at(null, 'product_mode'), true],
  ['is invalid without a mode at a later step', at(null, 'shared_profile'), false],
  ['is invalid with answers but no mode', at(null, 'product_mode', { shared: answers }), false],
  ["is invalid at another mode's step", at('training', 'nutrition_safety'), false],
  ["is valid with another mode's answers", at('training', 'review', { safety: answers }), true],
  ['is invalid with an unknown mode', at('toString' as ProductMode, 'shared_profile'), false],
  ['is invalid with another schema version', at('both', 'review', { schema_version: '1' }), false],
  ['is invalid with a fractional revision', at('both', 'review', { revision: 1.5 }), false],
  ['is invalid with a list as answers', at('both', 'review', { safety: [] }), false],
  ['is invalid when a section is missing', at('both', 'review', { nutrition: undefined }), false],
  ['is invalid as a list', [], false],
])('a state %s', (_, state, isValid) => {
  expect(isOnboardingState(state)).toBe(isValid);
  // The verdict must be the same after a trip through JSON. The section set to undefined is
  // missing from the text altogether and is still refused.
  expect(deserializeOnboardingState(JSON.stringify(state))).toEqual(isValid ? state : null);
  if (isValid) {
    expect(deserializeOnboardingState(serializeOnboardingState(state as OnboardingState))).toEqual(state);
  } else {
    const refusal = new OnboardingTransitionError('invalid_state', 'Onboarding state is not compatible');
    expect(() => serializeOnboardingState(state as OnboardingState)).toThrow(refusal);
    // Even a reset is refused, because the state is checked before the event is looked at.
    expect(() => transitionOnboardingState(state as OnboardingState, { type: 'reset' })).toThrow(refusal);
  }
});

// The text is cut off in the middle, so parsing it throws, and the caller gets null instead of the
// error.
test('deserializing invalid JSON returns null', () => {
  expect(deserializeOnboardingState('{"schema_version":1')).toBeNull();
});
