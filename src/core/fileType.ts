/** The endings of all files that members can send. */
export const fileEndings = {
  'application/pdf': 'pdf',
  'image/gif': 'gif',
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
} as const;

/** The type of a picked file: what the picker reports, else what the file's name says; null when it is none of `types`. */
export function pickedFileType<Type extends keyof typeof fileEndings>(
  types: readonly Type[],
  reported: string | null | undefined,
  nameOrUri: string,
): Type | null {
  const ending = nameOrUri.split(/[?#]/)[0]!.split('.').at(-1)!.toLowerCase().replace('jpeg', 'jpg');
  return types.find((type) => type === reported) ?? types.find((type) => fileEndings[type] === ending) ?? null;
}
