export type DownloadedFile = { bytes: Uint8Array; contentType: string | null; filename: string | null };

export async function readDownloadedFile(response: Response): Promise<DownloadedFile> {
  const bytes = new Uint8Array(await response.arrayBuffer());
  if (isCutShort(response, bytes)) throw new TypeError('The connection ended before the whole file had arrived');
  return {
    bytes,
    contentType: response.headers.get('Content-Type'),
    filename: fileNameFrom(response.headers.get('Content-Disposition')),
  };
}

// When a connection drops, the phone's HTTP client hands over what had arrived as if it were the whole body. A browser
// fails by itself; there the length can't be compared, since it may be that of the compressed body.
function isCutShort(response: Response, bytes: Uint8Array): boolean {
  return process.env.EXPO_OS !== 'web' && bytes.length < Number(response.headers.get('Content-Length'));
}

function fileNameFrom(disposition: string | null): string | null {
  const [, extended, plain] = disposition?.match(/filename(?:\*=(?:UTF-8'')?([^;]*)|="?([^";]*))/i) ?? [];
  const name = extended ?? plain ?? '';
  try {
    return decodeURIComponent(name) || null;
  } catch {
    return name;
  }
}
