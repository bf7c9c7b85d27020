import { type Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { invalidFields, Problem } from './problem';
import { type SignedIn } from './serviceContext';

export type StoredFile = { bytes: Uint8Array<ArrayBuffer>; contentType: string; fileName: string };

type FileRule = { field: string; maxBytes: number; contentTypes: string[] };

/** The one file of a multipart request that holds nothing else. */
export async function readUpload(c: Context, { field, maxBytes, contentTypes }: FileRule): Promise<StoredFile> {
  const form: Record<string, unknown> = await c.req.parseBody({ all: true }).catch(() => ({}));
  const { [field]: file, ...others } = form;
  const [extra] = Object.keys(others);
  if (extra) throw invalidFields([{ field: extra, code: 'extra_forbidden', message: 'Unknown field' }]);
  if (!(file instanceof File)) throw invalidFields([{ field, code: 'missing', message: 'One file expected' }]);
  if (file.size === 0 || file.size > maxBytes) throw new Problem(422, 'invalid_file_size', 'File size not allowed.');
  if (!contentTypes.includes(file.type)) throw new Problem(422, 'unsupported_format', 'File type not allowed.');
  return { bytes: new Uint8Array(await file.arrayBuffer()), contentType: file.type, fileName: file.name };
}

/** Sends a file that belongs to one person: no cache on the way may keep it. */
export function sendFile(c: Context, { bytes, contentType, fileName }: StoredFile) {
  return c.body(bytes, 200, {
    'Content-Type': contentType,
    'Content-Disposition': `inline; filename*=UTF-8''${encodeURIComponent(fileName)}`,
    'Cache-Control': 'private, no-store',
    'X-Content-Type-Options': 'nosniff',
  });
}

/**
 * Carries out a request with an "Idempotency-Key" once: sent again, also while the first still runs, it gets the first
 * one's reply. A refusal is forgotten, so that the same key may try again. Stands after `signedIn`.
 */
export function onceForEachKey() {
  const replies = new Map<string, Promise<Response>>();
  return createMiddleware<SignedIn>(async (c, next) => {
    const key = c.req.header('Idempotency-Key');
    if (key === undefined) return next();
    if (!/^\S{8,128}$/.test(key)) throw new Problem(422, 'INVALID_IDEMPOTENCY_KEY', 'The key is not valid.');
    const request = `${c.var.person.id} ${c.req.method} ${c.req.path} ${key}`;
    const earlier = replies.get(request);
    const earlierReply = earlier && (await earlier);
    if (earlierReply?.ok) return earlierReply.clone();
    const reply = next().then(() => c.res.clone());
    replies.set(request, reply);
    await reply;
  });
}
