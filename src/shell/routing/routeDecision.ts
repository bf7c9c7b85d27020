/*
 * Turns a snapshot of the session, the profile and the specialist access into a decision for one
 * kind of route. It loads nothing and doesn't navigate: the caller acts on the result. The session
 * is checked first, then the profile and last the product mode, and the first check that settles
 * the matter returns. Specialist routes branch off after the session check and never look at the
 * profile.
 */
import { type ProductMode } from '@/core/profile/profileRecords';
import { type AuthUser } from '@/session/MobileAuthClient';
import { type MobileProfileState } from '../profile/profileStatus';
import { forEachSpecialistRole, isSpecialistRole, type SpecialistRole } from './specialistRoles';

export type MobileRouteKind = 'public' | 'auth' | 'account' | 'onboarding' | 'member' | SpecialistRole;
export type ProductCapability = 'training' | 'nutrition';
export type SpecialistAccessState = 'loading' | 'granted' | 'denied' | 'error';

/**
 * `errors` carries the causes of failed checks along with the states. The decision reads only the
 * states.
 */
export type SpecialistAccessSnapshot = Record<SpecialistRole, SpecialistAccessState> & {
  errors?: Partial<Record<SpecialistRole, unknown>>;
};

export type MobileRouteSnapshot = {
  session: { status: 'loading' | 'signed_in' | 'signed_out'; user: AuthUser | null; sessionExpired?: boolean };
  profile: MobileProfileState;
  specialistAccess: SpecialistAccessSnapshot;
};

export type GuardedResource = 'profile' | SpecialistRole;

export type MobileRouteDecision =
  | { status: 'loading' }
  | { status: 'allow' }
  | { status: 'redirect'; href: '/onboarding' | '/member' | '/auth/sign-in' | '/auth/sign-in?reason=session-expired' }
  | { status: 'error'; resource: GuardedResource };

/**
 * The access starts as "loading" and not as "denied", so a signed-in snapshot built from this
 * default waits instead of redirecting.
 */
export const defaultMobileRouteSnapshot: MobileRouteSnapshot = {
  session: { status: 'signed_out', user: null },
  profile: { status: 'loading', completionState: null, productMode: null },
  specialistAccess: forEachSpecialistRole(() => 'loading'),
};

/**
 * A state that is missing here counts as finished: "training_ready" passes, and so would an
 * unknown one. A new unfinished state must therefore be added to this set.
 */
const STATES_THAT_NEED_ONBOARDING: ReadonlySet<string> = new Set([
  'product_mode_not_selected',
  'shared_profile_incomplete',
  'training_onboarding_incomplete',
  'medical_review_information_incomplete',
  'nutrition_onboarding_incomplete',
]);

const LOADING: MobileRouteDecision = { status: 'loading' };
const ALLOW: MobileRouteDecision = { status: 'allow' };

/**
 * Without a product mode, neither capability is supported.
 */
export function supportsProductCapability(productMode: ProductMode | null, capability: ProductCapability) {
  return productMode === 'both' || productMode === capability;
}

/** Decides whether the user may open the screens of `kind`. */
export function decideMobileRoute(
  kind: MobileRouteKind,
  snapshot: MobileRouteSnapshot,
  requiredCapability?: ProductCapability,
): MobileRouteDecision {
  const { session, profile } = snapshot;
  // Even public routes wait here. Otherwise a returning user would see the signed-out pages until
  // the session is restored.
  if (session.status === 'loading') return LOADING;
  // A "signed_in" status without a user counts as signed out.
  const isSignedIn = session.status === 'signed_in' && session.user !== null;

  if (kind === 'public' || kind === 'auth') {
    if (!isSignedIn) return ALLOW;
    return (
      waitForProfile(profile) ?? { status: 'redirect', href: needsOnboarding(profile) ? '/onboarding' : '/member' }
    );
  }
  if (!isSignedIn) {
    const href = session.sessionExpired ? '/auth/sign-in?reason=session-expired' : '/auth/sign-in';
    return { status: 'redirect', href };
  }
  if (kind === 'account') return ALLOW;
  // Decided before the profile is examined, so a specialist can work while the profile is loading
  // or has failed.
  if (isSpecialistRole(kind)) return decideSpecialistRoute(kind, snapshot.specialistAccess[kind]);
  if (kind !== 'onboarding' && kind !== 'member') return refuse(kind);

  // Must come before `needsOnboarding`: the loading and error states have a null completion state,
  // which would send a finished member to onboarding.
  const wait = waitForProfile(profile);
  if (wait) return wait;
  if (kind === 'onboarding') return needsOnboarding(profile) ? ALLOW : { status: 'redirect', href: '/member' };
  if (needsOnboarding(profile)) return { status: 'redirect', href: '/onboarding' };
  const hasCapability = !requiredCapability || supportsProductCapability(profile.productMode, requiredCapability);
  // For example, the mode "nutrition" with the required capability "training" leads to "/member",
  // and "both" is allowed.
  return hasCapability ? ALLOW : { status: 'redirect', href: '/member' };
}

/** The `never` makes the compiler demand a rule for every kind. At run time, an unknown kind is redirected. */
const refuse = (_kind: never): MobileRouteDecision => ({ status: 'redirect', href: '/member' });

/**
 * Returns null once the profile is resolved, which tells the caller to go on with its own rules.
 */
function waitForProfile(profile: MobileProfileState): MobileRouteDecision | null {
  if (profile.status === 'loading') return LOADING;
  return profile.status === 'error' ? { status: 'error', resource: 'profile' } : null;
}

function needsOnboarding({ completionState, productMode }: MobileProfileState) {
  return !completionState || !productMode || STATES_THAT_NEED_ONBOARDING.has(completionState);
}

/**
 * There is no default case, so the declared return type makes the compiler demand a branch for any
 * state added later.
 */
function decideSpecialistRoute(role: SpecialistRole, access: SpecialistAccessState): MobileRouteDecision {
  switch (access) {
    case 'loading':
      return LOADING;
    case 'error':
      return { status: 'error', resource: role };
    case 'granted':
      return ALLOW;
    case 'denied':
      return { status: 'redirect', href: '/member' };
  }
}
