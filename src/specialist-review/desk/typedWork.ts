import { hashKey, type QueryKey } from '@tanstack/react-query';
import { useMemo, useSyncExternalStore } from 'react';
import { useOwnTypedWork } from '@/shell/typedWork/useTypedWork';

type CaseWork<Work extends object> = ReturnType<typeof useCaseWork<Work>>;

/** What has been typed about each case of a desk: neither a look at the queue nor a newer version costs a word. */
export function useCaseWork<Work extends object>(desk: QueryKey, nothingTyped: Work) {
  const typed = useOwnTypedWork();
  const start = `case ${hashKey(desk)} `;
  return useMemo(() => {
    const of = (caseId: string) => typed.read(start + caseId, nothingTyped);
    return {
      of,
      caseIds: () =>
        typed
          .places()
          .filter((place) => place.startsWith(start))
          .map((place) => place.slice(start.length)),
      write(caseId: string, change: (latest: Work) => Partial<Work>) {
        const latest = of(caseId);
        typed.write(start + caseId, nothingTyped, { ...latest, ...change(latest) });
      },
      subscribe: typed.subscribe,
    };
  }, [typed, start, nothingTyped]);
}

/** A part of what is typed about the open case. `select` has to give the same value for the same work. */
export function useTyped<Work extends object, Part>(
  { typed, id }: { typed: CaseWork<Work>; id: string | null },
  select: (work: Work) => Part,
): Part {
  return useSyncExternalStore(typed.subscribe, () => select(typed.of(id ?? '')));
}
