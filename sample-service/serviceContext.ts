import { type Hono, type MiddlewareHandler } from 'hono';
import { type Person } from './people';
import { type Session } from './accounts/sessions';

export type SignedIn = { Variables: { person: Person; session: Session } };

/** What a subject builds its paths with. */
export type ServiceContext = {
  /** Paths under /api/v1. */
  api: Hono;
  /** Public files under /media, whose addresses nobody can guess. */
  media: Hono;
  /** Paths under /sample, which the real service does not have: for tests and for the browser preview. */
  sample: Hono;
  /** Stands before each handler that needs a signed-in person, and gives it `c.var.person` and `c.var.session`. */
  signedIn: MiddlewareHandler<SignedIn>;
  /** Milliseconds since the epoch. */
  now(): number;
  /** Takes what a real service would send by text message or e-mail. */
  log(line: string): void;
  appOrigin: string;
  /** State that several subjects use: made for the first that asks, the same for all others, gone at a reset. */
  shared<T>(open: (context: ServiceContext) => T): T;
};

/** Adds the paths of one subject, with state that starts afresh. */
export type Subject = (context: ServiceContext) => void;
