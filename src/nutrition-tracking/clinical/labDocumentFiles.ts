import { PrivateMediaFileStore } from '@/session/privateMedia/PrivateMediaFileStore';
import { type DownloadedFile } from '@/session/transport/downloadedFile';
import { type LabDocument } from './clinicalRecords';

/** By the ending, the phone finds the app that can show the file. */
const endings: Record<string, string> = { 'application/pdf': 'pdf', 'image/png': 'png' };

const copyName = ({ id }: Pick<LabDocument, 'id'>, ending: string) => `lab-${id}.${ending}`;

const store = new PrivateMediaFileStore();

/** The address may lack its origin; only its token counts. */
export function labAccessToken(accessUrl: string): string {
  const token = new URLSearchParams(/\?([^#]*)/.exec(accessUrl)?.[1]).get('token');
  if (!token) throw new Error('Private laboratory access was not granted');
  return token;
}

/** Keeps the phone's copy of a document, under its member. */
export const saveLabDocument = (userId: string, document: LabDocument, download: () => Promise<DownloadedFile>) =>
  store.saveDownload(userId, copyName(document, endings[document.content_type] ?? 'jpg'), download);

/** Whatever type it was saved as. */
export async function removeLabDocumentCopies(userId: string, document: LabDocument): Promise<void> {
  await Promise.all(['pdf', 'png', 'jpg'].map((ending) => store.removeFile(userId, copyName(document, ending))));
}
