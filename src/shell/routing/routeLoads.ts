/*
 * Loads the profile status and the specialist access over the given `request` and turns the
 * outcomes into the states that the route decision works with. The two loaders log a failure and
 * return it as an "error" state with its cause, so their callers need no catch. A refused access
 * is kept apart from a failed check, since the first redirects the user and the second shows an
 * error.
 */
import { checkedReply } from '@/core/checkedReply';
import { type ProductMode } from '@/core/profile/profileRecords';
import { logDevelopmentDiagnostic } from '@/session/telemetry';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type MobileProfileState,
  type SpecialistAccessSnapshot,
  type SpecialistAccessState,
  type SpecialistRole,
} from './routeDecision';

/** Reply of the profile status; the states themselves are the route decision's to judge. */
export type ProfileStatus = { completion_state: string | null; product_mode: ProductMode | null };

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

/**
 * The `Record` type makes the compiler demand a path for each role.
 */
const ACCESS_PATHS: Record<SpecialistRole, string> = {
  coach: '/api/v1/coach/workout-reviews/access',
  physician: '/api/v1/nutrition/physician/access',
};

export function mobileProfileStateFromStatus(status: ProfileStatus): MobileProfileState {
  return { status: 'resolved', completionState: status.completion_state, productMode: status.product_mode };
}

/**
 * Unlike `loadMobileProfileStatus`, this passes a failed request on to its caller as a rejection.
 */
export async function requestProfileStatus(request: SessionRequest): Promise<ProfileStatus> {
  return checkedReply('profile status', await request({ path: '/api/v1/profile/status' }), isProfileStatus);
}

/** Never rejects: a failure is a state of its own. */
export async function loadMobileProfileStatus(request: SessionRequest): Promise<MobileProfileState> {
  try {
    return mobileProfileStateFromStatus(await requestProfileStatus(request));
  } catch (error) {
    logDevelopmentDiagnostic('profile_bootstrap_failed', 'error', {
      ...failureContext(error),
      operation: 'profile_status',
    });
    // Spreads the constant into a new object, so the error of one load never ends up in the shared
    // state.
    return { ...mobileProfileErrorState, error };
  }
}

// Null says that something is still to be answered; a reply that doesn't say must not send anybody to the questions.
const isProfileStatus = ({ completion_state, product_mode }: Partial<ProfileStatus>) =>
  [completion_state, product_mode].every((value) => value === null || typeof value === 'string');

/** Asks for both roles at once and never rejects. */
export async function loadSpecialistAccess(request: SessionRequest): Promise<SpecialistAccessSnapshot> {
  // `Promise.all` would reject as soon as one probe did. `probeAccess` turns its failures into
  // states, so a failed check of one role leaves the answer for the other intact.
  const [coach, physician] = await Promise.all([probeAccess(request, 'coach'), probeAccess(request, 'physician')]);
  // Spreading `false` adds no key. If the coach probe gets a 403 and the physician probe a 500,
  // the states are "denied" and "error", and `errors` holds only `physician`.
  const errors = {
    ...(coach.state === 'error' && { coach: coach.error }),
    ...(physician.state === 'error' && { physician: physician.error }),
  };
  return {
    coach: coach.state,
    physician: physician.state,
    ...(Object.keys(errors).length > 0 && { errors }),
  };
}

type Probe = { state: SpecialistAccessState; error?: unknown };

async function probeAccess(request: SessionRequest, role: SpecialistRole): Promise<Probe> {
  try {
    // The cast checks nothing at run time. A null reply makes the destructuring throw, which ends
    // in the catch below as an "error".
    const { authorized } = (await request({ path: ACCESS_PATHS[role] })) as { authorized?: unknown };
    // Only a real boolean counts as an answer. The string "true" would be truthy, but gives
    // "error" and not "granted".
    if (typeof authorized === 'boolean') return { state: authorized ? 'granted' : 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      error_type: 'InvalidAccessResponse',
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error: new Error('Invalid specialist access response') };
  } catch (error) {
    // A 403 is a valid answer, so it returns before the log. After any other failure, such as a
    // 500 or a lost connection, the access is unknown, and "denied" would wrongly redirect a
    // specialist.
    if (statusOf(error) === 403) return { state: 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      ...failureContext(error),
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error };
  }
}

/**
 * `http_status` is left out when the error has none, as when no reply arrived.
 */
function failureContext(error: unknown) {
  const status = statusOf(error);
  return {
    error_type: error instanceof Error && error.name ? error.name : typeof error,
    ...(status !== null && { http_status: status }),
  };
}

/**
 * Reads the status only from `Error` instances and only if it is a number. A thrown plain object
 * with the status 403 gives null, so `probeAccess` reports it as "error".
 */
function statusOf(error: unknown): number | null {
  const status = error instanceof Error && 'status' in error ? error.status : null;
  return typeof status === 'number' ? status : null;
}
