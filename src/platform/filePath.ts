/** The names of a path, none of which leads out of its folder. */
export function pathNames(path: string): string[] {
  const names = path.split('/');
  if (names.some((name) => name === '' || name === '.' || name === '..')) throw new Error('Unsafe file path');
  return names;
}
