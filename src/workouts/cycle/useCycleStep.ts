import { useQueryClient } from '@tanstack/react-query';
import { UnknownOutcomeError } from '@/core/errors/apiError';
import { useSinglePress } from '@/design/useSinglePress';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { useCurrentOutcome } from '@/shell/queries/useCurrentOutcome';
import { useCycleApi } from './cycleQueries';
import { type WorkoutCycleStart } from './workoutCycleRecords';

/** A write for the start of the plan or for one session; `label` is the text of the pressed button. */
export type CycleStep = { label: string } & (
  | { kind: 'start'; start: WorkoutCycleStart }
  | { kind: 'complete' | 'skip'; sessionId: string }
  | { kind: 'reschedule'; sessionId: string; date: string }
);

/** Runs one step at a time. The message about it disappears when the plan's state (`standing`) changes. */
export function useCycleStep(standing: string) {
  const api = useCycleApi();
  const queryClient = useQueryClient();

  async function send(step: CycleStep): Promise<unknown> {
    if (step.kind === 'start') return queryClient.setQueryData(workoutKeys.currentCycle(), await api.start(step.start));
    if (step.kind === 'reschedule') return api.rescheduleSession(step.sessionId, { scheduled_date: step.date });
    return step.kind === 'complete' ? api.completeSession(step.sessionId) : api.skipSession(step.sessionId);
  }

  const write = useWrite(({ step }: { step: CycleStep; standing: string }) => ({
    send: () => send(step),
    // The service applies each step once, however often it is sent.
    isRepeatable: true,
  }));
  const { run, running, isBusy } = write;
  const outcome = useCurrentOutcome(write.outcome, standing);

  const hasMovedOn = write.outcome !== null && write.outcome.input.standing !== standing;
  // The next session's buttons render where the pressed one was: a double press must not hit them.
  const take = useSinglePress(hasMovedOn && write.outcome?.at, (step: CycleStep) => run({ step, standing }));

  // If the response was lost but the plan has moved on, no error is needed.
  const isSeen = hasMovedOn && outcome?.error instanceof UnknownOutcomeError;
  return {
    take,
    /** The label of the button that shows a spinner. */
    taking: running?.standing === standing ? running.step.label : undefined,
    isBusy,
    outcome: isSeen ? null : outcome,
  };
}

export type CycleSteps = ReturnType<typeof useCycleStep>;
