/*
 * Lets the user choose a file in the browser and hands it on as an object URL.
 */
import { type PickDocument } from './documentPicker.types';
import { chooseFile } from './fileInput';

export { type PickedDocument } from './documentPicker.types';

export const pickDocument: PickDocument = async (mimeTypes) => {
  const file = await chooseFile(mimeTypes);
  // The URL stays valid until `deleteFile` revokes it or the page ends.
  return file && { uri: URL.createObjectURL(file), name: file.name, mimeType: file.type || null };
};
