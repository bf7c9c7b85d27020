import { checkedReply } from '@/core/checkedReply';
import { type ProductMode } from '@/core/profile/profileRecords';
import { errorType, logDevelopmentDiagnostic } from '@/session/telemetry';
import { type SessionRequest } from '@/session/transport/nativeTransport';

/** The response of `/api/v1/profile/status`. `decideMobileRoute` interprets the completion states. */
export type ProfileStatus = { completion_state: string | null; product_mode: ProductMode | null };

export type MobileProfileState = {
  status: 'loading' | 'resolved' | 'error';
  completionState: string | null;
  productMode: ProductMode | null;
  error?: unknown;
};

export const mobileProfileLoadingState: MobileProfileState = {
  status: 'loading',
  completionState: null,
  productMode: null,
};
export const mobileProfileErrorState: MobileProfileState = {
  status: 'error',
  completionState: null,
  productMode: null,
};

export function mobileProfileStateFromStatus(status: ProfileStatus): MobileProfileState {
  return { status: 'resolved', completionState: status.completion_state, productMode: status.product_mode ?? null };
}

export async function requestProfileStatus(request: SessionRequest): Promise<ProfileStatus> {
  return checkedReply('profile status', await request({ path: '/api/v1/profile/status' }), isProfileStatus);
}

/** Never rejects: a failure becomes an error state. */
export async function loadMobileProfileStatus(request: SessionRequest): Promise<MobileProfileState> {
  try {
    return mobileProfileStateFromStatus(await requestProfileStatus(request));
  } catch (error) {
    logDevelopmentDiagnostic('profile_bootstrap_failed', 'error', {
      error_type: errorType(error),
      operation: 'profile_status',
    });
    return { ...mobileProfileErrorState, error };
  }
}

// Rejects a response that lacks a field, because the missing field would send the member to the onboarding.
// `product_mode` may be missing until the member has chosen one.
const isProfileStatus = ({ completion_state, product_mode }: Partial<ProfileStatus>) =>
  completion_state === 'product_mode_not_selected' ||
  [completion_state, product_mode].every((value) => value === null || typeof value === 'string');
