import { useState } from 'react';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState, mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import {
  type CompletionFeedbackForm,
  completionFeedbackFormFromResponse,
  toCompletionFeedbackInput,
} from './cycleForms';
import { useCompletionFeedback, useCurrentCycle, useSaveCompletionFeedback } from './cycleQueries';
import { type CompletionFeedbackContext } from './workoutCycleRecords';

/** The feedback at the end of a plan's cycle: where it stands, and the answers as they are given. */
export function useCompletionFeedbackController(plan: WorkoutPlan) {
  const connectivityStatus = useConnectivityStatus();
  const awaitingCoachApproval = plan.status === 'pending_review';
  const currentCycle = useCurrentCycle({ enabled: !awaitingCoachApproval });
  const cycle = currentCycle.data?.workout_plan_id === plan.id ? currentCycle.data : undefined;
  const feedback = useCompletionFeedback(awaitingCoachApproval ? undefined : cycle?.cycle_id);
  const save = useSaveCompletionFeedback(cycle?.cycle_id);
  const [lockedInfoOpen, setLockedInfoOpen] = useState(false);

  const context = (cycle && feedback.data) ?? null;
  const saved = context?.feedback ?? null;
  const [edited, setEdited] = useState({ saved, form: completionFeedbackFormFromResponse(saved) });
  if (edited.saved !== saved) setEdited({ saved, form: completionFeedbackFormFromResponse(saved) });

  const options = { audience: 'member', connectivityStatus, context: 'workout' } as const;
  const due = cycle ? feedback : currentCycle;
  const view = getMobileViewState<unknown>(due, options);

  return {
    state: feedbackState({ awaitingCoachApproval, context, isKnown: due.data !== undefined, status: view.status }),
    context,
    form: edited.form,
    error: save.isError
      ? mobileRequestErrorMessage(save.error, 'بازخورد پایان چرخه ثبت نشد؛ دوباره تلاش کن.', options)
      : view.status === 'error'
        ? view.error.message
        : null,
    offline: connectivityStatus === 'offline',
    saving: save.isPending,
    lockedInfoOpen,
    awaitingCoachApproval,
    durationWeeks: context?.duration_weeks ?? cycle?.duration_weeks ?? plan.plan_duration_weeks,
    currentWeek: context?.current_week ?? cycle?.current_week ?? null,
    retry: () => void due.refetch(),
    submit: () => save.mutate(toCompletionFeedbackInput(edited.form)),
    toggleLockedInfo: () => setLockedInfoOpen(!lockedInfoOpen),
    updateForm: (change: Partial<CompletionFeedbackForm>) =>
      setEdited((before) => ({ ...before, form: { ...before.form, ...change } })),
  };
}

export type CompletionFeedbackController = ReturnType<typeof useCompletionFeedbackController>;

type Standing = {
  awaitingCoachApproval: boolean;
  context: CompletionFeedbackContext | null;
  /** The query that is due has answered. */
  isKnown: boolean;
  status: string;
};

export function feedbackState({ awaitingCoachApproval, context, isKnown, status }: Standing) {
  if (awaitingCoachApproval) return 'hidden';
  if (!isKnown) return status === 'offline' || status === 'error' ? status : 'loading';
  if (context?.feedback) return 'completed';
  return context?.is_due === true ? 'draft' : 'hidden';
}
