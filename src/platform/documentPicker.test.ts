/*
 * Checks how `pickDocument` converts the results of a mocked expo-document-picker: it keeps the
 * URI, name and type of the first asset, and returns null after a cancel.
 */
import { type DocumentPickerResult, getDocumentAsync } from 'expo-document-picker';
import { pickDocument } from './documentPicker';

jest.mock('expo-document-picker', () => ({ getDocumentAsync: jest.fn() }));

const file = { uri: 'file:///cache/DocumentPicker/1.pdf', name: 'lab.pdf' };
const chosen = (mimeType: string | null) => ({ canceled: false, assets: [{ ...file, mimeType, size: null }] });

// Results as in the library's DocumentPickerResults.kt.
test.each([
  { what: 'a PDF with its type', result: chosen('application/pdf'), picked: { ...file, mimeType: 'application/pdf' } },
  { what: 'a file of unknown type', result: chosen(null), picked: { ...file, mimeType: null } },
  { what: 'null if cancelled', result: { canceled: true, assets: null }, picked: null },
])('the picker returns $what', async ({ result, picked }) => {
  jest.mocked(getDocumentAsync).mockResolvedValueOnce(result as unknown as DocumentPickerResult);
  // `toEqual` ignores undefined properties but not null ones, so passing on the asset's `size:
  // null` would fail here.
  expect(await pickDocument(['application/pdf'])).toEqual(picked);
});
