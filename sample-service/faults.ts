import { z } from 'zod';
import { text } from './fields';
import { invalidFields } from './problem';
import { readValue } from './requests';

/** What the client gets instead of the service's own response. */
export type FaultyAnswer =
  /** The connection breaks before the service handles the request. */
  | 'dropped'
  /** The service handles the request, then the connection breaks before the response. */
  | 'lost'
  /** The service handles the request, then the connection breaks halfway through the response. */
  | 'half'
  /** The service handles the request, but its response ends in the middle of the JSON, without a connection error. */
  | 'malformed'
  /** Sent instead of handling the request: a string body as an HTML page, any other body as JSON. */
  | { status: number; body?: unknown };

export type Fault = {
  /** A path prefix; by default all paths. Faults don't affect paths under /sample/. */
  path?: string;
  method?: string;
  /** Milliseconds before the service handles the request. If the client aborts in that time, it is never handled. */
  delay?: number;
  /** Milliseconds between handling the request and responding. */
  replyDelay?: number;
  /** By default the service's own response, which the fault only delays. */
  answer?: FaultyAnswer;
  /** How many requests are affected; by default all until the faults are cleared. */
  times?: number;
};

const brokenReply = z.strictObject({
  path: text().regex(/^\//).optional(),
  method: z.enum(['GET', 'POST', 'PUT', 'PATCH', 'DELETE']).optional(),
  delay: z.int().min(0).max(600_000).optional(),
  replyDelay: z.int().min(0).max(600_000).optional(),
  answer: z.enum(['dropped', 'lost', 'half', 'malformed']).optional(),
  times: z.int().min(1).max(1_000_000).optional(),
});
const otherReply = brokenReply.extend({
  answer: z.strictObject({ status: z.int().min(200).max(599), body: z.unknown().optional() }),
});

export function readFault(body: unknown): Fault {
  // Picks one of the two schemas, because an error from a union of them wouldn't say which field is wrong.
  const isOther = typeof (body as { answer?: unknown } | null)?.answer === 'object';
  const fault = readValue<Fault>(body, isOther ? otherReply : brokenReply);
  const { delay, replyDelay, answer } = fault;
  if ((delay ?? replyDelay ?? answer) !== undefined) return fault;
  throw invalidFields([{ field: '', code: 'missing', message: 'A delay or an answer expected' }]);
}

function pause(milliseconds: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, milliseconds);
    const giveUp = () => {
      clearTimeout(timer);
      reject(signal.reason);
    };
    signal.addEventListener('abort', giveUp, { once: true });
  });
}

/** `fetch` rejects with this error when the connection breaks. */
const connectionBroken = () => new TypeError('The connection was dropped.');

function otherAnswer({ status, body }: { status: number; body?: unknown }): Response {
  if (body === undefined || status === 204) return new Response(null, { status });
  const isPage = typeof body === 'string';
  const contentType = isPage ? 'text/html; charset=utf-8' : 'application/json';
  return new Response(isPage ? body : JSON.stringify(body), { status, headers: { 'Content-Type': contentType } });
}

async function cutReply(reply: Response, answer: 'half' | 'malformed'): Promise<Response> {
  const whole = new Uint8Array(await reply.arrayBuffer());
  if (whole.length === 0) throw connectionBroken();
  const firstHalf = whole.slice(0, Math.ceil(whole.length / 2));
  if (answer === 'malformed') return new Response(firstHalf, reply);
  const chunks = [firstHalf];
  const brokenBody = new ReadableStream<Uint8Array>({
    pull(controller) {
      const chunk = chunks.shift();
      if (chunk) controller.enqueue(chunk);
      else controller.error(connectionBroken());
    },
  });
  const headers = new Headers(reply.headers);
  headers.set('Content-Length', String(whole.length));
  return new Response(brokenBody, { status: reply.status, headers });
}

/** Makes the service fail on demand. */
export function createFaults() {
  let faults: Fault[] = [];

  function take(request: Request): Fault | undefined {
    const { pathname } = new URL(request.url);
    const fault = faults.find(
      ({ path = '/', method = request.method }) => pathname.startsWith(path) && method === request.method,
    );
    if (fault?.times !== undefined && --fault.times === 0) faults = faults.filter((other) => other !== fault);
    return fault;
  }

  return {
    add(fault: Fault) {
      faults.push({ ...fault });
    },
    clear() {
      faults = [];
    },
    async answer(request: Request, serve: () => Promise<Response>): Promise<Response> {
      const { delay = 0, replyDelay = 0, answer } = take(request) ?? {};
      if (delay > 0) await pause(delay, request.signal);
      if (answer === 'dropped') throw connectionBroken();
      if (typeof answer === 'object') return otherAnswer(answer);
      const reply = await serve();
      if (replyDelay > 0) await pause(replyDelay, request.signal);
      if (answer === 'lost') throw connectionBroken();
      return answer ? cutReply(reply, answer) : reply;
    },
  };
}
