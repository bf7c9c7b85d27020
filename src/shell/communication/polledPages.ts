import { type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query';
import { useQuery } from '../queries/useQuery';
import { useIsOnScreen } from './useIsOnScreen';

type Paged = { older_cursor: string | null };

type PolledPages<Page extends Paged> = {
  queryKey: QueryKey;
  /** Milliseconds between two looks for something new. */
  interval: number;
  loadNewest: () => Promise<Page>;
  loadOlder: (shown: Page) => Promise<Page>;
  withNewestPage: (shown: Page | undefined, newest: Page) => Page;
  withOlderPage: (shown: Page, older: Page) => Page;
};

/** Every poll is the next try, also when the phone only believes itself offline. */
export const pollOptions = { networkMode: 'always', retry: false } as const;

/** A history as far as it is loaded, kept up to date while it is on screen; older pages come on demand. */
export function usePolledPages<Page extends Paged>(pages: PolledPages<Page>) {
  const { queryKey, interval, loadNewest, loadOlder, withNewestPage, withOlderPage } = pages;
  const queryClient = useQueryClient();
  const latest = useQuery({
    ...pollOptions,
    queryKey,
    queryFn: async ({ signal }) => {
      const newest = await firstAnswer(loadNewest, interval, signal);
      return withNewestPage(queryClient.getQueryData<Page>(queryKey), newest);
    },
    enabled: useIsOnScreen(),
    refetchInterval: interval,
  });
  const older = useMutation({
    mutationFn: loadOlder,
    onSuccess: (page, { older_cursor }) =>
      queryClient.setQueryData<Page>(queryKey, (shown) =>
        // Meanwhile a newest page may have taken the place of all that was shown.
        shown?.older_cursor === older_cursor ? withOlderPage(shown, page) : shown,
      ),
  });
  return { latest, older };
}

/** A request can hang for minutes on a connection that is gone, so another one follows on time. */
export function firstAnswer<Answer>(
  ask: () => Promise<Answer>,
  interval: number,
  signal: AbortSignal,
): Promise<Answer> {
  return new Promise<Answer>((resolve, reject) => {
    const askOnce = () => void ask().then(resolve, reject).finally(stop);
    const timer = setInterval(askOnce, interval);
    const stop = () => clearInterval(timer);
    signal.addEventListener('abort', stop);
    askOnce();
  });
}

type Identified = { id: string };

/** Pages can overlap, because their borders move with everything new. */
export function recordsNotIn<Entry extends Identified>(known: readonly Identified[], records: readonly Entry[]) {
  const knownIds = new Set(known.map(({ id }) => id));
  return records.filter(({ id }) => !knownIds.has(id));
}
