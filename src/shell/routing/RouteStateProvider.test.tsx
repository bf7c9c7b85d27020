/*
 * Checks how the route state follows the signed-in user, the profile and access requests, and the
 * saving of the time zone. Requests don't answer by themselves: `request` queues them in
 * `waiting`, and a test takes one with `next` and lets it succeed or fail when it wants, which
 * makes overlapping and late responses possible. The mocked hooks read `mockAuth` and `mockZone`,
 * so a change to these takes effect at the next render. The last two tests put a `RouteGuard` on
 * top and retry through its buttons.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ApiError, TransportError } from '@/core/errors/apiError';
import { RouteGuard } from './RouteGuard';
import {
  MobileRouteStateProviderFromAuth,
  useMobileRouteSnapshot,
  useRefreshMobileProfileStatus,
} from './RouteStateProvider';

// Jest moves these mocks above the imports and lets their factories refer only to outer variables
// whose names start with "mock". The inner functions read the variables when called, not when the
// mock is set up.
jest.mock('@/session/MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));
jest.mock('@/core/calendar/tehranTime', () => ({ resolvedIanaTimeZone: () => mockZone }));

const STATUS = '/api/v1/profile/status';
const ZONE = '/api/v1/profile/timezone';
const COACH = '/api/v1/coach/workout-reviews/access';
const PHYSICIAN = '/api/v1/nutrition/physician/access';

type Reply = { path: string; succeed: (body?: unknown) => Promise<void>; fail: (error: unknown) => Promise<void> };

let mockZone: string;
let mockAuth: { status: string; user: { id: string } | null; request: (options: { path: string }) => Promise<unknown> };
/** The pending requests, in order. */
let waiting: Reply[];

function request({ path }: { path: string }) {
  return new Promise((resolve, reject) => {
    waiting.push({
      path,
      // Wrapped in `act`, so the state updates that follow the response are applied once the test
      // has awaited it.
      succeed: (body) => act(async () => resolve(body)),
      fail: (error) => act(async () => reject(error)),
    });
  });
}

/**
 * Takes the oldest pending request to the path out of the queue. Two calls with the same path
 * therefore answer two requests in the order they were sent, and a missing request fails the test.
 */
function next(path: string): Reply {
  const index = waiting.findIndex((reply) => reply.path === path);
  const [reply] = index < 0 ? [] : waiting.splice(index, 1);
  if (!reply) throw new Error(`No request to ${path} is waiting`);
  return reply;
}

const isWaitingFor = (path: string) => waiting.some((reply) => reply.path === path);

function signIn(id: string | null) {
  mockAuth = { ...mockAuth, status: id ? 'signed_in' : 'signed_out', user: id ? { id } : null };
}

const useRouteState = () => ({ snapshot: useMobileRouteSnapshot(), refresh: useRefreshMobileProfileStatus() });

/**
 * Returns functions instead of values, because `result.current` is replaced at each render and a
 * value read early would be outdated.
 */
function renderState() {
  const { result, rerender } = renderHook(useRouteState, { wrapper: MobileRouteStateProviderFromAuth });
  return {
    profile: () => result.current.snapshot.profile,
    access: () => result.current.snapshot.specialistAccess,
    // Hands out the `refresh` of the current render without calling it, so a test can keep it and
    // call it after the user has changed.
    refresh: () => result.current.refresh,
    reload: () => {
      // `act` runs its callback synchronously, so the promise is assigned before the return. It
      // isn't awaited here, because it settles only after the test has answered the request.
      let outcome!: Promise<boolean>;
      act(() => void (outcome = result.current.refresh()));
      return outcome;
    },
    changeUser: (id: string | null) => {
      signIn(id);
      // The mocked auth is no React state, so the provider notices the new user only when it
      // renders again.
      rerender({});
    },
  };
}

const training = { completion_state: 'training_ready', product_mode: 'training' };
const both = { completion_state: 'both_ready', product_mode: 'both' };

beforeEach(() => {
  waiting = [];
  mockZone = 'Asia/Tehran';
  mockAuth = { status: 'loading', user: null, request };
  // Has to follow the assignment above, because `signIn` copies `request` from the existing
  // `mockAuth`.
  signIn('arash');
});

test('a known profile is kept during a reload and after a failed one', async () => {
  const { profile, refresh, reload } = renderState();
  expect(profile().status).toBe('loading');
  await next(STATUS).fail(new Error('down'));
  expect(profile()).toMatchObject({ status: 'error', error: new Error('down') });

  // No profile is known yet, so this reload goes from "error" back to "loading". Further down,
  // with a known profile, a reload leaves the state as it is.
  act(() => void refresh()());
  expect(profile().status).toBe('loading');
  await next(STATUS).succeed(training);
  const known = { status: 'resolved', completionState: 'training_ready', productMode: 'training' };
  expect(profile()).toEqual(known);

  const failing = reload();
  expect(profile()).toEqual(known);
  await next(STATUS).fail(new Error('down'));
  expect(profile()).toEqual(known);

  const working = reload();
  await next(STATUS).succeed(both);
  expect(profile().productMode).toBe('both');
  expect(await Promise.all([failing, working])).toEqual([false, true]);
});

test('an overtaken reload returns the result of the newer one', async () => {
  const { reload } = renderState();
  await next(STATUS).succeed(training);
  // Both reloads are pending at once. The first request succeeds and the second fails, yet both
  // promises give false, because the overtaken reload takes over the newer result.
  const reloads = [reload(), reload()];
  await next(STATUS).succeed(training);
  await next(STATUS).fail(new Error('down'));
  expect(await Promise.all(reloads)).toEqual([false, false]);
});

