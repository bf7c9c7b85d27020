import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { createServer, type ServerResponse } from 'node:http';
import { type AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createSampleService, type SampleService, type SampleServiceOptions } from './sampleService';
import { createStaticFiles } from './staticFiles';

type ServerOptions = Omit<SampleServiceOptions, 'appOrigin'> & {
  /** Any free port when it is 0. */
  port: number;
  /** The app's build for the browser, served beside the service. */
  staticDirectory?: string;
  /** A service that goes on with the state it has, as after a pause; a new one by default. */
  service?: SampleService;
};

const isServicePath = (pathname: string) => /^\/(api|media|sample)(\/|$)/.test(pathname);

/** The browser gives its SQLite database shared memory only to isolated pages. */
const isolation = {
  'Cross-Origin-Opener-Policy': 'same-origin',
  'Cross-Origin-Embedder-Policy': 'credentialless',
};

/** Passes a reply on as it comes; where its body breaks off, the connection does too. */
async function send(reply: Response, outgoing: ServerResponse) {
  outgoing.writeHead(reply.status, { ...Object.fromEntries(reply.headers), ...isolation });
  const reader = reply.body?.getReader();
  for (let chunk = await reader?.read(); chunk?.value; chunk = await reader?.read()) {
    await new Promise((resolve) => outgoing.write(chunk?.value, resolve));
  }
  outgoing.end();
}

/** Serves the sample service and the app from one address that only this computer reaches. */
export async function startSampleServer({ port, staticDirectory, service, ...options }: ServerOptions) {
  const sendFile = staticDirectory ? createStaticFiles(staticDirectory) : undefined;
  const brokenRequests = new Set<string>();

  async function serve(request: Request): Promise<Response> {
    const isRead = request.method === 'GET' || request.method === 'HEAD';
    if (sendFile && isRead && !isServicePath(new URL(request.url).pathname)) return sendFile(request);
    // A browser quietly repeats a request when a connection that it has used before breaks; that is no new try.
    const correlationId = request.headers.get('X-Correlation-ID') ?? randomUUID();
    if (brokenRequests.has(correlationId)) throw new TypeError('The connection was dropped before.');
    return running.fetch(request).catch((error: unknown) => {
      brokenRequests.add(correlationId);
      throw error;
    });
  }

  async function answer(request: Request, outgoing: ServerResponse) {
    try {
      await send(await serve(request), outgoing);
    } catch {
      outgoing.destroy();
    }
    return RESPONSE_ALREADY_SENT;
  }

  const server = createServer(
    getRequestListener((request, { outgoing }) => answer(request, outgoing as ServerResponse), {
      overrideGlobalObjects: false,
    }),
  );
  server.listen(port, '127.0.0.1');
  await once(server, 'listening').catch((error: NodeJS.ErrnoException) => {
    if (error.code === 'EADDRINUSE') error.message = `Port ${port} is in use by another program.`;
    throw error;
  });
  const url = `http://localhost:${(server.address() as AddressInfo).port}`;
  const running = service ?? createSampleService({ ...options, appOrigin: url });

  return {
    url,
    service: running,
    /** Stops at once; open connections break. */
    async close() {
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}
