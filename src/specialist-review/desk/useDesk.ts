import { type QueryKey, replaceEqualDeep, useQueryClient } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { useQuery } from '@/shell/queries/useQuery';
import { type Deed, useWrite } from '@/shell/queries/useWrite';
import { createTypedWork } from './typedWork';

/** What a specialist's desk brings of its own: how it reaches its cases and tells how they stand. */
export type DeskKind<Api, View extends string, Item, Case, Work> = {
  keys: { list: (view: View) => QueryKey; detail: (id: string) => QueryKey };
  /** The queue of those who wait, and that of the specialist's own cases. */
  queues: { waiting: View; own: View };
  list: (api: Api, view: View) => Promise<Item[]>;
  /** Yields the case, where the service answers with it. */
  claim: (api: Api, item: Item) => Promise<Case | undefined>;
  /** `known` is what the open case has become since it stood in the queue as `item`. */
  read: (api: Api, item: Item, known?: Case) => Promise<Case>;
  idOf: (item: Item) => string;
  /** Whether opening a case takes it on. */
  isFree: (item: Item, view: View) => boolean;
  /** For a case in the specialist's own queue. */
  isUnderReview: (item: Item) => boolean;
  revisionOf: (shown: Case) => number;
  /** Whether what the specialist has seen is still what the service has. */
  isSame: (seen: Case, now: Case) => boolean;
  nothingTyped: Work;
  messageOf: (failure: unknown) => string;
  /** Said when nothing is done because the case has moved on. */
  movedOn: string;
};

export type DeskDeed<Reply = unknown, Before = unknown> = Deed<Reply, Before> & {
  /** What was pressed; it shows that the deed is under way. */
  button: string;
  /** Beside it: what came of the deed is said there. */
  place: string;
  done?: string;
  /** Where "done" is said, when the place goes with the deed. */
  donePlace?: string;
};

/** What the last press came to. */
export type DeskNotice = { at: number; place: string; kind: 'danger' | 'success'; text: string };

/** The case is no longer what the specialist has before them, so that nothing was sent. */
class MovedOnError extends ApiError {
  constructor() {
    super(409, 'The case has moved on');
  }
}

/** A specialist's queues, the open case with what is typed about it, and what is done with it, one thing at a time. */
export function useDesk<Api, View extends string, Item, Case, Work extends object>(
  kind: DeskKind<Api, View, Item, Case, Work>,
  api: Api,
) {
  const { keys, queues, idOf, revisionOf, nothingTyped } = kind;
  const queryClient = useQueryClient();
  const isOffline = useConnectivityStatus() === 'offline';
  const [view, setView] = useState(queues.waiting);
  const [item, setItem] = useState<Item | null>(null);
  const [typed] = useState(() => createTypedWork(nothingTyped));
  const [said, setSaid] = useState<DeskNotice | null>(null);
  const { run: send, isBusy, running, outcome, forget } = useWrite((deed: DeskDeed) => deed);

  const id = item && idOf(item);
  const known = (caseId: string) => queryClient.getQueryData<Case>(keys.detail(caseId));
  const queue = useQuery({ queryKey: keys.list(view), queryFn: () => kind.list(api, view) });
  const detail = useQuery({
    queryKey: keys.detail(id ?? 'selected'),
    queryFn: () => kind.read(api, item!, known(id!)),
    enabled: id !== null,
    // An answer that was long under way may be older than what a write has brought since.
    structuralSharing: (kept, next) =>
      kept && revisionOf(next as Case) < revisionOf(kept as Case) ? kept : replaceEqualDeep(kept, next),
  });
  const shown = id === null ? undefined : detail.data;

  function forgetNotice() {
    setSaid(null);
    forget();
  }

  function close() {
    setItem(null);
    // A failure loses its place with the case, and stands above all.
    const failed = failure();
    setSaid(failed && { ...failed, place: '' });
  }

  const say = (place: string, kind: DeskNotice['kind'], text: string) => setSaid({ at: Date.now(), place, kind, text });

  function run<Reply, Before>(deed: DeskDeed<Reply, Before>) {
    setSaid(null);
    send({
      outlastsPlace: true,
      ...(deed as DeskDeed),
      onDone(reply, place) {
        deed.onDone?.(reply as Reply, place);
        // At once: the button may have gone with the case, and the rest of the screen takes its time to follow.
        if (deed.done) say(deed.donePlace ?? deed.place, 'success', deed.done);
      },
    });
  }

  const changeTyped = useCallback(
    (change: (latest: Work) => Partial<Work>) => id !== null && typed.set(id, change),
    [id, typed],
  );

  function failure(): DeskNotice | null {
    if (!outcome || outcome.isDone) return null;
    const { at, input, error } = outcome;
    const text = error instanceof MovedOnError ? kind.movedOn : kind.messageOf(error);
    return { at, place: input.place, kind: 'danger', text };
  }

  return {
    view,
    queue,
    detail,
    /** The open case as it stood in the queue. */
    item,
    id,
    /** The open case, as soon as it has come. */
    shown,
    /** For `useTyped`. */
    typed,
    /** What is typed about the open case, at the moment of a press. */
    work: () => typed.of(id ?? ''),
    isOffline,
    isBusy,
    notice: said ?? failure(),
    isWorking: (button: string) => running?.button === button,
    run,
    /** Says what is wrong with what was typed; nothing is sent. */
    refuse: (place: string, text: string) => say(place, 'danger', text),
    forget: forgetNotice,
    changeTyped,
    /** Takes off the desk what has been sent. What was typed since then stays. */
    clear: (sent: Partial<Work>) =>
      changeTyped((latest) => {
        const fields = (Object.keys(sent) as (keyof Work)[]).filter((field) => latest[field] === sent[field]);
        return Object.fromEntries(fields.map((field) => [field, nothingTyped[field]])) as Partial<Work>;
      }),
    /** Shows the case as a write has left it. */
    keep: (next: Case) => id !== null && queryClient.setQueryData(keys.detail(id), next),
    /** For the moment before a write: the case as the service has it, if that is still what the specialist has seen. */
    async unmoved(seen: Case): Promise<Case> {
      const now = await kind.read(api, item!, seen);
      if (kind.isSame(seen, now)) return now;
      queryClient.setQueryData(keys.detail(id!), now);
      throw new MovedOnError();
    },
    open(next: Item) {
      const nextId = idOf(next);
      const isFree = kind.isFree(next, view);
      run({
        button: nextId,
        place: nextId,
        before: async () => (isFree ? undefined : kind.read(api, next)),
        outlastsPlace: false,
        send: async (found) => ({ found: isFree ? await kind.claim(api, next) : found }),
        // The case itself doesn't tell who has it.
        async proof() {
          const own = await kind.list(api, queues.own);
          return own.some((held) => idOf(held) === nextId && kind.isUnderReview(held)) ? { found: undefined } : null;
        },
        onDone({ found }, place) {
          if (found) queryClient.setQueryData(keys.detail(nextId), found);
          // What was read of it before may be a plan that another has replaced.
          else queryClient.removeQueries({ queryKey: keys.detail(nextId), exact: true });
          if (isFree) setView(queues.own);
          if (place.isHere()) setItem(next);
        },
      });
    },
    close,
    showQueue(next: View) {
      setView(next);
      close();
    },
  };
}
