import { useSyncExternalStore } from 'react';

/**
 * What has been typed about each case of a desk, for as long as the desk shows. It stands outside of React's state, so
 * that a letter draws only what reads it.
 */
export function createTypedWork<Work extends object>(nothingTyped: Work) {
  const works = new Map<string, Work>();
  const readers = new Set<() => void>();
  const of = (caseId: string) => works.get(caseId) ?? nothingTyped;
  return {
    of,
    caseIds: () => [...works.keys()],
    set(caseId: string, change: (latest: Work) => Partial<Work>) {
      works.set(caseId, { ...of(caseId), ...change(of(caseId)) });
      readers.forEach((read) => read());
    },
    subscribe(read: () => void) {
      readers.add(read);
      return () => void readers.delete(read);
    },
  };
}

/** A part of what is typed about the open case. `select` has to give the same value for the same work. */
export function useTyped<Work extends object, Part>(
  { typed, id }: { typed: ReturnType<typeof createTypedWork<Work>>; id: string | null },
  select: (work: Work) => Part,
): Part {
  return useSyncExternalStore(typed.subscribe, () => select(typed.of(id ?? '')));
}
