import { tooManyTries } from '../problem';

/** Stops the guessing of a secret: after too many wrong tries, none is accepted until a while has passed. */
export function createTryLimit(now: () => number, { tries, seconds }: { tries: number; seconds: number }) {
  const wrongTries = new Map<string, { count: number; since: number }>();

  return {
    /** Gives what the try finds; a try that finds nothing counts as wrong. */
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
