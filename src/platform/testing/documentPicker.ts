import { type PickDocument, type PickedDocument } from '../documentPicker.types';
import { leaveFile } from './files';

export { type PickedDocument } from '../documentPicker.types';

/** Chooses nothing until a test says what: `jest.mocked(pickDocument).mockResolvedValueOnce(pickedDocument(bytes))`. */
export const pickDocument: PickDocument = jest.fn(async () => null);

/** A document whose bytes the stand-in for files knows. */
export function pickedDocument(
  bytes: Uint8Array,
  name = 'blood test.pdf',
  mimeType = 'application/pdf',
): PickedDocument {
  return { uri: leaveFile(name, bytes), name, mimeType };
}
