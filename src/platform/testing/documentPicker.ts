import { type PickDocument, type PickedDocument } from '../documentPicker.types';
import { leaveFile } from './files';

export { type PickedDocument } from '../documentPicker.types';

/** Resolves to null by default. Override: `jest.mocked(pickDocument).mockResolvedValueOnce(pickedDocument(bytes))`. */
export const pickDocument: PickDocument = jest.fn(async () => null);

/** A picked document whose bytes the mocked `readFile` returns. */
export function pickedDocument(
  bytes: Uint8Array,
  name = 'blood test.pdf',
  mimeType = 'application/pdf',
): PickedDocument {
  return { uri: leaveFile(name, bytes), name, mimeType };
}