test.each([{}, { completion_state: 'training_ready' }, 'Welcome to the airport Wi-Fi', undefined])(
  'the profile status response %p is treated as an error',
  async (reply) => {
    const { profile } = renderState();
    await next(STATUS).succeed(reply);
    expect(profile()).toMatchObject({ status: 'error', error: new Error('Invalid profile status response') });
  },
);

test('profile data of one user never reaches the next, not even from a late response', async () => {
  const { profile, access, refresh, changeUser } = renderState();
  // Taken out of the queue now but answered only after the next user has signed in, to act as the
  // late response.
  const arashReply = next(STATUS);
  const arashRefresh = refresh();
  changeUser(null);
  expect([profile().status, access().coach]).toEqual(['loading', 'denied']);
  // With nobody signed in, the old `refresh` still settles, but sends no request.
  await act(() => arashRefresh());
  expect(isWaitingFor(STATUS)).toBe(false);

  changeUser('sara');
  const saraReply = next(STATUS);
  await arashReply.succeed(training);
  expect(profile().status).toBe('loading');
  await saraReply.succeed(both);
  expect(profile().productMode).toBe('both');

  // A screen of the earlier user may still call `refresh`, for example after a slow save.
  act(() => void arashRefresh());
  // The old function loads the profile of whoever is signed in now, so this answer changes the
  // current user's mode from "both" to "training".
  await next(STATUS).succeed(training);
  expect(profile().productMode).toBe('training');

  // The first user's earlier data isn't kept for a return: the profile starts at "loading" again.
  changeUser('arash');
  expect(profile().status).toBe('loading');
});

test.each([
  { reply: 'a positive response', answer: (coach: Reply) => coach.succeed({ authorized: true }), coach: 'granted' },
  { reply: 'a negative response', answer: (coach: Reply) => coach.succeed({ authorized: false }), coach: 'denied' },
  { reply: 'a 403', answer: (coach: Reply) => coach.fail(new ApiError(403, 'Forbidden')), coach: 'denied' },
  {
    reply: 'an invalid response',
    answer: (coach: Reply) => coach.succeed({ authorized: 'yes' }),
    coach: 'error',
    errors: { coach: new Error('Invalid specialist access response') },
  },
  {
    reply: 'a failed request',
    answer: (coach: Reply) => coach.fail(new Error('down')),
    coach: 'error',
    errors: { coach: new Error('down') },
  },
])('coach access is "$coach" after $reply', async ({ answer, coach, errors }) => {
  const { access } = renderState();
  expect(access()).toEqual({ coach: 'loading', physician: 'loading' });
  await answer(next(COACH));
  // The physician request succeeds in each case, which shows that a failed coach request affects
  // neither its result nor the errors kept for it.
  await next(PHYSICIAN).succeed({ authorized: true });
  expect(access()).toEqual({ coach, physician: 'granted', ...(errors && { errors }) });
});

test('the time zone is saved once, and a failed write is retried after the next profile load', async () => {
  const { refresh, changeUser } = renderState();
  // The write starts without waiting for the profile. While it is pending, a finished profile load
  // doesn't start a second one, and its failure alone doesn't repeat it either; only the next
  // profile load does.
  const firstWrite = next(ZONE);
  await next(STATUS).succeed(training);
  expect(isWaitingFor(ZONE)).toBe(false);
  await firstWrite.fail(new Error('down'));
  expect(isWaitingFor(ZONE)).toBe(false);

  act(() => void refresh()());
  await next(STATUS).succeed(training);
  await next(ZONE).succeed();

  mockZone = 'Europe/Berlin';
  // The user stays the same. The call is needed for its re-render, which makes the provider read
  // the new zone.
  changeUser('arash');
  await next(ZONE).succeed();
  act(() => void refresh()());
  await next(STATUS).succeed(training);
  expect(isWaitingFor(ZONE)).toBe(false);
});

test('a cancelled profile load can be retried, which also reloads the specialist access', async () => {
  render(
    <RouteGuard kind="member">
      <Text>home</Text>
    </RouteGuard>,
    { wrapper: MobileRouteStateProviderFromAuth },
  );
  expect(screen.getByLabelText('در حال بارگذاری')).toBeOnTheScreen();
  // Aborted requests resolve to a silent error, so the guard must show its own text for the
  // profile instead of an empty notice.
  for (const path of [STATUS, COACH, PHYSICIAN]) await next(path).fail(new TransportError('aborted'));
  expect(screen.getByText('اتصال به پروفایل برقرار نشد')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('دوباره تلاش کن'));
  expect(isWaitingFor(COACH)).toBe(true);
  await next(STATUS).succeed(training);
  // The coach and physician requests of the retry are still unanswered, so a member page doesn't
  // wait for them.
  expect(screen.getByText('home')).toBeOnTheScreen();
});

test('a hanging profile load can be retried after 15 seconds', async () => {
  jest.useFakeTimers();
  render(
    <RouteGuard kind="member">
      <Text>home</Text>
    </RouteGuard>,
    { wrapper: MobileRouteStateProviderFromAuth },
  );
  // Removed from the queue here, so that the later `next(STATUS)` finds the request of the retry.
  const hanging = next(STATUS);
  act(() => jest.advanceTimersByTime(15_000));
  fireEvent.press(screen.getByText('تلاش دوباره'));
  expect(screen.queryByText('تلاش دوباره')).toBeNull();
  await next(STATUS).succeed(training);
  // The overtaken request fails after the retry has succeeded, and must not replace the loaded
  // profile with an error.
  await hanging.fail(new TransportError('timeout'));
  expect(screen.getByText('home')).toBeOnTheScreen();
});
