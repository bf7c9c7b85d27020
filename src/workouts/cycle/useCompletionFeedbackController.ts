/*
 * Works out whether a plan's end-of-cycle feedback is hidden, still unknown, open as a draft or
 * completed, and joins that with the form's answers and the save. The current cycle is read first;
 * its id then selects the feedback query, whose saved answers fill the form. Saving uses the same
 * cycle id and is given `answers.reset`.
 */
import { useState } from 'react';
import { type MobileQueryResult } from '@/shell/connectivity/viewState';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { completionFeedbackFormFromResponse, toCompletionFeedbackInput } from './cycleForms';
import { useCompletionFeedback, useCurrentCycle } from './cycleQueries';
import { useSaveCompletionFeedback } from './cycleWrites';
import { useAnswers } from './useAnswers';
import { type CompletionFeedbackContext } from './workoutCycleRecords';

/** The state of the feedback at the end of a plan's cycle, and the form's answers. */
export function useCompletionFeedbackController(plan: WorkoutPlan) {
  const awaitingCoachApproval = plan.status === 'pending_review';
  const currentCycle = useCurrentCycle({ enabled: !awaitingCoachApproval });
  // The current cycle may belong to another plan. For plan "a" and a cycle of plan "b", `cycle` is
  // undefined, so `due` is the cycle query and, once that has data, `state` is 'hidden' for an
  // untouched form.
  const cycle = currentCycle.data?.workout_plan_id === plan.id ? currentCycle.data : undefined;
  // Tested again here because a disabled query can still return cached data.
  const feedback = useCompletionFeedback(awaitingCoachApproval ? undefined : cycle?.cycle_id);
  const context = (cycle && feedback.data) ?? null;
  const answers = useAnswers(context?.feedback ?? null, completionFeedbackFormFromResponse, toCompletionFeedbackInput);
  const { run, isBusy, outcome } = useSaveCompletionFeedback(cycle?.cycle_id, answers.reset);
  const [lockedInfoOpen, setLockedInfoOpen] = useState(false);
  // The cast is safe: `QueryState` renders either query, whatever the type of its data.
  const due = (cycle ? feedback : currentCycle) as MobileQueryResult<unknown> & { refetch: () => unknown };

  return {
    state: feedbackState({ awaitingCoachApproval, context, isKnown: due.data !== undefined, isDirty: answers.isDirty }),
    /** `state` depends on the data of this query. */
    due,
    context,
    answers,
    saving: isBusy,
    outcome,
    lockedInfoOpen,
    awaitingCoachApproval,
    durationWeeks: context?.duration_weeks ?? cycle?.duration_weeks ?? plan.plan_duration_weeks,
    currentWeek: context?.current_week ?? cycle?.current_week ?? null,
    submit: () => run(toCompletionFeedbackInput(answers.form)),
    toggleLockedInfo: () => setLockedInfoOpen(!lockedInfoOpen),
  };
}

export type CompletionFeedbackController = ReturnType<typeof useCompletionFeedbackController>;

type Standing = {
  awaitingCoachApproval: boolean;
  context: CompletionFeedbackContext | null;
  /** The `due` query has data. */
  isKnown: boolean;
  isDirty: boolean;
};

/**
 * The order matters: saved answers that are being edited fail the 'completed' test and fall
 * through to 'draft', and unsaved edits keep the draft open even when `is_due` is false.
 */
function feedbackState({ awaitingCoachApproval, context, isKnown, isDirty }: Standing) {
  if (awaitingCoachApproval) return 'hidden';
  if (!isKnown) return 'unknown';
  if (context?.feedback && !isDirty) return 'completed';
  return context?.is_due === true || isDirty ? 'draft' : 'hidden';
}
