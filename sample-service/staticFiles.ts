import { readFile, stat } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { getMimeType } from 'hono/utils/mime';

const YEAR_SECONDS = 365 * 24 * 60 * 60;

const encodings = {
  // Level 5 is about 40 times as fast as the highest level, and the files are only 15% larger.
  br: (bytes: Buffer) => promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: promisify(gzip),
};

const isCompressible = (contentType: string) => /^text\/|json|javascript|wasm|svg|font\/(ttf|otf)/.test(contentType);

/** The names of built files contain a hash of their content, so the files never change. */
const isHashed = (pathname: string) => /^\/(_expo|assets)\//.test(pathname);

const looksLikePage = (pathname: string, accept: string) =>
  !isHashed(pathname) && (path.extname(pathname) === '' || accept.includes('text/html'));

/**
 * Serves a single-page app from its build folder. Each version of a file is read once, and compressed once for each
 * encoding.
 */
export function createStaticFiles(directory: string) {
  const root = path.resolve(directory);
  const contents = new Map<string, Promise<Buffer>>();

  function once(key: string, make: () => Promise<Buffer>): Promise<Buffer> {
    const content = contents.get(key) ?? make();
    contents.set(key, content);
    return content;
  }

  async function send(file: string, version: number, request: Request): Promise<Response> {
    const contentType = getMimeType(file) ?? 'application/octet-stream';
    const accepted = request.headers.get('Accept-Encoding') ?? '';
    const encoding = (['br', 'gzip'] as const).find((name) => isCompressible(contentType) && accepted.includes(name));
    const plain = () => once(`${version} ${file}`, () => readFile(file));
    const body = encoding
      ? await once(`${version} ${encoding} ${file}`, async () => encodings[encoding](await plain()))
      : await plain();
    const headers = new Headers({
      'Content-Type': contentType,
      'Content-Length': String(body.length),
      'Cache-Control': isHashed(new URL(request.url).pathname)
        ? `public, max-age=${YEAR_SECONDS}, immutable`
        : 'no-cache',
      Vary: 'Accept-Encoding',
    });
    if (encoding) headers.set('Content-Encoding', encoding);
    return new Response(new Uint8Array(body), { headers });
  }

  /** When the file was last modified; undefined if there is no such file in the build folder. */
  async function versionOf(file: string): Promise<number | undefined> {
    if (!file.startsWith(root + path.sep)) return undefined;
    const found = await stat(file).catch(() => undefined);
    return found?.isFile() ? found.mtimeMs : undefined;
  }

  function fileAt(pathname: string): string {
    try {
      return path.join(root, decodeURI(pathname));
    } catch {
      return root;
    }
  }

  return async (request: Request): Promise<Response> => {
    const { pathname } = new URL(request.url);
    const page = path.join(root, 'index.html');
    const asked = pathname === '/' ? page : fileAt(pathname);
    const accept = request.headers.get('Accept') ?? '';
    for (const file of looksLikePage(pathname, accept) ? [asked, page] : [asked]) {
      const version = await versionOf(file);
      if (version !== undefined) return send(file, version, request);
    }
    return new Response('Not found', { status: 404 });
  };
}
