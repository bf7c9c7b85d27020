import { useSyncExternalStore } from 'react';

/**
 * What has been typed about each case. Kept for as long as the desk is shown: neither a look at the queue nor a newer
 * version costs a word. It stands outside of React's state, so that a letter draws only what reads it.
 */
export function createTypedWork<Work extends object>(nothingTyped: Work) {
  let works: Record<string, Work> = {};
  const readers = new Set<() => void>();
  return {
    of: (caseId: string): Work => works[caseId] ?? nothingTyped,
    caseIds: () => Object.keys(works),
    write(caseId: string, change: (latest: Work) => Partial<Work>) {
      const latest = works[caseId] ?? nothingTyped;
      works = { ...works, [caseId]: { ...latest, ...change(latest) } };
      readers.forEach((read) => read());
    },
    subscribe(read: () => void) {
      readers.add(read);
      return () => void readers.delete(read);
    },
  };
}

type TypedWork<Work extends object> = ReturnType<typeof createTypedWork<Work>>;

/** A part of what is typed about the open case. `select` has to give the same value for the same work. */
export function useTyped<Work extends object, Part>(
  { typed, id }: { typed: TypedWork<Work>; id: string | null },
  select: (work: Work) => Part,
): Part {
  return useSyncExternalStore(typed.subscribe, () => select(typed.of(id ?? '')));
}
