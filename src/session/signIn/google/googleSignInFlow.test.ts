/*
 * Tests the Google sign-in flow against a fake account service that records its calls and answers
 * them from a prepared list. The tests cover the order of the steps, the error for each ending,
 * and the lock that a pending request keeps on its service. Each test builds its own service, and
 * the flow tracks pending requests by service object, so a request left open in one test does not
 * block another.
 */
import { type GoogleAccountService, type OneTapResponse } from '@/platform/googleCredential.types';
import { GOOGLE_SIGN_IN_TIMEOUT_MS, googleSignInCopy, requestAndroidGoogleIdToken } from './googleSignInFlow';

const none: OneTapResponse = { type: 'noSavedCredentialFound' };
const cancelled: OneTapResponse = { type: 'cancelled' };
const success = (idToken?: string): OneTapResponse => ({ type: 'success', data: { idToken } });

/** Answers each step of a sign-in with the next response. A step without a response stays pending. */
function googleService(...answers: OneTapResponse[]) {
  // Records the client ID passed to `configure`, then the name of each account step.
  // `checkPlayServices` leaves no entry.
  const steps: string[] = [];
  const step = (name: string) => () => {
    steps.push(name);
    const answer = answers.shift();
    return answer ? Promise.resolve(answer) : new Promise<OneTapResponse>((resolve) => (close = resolve));
  };
  // Does nothing until a step is left pending, then resolves the latest such step.
  let close: (answer: OneTapResponse) => void = () => undefined;
  const service: GoogleAccountService = {
    configure: ({ webClientId }) => void steps.push(webClientId),
    checkPlayServices: async () => undefined,
    signIn: step('signIn'),
    createAccount: step('createAccount'),
    presentExplicitSignIn: step('presentExplicitSignIn'),
  };
  // `closeWindow` looks up `close` when it is called; returning `close` itself would hand out the
  // initial function that does nothing.
  return { service, steps, closeWindow: (answer: OneTapResponse) => close(answer) };
}

// Only `noSavedCredentialFound` leads to the next step, so the number of answers is also the
// number of steps taken. A blank or absent token ends the flow at once with `noToken`.
test.each([
  { answers: [success(' token ')], outcome: 'token' },
  { answers: [none, success('token')], outcome: 'token' },
  { answers: [none, none, success('token')], outcome: 'token' },
  { answers: [none, none, cancelled], outcome: googleSignInCopy.cancelled },
  { answers: [none, none, none], outcome: googleSignInCopy.noToken },
  { answers: [success('  ')], outcome: googleSignInCopy.noToken },
  { answers: [success()], outcome: googleSignInCopy.noToken },
])('Google sign-in ends at step $answers.length with "$outcome" (row $#)', async ({ answers, outcome }) => {
  const count = answers.length;
  const { service, steps } = googleService(...answers);
  const result = await requestAndroidGoogleIdToken(service, ' web-client ').catch((error: Error) => error.message);
  expect(result).toBe(outcome);
  // The extra entry is the client ID, which is recorded first. With the answers none, none and
  // cancelled, `count` is 3 and all four entries are expected.
  expect(steps).toEqual(['web-client', 'signIn', 'createAccount', 'presentExplicitSignIn'].slice(0, count + 1));
});

// The first call must release the service although it failed before any window opened; otherwise
// the second would end with `stillWaiting`. The prepared token is still there for the second call,
// because the first never reached `signIn`.
test('a Play services error fails the sign-in, but not the next one', async () => {
  const { service, steps } = googleService(success('token'));
  const unusable = new Error('Google Play services are unusable');
  jest.spyOn(service, 'checkPlayServices').mockRejectedValueOnce(unusable);
  await expect(requestAndroidGoogleIdToken(service, 'web-client')).rejects.toBe(unusable);
  expect(steps).not.toContain('signIn');
  await expect(requestAndroidGoogleIdToken(service, 'web-client')).resolves.toBe('token');
});

test('the sign-in fails without calling Google when the client ID is missing', async () => {
  const { service, steps } = googleService();
  await expect(requestAndroidGoogleIdToken(service, '  ')).rejects.toThrow(googleSignInCopy.notConfigured);
  expect(steps).toEqual([]);
});

test('an unanswered Google window times out, and blocks the next sign-in until it is closed', async () => {
  jest.useFakeTimers();
  const { service, steps, closeWindow } = googleService();
  const flow = requestAndroidGoogleIdToken(service, 'web-client');
  // The expectation is attached before the clock moves, so that the rejection already has a
  // handler when it happens.
  const timedOut = expect(flow).rejects.toThrow(googleSignInCopy.timedOut);
  await jest.advanceTimersByTimeAsync(GOOGLE_SIGN_IN_TIMEOUT_MS);
  await timedOut;
  await expect(requestAndroidGoogleIdToken(service, 'web-client')).rejects.toThrow(googleSignInCopy.stillWaiting);

  // The late answer would normally lead to `createAccount`, but the time limit has passed, so the
  // steps stay as they were and only the lock is released.
  closeWindow(none);
  await jest.advanceTimersByTimeAsync(0);
  expect(steps).toEqual(['web-client', 'signIn']);
  // This request gets no answer and stays pending, so it is not awaited. The recorded steps show
  // that it was let through.
  requestAndroidGoogleIdToken(service, 'web-client').catch(() => undefined);
  await jest.advanceTimersByTimeAsync(0);
  expect(steps).toEqual(['web-client', 'signIn', 'web-client', 'signIn']);
  jest.useRealTimers();
});
