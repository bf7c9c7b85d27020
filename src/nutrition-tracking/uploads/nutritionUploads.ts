/*
 * Turns a picked meal photo or laboratory file into an upload job, or throws if it breaks a rule.
 * Both creators run the same checks on size, name, format, dimensions and orientation, each with
 * its own limits; photos also need consent, and PDFs a look at their content. Only then is the
 * multipart body put together, with a neutral file name instead of the user's. The functions at
 * the end settle the MIME type of a picked file, which the creators expect to find in the asset.
 */
import { type ImagePickerOptions } from 'expo-image-picker';
import { fileExtensions, pickedFileType } from '@/core/fileType';
import { type MultipartPart } from '@/session/transport/multipart';
import { type UploadJob } from '@/session/uploads/uploadJob';

export const FOOD_PHOTO_MAX_BYTES = 8 * 1024 * 1024;
export const LAB_DOCUMENT_MAX_BYTES = 12 * 1024 * 1024;
export const FOOD_PHOTO_MAX_PIXELS = 20_000_000;
export const LAB_DOCUMENT_MAX_PIXELS = 20_000_000;

/**
 * The creator, the job's allowed types and the choice of a picked file's type all read this list,
 * so a new format is added here; `fileExtensions` needs an entry for it too.
 */
export const FOOD_PHOTO_MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp'] as const;
export const LAB_DOCUMENT_MIME_TYPES = ['application/pdf', 'image/jpeg', 'image/png'] as const;

/** `picturePicker` always picks and takes photos with these options. */
export const FOOD_PHOTO_PICKER_OPTIONS: ImagePickerOptions = {
  allowsEditing: false,
  base64: false,
  exif: true,
  mediaTypes: ['images'],
};

export type FoodPhotoMimeType = (typeof FOOD_PHOTO_MIME_TYPES)[number];
export type LabDocumentMimeType = (typeof LAB_DOCUMENT_MIME_TYPES)[number];

export type NutritionUploadAsset = {
  bytes: Uint8Array;
  /** Validated, but not sent. */
  filename: string;
  /**
   * Has to match an entry of the allowed list exactly; the creators don't derive it from the file
   * name.
   */
  mimeType: string;
  width?: number | null;
  height?: number | null;
  /** The EXIF orientation, from 1 to 8; null or 0 if it wasn't recorded. */
  orientation?: number | null;
};

/**
 * All fields are optional, and an empty one is left out of the upload just like a missing one.
 */
export type LabDocumentMetadata = {
  /** ISO date. */
  testDate?: string;
  laboratoryName?: string;
  userNote?: string;
  category?: string;
  requestId?: string;
  /** The physician's requests that the file answers. */
  requestIds?: readonly string[];
};

/** Throws the message. The screens look for words such as "size" in it to choose their own text. */
function check(holds: boolean, message: string): asserts holds {
  if (!holds) throw new Error(message);
}

/**
 * The cast widens the list, since `includes` on a list of literal types wouldn't accept any other
 * string as its argument.
 */
const isOneOf = <Type extends string>(types: readonly Type[], type: string | null | undefined): type is Type =>
  (types as readonly (string | null | undefined)[]).includes(type);

/** Validates a meal photo, and creates its upload. */
export function createFoodPhotoUploadJob({
  asset,
  consent,
  idempotencyKey,
  language = 'fa',
}: {
  asset: NutritionUploadAsset;
  /** The member's consent to the processing of the photo. */
  consent: boolean;
  /**
   * Without a key, or with an empty one, the header is left out.
   */
  idempotencyKey?: string;
  language?: string;
}): UploadJob {
  // Comes first, so that without consent nothing of the photo is examined.
  check(consent === true, 'Food-photo consent is required');
  validateBytes(asset.bytes, FOOD_PHOTO_MAX_BYTES);
  validateFilename(asset.filename);
  // Also narrows `asset.mimeType` for the compiler, which `filePart` needs to look up the
  // extension.
  check(isOneOf(FOOD_PHOTO_MIME_TYPES, asset.mimeType), 'Unsupported food-photo format');
  validateDimensions(asset, { maxPixels: FOOD_PHOTO_MAX_PIXELS, areRequired: true });
  validateOrientation(asset.orientation);
  return {
    path: `/api/v1/nutrition/tracking/photo-estimates?language=${language}`,
    method: 'POST',
    operation: 'photo',
    headers: {
      'Accept-Language': language,
      'X-Korvanta-Food-Photo-Consent': 'true',
      ...(idempotencyKey && { 'Idempotency-Key': idempotencyKey }),
    },
    parts: [filePart('food-photo', asset, asset.mimeType)],
    maxBytes: FOOD_PHOTO_MAX_BYTES,
    allowedContentTypes: [...FOOD_PHOTO_MIME_TYPES],
    idempotencyKey,
  };
}

