import { useCallback, useRef } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { readSecret, writeSecret } from '@/platform/secureStore';

export const USED_LINK_KEY = 'korvanta.auth.used-link';

/** Enough of a link to know it again, and too little to redeem it. */
const endOf = (path: string) => path.slice(-16);

/** Whether the path is that of the last link which was redeemed or refused. */
export async function isUsedLink(path: string): Promise<boolean> {
  return (await readSecret(USED_LINK_KEY).catch(() => null)) === endOf(decodeURIComponent(path));
}

/**
 * Redeems the token of a link from an e-mail, which works once. The service may have redeemed it and only its answer got
 * lost; then it refuses the next try like that of a dead link.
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

/** A 422 is about the new password, not about the link. */
function isLinkRefusal(error: unknown): boolean {
  return error instanceof ApiError && error.status !== 422 && !isRetryableStatus(error.status);
}
