import { type Context } from 'hono';
import { z } from 'zod';
import { describeIssue, problemsOf, text } from './fields';
import { invalidFields } from './problem';

/** Validates a part of a request; the 422 response lists every problem. */
export function readValue<T>(value: unknown, schema: z.ZodType<T>, code?: string): T {
  const { success, data, error } = schema.safeParse(value, { error: describeIssue });
  if (success) return data;
  throw invalidFields(error.issues.flatMap(problemsOf), code);
}

export async function readJson(c: Context): Promise<unknown> {
  const isJson = c.req.header('Content-Type')?.startsWith('application/json');
  const body: unknown = isJson ? await c.req.json().catch(() => undefined) : undefined;
  if (body !== undefined) return body;
  throw invalidFields([{ field: 'body', code: 'json_invalid', message: 'JSON body expected' }]);
}

export const readBody = async <T>(c: Context, schema: z.ZodType<T>, code?: string): Promise<T> =>
  readValue(await readJson(c), schema, code);

export const readQuery = <T>(c: Context, schema: z.ZodType<T>, code?: string): T =>
  readValue(c.req.query(), schema, code);

const pageQuery = z.strictObject({ before: text().optional() });

/** Returns one page of a list: the items before the request's cursor, or the newest if it has none. */
export function readPage<T extends { id: string }>(c: Context, oldestFirst: T[], size: number) {
  const { before } = readQuery(c, pageQuery);
  // The plus sign makes the request fail unless the cursor is URL-encoded, as with the real service.
  const end =
    before === undefined ? oldestFirst.length : oldestFirst.findIndex((item) => `before+${item.id}` === before);
  if (end < 0) throw invalidFields([{ field: 'before', code: 'cursor', message: 'Unknown cursor' }]);
  const start = Math.max(0, end - size);
  const items = oldestFirst.slice(start, end);
  return { items, older_cursor: start > 0 ? `before+${items[0]?.id}` : null };
}
