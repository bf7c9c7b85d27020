/*
 * Runs the real server on a free port, with a small made-up web build, and checks what only shows
 * over HTTP: static files, headers, compression, broken connections and a port in use. The tests
 * share one server, so a fault set in one of them has to be used up before the next.
 */
import { mkdtempSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { get, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { gunzipSync } from 'node:zlib';
import { startSampleServer } from './server';

const folder = mkdtempSync(path.join(tmpdir(), 'korvanta-server-'));
const site = path.join(folder, 'site');
let server: Awaited<ReturnType<typeof startSampleServer>>;

beforeAll(async () => {
  mkdirSync(path.join(site, '_expo'), { recursive: true });
  writeFileSync(path.join(site, 'index.html'), '<title>app</title>');
  writeFileSync(path.join(site, '_expo', 'entry-1a2b3c.js'), 'start()');
  // Lies beside the site's folder, not in it, so that the `..%2f` request below has something to
  // find if the path check fails.
  writeFileSync(path.join(folder, 'secret.txt'), 'secret');
  server = await startSampleServer({ port: 0, staticDirectory: site });
});

afterAll(async () => {
  await server.close();
  rmSync(folder, { recursive: true });
});

async function ask(target: string, headers: Record<string, string> = {}) {
  const { port } = new URL(server.url);
  const reply = await new Promise<IncomingMessage>((resolve, reject) =>
    get({ host: '127.0.0.1', port, path: target, headers, agent: false }, resolve).on('error', reject),
  );
  const chunks: Buffer[] = [];
  for await (const chunk of reply) chunks.push(chunk);
  return { status: reply.statusCode, headers: reply.headers, body: Buffer.concat(chunks) };
}

test('the server serves the app and the API with isolation and cache headers', async () => {
  // Target, status, a part of the body, and `Cache-Control`. Where the last is left out, the
  // header must be absent.
  const cases: [string, number, string, string?][] = [
    ['/', 200, '<title>app</title>', 'no-cache'],
    ['/member/workouts?planId=1', 200, '<title>app</title>', 'no-cache'],
    ['/_expo/entry-1a2b3c.js', 200, 'start()', 'public, max-age=31536000, immutable'],
    ['/_expo/entry-gone.js', 404, 'Not found'],
    ['/..%2fsecret.txt', 404, 'Not found'],
    ['/api/v1/nowhere', 404, '"NOT_FOUND"'],
  ];
  for (const [target, status, body, cacheControl] of cases) {
    const reply = await ask(target);
    // The target is compared too, so that a failure shows which case it was.
    expect({ target, status: reply.status }).toEqual({ target, status });
    expect(reply.body.toString()).toContain(body);
    expect(reply.headers['cache-control']).toBe(cacheControl);
    expect(reply.headers).toMatchObject({
      'cross-origin-opener-policy': 'same-origin',
      'cross-origin-embedder-policy': 'credentialless',
    });
  }
  const compressed = await ask('/_expo/entry-1a2b3c.js', { 'Accept-Encoding': 'gzip' });
  expect(gunzipSync(compressed.body).toString()).toBe('start()');
});

test.each(['dropped', 'half'] as const)(
  'the simulated fault “%s” resets the connection for one request only',
  async (answer) => {
    server.service.fail({ answer, times: 1 });
    // After a rejected `fetch`, the server also fails later requests with the same id. The next
    // request sends no id and gets a random one, so only the used-up fault decides its result.
    await expect(ask('/api/v1/nowhere', { 'X-Correlation-ID': answer })).rejects.toMatchObject({ code: 'ECONNRESET' });
    expect((await ask('/api/v1/nowhere')).status).toBe(404);
  },
);

test('a start on a port that is in use fails with a message that names it', async () => {
  // The port of the server that is already running, so the second start must collide with it.
  const port = Number(new URL(server.url).port);
  await expect(startSampleServer({ port })).rejects.toMatchObject({
    code: 'EADDRINUSE',
    message: `Port ${port} is in use by another program.`,
  });
});
