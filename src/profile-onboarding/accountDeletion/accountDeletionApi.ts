/*
 * Wraps the requests for reading, requesting and cancelling an account deletion, and turns their
 * failures into Persian messages. Every reply passes through `checked` before the screen sees it.
 * `accountDeletionError` also tells the caller when a new sign-in is needed.
 */
import { checkedReply } from '@/core/checkedReply';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { instantIn } from '@/core/partialRecords';
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { type SessionRequest } from '@/session/transport/nativeTransport';

export type AccountDeletionStatus = {
  status: 'none' | 'pending' | 'cancelled' | 'completed';
  /** A pending deletion can be cancelled until this time. */
  grace_period_ends_at: string | null;
};

const CONFIRMATION = 'DELETE';

/**
 * Compares without trimming or changing the case, so "delete" and " DELETE" are both refused.
 */
export const isExactDeletionConfirmation = (text: string): boolean => text === CONFIRMATION;

export function createAccountDeletionApi(request: SessionRequest) {
  const path = '/api/v1/account-deletion';
  function checked(reply: unknown): Required<AccountDeletionStatus> {
    const isStatus = ({ status }: Partial<AccountDeletionStatus>) => typeof status === 'string';
    const { status, grace_period_ends_at } = checkedReply('account deletion', reply, isStatus);
    return { status, grace_period_ends_at: instantIn(grace_period_ends_at) };
  }
  return {
    getStatus: async () => checked(await request({ path })),
    // An empty password is left out of the body: spreading an empty string adds no field, so the
    // service gets `{ confirmation }` alone.
    requestDeletion: async (confirmation: string, password?: string) =>
      checked(await request({ path, method: 'POST', body: { confirmation, ...(password && { password }) } })),
    cancelDeletion: async () =>
      checked(await request({ path: `${path}/cancel`, method: 'POST', body: { confirmation: 'CANCEL' } })),
  };
}

const RECENT_SIGN_IN = 'RECENT_AUTHENTICATION_REQUIRED';
/**
 * These codes can arrive as the text of the error, for example in `{ detail:
 * 'GRACE_PERIOD_EXPIRED' }`, and are recognised by that text.
 */
const codesSentAsMessages = [RECENT_SIGN_IN, 'INVALID_REAUTHENTICATION', 'GRACE_PERIOD_EXPIRED'];

/** The message for the user, and whether the service requires a new sign-in first. */
export function accountDeletionError(failure: unknown): { message: string; requiresReauthentication: boolean } {
  const message = failure instanceof Error ? failure.message : '';
  // The message comes first: a response without a code of its own gets one from its status.
  const code = codesSentAsMessages.includes(message) ? message : failure instanceof ApiError && failure.code;
  // `resolveAppError` gets the error with the code found above. A failure that is not an
  // `ApiError` has no place for a code and is passed on as it is.
  const coded = failure instanceof ApiError && code ? withCode(failure, code) : failure;
  return {
    message: resolveAppError(coded, { audience: 'member', context: 'access', locale: 'fa' }).message,
    requiresReauthentication: code === RECENT_SIGN_IN,
  };
}

/**
 * Makes a new error and carries over the other fields, so the caller's error stays unchanged.
 */
const withCode = ({ status, message, details, meta, requestId, retryable }: ApiError, code: string) =>
  new ApiError(status, message, details, code, { meta, requestId, retryable });

export const formatDeletionDate = (instant: string | null): string =>
  instant ? formatTehranDateTime(instant) : 'زمان نامشخص';
