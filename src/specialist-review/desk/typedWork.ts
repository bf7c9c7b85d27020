import { useSyncExternalStore } from 'react';

/**
 * Stores what is typed about each case. Not in React state, because then each keystroke would re-render the whole desk.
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

/** Selects a part of what is typed about the open case. `select` must return the same value for the same input. */
export function useTyped<Work extends object, Part>(
  { typed, id }: { typed: ReturnType<typeof createTypedWork<Work>>; id: string | null },
  select: (work: Work) => Part,
): Part {
  return useSyncExternalStore(typed.subscribe, () => select(typed.of(id ?? '')));
}