/** Validates a laboratory result, and creates its upload. */
export function createLabDocumentUploadJob({
  asset,
  idempotencyKey,
  metadata = {},
}: {
  asset: NutritionUploadAsset;
  idempotencyKey?: string;
  metadata?: LabDocumentMetadata;
}): UploadJob {
  validateBytes(asset.bytes, LAB_DOCUMENT_MAX_BYTES);
  validateFilename(asset.filename);
  check(isOneOf(LAB_DOCUMENT_MIME_TYPES, asset.mimeType), 'Unsupported laboratory document format');
  // Dimensions may be missing, as a PDF has none in pixels, but if both are given they have to be
  // valid.
  validateDimensions(asset, { maxPixels: LAB_DOCUMENT_MAX_PIXELS, areRequired: false });
  validateOrientation(asset.orientation);
  if (asset.mimeType === 'application/pdf') validatePdf(asset.bytes);
  // The order here is the order of the parts. Each of the `requestIds` becomes a part of its own
  // under the same name: ['a', 'b'] gives `request_ids` twice.
  const texts: [name: string, value: string | undefined][] = [
    ['test_date', metadata.testDate],
    ['laboratory_name', metadata.laboratoryName],
    ['user_note', metadata.userNote],
    ['category', metadata.category],
    ['request_id', metadata.requestId],
    ...(metadata.requestIds ?? []).map((id): [string, string] => ['request_ids', id]),
  ];
  return {
    path: '/api/v1/nutrition/labs',
    method: 'POST',
    operation: 'medical',
    parts: [
      filePart('lab-document', asset, asset.mimeType),
      ...texts.flatMap(([name, value]) => (value ? { name, value } : [])),
    ],
    maxBytes: LAB_DOCUMENT_MAX_BYTES,
    allowedContentTypes: [...LAB_DOCUMENT_MIME_TYPES],
    idempotencyKey,
  };
}

/**
 * The part is named 'file' for both kinds of upload; `name` only makes the file name, such as
 * 'food-photo' with 'image/webp' giving 'food-photo.webp'.
 */
const filePart = (
  name: string,
  { bytes }: NutritionUploadAsset,
  contentType: FoodPhotoMimeType | LabDocumentMimeType,
): MultipartPart => ({ name: 'file', bytes, filename: `${name}.${fileExtensions[contentType]}`, contentType });

/**
 * The limit itself is allowed: a photo of 8,388,608 bytes passes, and one byte more is refused.
 */
export function validateBytes(bytes: Uint8Array, maxBytes: number) {
  check(bytes.length > 0, 'Nutrition upload is empty');
  check(bytes.length <= maxBytes, 'Nutrition upload exceeds the size limit');
}

/**
 * Refuses blank names, control characters and both kinds of slash, so '../meal' fails while 'meal'
 * without an extension passes.
 */
export function validateFilename(filename: string) {
  check(filename.trim() !== '' && !/[\x00-\x1f\x7f/\\]/.test(filename), 'Nutrition upload filename is invalid');
}

export function validateDimensions(
  { width, height }: Pick<NutritionUploadAsset, 'width' | 'height'>,
  { maxPixels, areRequired }: { maxPixels: number; areRequired: boolean },
) {
  // One side alone counts as unknown. NaN counts as a number here, but then fails the check for
  // whole sides.
  const areKnown = typeof width === 'number' && typeof height === 'number';
  check(areKnown || !areRequired, 'Nutrition image dimensions are required');
  if (!areKnown) return;
  const isSide = (side: number) => Number.isInteger(side) && side > 0;
  check(isSide(width) && isSide(height), 'Nutrition image dimensions are invalid');
  // Limits the product, not the sides: 4000 × 5000 passes, and so does 2000 × 10000.
  check(width * height <= maxPixels, 'Nutrition image exceeds the pixel limit');
}

export function validateOrientation(orientation: number | null | undefined) {
  const isKnown = orientation !== null && orientation !== undefined;
  check(
    !isKnown || (Number.isInteger(orientation) && orientation >= 0 && orientation <= 8),
    'Nutrition upload has an invalid orientation',
  );
}

/** Enough bytes for the last 1,024 characters of a PDF in UTF-8. */
const PDF_TAIL_BYTES = 4096;

export function validatePdf(bytes: Uint8Array) {
  const text = (part: Uint8Array) => new TextDecoder().decode(part);
  // Cuts by bytes first to decode little, then by characters. The cut may split a character, but
  // that only spoils the start of the tail, which the second cut drops when the tail is long. A
  // file shorter than the tail is taken whole.
  const hasEnd = text(bytes.subarray(-PDF_TAIL_BYTES)).slice(-1024).includes('%%EOF');
  check(text(bytes.subarray(0, 16)).startsWith('%PDF-') && hasEnd, 'Nutrition PDF document is invalid');
  // The names are matched with their exact case and as prefixes, so '/EmbeddedFiles' is found as
  // well, but '/launch' isn't.
  const isUnsafe = hasName(bytes, ['/JavaScript', '/Launch', '/EmbeddedFile']);
  check(!isUnsafe, 'Nutrition PDF document contains unsafe content');
}

/** Searches the bytes, because decoding a large file to text takes seconds on a cheap phone. */
function hasName(bytes: Uint8Array, names: string[]): boolean {
  // The names are plain ASCII, so their character codes equal their bytes in the file.
  const wanted = names.map((name) => Array.from(name, (character) => character.charCodeAt(0)));
  const slash = '/'.charCodeAt(0);
  // Jumps from slash to slash, which works only because every wanted name starts with one.
  for (let at = bytes.indexOf(slash); at >= 0; at = bytes.indexOf(slash, at + 1)) {
    // Past the end of the file `bytes` gives undefined, which equals no code, so a name cut off
    // there doesn't match.
    if (wanted.some((name) => name.every((code, index) => bytes[at + index] === code))) return true;
  }
  return false;
}

/** The MIME type of a picked meal photo; null if it can't be sent. */
export const nutritionMimeTypeForAsset = (mimeType: string | null | undefined, uri: string): FoodPhotoMimeType | null =>
  pickedFileType(FOOD_PHOTO_MIME_TYPES, mimeType, uri);

/** The MIME type of a picked laboratory file; null if it can't be sent. */
export const labMimeTypeForAsset = (
  mimeType: string | null | undefined,
  nameOrUri: string,
): LabDocumentMimeType | null => pickedFileType(LAB_DOCUMENT_MIME_TYPES, mimeType, nameOrUri);
