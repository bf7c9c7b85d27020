import { type Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { invalidFields, Problem } from './problem';
import { type SignedIn } from './serviceContext';

export type StoredFile = { bytes: Uint8Array<ArrayBuffer>; contentType: string; fileName: string };

type FileRule = { field: string; maxBytes: number; contentTypes: string[] };
type FileCodes = { size: string; type: string };

const usualCodes: FileCodes = { size: 'invalid_file_size', type: 'unsupported_format' };

/** Reads a multipart request that contains one file and nothing else. */
export async function readUpload(c: Context, rule: FileRule, codes?: FileCodes): Promise<StoredFile> {
  const { file, fields } = await readForm(c, rule, codes);
  const [extra] = Object.keys(fields);
  if (extra) throw invalidFields([{ field: extra, code: 'extra_forbidden', message: 'Unknown field' }]);
  return file;
}

/** Reads a file and the other fields of the same form. */
export async function readForm(c: Context, { field, maxBytes, contentTypes }: FileRule, codes = usualCodes) {
  const form: Record<string, unknown> = await c.req.parseBody({ all: true }).catch(() => ({}));
  const { [field]: file, ...fields } = form;
  if (!(file instanceof File)) throw invalidFields([{ field, code: 'missing', message: 'One file expected' }]);
  if (file.size === 0 || file.size > maxBytes) throw new Problem(422, codes.size, 'File size not allowed.');
  if (!contentTypes.includes(file.type)) throw new Problem(422, codes.type, 'File type not allowed.');
  const bytes = new Uint8Array(await file.arrayBuffer());
  return { file: { bytes, contentType: file.type, fileName: file.name } satisfies StoredFile, fields };
}

/** Sends a private file, which no cache may store. */
export function sendFile(c: Context, { bytes, contentType, fileName }: StoredFile) {
  return c.body(bytes, 200, {
    'Content-Type': contentType,
    'Content-Disposition': `inline; filename*=UTF-8''${encodeURIComponent(fileName)}`,
    'Cache-Control': 'private, no-store',
    'X-Content-Type-Options': 'nosniff',
  });
}

/**
 * Middleware, used after `signedIn`: a retry with the same "Idempotency-Key" gets the first successful response again.
 * If the first request is still running, the retry waits for it.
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
