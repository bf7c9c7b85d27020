import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { createServer, type ServerResponse } from 'node:http';
import { type AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createSampleService, type SampleService, type SampleServiceOptions } from './sampleService';
import { createStaticFiles } from './staticFiles';

type ServerOptions = Omit<SampleServiceOptions, 'appOrigin'> & {
  /** 0 for any free port. */
  port: number;
  /** The folder of the app's web build, served beside the service. */
  staticDirectory?: string;
  /** An existing service, to restart the server without losing its state; by default a new one. */
  service?: SampleService;
};

const isServicePath = (pathname: string) => /^\/(api|media|sample)(\/|$)/.test(pathname);

/** The app's SQLite database needs shared memory, which browsers allow only on cross-origin isolated pages. */
const isolation = {
  'Cross-Origin-Opener-Policy': 'same-origin',
  'Cross-Origin-Embedder-Policy': 'credentialless',
};

/** Streams a response; rejects if its body breaks off. */
async function send(reply: Response, outgoing: ServerResponse) {
  outgoing.writeHead(reply.status, { ...Object.fromEntries(reply.headers), ...isolation });
  const reader = reply.body?.getReader();
  for (let chunk = await reader?.read(); chunk?.value; chunk = await reader?.read()) {
    await new Promise((resolve) => outgoing.write(chunk?.value, resolve));
  }
  outgoing.end();
}

/** Serves the sample service and the app at one address, accessible only from this computer. */
export async function startSampleServer({ port, staticDirectory, service, ...options }: ServerOptions) {
  const sendFile = staticDirectory ? createStaticFiles(staticDirectory) : undefined;
  const brokenRequests = new Set<string>();

  async function serve(request: Request): Promise<Response> {
    const isRead = request.method === 'GET' || request.method === 'HEAD';
    if (sendFile && isRead && !isServicePath(new URL(request.url).pathname)) return sendFile(request);
    // If a connection breaks, browsers may silently send the request again. The repeated request must fail too.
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
    /** Stops at once: closes open connections without waiting for their responses. */
    async close() {
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}
