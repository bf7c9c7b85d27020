/*
 * Adds a GET route below `below` that answers with one file from `folder`, whole or in part, and
 * with a 404 if the type is unknown or the file is missing.
 */
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { type Hono } from 'hono';
import { getMimeType } from 'hono/utils/mime';
import { notFound } from './problem';

/** Serves a folder's files without sign-in: the pictures and clips of the catalogues. */
export function offerFiles(host: Hono, below: string, folder: string) {
  host.get(`${below}/:name`, (c) => {
    // `basename` drops the directories that an encoded slash would bring into the name.
    const file = path.join(folder, path.basename(c.req.param('name')));
    const contentType = getMimeType(file);
    if (!contentType || !existsSync(file)) throw notFound('The file');
    const bytes = new Uint8Array(readFileSync(file));
    const headers = { 'Content-Type': contentType, 'Cache-Control': 'public, max-age=86400', 'Accept-Ranges': 'bytes' };

    // Video players need range requests to seek.
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
    // A start at or past the end, like any other form of range, gets the whole file.
    if (from === undefined || Number(from) >= bytes.length) return c.body(bytes, 200, headers);
    // `end` is exclusive, but the header's last byte is inclusive: `bytes=0-99` of 1000 bytes
    // gives `end` 100 and `bytes 0-99/1000`.
    const end = Math.min(to ? Number(to) + 1 : bytes.length, bytes.length);
    return c.body(bytes.slice(Number(from), end), 206, {
      ...headers,
      'Content-Range': `bytes ${from}-${end - 1}/${bytes.length}`,
    });
  });
}
