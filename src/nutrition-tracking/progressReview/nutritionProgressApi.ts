import { checkedReply } from '@/core/checkedReply';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { isNutritionProgressStatus, type NutritionProgressStatus } from './nutritionProgressCopy';

/** The result of a review: whether the targets should change, and the figures behind it. */
export type NutritionProgressReviewReply = {
  status: NutritionProgressStatus;
  reason_codes: unknown[];
  /** True if the service proposes new targets. */
  can_confirm: boolean;
  /** ISO dates: the first and the last of the reviewed days. */
  start: string;
  end: string;
  plan_id?: string | null;
  /** Identifies the proposal. Sent back to confirm it. */
  signature?: string | null;
  checked_in_days?: number | null;
  logged_days?: number | null;
  reliable_logged_days?: number | null;
  adherence_percent?: number | null;
  average_logged_kcal?: number | null;
  weighing_days?: number | null;
  /** Negative for a loss. */
  observed_kg_per_week?: number | null;
  target_kg_per_week?: number | null;
  current_calories?: number | null;
  proposed_calories?: number | null;
  /** The rate that the member requested; null if the service uses its safe default. */
  proposed_rate_kg_per_week?: number | null;
};

export type NutritionProgressConfirmation = { estimate_id: string; targets_updated: true };

const REVIEW = '/api/v1/nutrition/progress-review';

const isDate = (value: unknown) => typeof value === 'string' && !Number.isNaN(Date.parse(value));

export function createNutritionProgressApi(request: SessionRequest) {
  return {
    review: async () =>
      checkedReply<NutritionProgressReviewReply>(
        'progress review',
        await request({ path: REVIEW }),
        ({ status, reason_codes, can_confirm, start, end }) =>
          isNutritionProgressStatus(status) &&
          Array.isArray(reason_codes) &&
          typeof can_confirm === 'boolean' &&
          isDate(start) &&
          isDate(end),
      ),
    /** Changes the targets as proposed; the meals of the plan stay. */
    async confirm({ can_confirm, plan_id, signature }: NutritionProgressReviewReply) {
      if (can_confirm !== true || !plan_id || !signature) throw new Error('No available proposal');
      const body = { expected_plan_id: plan_id, signature, confirmed: true };
      return checkedReply<NutritionProgressConfirmation>(
        'confirmation',
        await request({ path: `${REVIEW}/confirm`, method: 'POST', body }),
        ({ estimate_id, targets_updated }) => Boolean(estimate_id) && targets_updated === true,
      );
    },
  };
}
