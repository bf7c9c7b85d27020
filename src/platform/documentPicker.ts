/*
 * Opens the phone's document picker and reduces its result to the first chosen document, or null
 * if there is none.
 */
import { getDocumentAsync } from 'expo-document-picker';
import { type PickDocument } from './documentPicker.types';

export { type PickedDocument } from './documentPicker.types';

export const pickDocument: PickDocument = async (mimeTypes) => {
  // The copy lands in the cache, where `deleteLeftFiles` can later remove it.
  const { assets } = await getDocumentAsync({ type: [...mimeTypes], copyToCacheDirectory: true });
  const document = assets?.[0];
  return document ? { uri: document.uri, name: document.name, mimeType: document.mimeType ?? null } : null;
};
