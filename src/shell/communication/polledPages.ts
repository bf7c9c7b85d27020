import { type QueryKey, useMutation, useQueryClient } from '@tanstack/react-query';
import { useQuery } from '../queries/useQuery';
import { useIsOnScreen } from './useIsOnScreen';

type Paged = { older_cursor: string | null };

type PolledPages<Page extends Paged> = {
  queryKey: QueryKey;
  /** In milliseconds. */
  interval: number;
  loadNewest: () => Promise<Page>;
  loadOlder: (shown: Page) => Promise<Page>;
  withNewestPage: (shown: Page | undefined, newest: Page) => Page;
  withOlderPage: (shown: Page, older: Page) => Page;
};

/**
 * Failed polls aren't retried, because the next one follows soon. Polling goes on while the phone reports that it is
 * offline, because the report may be wrong.
 */
export const pollOptions = { networkMode: 'always', retry: false } as const;

/** A paginated history that is polled for new records while it is on screen. Older pages load on demand. */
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
        // Drops the older page if it no longer follows the pages on screen.
        shown?.older_cursor === older_cursor ? withOlderPage(shown, page) : shown,
      ),
  });
  return { latest, older };
}

/** On a lost connection, a request can hang for minutes. So another one is sent at each interval, until one settles. */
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

/** Returns the records that aren't in `known`. Pages can overlap, because each new record shifts their boundaries. */
export function recordsNotIn<Entry extends Identified>(known: readonly Identified[], records: readonly Entry[]) {
  const knownIds = new Set(known.map(({ id }) => id));
  return records.filter(({ id }) => !knownIds.has(id));
}
