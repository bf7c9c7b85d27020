import { tooManyTries } from '../problem';

/** Protects a secret from guessing: after too many wrong attempts, all are rejected for a while. */
export function createTryLimit(now: () => number, { tries, seconds }: { tries: number; seconds: number }) {
  const wrongTries = new Map<string, { count: number; since: number }>();

  return {
    /** Returns the result of `find`; undefined counts as a wrong attempt. */
    guard<T>(secretOf: string, find: () => T | undefined): T | undefined {
      const earlier = wrongTries.get(secretOf);
      const endsAt = earlier ? earlier.since + seconds * 1000 : 0;
      const count = earlier && endsAt > now() ? earlier.count : 0;
      if (count >= tries) throw tooManyTries(Math.ceil((endsAt - now()) / 1000));
      const found = find();
      if (found === undefined) wrongTries.set(secretOf, { count: count + 1, since: now() });
      else wrongTries.delete(secretOf);
      return found;
    },
  };
}
