import { checkedReply } from '@/core/checkedReply';
import { type ProductMode } from '@/core/profile/profileRecords';
import { errorType, logDevelopmentDiagnostic } from '@/session/telemetry';
import { type SessionRequest } from '@/session/transport/nativeTransport';

/** Reply of the profile status; the states themselves are the route decision's to judge. */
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

/** Never rejects: a failure is a state of its own. */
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

// Null says that something is still to be answered; a reply that doesn't say must not send anybody to the questions.
// Who hasn't chosen a product mode has none, whether or not the reply names it.
const isProfileStatus = ({ completion_state, product_mode }: Partial<ProfileStatus>) =>
  completion_state === 'product_mode_not_selected' ||
  [completion_state, product_mode].every((value) => value === null || typeof value === 'string');
