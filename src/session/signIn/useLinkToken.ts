import { useCallback, useRef } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { readSecret, writeSecret } from '@/platform/secureStore';

export const USED_LINK_KEY = 'korvanta.auth.used-link';

/** The last characters of a link: enough to recognise it, too few to redeem it. */
const endOf = (path: string) => path.slice(-16);

/** Whether the path belongs to the last link that was redeemed or rejected. */
export async function isUsedLink(path: string): Promise<boolean> {
  return (await readSecret(USED_LINK_KEY).catch(() => null)) === endOf(decodeURIComponent(path));
}

/**
 * Redeems the single-use token of an e-mailed link. "perhaps redeemed" means that an earlier attempt may have
 * succeeded, but its response was lost.
 */
export function useLinkToken() {
  const isAnswerLost = useRef(false);

  return useCallback(async (path: string, request: () => Promise<void>) => {
    const remember = () => void writeSecret(USED_LINK_KEY, endOf(path)).catch(() => undefined);
    try {
      await request();
      remember();
      return 'redeemed';
    } catch (error) {
      if (isLinkRefusal(error)) {
        remember();
        if (isAnswerLost.current) return 'perhaps redeemed';
      }
      if (!(error instanceof ApiError) || error.status >= 500) isAnswerLost.current = true;
      throw error;
    }
  }, []);
}

/** A 422 rejects the new password, not the link. */
function isLinkRefusal(error: unknown): boolean {
  return error instanceof ApiError && error.status !== 422 && !isRetryableStatus(error.status);
}
