/*
 * Tests the upload jobs for meal photos and laboratory files, and the choice of a MIME type for a
 * picked file. Most tests are tables that change one property of a valid asset and name the
 * expected error, or null where the asset is accepted. The limits are tested on both sides, so a
 * changed comparison such as `<` for `<=` fails here.
 */
import {
  createFoodPhotoUploadJob,
  createLabDocumentUploadJob,
  type LabDocumentMetadata,
  labMimeTypeForAsset,
  nutritionMimeTypeForAsset,
  type NutritionUploadAsset,
} from './nutritionUploads';

/**
 * Encodes as UTF-8, so a Persian letter takes two bytes; the PDF cases rely on that difference
 * between bytes and characters.
 */
const bytes = (text: string) => new TextEncoder().encode(text);
/**
 * 4000 × 5000 is exactly the limit of 20,000,000 pixels, so one more column (4001 × 5000 =
 * 20,005,000) is too much.
 */
const photo = { bytes: bytes('photo'), filename: 'meal', mimeType: 'image/jpeg', width: 4000, height: 5000 };
/**
 * Has no width or height, which a laboratory file may leave out.
 */
const pdf = { bytes: bytes('%PDF-1.7 … %%EOF'), filename: 'blood.pdf', mimeType: 'application/pdf' };

const MiB = 1024 * 1024;

test.each<[string, Partial<NutritionUploadAsset>, string | null]>([
  ['of 8 MiB is accepted', { bytes: new Uint8Array(8 * MiB) }, null],
  ['over 8 MiB is refused', { bytes: new Uint8Array(8 * MiB + 1) }, 'Nutrition upload exceeds the size limit'],
  ['without content is refused', { bytes: bytes('') }, 'Nutrition upload is empty'],
  ['with a path as its name is refused', { filename: '../meal' }, 'Nutrition upload filename is invalid'],
  ['of an unknown format is refused', { mimeType: 'image/heic' }, 'Unsupported food-photo format'],
  ['of unknown width is refused', { width: null }, 'Nutrition image dimensions are required'],
  ['half a pixel wide is refused', { width: 0.5 }, 'Nutrition image dimensions are invalid'],
  ['over 20 megapixels is refused', { width: 4001 }, 'Nutrition image exceeds the pixel limit'],
  ['without a recorded orientation is accepted', { orientation: 0 }, null],
  ['with EXIF orientation 8 is accepted', { orientation: 8 }, null],
  ['with EXIF orientation 9 is refused', { orientation: 9 }, 'Nutrition upload has an invalid orientation'],
])('a meal photo %s', (_, change, message) => {
  // Wrapped in a function because `toThrow` has to make the call itself to catch the error.
  const create = () => createFoodPhotoUploadJob({ asset: { ...photo, ...change }, consent: true });
  if (message) expect(create).toThrow(message);
  else expect(create()).toMatchObject({ operation: 'photo' });
});

test('a meal photo is only sent with consent, and without its original file name', () => {
  // A type other than that of `photo` shows that the extension of the sent name follows the MIME
  // type.
  const asset = { ...photo, mimeType: 'image/webp' };
  expect(() => createFoodPhotoUploadJob({ asset, consent: false })).toThrow('Food-photo consent is required');
  expect(createFoodPhotoUploadJob({ asset, consent: true, idempotencyKey: 'a-key-of-ours' })).toMatchObject({
    path: '/api/v1/nutrition/tracking/photo-estimates?language=fa',
    headers: { 'Accept-Language': 'fa', 'X-Korvanta-Food-Photo-Consent': 'true', 'Idempotency-Key': 'a-key-of-ours' },
    parts: [{ name: 'file', filename: 'food-photo.webp', contentType: 'image/webp' }],
    idempotencyKey: 'a-key-of-ours',
  });
});

const invalid = 'Nutrition PDF document is invalid';
const unsafe = 'Nutrition PDF document contains unsafe content';

// The end mark has 5 characters: with 1019 letters after it, it just fits in the last 1024, and
// with 1020 its first character falls outside. The letters take two bytes each, so a limit counted
// in bytes would refuse the first case.
test.each<[string, string, string | null]>([
  ['with its end mark in the last 1024 characters is accepted', `%PDF-1.7 %%EOF${'ب'.repeat(1019)}`, null],
  ['with an earlier end mark is refused', `%PDF-1.7 %%EOF${'ب'.repeat(1020)}`, invalid],
  ['with a lower-case header is refused', '%pdf-1.7 %%EOF', invalid],
  ['that starts a program is refused', '%PDF-1.7 /Type /Launch %%EOF', unsafe],
  ['that runs a script is refused', '%PDF-1.7 <</JavaScript>> %%EOF', unsafe],
  ['with a lower-case /launch is accepted', '%PDF-1.7 /launch %%EOF', null],
])('a PDF %s', (_, text, message) => {
  const create = () => createLabDocumentUploadJob({ asset: { ...pdf, bytes: bytes(text) } });
  if (message) expect(create).toThrow(message);
  else expect(create()).toMatchObject({ operation: 'medical' });
});

// The empty laboratory name and the empty request id must not become parts, while several ids
// repeat the same part name.
test.each<[string, LabDocumentMetadata, string[][]]>([
  ['a date', { testDate: '2026-12-01', laboratoryName: '' }, [['test_date', '2026-12-01']]],
  [
    'a note and two request ids',
    { requestIds: ['a', '', 'b'], userNote: 'ناشتا' },
    [
      ['user_note', 'ناشتا'],
      ['request_ids', 'a'],
      ['request_ids', 'b'],
    ],
  ],
])('a laboratory file is sent with %s', (_, metadata, texts) => {
  // The file is expected as the first part, before the texts.
  const [file, ...parts] = createLabDocumentUploadJob({ asset: pdf, metadata }).parts;
  expect(file).toMatchObject({ name: 'file', filename: 'lab-document.pdf', contentType: 'application/pdf' });
  expect(parts.map((part) => ('value' in part ? [part.name, part.value] : []))).toEqual(texts);
});

// The first case has a dot in a folder name, a capital extension and a query, none of which may
// disturb the result. In the second, a type that can't be sent gives way to the extension of the
// name.
test.each([
  [nutritionMimeTypeForAsset, null, 'file:///a.b/meal.JPG?size=2', 'image/jpeg'],
  [nutritionMimeTypeForAsset, 'image/heic', 'meal.png', 'image/png'],
  [nutritionMimeTypeForAsset, 'application/pdf', 'meal.gif', null],
  [labMimeTypeForAsset, null, 'blood.pdf', 'application/pdf'],
  [labMimeTypeForAsset, null, 'blood.webp', null],
])('%p, given the type %s and the name %s, returns %s', (typeOf, mimeType, name, expected) => {
  expect(typeOf(mimeType, name)).toBe(expected);
});
