/*
 * Checks how the upload type of a picked photo is settled, how the self-timer steps and which
 * message a camera or upload error leads to. Messages are matched by their opening words, so the
 * rest of a sentence can change without breaking a test.
 */
import { ApiError } from '@/core/errors/apiError';
import {
  advanceBodyPhotoCountdown,
  bodyPhotoCaptureErrorMessage,
  bodyPhotoMimeTypeForAsset,
  bodyPhotoUploadErrorMessage,
} from './bodyPhotoFile';

// The file extension beats a type that disagrees with it: `IMAGE/PNG` with `.webp` gives
// `image/webp`. A query string or a dot in a folder's name doesn't hide the extension.
test.each([
  { type: 'image/png', uri: 'file:///a', accepted: 'image/png' },
  { type: null, uri: 'file:///a.b/photo.JPG?size=1', accepted: 'image/jpeg' },
  { type: 'IMAGE/PNG', uri: 'file:///a.webp', accepted: 'image/webp' },
  { type: 'image/heic', uri: 'file:///a.heic', accepted: null },
  { type: null, uri: 'file:///photo', accepted: null },
  { type: null, uri: 'file:///a.HEIC', options: { allowIosHeif: true }, accepted: 'image/heic' },
])('a photo of type $type at $uri gets the upload type $accepted', ({ type, uri, options, accepted }) => {
  expect(bodyPhotoMimeTypeForAsset(type, uri, options)).toBe(accepted);
});

test('the self-timer counts down to 0, then stops', () => {
  expect([5, 1, 0, null].map(advanceBodyPhotoCountdown)).toEqual([4, 0, null, null]);
});

// The last row has no error at all and must still get the general message.
test.each([
  { error: Object.assign(new Error(), { name: 'SecurityError' }), message: /^دسترسی به دوربین داده نشد/ },
  { error: Object.assign(new Error(), { name: 'PhotoCaptureError' }), message: /^ثبت عکس انجام نشد/ },
  { error: null, message: /^دوربین در دسترس نیست/ },
])('a message explains the camera error $error', ({ error, message }) => {
  expect(bodyPhotoCaptureErrorMessage(error)).toMatch(message);
});

test.each([
  { error: new Error('The privacy-cropped body photo is unavailable'), message: /^فایل عکس آماده ارسال نیست/ },
  { error: new Error('other'), message: /^ثبت این تصویر انجام نشد/ },
  { error: new ApiError(422, '422', undefined, 'BODY_PHOTO_INVALID'), message: /^بدن در این عکس کامل یا واضح/ },
])('a message explains the upload error $error', ({ error, message }) => {
  expect(bodyPhotoUploadErrorMessage(error)).toMatch(message);
});
