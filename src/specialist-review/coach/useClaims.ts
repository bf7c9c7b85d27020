import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { coachKeys } from '@/shell/queries/queryKeys';
import { type CoachWorkoutReviewApi } from './coachReviewApi';
import { type CoachWorkoutReview } from './coachReviewRecords';
import { coachReviewErrorMessage } from './coachReviewRules';

const MINUTE = 60_000;
/** A renewal that fails is tried again that soon. */
const BETWEEN_LOOKS = MINUTE / 2;
const LEAST_LEFT = 2.5 * MINUTE;
/** Whatever the phone's clock says: it may be wrong. */
const LONGEST_WITHOUT_RENEWAL = 7 * MINUTE;

type Desk = { id: string | null; typed: { caseIds: () => string[] }; isOffline: boolean };

/**
 * Keeps the coach's claim on the case that was last opened, and on every one about which something has been typed, also
 * while the queue shows. Yields why that has failed.
 */
export function useClaims(api: CoachWorkoutReviewApi, { id, typed, isOffline }: Desk): string | null {
  const queryClient = useQueryClient();
  const [failure, setFailure] = useState<string | null>(null);
  const [lastId, setLastId] = useState(id);
  if (id !== null && id !== lastId) setLastId(id);
  /** Since when each lease has been known. */
  const leases = useRef<Record<string, { end: string | null; since: number }>>({});

  function isDue(caseId: string, end: string | null) {
    const now = Date.now();
    const known = leases.current[caseId];
    if (known?.end !== end) leases.current[caseId] = { end, since: now };
    const { since } = leases.current[caseId]!;
    return now - since >= LONGEST_WITHOUT_RENEWAL || (end !== null && Date.parse(end) - now < LEAST_LEFT);
  }

  async function renew(caseId: string) {
    const key = coachKeys.detail(caseId);
    const known = queryClient.getQueryData<CoachWorkoutReview>(key);
    if (known?.status !== 'claimed' || !isDue(caseId, known.lease_expires_at)) return;
    try {
      const { status, draft_revision, lease_expires_at } = await api.renew(caseId);
      // Whatever has been saved or decided since is newer than this answer.
      queryClient.setQueryData<CoachWorkoutReview>(key, (now) =>
        now?.status === status && now.draft_revision === draft_revision ? { ...now, lease_expires_at } : now,
      );
      setFailure(null);
    } catch (error) {
      setFailure(coachReviewErrorMessage(error));
    }
  }

  const renewAll = useEffectEvent(() => new Set([...typed.caseIds(), ...(lastId ? [lastId] : [])]).forEach(renew));
  useEffect(() => {
    if (isOffline) return;
    const timer = setInterval(() => renewAll(), BETWEEN_LOOKS);
    return () => clearInterval(timer);
  }, [isOffline]);

  return failure;
}
