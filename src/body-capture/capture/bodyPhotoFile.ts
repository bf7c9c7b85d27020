/*
 * Contains the self-timer's step, the accepted photo types and the messages for failed captures
 * and uploads. The functions keep no state, so the callers own the timer and display the text. The
 * error functions take `unknown` and end in a general message, so whatever was thrown leads to
 * some text.
 */
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { pickedFileType } from '@/core/fileType';

export const BODY_PHOTO_COUNTDOWN_SECONDS = 5;

/** Counts down by one second; null after 0. */
export const advanceBodyPhotoCountdown = (seconds: number | null): number | null =>
  seconds === null || seconds <= 0 ? null : seconds - 1;

export const BODY_PHOTO_MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp'] as const;
/**
 * Kept apart so that `isBodyPhotoMimeType` rejects HEIF even where the picker may accept it.
 */
const HEIF_MIME_TYPES = ['image/heic', 'image/heif'] as const;

export const isBodyPhotoMimeType = (type: unknown): type is (typeof BODY_PHOTO_MIME_TYPES)[number] =>
  (BODY_PHOTO_MIME_TYPES as readonly unknown[]).includes(type);

/** The MIME type of a picked photo; null if it isn't accepted. HEIF is accepted only with `allowIosHeif`. */
export const bodyPhotoMimeTypeForAsset = (
  mimeType: string | null | undefined,
  uri: string,
  { allowIosHeif = false } = {},
): string | null => pickedFileType([...BODY_PHOTO_MIME_TYPES, ...(allowIosHeif ? HEIF_MIME_TYPES : [])], mimeType, uri);

/**
 * An empty name, as for null or a thrown string, leads to the general camera message.
 */
const nameOf = (error: unknown) => (error instanceof Object && 'name' in error ? String(error.name) : '');

export function bodyPhotoCaptureErrorMessage(error: unknown): string {
  const name = nameOf(error);
  if (name === 'NotAllowedError' || name === 'SecurityError') {
    return 'دسترسی به دوربین داده نشد. از انتخاب عکس استفاده کن یا دوباره تلاش کن.';
  }
  return name === 'PhotoCaptureError'
    ? 'ثبت عکس انجام نشد. دوباره تلاش کن.'
    : 'دوربین در دسترس نیست. از انتخاب عکس استفاده کن یا دوباره تلاش کن.';
}

export function bodyPhotoUploadErrorMessage(error: unknown): string {
  // Comes before the wording check below, so an `ApiError` is never judged by its text.
  if (error instanceof ApiError) {
    return resolveAppError(error, { audience: 'member', context: 'body_photo', locale: 'fa' }).message;
  }
  // Matches parts of words in either case: "photo is unavailable" counts, "other" doesn't.
  const isFileMissing = error instanceof Error && /unavailable|empty|upload|configured|file/i.test(error.message);
  return isFileMissing
    ? 'فایل عکس آماده ارسال نیست. دوباره عکس را انتخاب کن.'
    : 'ثبت این تصویر انجام نشد. عکس‌های ثبت‌شده حفظ شدند؛ دوباره تلاش کن.';
}

export const bodyPhotoPrivacyProcessingErrorMessage = (): string =>
  'پردازش امن عکس انجام نشد. عکس دیگری انتخاب کن یا دوباره تلاش کن.';
