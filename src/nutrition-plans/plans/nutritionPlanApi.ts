import { checkedList } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { optionalRead } from '@/session/optionalRead';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { recordRequest } from '@/session/transport/recordRequest';
import {
  type NutritionPlan,
  type NutritionPlanBundle,
  type NutritionPlanGenerationResult,
  type NutritionPlanHistoryItem,
  type NutritionPlanRole,
  type NutritionShoppingListRecord,
} from './nutritionPlanRecords';
import { toPublicShoppingList } from './nutritionPlanRules';

const PLANS = '/api/v1/nutrition/plans';
const BUNDLES = '/api/v1/nutrition/plan-bundles';

/** What no screen with a plan can do without. */
export const neededOfPlan = ['id', 'days', 'nutrients', 'warning_codes'] as const;

export type NutritionPlanStart = { start_date: string; timezone: string };

export function createNutritionPlanApi(request: SessionRequest, download: SessionDownload) {
  const send = recordRequest(request);
  const plan = (path: string, method?: string, body?: object) =>
    send<NutritionPlan>('nutrition plan', neededOfPlan, path, method, body);

  return {
    generate: () => send<NutritionPlanGenerationResult>('nutrition plan generation', ['outcome'], PLANS, 'POST'),
    get: (planId: string) => plan(`${PLANS}/${pathId(planId)}`),
    getActive: () => optionalRead(plan(`${PLANS}/active`)),
    getLatest: () => optionalRead(plan(`${PLANS}/latest`)),
    getHistory: async () =>
      checkedList<NutritionPlanHistoryItem>('nutrition plan history', await request({ path: `${PLANS}/history` })),
    startPlan: (planId: string, input: NutritionPlanStart) => plan(`${PLANS}/${pathId(planId)}/start`, 'POST', input),
    partialRegenerate: (planId: string, days: readonly number[]) =>
      plan(`${PLANS}/${pathId(planId)}/edits/partial-regenerate`, 'POST', {
        day_indexes: [...days],
        expected_plan_revision_id: planId,
      }),
    getShoppingList: async (planId: string) =>
      toPublicShoppingList(
        await send<NutritionShoppingListRecord>('shopping list', ['items'], `${PLANS}/${pathId(planId)}/shopping-list`),
      ),
    downloadPdf: (planId: string) => download({ path: `${PLANS}/${pathId(planId)}/pdf` }),
    getLatestBundle: () =>
      optionalRead(send<NutritionPlanBundle>('nutrition plan bundle', ['bundle_id'], `${BUNDLES}/latest`)),
    selectBundle: (bundleId: string, body: { selected_plan_role: NutritionPlanRole }) =>
      send<{ plan: NutritionPlan }>(
        'nutrition plan choice',
        ['plan'],
        `${BUNDLES}/${pathId(bundleId)}/select`,
        'POST',
        body,
      ),
  };
}

export type NutritionPlanApi = ReturnType<typeof createNutritionPlanApi>;
