/*
 * Reads a response into bytes, checks that they are complete, and takes the file name from the
 * headers.
 */
import { requireWholeBody } from './wholeBody';

export type DownloadedFile = { bytes: Uint8Array; contentType: string | null; filename: string | null };

export async function readDownloadedFile(response: Response): Promise<DownloadedFile> {
  const bytes = new Uint8Array(await response.arrayBuffer());
  requireWholeBody(response, bytes);
  return {
    bytes,
    contentType: response.headers.get('Content-Type'),
    filename: fileNameFrom(response.headers.get('Content-Disposition')),
  };
}

function fileNameFrom(disposition: string | null): string | null {
  // The first match wins: `filename=a.pdf; filename*=UTF-8''b.pdf` gives a.pdf.
  const [, extended, plain] = disposition?.match(/filename(?:\*=(?:UTF-8'')?([^;]*)|="?([^";]*))/i) ?? [];
  const name = extended ?? plain ?? '';
  try {
    // A stray percent sign, as in 100%.pdf, makes decoding throw, so the raw name is kept.
    return decodeURIComponent(name) || null;
  } catch {
    return name;
  }
}
