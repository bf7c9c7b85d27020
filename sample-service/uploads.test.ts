/*
 * Checks that a photo upload survives a broken connection when it is retried with the same
 * idempotency key. The app's real session, transport and upload manager talk to a sample service
 * that is told to spoil one answer. The test looks at what was stored after the failure, retries,
 * and compares the stored bytes.
 */
import { MobileAuthSession } from '@/session/MobileAuthSession';
import { PRODUCTION_FRONTEND_ORIGIN } from '@/session/runtimeConfig';
import { createMemoryTokenStorage } from '@/session/testing/tokenService';
import { createNativeTransport } from '@/session/transport/nativeTransport';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadManager } from '@/session/uploads/UploadManager';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { type FaultyAnswer } from './faults';
import { createSampleService, type SampleService } from './sampleService';

const PHOTO = '/api/v1/profile/photo';
/**
 * 5 MiB of values from 0 to 250. The pattern repeats every 251 bytes, which doesn't line up with
 * chunk sizes that are powers of two, so a lost or swapped chunk shows in the comparison.
 */
const largestPhoto = new Uint8Array(5 * 1024 * 1024).map((_, index) => index % 251);
const job: UploadJob = {
  path: PHOTO,
  method: 'PUT',
  operation: 'photo',
  parts: [{ name: 'file', bytes: largestPhoto, filename: 'me.jpg', contentType: 'image/jpeg' }],
};

async function signIn(service: SampleService) {
  const session = new MobileAuthSession({
    transport: createNativeTransport({
      apiBaseUrl: 'https://service.example',
      trustedOrigin: PRODUCTION_FRONTEND_ORIGIN,
      fetchImpl: service.fetch,
    }),
    refreshTokenStorage: createMemoryTokenStorage(),
    metadata: { app_version: '1.0.0', device_id: 'device', device_name: null, platform: 'android' },
  });
  await session.signInWithPassword({ email: 'both@korvanta.example', password: 'korvanta123' });
  return session;
}

// `isStored` tells whether the first attempt reached the service, although the app sees a network
// error in all three cases.
test.each<{ connection: string; answer: FaultyAnswer; isStored: boolean }>([
  { connection: 'drops on the way there', answer: 'dropped', isStored: false },
  { connection: 'drops before the reply', answer: 'lost', isStored: true },
  { connection: 'breaks off in the reply', answer: 'half', isStored: true },
])('the largest photo arrives once and whole though the connection $connection', async ({ answer, isStored }) => {
  const service = createSampleService({ log: () => {} });
  const uploads = new UploadManager({ executor: createTransportUploadExecutor(await signIn(service)) });
  // Limited to one request, so the retry gets a normal answer.
  service.fail({ path: PHOTO, answer, times: 1 });

  const first = uploads.enqueue(job);
  await expect(first.promise).rejects.toMatchObject({ name: 'TransportError', kind: 'network' });
  // Uses a new session because the first one's snapshot dates from before the upload.
  const afterFirst = (await signIn(service)).getSnapshot().user?.profile_photo_url;
  expect(Boolean(afterFirst)).toBe(isStored);

  // Reusing the key is what marks this as the same upload.
  const reply = await uploads.enqueue({ ...job, idempotencyKey: first.idempotencyKey }).promise;
  const { profile_photo_url: url } = reply as { profile_photo_url: string };
  // An unchanged address shows that the retry got the first result and didn't store the photo
  // again.
  if (isStored) expect(url).toBe(afterFirst);
  const stored = await (await service.fetch(`https://service.example${url}`)).arrayBuffer();
  expect(Buffer.from(stored).equals(largestPhoto)).toBe(true);
});
