import {
  createFoodPhotoUploadJob,
  createLabDocumentUploadJob,
  type LabDocumentMetadata,
  labMimeTypeForAsset,
  nutritionMimeTypeForAsset,
  type NutritionUploadAsset,
} from './nutritionUploads';

const bytes = (text: string) => new TextEncoder().encode(text);
const photo = { bytes: bytes('photo'), filename: 'meal', mimeType: 'image/jpeg', width: 4000, height: 5000 };
const pdf = { bytes: bytes('%PDF-1.7 … %%EOF'), filename: 'blood.pdf', mimeType: 'application/pdf' };

const MiB = 1024 * 1024;

test.each<[string, Partial<NutritionUploadAsset>, string | null]>([
  ['with 8 MiB', { bytes: new Uint8Array(8 * MiB) }, null],
  ['with a byte more', { bytes: new Uint8Array(8 * MiB + 1) }, 'Nutrition upload exceeds the size limit'],
  ['without a byte', { bytes: bytes('') }, 'Nutrition upload is empty'],
  ['of another folder', { filename: '../meal' }, 'Nutrition upload filename is invalid'],
  ['of an unknown format', { mimeType: 'image/heic' }, 'Unsupported food-photo format'],
  ['of unknown width', { width: null }, 'Nutrition image dimensions are required'],
  ['of half a pixel', { width: 0.5 }, 'Nutrition image dimensions are invalid'],
  ['a pixel too wide', { width: 4001 }, 'Nutrition image exceeds the pixel limit'],
  ['whose orientation is not recorded', { orientation: 0 }, null],
  ['turned upside down', { orientation: 8 }, null],
  ['with an orientation that EXIF lacks', { orientation: 9 }, 'Nutrition upload has an invalid orientation'],
])('a meal photo %s', (_, change, message) => {
  const create = () => createFoodPhotoUploadJob({ asset: { ...photo, ...change }, consent: true });
  if (message) expect(create).toThrow(message);
  else expect(create()).toMatchObject({ operation: 'photo' });
});

test('a meal photo is sent with consent only, under a name of ours', () => {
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

test.each<[string, string, string | null]>([
  ['with its end among the last 1024 characters', `%PDF-1.7 %%EOF${'ب'.repeat(1019)}`, null],
  ['with its end before them', `%PDF-1.7 %%EOF${'ب'.repeat(1020)}`, invalid],
  ['in small letters', '%pdf-1.7 %%EOF', invalid],
  ['that starts a program', '%PDF-1.7 /Type /Launch %%EOF', unsafe],
  ['that runs a script', '%PDF-1.7 <</JavaScript>> %%EOF', unsafe],
  ['that only speaks of it', '%PDF-1.7 /launch %%EOF', null],
])('a PDF %s', (_, text, message) => {
  const create = () => createLabDocumentUploadJob({ asset: { ...pdf, bytes: bytes(text) } });
  if (message) expect(create).toThrow(message);
  else expect(create()).toMatchObject({ operation: 'medical' });
});

test.each<[string, LabDocumentMetadata, string[][]]>([
  ['a date', { testDate: '2026-12-01', laboratoryName: '' }, [['test_date', '2026-12-01']]],
  [
    'a note and two answers',
    { requestIds: ['a', '', 'b'], userNote: 'ناشتا' },
    [
      ['user_note', 'ناشتا'],
      ['request_ids', 'a'],
      ['request_ids', 'b'],
    ],
  ],
])('a laboratory file is sent with %s', (_, metadata, texts) => {
  const [file, ...parts] = createLabDocumentUploadJob({ asset: pdf, metadata }).parts;
  expect(file).toMatchObject({ name: 'file', filename: 'lab-document.pdf', contentType: 'application/pdf' });
  expect(parts.map((part) => ('value' in part ? [part.name, part.value] : []))).toEqual(texts);
});

test.each([
  [nutritionMimeTypeForAsset, null, 'file:///a.b/meal.JPG?size=2', 'image/jpeg'],
  [nutritionMimeTypeForAsset, 'image/heic', 'meal.png', 'image/png'],
  [nutritionMimeTypeForAsset, 'application/pdf', 'meal.gif', null],
  [labMimeTypeForAsset, null, 'blood.pdf', 'application/pdf'],
  [labMimeTypeForAsset, null, 'blood.webp', null],
])('%p takes %s of %s for %s', (typeOf, mimeType, name, expected) => {
  expect(typeOf(mimeType, name)).toBe(expected);
});
