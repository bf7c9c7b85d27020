import { useQueryClient } from '@tanstack/react-query';
import { UnknownOutcomeError } from '@/core/errors/apiError';
import { useSinglePress } from '@/design/useSinglePress';
import { workoutKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { useTimelyOutcome } from '@/shell/queries/useTimelyOutcome';
import { useCycleApi } from './cycleQueries';
import { type WorkoutCycleStart } from './workoutCycleRecords';

/** What takes a member on in the plan, with the button that was pressed for it. */
export type CycleStep = { label: string } & (
  | { kind: 'start'; start: WorkoutCycleStart }
  | { kind: 'complete' | 'skip'; sessionId: string }
  | { kind: 'reschedule'; sessionId: string; date: string }
);

/** Takes one step at a time; `standing` tells from which place in the plan. */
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
    // Each is done once, however often the service is told.
    isRepeatable: true,
  }));
  const { run, running, isBusy } = write;
  const outcome = useTimelyOutcome(write.outcome, standing);

  const hasMovedOn = write.outcome !== null && write.outcome.input.standing !== standing;
  // The next session's buttons stand where the pressed one stood.
  const take = useSinglePress(hasMovedOn && write.outcome?.at, (step: CycleStep) => run({ step, standing }));

  // Once the member stands elsewhere, the page itself tells what became of the step.
  const isSeen = hasMovedOn && outcome?.error instanceof UnknownOutcomeError;
  return {
    take,
    /** Under way from this place. */
    taking: running?.standing === standing ? running.step.label : undefined,
    isBusy,
    outcome: isSeen ? null : outcome,
  };
}

export type CycleSteps = ReturnType<typeof useCycleStep>;
