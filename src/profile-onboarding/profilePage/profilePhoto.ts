/*
 * Describes the upload of a profile photo and words its failures. A picked file first gets a
 * supported type or null, then the checks on size and shape either throw or yield an upload job
 * for the session's upload code. The messages thrown here are matched by their words when the
 * error text is chosen, so the two must change together.
 */
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { fileExtensions, pickedFileType } from '@/core/fileType';
import { isRecord } from '@/core/isRecord';
import { type PickedPicture } from '@/platform/picturePicker';
import { resolveBackendResourceUrl } from '@/session/backendUrl';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { type UploadJob } from '@/session/uploads/uploadJob';

/**
 * 5,242,880 bytes; a photo of exactly this size is still accepted.
 */
export const PROFILE_PHOTO_MAX_BYTES = 5 * 1024 * 1024;
/** In pixels. */
export const PROFILE_PHOTO_MIN_DIMENSION = 128;
export const PROFILE_PHOTO_MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp'] as const;

type ProfilePhotoMimeType = (typeof PROFILE_PHOTO_MIME_TYPES)[number];

export const profilePhotoMimeTypeForAsset = ({ mimeType, uri }: Pick<PickedPicture, 'mimeType' | 'uri'>) =>
  pickedFileType(PROFILE_PHOTO_MIME_TYPES, mimeType, uri);

type ProfilePhoto = { bytes: Uint8Array; width: number; height: number; mimeType: ProfilePhotoMimeType };

export function createProfilePhotoUploadJob({ bytes, width, height, mimeType }: ProfilePhoto): UploadJob {
  if (bytes.length === 0) throw new Error('Profile photo is empty');
  if (bytes.length > PROFILE_PHOTO_MAX_BYTES) throw new Error('Profile photo exceeds the size limit');
  // Comes before the check for the minimum, which can then look at the width alone. A photo of 300
  // by 200 fails here, one of 127 by 127 on the next line.
  if (width !== height) throw new Error('Profile photo must be square');
  if (width < PROFILE_PHOTO_MIN_DIMENSION) throw new Error('Profile photo is too small');
  // The job repeats the size limit and the types, so the upload code gets them along with the
  // data.
  return {
    path: '/api/v1/profile/photo',
    method: 'PUT',
    operation: 'photo',
    parts: [{ name: 'file', filename: `profile-photo.${fileExtensions[mimeType]}`, contentType: mimeType, bytes }],
    maxBytes: PROFILE_PHOTO_MAX_BYTES,
    allowedContentTypes: PROFILE_PHOTO_MIME_TYPES,
  };
}

/** The full URL of a photo; throws if it isn't on the service's own origin. */
export const resolveProfilePhotoUrl = (url: string): string =>
  resolveBackendResourceUrl(url, getMobileRuntimeConfig().apiBaseUrl);

/**
 * Consulted only for failures that aren't an ApiError and whose message matches none of the words
 * tested below.
 */
const codeMessages = new Map([
  ['invalid_geometry', 'عکس باید مربعی باشد.'],
  ['invalid_file_size', 'حجم یا ابعاد عکس مجاز نیست.'],
  ['image_too_large', 'حجم یا ابعاد عکس مجاز نیست.'],
  ['unsupported_format', 'فرمت عکس پشتیبانی نمی‌شود.'],
  ['OFFLINE_UPLOAD_NOT_QUEUEABLE', 'برای تغییر عکس به اینترنت وصل شو.'],
]);

export function profilePhotoErrorMessage(failure: unknown): string {
  // Must come first: the service's refusals get their text from the shared resolver and not from
  // words in their message.
  if (failure instanceof ApiError) {
    return resolveAppError(failure, { audience: 'member', context: 'profile', locale: 'fa' }).message;
  }
  // The code is read from any record, so a failure needn't be an Error to have one.
  const code = isRecord(failure) && typeof failure.code === 'string' ? failure.code : '';
  const message = failure instanceof Error ? failure.message : '';
  // Matches "Profile photo must be square" from above. The errors for an empty, too large or too
  // small photo contain none of these words and, having no code, end in the general text.
  if (message.includes('square')) return 'عکس باید مربعی باشد.';
  if (message.includes('format')) return 'فرمت عکس پشتیبانی نمی‌شود.';
  if (/permission|denied/i.test(message)) return 'دسترسی به تصویر داده نشد. می‌توانی بعداً دوباره تلاش کنی.';
  return codeMessages.get(code) ?? 'ذخیره عکس انجام نشد. دوباره تلاش کن.';
}
