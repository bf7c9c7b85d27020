import { ApiError } from '@/core/errors/apiError';
import {
  createProfilePhotoUploadJob,
  PROFILE_PHOTO_MAX_BYTES,
  profilePhotoErrorMessage,
  profilePhotoMimeTypeForAsset,
} from './profilePhoto';

const photo = { bytes: new Uint8Array(10), width: 128, height: 128, mimeType: 'image/jpeg' } as const;
const GENERAL = 'ذخیره عکس انجام نشد. دوباره تلاش کن.';

test.each([
  ['an empty file', { bytes: new Uint8Array() }, GENERAL],
  ['one byte too many', { bytes: new Uint8Array(PROFILE_PHOTO_MAX_BYTES + 1) }, GENERAL],
  ['a small one', { width: 127, height: 127 }, GENERAL],
  ['an oblong one', { width: 300, height: 200 }, 'عکس باید مربعی باشد.'],
])('%s is refused before anything is sent', (_, change, message) => {
  expect(createProfilePhotoUploadJob(photo).parts[0]).toMatchObject({ filename: 'profile-photo.jpg' });
  let failure: unknown;
  try {
    createProfilePhotoUploadJob({ ...photo, ...change });
  } catch (error) {
    failure = error;
  }
  expect(profilePhotoErrorMessage(failure)).toBe(message);
});

test('the type is what the picker says, or what the name says when that is no type for a photo here', () => {
  const typeOf = (mimeType: string | null, uri: string) => profilePhotoMimeTypeForAsset({ mimeType, uri });
  expect(typeOf('image/heic', 'file:///a/photo.JPEG?size=1')).toBe('image/jpeg');
  expect(typeOf('image/heic', 'file:///a.png/photo.heic')).toBeNull();
  expect(typeOf('image/webp', 'file:///photo')).toBe('image/webp');
});

test('a refusal by the service says what is wrong with the photo', () => {
  const refusal = new ApiError(422, 'Not square', null, 'invalid_geometry');
  expect(profilePhotoErrorMessage(refusal)).not.toBe(GENERAL);
  expect(profilePhotoErrorMessage(new Error('Camera permission denied'))).toMatch(/^دسترسی به تصویر داده نشد/);
});
