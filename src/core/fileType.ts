/** The file extensions of all types that can be picked. */
export const fileExtensions = {
  'application/pdf': 'pdf',
  'image/gif': 'gif',
  'image/heic': 'heic',
  'image/heif': 'heif',
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
} as const;

/** A picked file's MIME type, as reported by the picker or else by its extension; null if it isn't one of `types`. */
export function pickedFileType<Type extends keyof typeof fileExtensions>(
  types: readonly Type[],
  reported: string | null | undefined,
  nameOrUri: string,
): Type | null {
  const ending = nameOrUri.split(/[?#]/)[0]!.split('.').at(-1)!.toLowerCase().replace('jpeg', 'jpg');
  return types.find((type) => type === reported) ?? types.find((type) => fileExtensions[type] === ending) ?? null;
}
