import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import production from '../src/session/productionOrigin.json';
import { accountPaths } from './accounts/paths';
import { openSessions, requireSignIn } from './accounts/sessions';
import { bodyCapturePaths } from './body-capture/paths';
import { conversationPaths } from './conversations/paths';
import { diagnosticsPaths, openDiagnostics } from './diagnostics/paths';
import { createFaults, type Fault, readFault } from './faults';
import { memberHomePaths } from './member-home/paths';
import { notificationPaths } from './notifications/paths';
import { nutritionPlanPaths } from './nutrition-plans/paths';
import { nutritionTrackingPaths } from './nutrition-tracking/paths';
import { forbidden, notFound, Problem } from './problem';
import { profileOnboardingPaths } from './profile-onboarding/paths';
import { readJson } from './requests';
import { type ServiceContext, type Subject } from './serviceContext';
import { specialistReviewPaths } from './specialist-review/paths';
import { workoutPaths } from './workouts/paths';

const subjects: Subject[] = [
  accountPaths,
  conversationPaths,
  notificationPaths,
  diagnosticsPaths,
  profileOnboardingPaths,
  workoutPaths,
  nutritionPlanPaths,
  bodyCapturePaths,
  nutritionTrackingPaths,
  specialistReviewPaths,
  memberHomePaths,
];

export type SampleServiceOptions = {
  /** Milliseconds since the epoch. */
  now?: () => number;
  /** Receives the sign-in codes and links that a real service would send; by default `console.log`. */
  log?: (line: string) => void;
  /** Where the app is served: the only trusted origin, and the base URL of the links in e-mails. */
  appOrigin?: string;
};

/** Creates the service in its initial state. */
function openService(
  { now = () => Date.now(), log = console.log, appOrigin = production.origin }: SampleServiceOptions,
  addControls: Subject,
) {
  const app = new Hono();
  const opened = new Map<unknown, unknown>();
  const context: ServiceContext = {
    api: new Hono(),
    media: new Hono(),
    sample: new Hono(),
    signedIn: (c, next) => requireSignIn(context, c, next),
    now,
    log,
    appOrigin,
    shared<T>(open: (context: ServiceContext) => T): T {
      if (!opened.has(open)) opened.set(open, open(context));
      return opened.get(open) as T;
    },
  };
  for (const addPaths of [...subjects, addControls]) addPaths(context);

  app.use(async (c, next) => {
    // Browsers send `Origin` with every write, but not when a page reads from its own origin.
    const isOptional = c.req.method === 'GET' || !c.req.path.startsWith('/api/');
    const origin = c.req.header('Origin') ?? (isOptional ? appOrigin : '');
    // The app can be opened at both `127.0.0.1` and `localhost`.
    if (origin.replace('//127.0.0.1', '//localhost') !== appOrigin) {
      throw forbidden('The origin is not trusted.', 'TRUSTED_ORIGIN_REQUIRED');
    }
    await next();
  });
  app.route('/api/v1', context.api);
  app.route('/media', context.media);
  app.route('/sample', context.sample);
  app.notFound(() => {
    throw notFound('The path');
  });
  app.onError((error, c) => {
    const sentId = c.req.header('X-Correlation-ID') ?? '';
    const requestId = /^[A-Za-z0-9._:-]{1,128}$/.test(sentId) ? sentId : randomUUID();
    if (!(error instanceof Problem)) console.error(error);
    const problem = error instanceof Problem ? error : new Problem(500, 'INTERNAL_SERVER_ERROR', 'Unexpected error.');
    return c.json(problem.body(requestId), problem.status, { 'X-Correlation-ID': requestId });
  });
  return { app, context };
}

/** The service's API in memory: a `fetch` without a network, with sample people and faults on demand. */
export function createSampleService(options: SampleServiceOptions = {}) {
  const faults = createFaults();
  const open = () => openService(options, controlPaths);
  let service = open();

  function controlPaths({ sample }: ServiceContext) {
    sample.post('/faults', async (c) => {
      faults.add(readFault(await readJson(c)));
      return c.body(null, 204);
    });
    sample.delete('/faults', (c) => {
      faults.clear();
      return c.body(null, 204);
    });
    sample.post('/reset', (c) => {
      reset();
      return c.body(null, 204);
    });
  }

  function reset() {
    faults.clear();
    service = open();
  }

  async function answer(request: Request): Promise<Response> {
    const serve = async () => service.app.fetch(request);
    return new URL(request.url).pathname.startsWith('/sample/') ? serve() : faults.answer(request, serve);
  }

  return {
    /** Rejects when the connection breaks or the caller aborts, like the platform's own `fetch`. */
    fetch(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
      const request = input instanceof Request && !init ? input : new Request(input, init);
      const { signal } = request;
      return new Promise((resolve, reject) => {
        const giveUp = () => reject(signal.reason);
        if (signal.aborted) return giveUp();
        signal.addEventListener('abort', giveUp, { once: true });
        answer(request)
          .then(resolve, reject)
          .finally(() => signal.removeEventListener('abort', giveUp));
      });
    },
    fail: (fault: Fault) => faults.add(fault),
    clearFaults: () => faults.clear(),
    /** Expires all access tokens at once; refresh tokens stay valid. */
    expireAccessTokens: () => service.context.shared(openSessions).expireAccessTokens(),
    diagnosticEvents: () => [...service.context.shared(openDiagnostics)],
    /** Restores the initial state: sample people and data, no sessions, no faults. */
    reset,
  };
}

export type SampleService = ReturnType<typeof createSampleService>;
