import { type Hono, type MiddlewareHandler } from 'hono';
import { type Person } from './people';
import { type Session } from './accounts/sessions';

export type SignedIn = { Variables: { person: Person; session: Session } };

/** What each subject needs to define its paths. */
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
  /** State that several subjects use: created on first use and shared until a reset. */
  shared<T>(open: (context: ServiceContext) => T): T;
};

/** Adds the paths of one subject, with new state on each call. */
export type Subject = (context: ServiceContext) => void;
