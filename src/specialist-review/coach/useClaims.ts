import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { coachKeys } from '@/shell/queries/queryKeys';
import { type CoachWorkoutReviewApi } from './coachReviewApi';
import { type CoachWorkoutReview } from './coachReviewRecords';
import { coachReviewErrorMessage } from './coachReviewRules';

const MINUTE = 60_000;
/** How often the claims are checked. */
const BETWEEN_LOOKS = MINUTE / 2;
const LEAST_LEFT = 2.5 * MINUTE;
/** Claims are renewed after this time even if they seem to last longer, because the phone's clock may be wrong. */
const LONGEST_WITHOUT_RENEWAL = 7 * MINUTE;

type Desk = {
  id: string | null;
  shown: CoachWorkoutReview | undefined;
  typed: { caseIds: () => string[] };
  isOffline: boolean;
};

/** The claim on one case. It expires at `end`. */
type Lease = { end: string | null; since: number; isLost: boolean };

/** Renews the coach's claims on the case opened last and on every case with typed input. */
export function useClaims(api: CoachWorkoutReviewApi, { id, shown, typed, isOffline }: Desk) {
  const queryClient = useQueryClient();
  const [failure, setFailure] = useState<{ caseId: string; end: string | null; text: string } | null>(null);
  const [lastId, setLastId] = useState(id);
  if (id !== null && id !== lastId) setLastId(id);
  const leases = useRef<Record<string, Lease>>({});

  function leaseOf({ id: caseId, lease_expires_at: end }: CoachWorkoutReview): Lease {
    const known = leases.current[caseId];
    return known?.end === end ? known : (leases.current[caseId] = { end, since: Date.now(), isLost: false });
  }

  function isDue({ end, since, isLost }: Lease) {
    const now = Date.now();
    return !isLost && (now - since >= LONGEST_WITHOUT_RENEWAL || (end !== null && Date.parse(end) - now < LEAST_LEFT));
  }

  /** Claims a case again if its claim has ended. If the case was decided meanwhile, only updates the cache. */
  const claimAgain = (seen: CoachWorkoutReview) => async (error: unknown) => {
    const code = error instanceof ApiError ? error.code : null;
    if (code !== 'REVIEW_LEASE_EXPIRED' && code !== 'REVIEW_NOT_CLAIMED') throw error;
    const now = await api.get(seen.id);
    // Another coach has claimed the case.
    if (code === 'REVIEW_NOT_CLAIMED' && now.status === 'claimed') throw error;
    if (now.status === seen.status || now.status === 'pending') return api.claim(seen.id);
    return queryClient.setQueryData<CoachWorkoutReview>(coachKeys.detail(seen.id), now) ?? now;
  };

  /** Sends a request that needs the claim. If the claim has ended, claims the case again and retries. */
  const underClaim = <Reply>(seen: CoachWorkoutReview, send: () => Promise<Reply>): Promise<Reply> =>
    send().catch(async (error: unknown) => {
      const now = await claimAgain(seen)(error).catch(() => null);
      if (now?.status !== 'claimed') throw error;
      return send();
    });

  async function renew(caseId: string) {
    const key = coachKeys.detail(caseId);
    const known = queryClient.getQueryData<CoachWorkoutReview>(key);
    if (known?.status !== 'claimed') return;
    const lease = leaseOf(known);
    if (!isDue(lease)) return;
    try {
      const reply = await api.renew(caseId).catch(claimAgain(known));
      // Keeps the cached case if it was saved or decided since this request.
      queryClient.setQueryData<CoachWorkoutReview>(key, (now) =>
        now?.status === reply.status && now.draft_revision <= reply.draft_revision ? reply : now,
      );
    } catch (error) {
      // If the service refuses, no retry helps: the coach has to open the case again.
      lease.isLost = error instanceof ApiError && !isRetryableStatus(error.status);
      setFailure({ caseId, end: lease.end, text: coachReviewErrorMessage(error) });
    }
  }

  const renewAll = useEffectEvent(() => new Set([...typed.caseIds(), ...(lastId ? [lastId] : [])]).forEach(renew));
  useEffect(() => {
    if (isOffline) return;
    const timer = setInterval(() => renewAll(), BETWEEN_LOOKS);
    return () => clearInterval(timer);
  }, [isOffline]);

  const isStanding =
    shown?.status === 'claimed' && shown.id === failure?.caseId && shown.lease_expires_at === failure.end;
  return {
    /** Why the claim on the open case couldn't be renewed. */
    claimFailure: isStanding ? failure.text : null,
    underClaim,
  };
}
