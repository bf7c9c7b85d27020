/*
 * Checks that the app's session keeps a member signed in while access tokens expire and
 * connections fail. The helper signs in through a fetch function that records each path before
 * handing the request to the sample service. The tests then expire the tokens, inject faults and
 * send fifty requests at once, looking at the outcomes, the recorded refreshes and the session's
 * snapshot.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { type Fault } from '../faults';
import { createSampleService } from '../sampleService';
import { signInWithApp } from '../testing/signInWithApp';

const PROFILE_STATUS = '/api/v1/profile/status';
const REFRESH = '/api/v1/auth/mobile/refresh';

async function signedInMember() {
  const service = createSampleService({ log: () => {} });
  const paths: string[] = [];
  const session = await signInWithApp((url, init) => {
    paths.push(new URL(url).pathname);
    return service.fetch(url, init);
  });
  // `allSettled` waits for all fifty calls and doesn't reject, so a test can inspect failed calls
  // too.
  const fiftyCalls = () =>
    Promise.allSettled(Array.from({ length: 50 }, () => session.request({ path: PROFILE_STATUS })));
  const refreshes = () => paths.filter((path) => path === REFRESH).length;
  return { service, session, fiftyCalls, refreshes };
}

test('fifty calls at once with an expired token cause one refresh and all succeed', async () => {
  const { service, session, fiftyCalls, refreshes } = await signedInMember();
  service.expireAccessTokens();
  // One of the 401 responses arrives after the token has been refreshed.
  service.fail({ path: PROFILE_STATUS, delay: 50, times: 1 });
  expect(new Set((await fiftyCalls()).map(({ status }) => status))).toEqual(new Set(['fulfilled']));
  expect(refreshes()).toBe(1);

  await session.logout();
  expect(session.getSnapshot()).toMatchObject({ status: 'signed_out', user: null });
  await expect(session.request({ path: PROFILE_STATUS })).rejects.toMatchObject({ status: 401 });
});

const badConnections: { connection: string; fault: Fault }[] = [
  { connection: 'drops', fault: { answer: 'dropped' } },
  { connection: 'drops after a while', fault: { answer: 'dropped', delay: 20 } },
  { connection: 'loses responses', fault: { answer: 'lost' } },
  { connection: 'breaks off during responses', fault: { answer: 'half' } },
  { connection: 'returns a 502', fault: { answer: { status: 502, body: '<html>Bad gateway</html>' } } },
  { connection: 'is slow', fault: { delay: 20 } },
];

test.each(badConnections)('the session survives a connection that $connection', async ({ fault }) => {
  const { service, session, fiftyCalls } = await signedInMember();
  // The first round disturbs ordinary requests, the second the refresh that the expired token
  // makes necessary. Both use one session, so damage from the first round would show in the
  // second.
  for (const path of [PROFILE_STATUS, REFRESH]) {
    service.expireAccessTokens();
    service.fail({ ...fault, path, times: 20 });
    // Calls may fail on a bad connection, but only with the two error types that callers can
    // expect.
    const failures = (await fiftyCalls()).flatMap((call) => (call.status === 'rejected' ? [call.reason] : []));
    expect(failures.filter((failure) => !(failure instanceof ApiError || failure instanceof TransportError))).toEqual(
      [],
    );
    expect(session.getSnapshot()).toMatchObject({ status: 'signed_in', sessionExpired: false });

    // Unused faults would otherwise hit the next request, which must succeed without a new
    // sign-in.
    service.clearFaults();
    await expect(session.request({ path: PROFILE_STATUS })).resolves.toBeTruthy();
  }
});
