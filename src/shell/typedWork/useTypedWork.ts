import { useQueryClient } from '@tanstack/react-query';
import { useMemo, useSyncExternalStore } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { TypedWork, typedWorkOf } from './TypedWork';

/** That of whoever is signed in. */
export function useOwnTypedWork(): TypedWork {
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id;
  return useMemo(() => (userId ? typedWorkOf(queryClient, userId) : new TypedWork()), [queryClient, userId]);
}

/**
 * As `useState`, for what costs somebody more than a few seconds to type: it is still there after Back and after a restart
 * of the app, until it is set to `nothing` again. `nothing` has to be the same value each time; no secret belongs here.
 */
export function useTypedWork<Work>(place: string, nothing: Work) {
  const typed = useOwnTypedWork();
  const work = useSyncExternalStore(typed.subscribe, () => typed.read(place, nothing));
  const change = useMemo(
    () => (next: Work | ((latest: Work) => Work)) => {
      const isChange = (given: typeof next): given is (latest: Work) => Work => typeof given === 'function';
      typed.write(place, nothing, isChange(next) ? next(typed.read(place, nothing)) : next);
    },
    [typed, place, nothing],
  );
  return [work, change] as const;
}
