/*
 * Pins down the rules of `decideMobileRoute` with tables of snapshots and expected outcomes.
 * `decide` flattens a decision to a string, so that the outcomes for several route kinds can be
 * compared as one array. The snapshots are spread from the signed-out default, and each overrides
 * just the parts that matter to its case.
 */
import { type ProductMode } from '@/core/profile/profileRecords';
import { decideMobileRoute, defaultMobileRouteSnapshot, type MobileRouteSnapshot } from './routeDecision';

const user = { id: 'member', email: null, phone_number: null, is_admin: false, profile_photo_url: null };
const signedOut = defaultMobileRouteSnapshot;
/**
 * The profile and the specialist access stay at the default "loading". That is why the last column
 * of the first table reads "loading" for signed-in users, whatever their profile says.
 */
const signedIn: MobileRouteSnapshot = { ...signedOut, session: { status: 'signed_in', user } };
const profileFailed: MobileRouteSnapshot = {
  ...signedIn,
  profile: { status: 'error', completionState: null, productMode: null },
};

function withProfile(completionState: string | null, productMode: ProductMode | null): MobileRouteSnapshot {
  return { ...signedIn, profile: { status: 'resolved', completionState, productMode } };
}

/** Returns "loading", "allow", "error: RESOURCE" or the path of a redirect. */
function decide(...[kind, snapshot, capability]: Parameters<typeof decideMobileRoute>) {
  // A redirect to onboarding comes out as "/onboarding", and a failed profile as "error: profile".
  const decision = decideMobileRoute(kind, snapshot, capability);
  if (decision.status === 'redirect') return decision.href;
  return decision.status === 'error' ? `error: ${decision.resource}` : decision.status;
}

const SIGN_IN = '/auth/sign-in';
const EXPIRED = '/auth/sign-in?reason=session-expired';

test.each([
  {
    visitor: 'somebody whose session is still being restored',
    snapshot: { ...signedOut, session: { status: 'loading' as const, user: null } },
    decisions: ['loading', 'loading', 'loading', 'loading', 'loading'],
  },
  { visitor: 'a signed-out visitor', snapshot: signedOut, decisions: ['allow', SIGN_IN, SIGN_IN, SIGN_IN, SIGN_IN] },
  {
    visitor: 'a session without its user',
    snapshot: { ...signedOut, session: { status: 'signed_in' as const, user: null } },
    decisions: ['allow', SIGN_IN, SIGN_IN, SIGN_IN, SIGN_IN],
  },
  {
    visitor: 'somebody whose session has expired',
    snapshot: { ...signedOut, session: { ...signedOut.session, sessionExpired: true } },
    decisions: ['allow', EXPIRED, EXPIRED, EXPIRED, EXPIRED],
  },
  {
    visitor: 'a user whose profile is still loading',
    snapshot: signedIn,
    decisions: ['loading', 'allow', 'loading', 'loading', 'loading'],
  },
  {
    visitor: 'a user whose profile could not be loaded',
    snapshot: profileFailed,
    decisions: ['error: profile', 'allow', 'error: profile', 'error: profile', 'loading'],
  },
  {
    visitor: 'a user with an incomplete onboarding',
    snapshot: withProfile('nutrition_onboarding_incomplete', 'nutrition'),
    decisions: ['/onboarding', 'allow', 'allow', '/onboarding', 'loading'],
  },
  {
    visitor: 'a user without a completion state',
    snapshot: withProfile(null, 'both'),
    decisions: ['/onboarding', 'allow', 'allow', '/onboarding', 'loading'],
  },
  {
    visitor: 'a user without a product mode',
    snapshot: withProfile('training_ready', null),
    decisions: ['/onboarding', 'allow', 'allow', '/onboarding', 'loading'],
  },
  {
    visitor: 'a member',
    snapshot: withProfile('nutrition_draft_ready', 'nutrition'),
    decisions: ['/member', 'allow', '/member', 'allow', 'loading'],
  },
])('the route guards decide correctly for $visitor', ({ snapshot, decisions }) => {
  // The order of these kinds is the order of the columns in `decisions`, so a new kind needs a new
  // entry at the same position in each row.
  const kinds = ['public', 'account', 'onboarding', 'member', 'coach'] as const;
  expect(kinds.map((kind) => decide(kind, snapshot))).toEqual(decisions);
  // "auth" has no column of its own because it must follow the same rule as "public".
  expect(decide('auth', snapshot)).toBe(decide('public', snapshot));
});

test.each([
  { productMode: 'training' as const, training: 'allow', nutrition: '/member' },
  { productMode: 'nutrition' as const, training: '/member', nutrition: 'allow' },
  { productMode: 'both' as const, training: 'allow', nutrition: 'allow' },
])('the product mode "$productMode" gives access only to its own pages', ({ productMode, training, nutrition }) => {
  // The state "both_ready" doesn't call for onboarding, so the product mode alone settles the
  // outcome. With the mode "training", the nutrition page redirects to "/member".
  const member = withProfile('both_ready', productMode);
  expect([decide('member', member, 'training'), decide('member', member, 'nutrition')]).toEqual([training, nutrition]);
});

test('a specialist desk depends only on the access to it, not on the profile', () => {
  // Starting from the failed profile proves the point: if the guard looked at the profile, the
  // coach desk would give "error: profile" instead of "allow".
  const snapshot: MobileRouteSnapshot = {
    ...profileFailed,
    specialistAccess: { coach: 'granted', physician: 'error' },
  };
  expect([decide('coach', snapshot), decide('physician', snapshot)]).toEqual(['allow', 'error: physician']);
  // Swapping the two roles shows that a grant for one desk doesn't open the other.
  expect(decide('coach', { ...snapshot, specialistAccess: { coach: 'denied', physician: 'granted' } })).toBe('/member');
});

test('an unknown kind of route lets nobody in', () => {
  // The cast gets a kind past the compiler that the types don't allow.
  const unknown = 'nurse' as 'coach';
  const allGranted: MobileRouteSnapshot = {
    ...withProfile('both_ready', 'both'),
    specialistAccess: { coach: 'granted', physician: 'granted' },
  };
  // With all access granted, "/member" can only come from the refusal of the kind itself. The
  // signed-out visitor still goes to the sign-in page, because the session is checked first.
  expect([decide(unknown, allGranted), decide(unknown, signedOut)]).toEqual(['/member', SIGN_IN]);
  // Plain objects inherit `toString`, so a role check with the `in` operator would mistake this
  // name for a role.
  expect(decide('toString' as 'coach', allGranted)).toBe('/member');
});
