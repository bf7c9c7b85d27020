/*
 * Checks that the app's upload manager and the sample service together survive a broken
 * connection. The first upload of the largest allowed photo fails at a chosen point, then a retry
 * with the same idempotency key must succeed, and the stored bytes are compared with the original.
 */
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadManager } from '@/session/uploads/UploadManager';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { type FaultyAnswer } from '../faults';
import { createSampleService } from '../sampleService';
import { signInWithApp } from '../testing/signInWithApp';

const PHOTO = '/api/v1/profile/photo';
/**
 * 5 MiB is exactly the service's limit. The pattern repeats every 251 bytes, which doesn't line up
 * with blocks of 1024, so a missing or swapped block changes the content.
 */
const largestPhoto = new Uint8Array(5 * 1024 * 1024).map((_, index) => index % 251);
const job: UploadJob = {
  path: PHOTO,
  method: 'PUT',
  operation: 'photo',
  parts: [{ name: 'file', bytes: largestPhoto, filename: 'me.jpg', contentType: 'image/jpeg' }],
};

test.each<{ connection: string; answer: FaultyAnswer; isStored: boolean }>([
  { connection: 'drops the request', answer: 'dropped', isStored: false },
  { connection: 'loses the response', answer: 'lost', isStored: true },
  { connection: 'cuts the response short', answer: 'half', isStored: true },
])('a retry stores the largest photo once and whole if the connection $connection', async ({ answer, isStored }) => {
  const service = createSampleService({ log: () => {} });
  const uploads = new UploadManager({ executor: createTransportUploadExecutor(await signInWithApp(service.fetch)) });
  // `times: 1` spends the fault on the first upload and lets the retry through.
  service.fail({ path: PHOTO, answer, times: 1 });

  const first = uploads.enqueue(job);
  await expect(first.promise).rejects.toMatchObject({ name: 'TransportError', kind: 'network' });
  // A new sign-in reads which photo the service holds now, independently of the failed upload.
  const afterFirst = (await signInWithApp(service.fetch)).getSnapshot().user?.profile_photo_url;
  expect(Boolean(afterFirst)).toBe(isStored);

  const reply = await uploads.enqueue({ ...job, idempotencyKey: first.idempotencyKey }).promise;
  const { profile_photo_url: url } = reply as { profile_photo_url: string };
  // Each upload that is really handled creates a new URL, so an unchanged one proves that the
  // retry was answered from the first attempt.
  if (isStored) expect(url).toBe(afterFirst);
  const stored = await (await service.fetch(`https://service.example${url}`)).arrayBuffer();
  expect(Buffer.from(stored).equals(largestPhoto)).toBe(true);
});
