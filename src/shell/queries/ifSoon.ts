const LONGEST_WAIT = 4000;

/** Resolves to null if the promise rejects or takes longer than four seconds. */
export function ifSoon<Answer>(reading: Promise<Answer>): Promise<Answer | null> {
  let timer: ReturnType<typeof setTimeout>;
  const patience = new Promise<null>((resolve) => (timer = setTimeout(resolve, LONGEST_WAIT, null)));
  return Promise.race([reading.catch(() => null), patience]).finally(() => clearTimeout(timer));
}
