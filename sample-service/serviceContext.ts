import { type Hono, type MiddlewareHandler } from 'hono';
import { type Person } from './people';
import { type Session } from './accounts/sessions';

export type SignedIn = { Variables: { person: Person; session: Session } };

/** Passed to every `Subject`, which adds its paths to `api`, `media` or `sample`. */
export type ServiceContext = {
  /** Paths under /api/v1. */
  api: Hono;
  /** Paths under /media, for files that need no sign-in. */
  media: Hono;
  /** Paths under /sample, which the real service doesn't have: for tests and the browser preview. */
  sample: Hono;
  /** Middleware for handlers that need a signed-in person: sets `c.var.person` and `c.var.session`. */
  signedIn: MiddlewareHandler<SignedIn>;
  /** Milliseconds since the epoch. */
  now(): number;
  /** Receives what a real service would send by text message or e-mail. */
  log(line: string): void;
  appOrigin: string;
  /** Returns the state that `open` creates. Later calls with the same `open` return that state again, until a reset. */
  shared<T>(open: (context: ServiceContext) => T): T;
};

/** Adds the paths of a feature, or some of them. A reset calls it again to create new state. */
export type Subject = (context: ServiceContext) => void;
