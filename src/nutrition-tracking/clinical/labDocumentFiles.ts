import { PrivateMediaFileStore } from '@/session/privateMedia/PrivateMediaFileStore';
import { type DownloadedFile } from '@/session/transport/downloadedFile';
import { type LabDocument } from './clinicalRecords';

/** File extensions by MIME type. The phone needs the right extension to choose an app that opens the file. */
const endings: Record<string, string> = { 'application/pdf': 'pdf', 'image/png': 'png' };

const copyName = ({ id }: Pick<LabDocument, 'id'>, ending: string) => `lab-${id}.${ending}`;

const store = new PrivateMediaFileStore();

/** Extracts the token from an access URL, which may be relative. */
export function labAccessToken(accessUrl: string): string {
  const token = new URLSearchParams(/\?([^#]*)/.exec(accessUrl)?.[1]).get('token');
  if (!token) throw new Error('Private laboratory access was not granted');
  return token;
}

/** Saves a copy of the document on the phone, in the member's folder. */
export const saveLabDocument = (userId: string, document: LabDocument, download: () => Promise<DownloadedFile>) =>
  store.saveDownload(userId, copyName(document, endings[document.content_type] ?? 'jpg'), download);

/** Removes the copy under every extension that it may have been saved with. */
export async function removeLabDocumentCopies(userId: string, document: LabDocument): Promise<void> {
  await Promise.all(['pdf', 'png', 'jpg'].map((ending) => store.removeFile(userId, copyName(document, ending))));
}
