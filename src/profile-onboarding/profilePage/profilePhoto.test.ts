/*
 * Checks the rules for a profile photo: which sizes and shapes are refused, how its type is found,
 * and which text the user gets for a failure. Nothing is sent, since the job is only created.
 */
import { ApiError } from '@/core/errors/apiError';
import {
  createProfilePhotoUploadJob,
  PROFILE_PHOTO_MAX_BYTES,
  profilePhotoErrorMessage,
  profilePhotoMimeTypeForAsset,
} from './profilePhoto';

/**
 * Exactly the minimum of 128 pixels, so that one pixel less in a test case is too small.
 */
const photo = { bytes: new Uint8Array(10), width: 128, height: 128, mimeType: 'image/jpeg' } as const;
const GENERAL = 'ذخیره عکس انجام نشد. دوباره تلاش کن.';

test.each([
  ['an empty photo', { bytes: new Uint8Array() }, GENERAL],
  ['a photo one byte too large', { bytes: new Uint8Array(PROFILE_PHOTO_MAX_BYTES + 1) }, GENERAL],
  ['a photo with too few pixels', { width: 127, height: 127 }, GENERAL],
  ["a photo that isn't square", { width: 300, height: 200 }, 'عکس باید مربعی باشد.'],
])('%s is rejected before the upload', (_, change, message) => {
  // Proves that the unchanged photo is accepted, so a rejection below comes from the change alone.
  expect(createProfilePhotoUploadJob(photo).parts[0]).toMatchObject({ filename: 'profile-photo.jpg' });
  let failure: unknown;
  try {
    createProfilePhotoUploadJob({ ...photo, ...change });
  } catch (error) {
    failure = error;
  }
  expect(profilePhotoErrorMessage(failure)).toBe(message);
});

test("the picker's photo type is used if it is supported, otherwise that of the file extension", () => {
  const typeOf = (mimeType: string | null, uri: string) => profilePhotoMimeTypeForAsset({ mimeType, uri });
  // The extension counts in spite of its capitals and the query after it.
  expect(typeOf('image/heic', 'file:///a/photo.JPEG?size=1')).toBe('image/jpeg');
  // The ".png" belongs to a folder, and heic isn't a supported type, so nothing is left.
  expect(typeOf('image/heic', 'file:///a.png/photo.heic')).toBeNull();
  expect(typeOf('image/webp', 'file:///photo')).toBe('image/webp');
});

test("a photo that isn't square and a denied permission have their own error texts", () => {
  const refusal = new ApiError(422, 'Not square', null, 'invalid_geometry');
  expect(profilePhotoErrorMessage(refusal)).not.toBe(GENERAL);
  expect(profilePhotoErrorMessage(new Error('Camera permission denied'))).toMatch(/^دسترسی به تصویر داده نشد/);
});
