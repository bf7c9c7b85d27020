/*
 * Runs the body-photo client against the sample service, signed in as one of its sample people.
 * `openBodyPhotos` gives each test its own service and a clock that it can move, and `photo`
 * writes a few bytes to the cache as a stand-alone file to upload. The tests follow a session from
 * creation to comparison, check the order in which an upload is refused, and check the sample
 * timeline.
 */
import { cacheFiles } from '@/platform/files';
import { type people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { createBodyPhotoApi } from './bodyPhotoApi';
import { bodyPhotoViews } from './bodyPhotoRecords';

async function openBodyPhotos(as: keyof typeof people) {
  // The service reads this variable through `now`, so `wait` moves its time forward at once,
  // without a real delay.
  let time = Date.parse('2026-12-24T12:00:00Z');
  const service = createSampleService({ log: () => {}, now: () => time });
  const { request, upload, download } = await signInWithApp(service.fetch, as);
  return {
    request,
    bodies: createBodyPhotoApi(request, upload, download),
    wait: (milliseconds: number) => (time += milliseconds),
  };
}

/**
 * The file name comes from the bytes: `[0xff, 0xd8, 1]` is written to `photo-255-216-1.jpg`.
 * Photos with different bytes therefore don't overwrite each other.
 */
const photo = async (bytes: number[]) => {
  const { uri } = await cacheFiles.write(`photo-${bytes.join('-')}.jpg`, new Uint8Array(bytes));
  return { uri, privacyCropApplied: true };
};

test('a session with all three photos is submitted, analysed and compared with the previous one', async () => {
  const { bodies, wait } = await openBodyPhotos('training');
  const { id } = await bodies.createSession('progress_check');
  await bodies.uploadPhoto(id, 'front', await photo([0xff, 0xd8, 1]));
  // Only the front view is there so far, so the session can't be submitted.
  await expect(bodies.submitSession(id, true, false)).rejects.toMatchObject({
    code: 'BODY_PHOTO_SUBMISSION_INCOMPLETE',
  });
  for (const view of bodyPhotoViews) await bodies.uploadPhoto(id, view, await photo([0xff, 0xd8, 2]));
  // The spaces around the id check that the client trims it before building the path.
  expect(await bodies.submitSession(` ${id} `, true, false)).toMatchObject({
    state: 'uploaded',
    operational_processing_consent: { granted: true },
    model_training_consent: { granted: false },
  });
  // The third byte is the one that the loop set to 2, so this shows that the uploaded bytes came
  // back.
  expect((await bodies.downloadPhoto(id, 'side')).bytes[2]).toBe(2);

  expect(await bodies.getAnalysis(id)).toBeNull();
  // The explicit `false` is refused. The next call leaves the argument out and relies on its
  // default of `true`.
  await expect(bodies.startAnalysis(id, false)).rejects.toMatchObject({ code: 'MEASUREMENT_CONFIRMATION_REQUIRED' });
  expect((await bodies.startAnalysis(id)).status).toBe('queued');
  wait(15_000);
  expect(await bodies.getAnalysis(id)).toMatchObject({ status: 'completed', experience_result: { regions: {} } });
  const { items } = await bodies.getTimeline();
  // The timeline is newest first, so `items[0]` is this session and `items[1]` the one before it.
  expect((await bodies.getComparison(id)).previous_session_id).toBe(items[1]!.session.id);
});

test('an upload is rejected if the photo is uncropped, missing or empty, or the session id is blank', async () => {
  const { bodies } = await openBodyPhotos('training');
  const whole = await photo([0xff]);
  // Every row is sent with a blank session id, yet the first three expect a complaint about the
  // photo. This fixes the order of the checks: crop, file, content, and the id last.
  const refused = [
    [{ ...whole, privacyCropApplied: false }, 'A body photo must be privacy-cropped before upload'],
    [{ ...whole, uri: `${whole.uri}.gone` }, 'The privacy-cropped body photo is unavailable'],
    [await photo([]), 'The privacy-cropped body photo is empty'],
    [await photo([1]), 'A body-photo session id is required'],
  ] as const;
  for (const [asked, message] of refused) {
    await expect(bodies.uploadPhoto(' ', 'front', asked)).rejects.toThrow(message);
  }
});

test('the sample timeline shows falling weights, and a comparison for each session but the first', async () => {
  const { bodies } = await openBodyPhotos('both');
  const { items } = await bodies.getTimeline();
  const weights = items.map(({ snapshot }) => snapshot!.weight_kg);
  // Newest first, falling weights appear in rising order. The copy is needed because `sort`
  // changes its array in place, and the array would then be compared with itself.
  expect(weights).toEqual([...weights].sort((one, other) => one - other));
  expect(items.map(({ comparison }) => comparison !== null)).toEqual([true, true, true, false]);
});
