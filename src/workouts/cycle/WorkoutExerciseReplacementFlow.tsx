/*
 * Asks for a reason, an alternative and a duration in turn, and sends the replacement as soon as
 * the duration is chosen. A single `step` state holds the answers so far, and each step carries
 * those of the steps before it, so the last one has what the request needs. Once the write is
 * done, the outcome takes the place of the questions. After a failure the flow stays at the
 * duration, so that the member can choose it again without repeating the earlier answers.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card, Notice, Outcome } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { type ExerciseAlternative, type WorkoutPlanExercise } from '../plans/workoutPlanRecords';
import { ChoiceGroup } from './ChoiceGroup';
import { REPLACEMENT_REASON_CHOICES, REPLACEMENT_SCOPE_CHOICES } from './cycleChoices';
import { useReplaceExercise } from './cycleWrites';
import { type ExerciseReplacementInput, type ExerciseReplacementReason } from './workoutCycleRecords';

/**
 * `name` tells the steps apart, so the compiler allows `alternative` to be read only in the
 * `scope` step, and `reason` only after the first one. A request with a missing answer therefore
 * doesn't compile.
 */
type Step =
  | { name: 'reason' }
  | { name: 'alternative'; reason: ExerciseReplacementReason }
  | { name: 'scope'; reason: ExerciseReplacementReason; alternative: ExerciseAlternative };

/** Replaces a prescribed exercise with a safe alternative, in three steps: reason, alternative, duration. */
export function WorkoutExerciseReplacementFlow({ item }: { item: WorkoutPlanExercise }) {
  const [step, setStep] = useState<Step>({ name: 'reason' });
  // Only the last step needs a connection. The first two just change local state and stay usable
  // offline, while the notice already tells the member what is needed to finish.
  const isOffline = useConnectivityStatus() === 'offline';
  const { run, isBusy, outcome } = useReplaceExercise();
  const isReplaced = outcome?.isDone;

  // Without `useSinglePress`, a double press could answer two steps.
  const chooseAlternative = useSinglePress(step.name, (id: string) => {
    // `ChoiceGroup` hands back only the id, but the later texts need the name too, so the whole
    // alternative is looked up. An id that isn't in the list leaves the step as it is.
    const alternative = item.alternatives.find(({ exercise }) => exercise.id === id);
    // The spread keeps the reason: `{ name: 'alternative', reason: 'dislike' }` becomes `{ name:
    // 'scope', reason: 'dislike', alternative }`. `name` has to come after the spread, or the old
    // step name would win.
    if (alternative && step.name === 'alternative') setStep({ ...step, name: 'scope', alternative });
  });
  const submit = useSinglePress(step.name, (scope: ExerciseReplacementInput['scope']) => {
    // Narrows the type, so that `reason` and `alternative` can be read below.
    if (step.name !== 'scope') return;
    // The two ids are of different kinds: `item.id` is the exercise's entry in the plan, while the
    // replacement is named by the id of the exercise itself.
    run({
      reason: step.reason,
      replacement_exercise_id: step.alternative.exercise.id,
      scope,
      workout_plan_exercise_id: item.id,
    });
  });

  return (
    <View {...announcedState({ busy: isBusy })} testID={`workout-replacement-${item.id}`}>
      <Card style={styles.card}>
        {isReplaced && step.name === 'scope' ? (
          <Outcome compact message={`جایگزین انتخاب‌شده: ${step.alternative.exercise.name_fa}`} variant="success" />
        ) : (
          <>
            {step.name === 'reason' && (
              <>
                <Text style={textStyles.mutedText}>اول دلیل تعویض را انتخاب کن.</Text>
                <ChoiceGroup
                  actsAtOnce
                  label="دلیل تعویض"
                  onSelect={(reason) => setStep({ name: 'alternative', reason })}
                  options={REPLACEMENT_REASON_CHOICES}
                  selected={null}
                />
              </>
            )}
            {step.name === 'alternative' && (
              <>
                <Text style={textStyles.mutedText}>حالا یک حرکت امن از فهرست زیر انتخاب کن.</Text>
                <ChoiceGroup
                  actsAtOnce
                  columns={1}
                  label="حرکت‌های جایگزین امن"
                  onSelect={chooseAlternative}
                  options={item.alternatives.map(({ exercise, reason_fa }) => ({
                    description: reason_fa ?? undefined,
                    label: exercise.name_fa,
                    value: exercise.id,
                  }))}
                  selected={null}
                />
              </>
            )}
            {step.name === 'scope' && (
              <>
                <Text style={textStyles.mutedText}>
                  {`برای «${step.alternative.exercise.name_fa}» این تعویض تا چه زمانی باشد؟`}
                </Text>
                <ChoiceGroup
                  actsAtOnce
                  disabled={isBusy || isOffline}
                  label="مدت جایگزینی"
                  onSelect={submit}
                  options={REPLACEMENT_SCOPE_CHOICES}
                  selected={null}
                />
              </>
            )}
            <WriteFailure compact fallback="ثبت جایگزین انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
            {isOffline && <Notice compact message="برای ثبت جایگزین به اینترنت وصل شو." variant="offline" />}
            {isBusy && (
              <Text accessibilityLiveRegion="polite" accessibilityRole="alert" style={textStyles.mutedText}>
                در حال ثبت جایگزین…
              </Text>
            )}
          </>
        )}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[3] } });
