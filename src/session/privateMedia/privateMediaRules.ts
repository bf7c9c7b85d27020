export class PrivateMediaError extends Error {
  override readonly name = 'PrivateMediaError';
  readonly code = 'INVALID_PRIVATE_MEDIA';
}

/** The ID becomes a folder name, so "." and ".." are invalid. */
export function validatePrivateMediaUserId(userId: string): string {
  const isValid = /^[^\x00-\x1f\x7f]{1,200}$/.test(userId) && userId !== '.' && userId !== '..';
  if (!isValid) throw new PrivateMediaError('A valid private media user id is required');
  return userId;
}

export function validatePrivateMediaFileName(fileName: string): string {
  if (!/^[A-Za-z0-9][A-Za-z0-9._-]{0,159}$/.test(fileName)) {
    throw new PrivateMediaError('Private media filenames must be safe and non-empty');
  }
  return fileName;
}

/** Returns the path without surrounding whitespace. */
export function validatePrivateMediaPath(path: string): string {
  const trimmed = path.trim();
  if (!/^\/[^\x00-\x1f\x7f]*$/.test(trimmed)) throw new PrivateMediaError('A private media API path is required');
  return trimmed;
}
