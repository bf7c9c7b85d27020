import { useCallback, useRef } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';

/**
 * Redeems the token of a link from an e-mail, which works once. The service may have redeemed it and only its answer got
 * lost; then it refuses the next try like that of a dead link.
 */
export function useLinkToken() {
  const isAnswerLost = useRef(false);

  return useCallback(async (request: () => Promise<void>): Promise<'redeemed' | 'perhaps redeemed'> => {
    try {
      await request();
      return 'redeemed';
    } catch (error) {
      if (isAnswerLost.current && isLinkRefusal(error)) return 'perhaps redeemed';
      if (!(error instanceof ApiError) || error.status >= 500) isAnswerLost.current = true;
      throw error;
    }
  }, []);
}

/** A 422 is about the new password, not about the link. */
function isLinkRefusal(error: unknown): boolean {
  return error instanceof ApiError && error.status !== 422 && !isRetryableStatus(error.status);
}
