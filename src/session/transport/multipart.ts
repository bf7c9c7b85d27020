/**
 * Encodes text fields and files as the bytes of one multipart body, and returns the content type
 * that names its boundary.
 */
export type MultipartPart =
  | { name: string; value?: string; bytes?: undefined }
  | { name: string; bytes: Uint8Array; filename?: string; contentType?: string };

let bodyCount = 0;

/** Built by hand, because `FormData` takes a file as a `Blob`, and React Native can't create one from bytes. */
export function encodeMultipart(parts: readonly MultipartPart[]) {
  // The counter keeps boundaries different for two bodies built in the same millisecond.
  const boundary = `----KorvantaBoundary${Date.now().toString(36)}${bodyCount++}`;
  const pieces = parts.flatMap((part) => [`--${boundary}\r\n${partHeaders(part)}\r\n\r\n`, partContent(part), '\r\n']);
  return {
    body: joinedBytes([...pieces, `--${boundary}--\r\n`]),
    contentType: `multipart/form-data; boundary=${boundary}`,
  };
}

function partHeaders(part: MultipartPart): string {
  const disposition = `Content-Disposition: form-data; name="${quotable(part.name)}"`;
  // An empty `Uint8Array` is truthy, so an empty file still gets a filename and a content type.
  if (!part.bytes) return disposition;
  const { filename = 'upload.bin', contentType = 'application/octet-stream' } = part;
  return `${disposition}; filename="${quotable(filename)}"\r\nContent-Type: ${contentType}`;
}

function partContent(part: MultipartPart): string | Uint8Array {
  return part.bytes ?? part.value ?? '';
}

function quotable(text: string): string {
  // A quote or line break would end the quoted value early and could start another header.
  return text.replace(/["\r\n]/g, '_');
}

function joinedBytes(pieces: (string | Uint8Array)[]) {
  const encoder = new TextEncoder();
  const chunks = pieces.map((piece) => (typeof piece === 'string' ? encoder.encode(piece) : piece));
  // Sized from the encoded chunks, because a character can take several bytes in UTF-8.
  const bytes = new Uint8Array(chunks.reduce((length, chunk) => length + chunk.length, 0));
  let offset = 0;
  for (const chunk of chunks) {
    bytes.set(chunk, offset);
    offset += chunk.length;
  }
  return bytes;
}
