/*
 * Wraps the service's plan and plan bundle endpoints in typed calls. A call builds its path, sends
 * it through the session's request and hands the untyped reply to a checker before anyone sees it,
 * so a malformed reply rejects the promise. Reads that may find nothing are wrapped to give null
 * instead. The PDF goes through the separate download function and isn't checked here.
 */
import { checkedRecord } from '@/core/checkedReply';
import { textsIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { toPublicShoppingList } from '../shopping/shoppingListRules';
import { type NutritionPlanGenerationResult, type NutritionPlanRole } from './nutritionPlanRecords';
import { wholeBundle, wholeHistory, wholePlan, wholeShoppingList } from './wholePlan';

const PLANS = '/api/v1/nutrition/plans';
const BUNDLES = '/api/v1/nutrition/plan-bundles';

export type NutritionPlanStart = { start_date: string; timezone: string };

export function createNutritionPlanApi(request: SessionRequest, download: SessionDownload) {
  const planPath = (planId: string, path = '') => `${PLANS}/${pathId(planId)}${path}`;
  // The reply is awaited before it is checked, so an error thrown by the checker rejects the same
  // promise as a failed request.
  const read = async <Reply>(path: string, whole: (reply: unknown) => Reply) => whole(await request({ path }));
  // Returns the reply unchecked; each caller has to pass it through a checker itself.
  const post = (path: string, body?: object) => request({ path, method: 'POST', body });

  return {
    // Resolving doesn't mean that a plan was made: a refusal such as "safety_blocked" also arrives
    // as an outcome, so callers must look at it. Only the outcome is required in the reply.
    async generate(knownPlans?: string): Promise<NutritionPlanGenerationResult> {
      const reply = await request({ path: PLANS, method: 'POST', knownPlans });
      const { outcome, reason_codes } = checkedRecord<NutritionPlanGenerationResult>(
        'nutrition plan generation',
        reply,
        ['outcome'],
      );
      return { outcome, reason_codes: textsIn(reason_codes) };
    },
    get: (planId: string) => read(planPath(planId), wholePlan),
    getActive: () => optionalRead(read(`${PLANS}/active`, wholePlan)),
    getLatest: () => optionalRead(read(`${PLANS}/latest`, wholePlan)),
    getHistory: () => read(`${PLANS}/history`, wholeHistory),
    startPlan: async (planId: string, input: NutritionPlanStart) =>
      wholePlan(await post(planPath(planId, '/start'), input)),
    // The id serves twice, as the address and as the revision the edit expects, so callers must
    // pass the newest revision's id.
    partialRegenerate: async (planId: string, days: readonly number[]) =>
      wholePlan(
        await post(planPath(planId, '/edits/partial-regenerate'), {
          day_indexes: [...days],
          expected_plan_revision_id: planId,
        }),
      ),
    getShoppingList: async (planId: string) =>
      toPublicShoppingList(await read(planPath(planId, '/shopping-list'), wholeShoppingList)),
    downloadPdf: (planId: string) => download({ path: planPath(planId, '/pdf') }),
    getLatestBundle: () => optionalRead(read(`${BUNDLES}/latest`, wholeBundle)),
    async selectBundle(bundleId: string, body: { selected_plan_role: NutritionPlanRole }) {
      const reply = await post(`${BUNDLES}/${pathId(bundleId)}/select`, body);
      // The plan comes inside a wrapper: the wrapper is checked first, then the plan in it.
      return { plan: wholePlan(checkedRecord<{ plan: unknown }>('nutrition plan choice', reply).plan) };
    },
  };
}
