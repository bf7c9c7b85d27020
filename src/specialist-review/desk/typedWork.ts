import { hashKey, type QueryClient, type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

/**
 * What has been typed about each case: neither a look at the queue nor a newer version costs a word. It stands outside of
 * React's state, so that a letter draws only what reads it.
 */
function createTypedWork<Work extends object>(nothingTyped: Work) {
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

const kept = new WeakMap<QueryClient, Map<string, unknown>>();

/** That of one specialist's desk, as the app's run has left it: it outlives the desk, and a session that expires. */
export function useTypedWork<Work extends object>(desk: QueryKey, nothingTyped: Work): TypedWork<Work> {
  const queryClient = useQueryClient();
  const works = kept.get(queryClient) ?? new Map<string, unknown>();
  kept.set(queryClient, works);
  const name = hashKey(desk);
  if (!works.has(name)) works.set(name, createTypedWork(nothingTyped));
  return works.get(name) as TypedWork<Work>;
}

/** A part of what is typed about the open case. `select` has to give the same value for the same work. */
export function useTyped<Work extends object, Part>(
  { typed, id }: { typed: TypedWork<Work>; id: string | null },
  select: (work: Work) => Part,
): Part {
  return useSyncExternalStore(typed.subscribe, () => select(typed.of(id ?? '')));
}
