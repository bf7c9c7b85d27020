import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { AppleSignInFlowError, GoogleSignInFlowError } from './flowErrors';

export type AuthErrorFlow = 'credentials' | 'otp' | 'google' | 'apple' | 'recovery';

/** Codes that say no more than the status does. */
const GENERAL_CODES = new Set(['BAD_REQUEST', 'CONFLICT', 'RATE_LIMITED', 'UNAUTHORIZED', 'VALIDATION_ERROR']);

const REFUSED: Record<AuthErrorFlow, string> = {
  credentials: 'AUTH_INVALID_CREDENTIALS',
  otp: 'AUTH_OTP_INVALID_OR_EXPIRED',
  google: 'AUTH_GOOGLE_FAILED',
  apple: 'AUTH_APPLE_FAILED',
  recovery: 'AUTH_SESSION_EXPIRED',
};

const TAKEN: Record<AuthErrorFlow, string> = {
  credentials: 'AUTH_EMAIL_ALREADY_REGISTERED',
  otp: 'AUTH_EMAIL_ALREADY_REGISTERED',
  google: 'AUTH_GOOGLE_ACCOUNT_CONFLICT',
  apple: 'AUTH_APPLE_ACCOUNT_CONFLICT',
  recovery: 'AUTH_EMAIL_ALREADY_REGISTERED',
};

export function authErrorMessage(error: unknown, flow: AuthErrorFlow = 'credentials'): string {
  if (error instanceof GoogleSignInFlowError || error instanceof AppleSignInFlowError) return error.message;
  const known = error instanceof ApiError ? withFlowCode(error, flow) : error;
  return resolveAppError(known, { audience: 'member', context: 'auth', locale: 'fa' }).message;
}

function withFlowCode(error: ApiError, flow: AuthErrorFlow): ApiError {
  const code = error.code === null || GENERAL_CODES.has(error.code) ? flowCode(error.status, flow) : undefined;
  if (!code) return error;
  const { status, message, validationDetails, meta, requestId, retryable } = error;
  return new ApiError(status, message, validationDetails, code, { meta, requestId, retryable });
}

function flowCode(status: number, flow: AuthErrorFlow): string | undefined {
  if (status === 401) return REFUSED[flow];
  if (status === 409) return TAKEN[flow];
  return status === 429 ? 'AUTH_RATE_LIMITED' : undefined;
}
