/*
 * Decides which pictures a catalogue food can have. The type, the guard, the extension and the
 * choice for a picked file all depend on one list of MIME types.
 */
import { fileExtensions, pickedFileType } from '@/core/fileType';

export const CATALOGUE_FOOD_IMAGE_MIME_TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/gif'] as const;

export type CatalogueFoodImageMimeType = (typeof CATALOGUE_FOOD_IMAGE_MIME_TYPES)[number];

export function isCatalogueFoodImageMimeType(mimeType: unknown): mimeType is CatalogueFoodImageMimeType {
  // The cast widens the list's element type; without it, `includes` would not accept an `unknown`
  // value.
  return (CATALOGUE_FOOD_IMAGE_MIME_TYPES as readonly unknown[]).includes(mimeType);
}

export const catalogueFoodImageExtension = (mimeType: string): string | undefined =>
  isCatalogueFoodImageMimeType(mimeType) ? fileExtensions[mimeType] : undefined;

export const catalogueFoodImageMimeTypeForAsset = (
  mimeType: string | null | undefined,
  uri: string,
): CatalogueFoodImageMimeType | null => pickedFileType(CATALOGUE_FOOD_IMAGE_MIME_TYPES, mimeType, uri);
