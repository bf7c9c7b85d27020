import { type DocumentPickerResult, getDocumentAsync } from 'expo-document-picker';
import { pickDocument } from './documentPicker';

jest.mock('expo-document-picker', () => ({ getDocumentAsync: jest.fn() }));

const file = { uri: 'file:///cache/DocumentPicker/1.pdf', name: 'lab.pdf' };
const chosen = (mimeType: string | null) => ({ canceled: false, assets: [{ ...file, mimeType, size: null }] });

// Results as in the library's DocumentPickerResults.kt.
test.each([
  { what: 'a PDF', result: chosen('application/pdf'), picked: { ...file, mimeType: 'application/pdf' } },
  { what: 'a file of no known type', result: chosen(null), picked: { ...file, mimeType: null } },
  { what: 'nothing', result: { canceled: true, assets: null }, picked: null },
])('$what is chosen', async ({ result, picked }) => {
  jest.mocked(getDocumentAsync).mockResolvedValueOnce(result as unknown as DocumentPickerResult);
  expect(await pickDocument(['application/pdf'])).toEqual(picked);
});
