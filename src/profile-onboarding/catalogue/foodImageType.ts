/**
 * Decides which image types a catalogue food may have and translates between their MIME types and
 * file extensions, all based on this one list.
 */
export const CATALOGUE_FOOD_IMAGE_MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/gif'] as const;

export type CatalogueFoodImageMimeType = (typeof CATALOGUE_FOOD_IMAGE_MIME_TYPES)[number];

/**
 * The `Record` type makes a new entry in the list a compile error until it has an extension here.
 */
const extensions: Record<CatalogueFoodImageMimeType, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/gif': 'gif',
};

export function isCatalogueFoodImageMimeType(mimeType: unknown): mimeType is CatalogueFoodImageMimeType {
  return (CATALOGUE_FOOD_IMAGE_MIME_TYPES as readonly unknown[]).includes(mimeType);
}

export const catalogueFoodImageExtension = (mimeType: string): string | undefined =>
  isCatalogueFoodImageMimeType(mimeType) ? extensions[mimeType] : undefined;

/** The type of a picked file, from its address when the phone doesn't tell; null when it can't be uploaded. */
export function catalogueFoodImageMimeTypeForAsset(
  mimeType: string | null | undefined,
  uri: string,
): CatalogueFoodImageMimeType | null {
  if (isCatalogueFoodImageMimeType(mimeType)) return mimeType;
  // "a/Photo.JPEG?size=2" becomes "jpg" and so matches image/jpeg. An address without a dot stays
  // whole, matches nothing and gives null.
  const extension = uri
    .split(/[?#]/)[0]!
    .split('.')
    .at(-1)!
    .toLowerCase()
    .replace(/^jpeg$/, 'jpg');
  return CATALOGUE_FOOD_IMAGE_MIME_TYPES.find((type) => extensions[type] === extension) ?? null;
}
