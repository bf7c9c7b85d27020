export const filePathToUri = (path: string): string => (path.startsWith('file://') ? path : `file://${path}`);

/** Splits a path into its names. Throws if one of them could lead out of the folder. */
export function pathNames(path: string): string[] {
  const names = path.split('/');
  if (names.some((name) => name === '' || name === '.' || name === '..')) throw new Error('Unsafe file path');
  return names;
}
