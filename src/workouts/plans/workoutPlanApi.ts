/*
 * Wraps the workout plan endpoints and turns their replies into whole plans. A single plan is
 * checked for `id` and `status` before `wholePlan` fills it in, while the history is filtered
 * entry by entry.
 */
import { checkedList, checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { wholePlan } from './wholePlan';
import { type WorkoutGenerationResult, type WorkoutPlan } from './workoutPlanRecords';

const PLANS = '/api/v1/workout-plans';

export function createWorkoutPlanApi(request: SessionRequest, download: SessionDownload) {
  // Shared by the reads of one plan and by `generate`, whose reply contains the plan one level
  // deeper.
  const checkedPlan = (reply: unknown) =>
    wholePlan(checkedRecord<WorkoutPlan>('workout plan', reply, ['id', 'status']));
  const readPlan = async (path: string) => checkedPlan(await request({ path }));
  return {
    async generate(knownPlans?: string): Promise<WorkoutGenerationResult> {
      const reply = await request({ path: `${PLANS}/generate`, method: 'POST', knownPlans });
      const { plan, notice_code } = checkedRecord<WorkoutGenerationResult>('workout generation', reply);
      // A missing notice becomes null, as the result type demands.
      return { plan: checkedPlan(plan), notice_code: notice_code ?? null };
    },
    get: (planId: string) => readPlan(`${PLANS}/${pathId(planId)}`),
    // `optionalRead` wraps the request together with the check of its reply.
    getActive: () => optionalRead(readPlan(`${PLANS}/active`)),
    // An entry without an id is dropped and the rest of the list stays, since plans are cached,
    // opened and deleted by their id.
    getHistory: async () =>
      checkedList<WorkoutPlan>('workout history', await request({ path: `${PLANS}/history` }))
        .filter(({ id }) => id)
        .map(wholePlan),
    deletePlan: (planId: string) => request({ path: `${PLANS}/${pathId(planId)}`, method: 'DELETE' }),
    downloadPdf: (planId: string) => download({ path: `${PLANS}/${pathId(planId)}/pdf` }),
    /** Whether the service's AI has no internet connection. */
    isAiNetworkUnavailable: async () => {
      const reply = await request({ path: '/api/v1/ai/connectivity' });
      return checkedRecord<{ network_unavailable: boolean }>('AI connectivity', reply).network_unavailable;
    },
  };
}
