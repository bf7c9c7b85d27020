/**
 * Marks a failed photo, so that callers can recognise it by class or `name`.
 */
export class PhotoCaptureError extends Error {
  override readonly name = 'PhotoCaptureError';
}
