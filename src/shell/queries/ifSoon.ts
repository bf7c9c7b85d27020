const LONGEST_WAIT = 4000;

/** For what is good to know but holds nothing up: null when the reading fails or takes too long. */
export function ifSoon<Answer>(reading: Promise<Answer>): Promise<Answer | null> {
  let timer: ReturnType<typeof setTimeout>;
  const patience = new Promise<null>((resolve) => (timer = setTimeout(resolve, LONGEST_WAIT, null)));
  return Promise.race([reading.catch(() => null), patience]).finally(() => clearTimeout(timer));
}
