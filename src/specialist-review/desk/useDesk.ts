import { type QueryKey, replaceEqualDeep, useQueryClient } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { useQuery } from '@/shell/queries/useQuery';
import { type Write, useWrite } from '@/shell/queries/useWrite';
import { createTypedWork } from './typedWork';

/** What differs between the desks: how they load and claim their cases, and how they read the status of a case. */
export type DeskKind<Api, View extends string, Item, Case, Work> = {
  keys: { list: (view: View) => QueryKey; detail: (id: string) => QueryKey };
  /** The queue of waiting cases, and the queue of the cases that the specialist has claimed. */
  queues: { waiting: View; own: View };
  list: (api: Api, view: View) => Promise<Item[]>;
  /** Resolves to the case, if the service responds with it. */
  claim: (api: Api, item: Item) => Promise<Case | undefined>;
  /** `known` is the case as loaded last, which may be newer than the queue's `item`. */
  read: (api: Api, item: Item, known?: Case) => Promise<Case>;
  idOf: (item: Item) => string;
  /** Whether the specialist claims the case by opening it. */
  isFree: (item: Item, view: View) => boolean;
  /** Only called for cases in the specialist's own queue. */
  isUnderReview: (item: Item) => boolean;
  revisionOf: (shown: Case) => number;
  /** Whether the case is still as the specialist has seen it. */
  isSame: (seen: Case, now: Case) => boolean;
  nothingTyped: Work;
  messageOf: (failure: unknown) => string;
  /** The message when nothing was sent because the case has changed. */
  movedOn: string;
};

export type DeskWrite<Reply = unknown, Before = unknown> = Write<Reply, Before> & {
  /** Identifies the pressed button, which shows a spinner while the write is pending. */
  button: string;
  /** Identifies the `DeskOutcome` beside the button, which shows the outcome. */
  noticeId: string;
  done?: string;
  /** If the button disappears after a success, the `DeskOutcome` with this id shows the success. */
  doneNoticeId?: string;
};

/** The outcome of the last press. */
export type DeskNotice = { at: number; noticeId: string; kind: 'danger' | 'success'; text: string };

/** The case has changed since the specialist loaded it, so nothing was sent. */
class StaleCaseError extends ApiError {
  constructor() {
    super(409, 'The case has moved on');
  }
}

/** The state of a specialist's desk: its queues, the open case with its typed input, and its writes, one at a time. */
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
  const { run: send, isBusy, running, outcome, reset } = useWrite((write: DeskWrite) => write);

  const id = item && idOf(item);
  const known = (caseId: string) => queryClient.getQueryData<Case>(keys.detail(caseId));
  const queue = useQuery({ queryKey: keys.list(view), queryFn: () => kind.list(api, view) });
  const detail = useQuery({
    queryKey: keys.detail(id ?? 'selected'),
    queryFn: () => kind.read(api, item!, known(id!)),
    enabled: id !== null,
    // Keeps the cached case if this response is older: a write may have returned a newer one meanwhile.
    structuralSharing: (kept, next) =>
      kept && revisionOf(next as Case) < revisionOf(kept as Case) ? kept : replaceEqualDeep(kept, next),
  });
  const shown = id === null ? undefined : detail.data;

  function clearNotice() {
    setSaid(null);
    reset();
  }

  function close() {
    setItem(null);
    // The closed case can't show a failure. An empty `noticeId` shows it at the top of the desk.
    const failed = failure();
    setSaid(failed && { ...failed, noticeId: '' });
  }

  const say = (noticeId: string, kind: DeskNotice['kind'], text: string) =>
    setSaid({ at: Date.now(), noticeId, kind, text });

  function run<Reply, Before>(write: DeskWrite<Reply, Before>) {
    setSaid(null);
    send({
      outlastsCaller: true,
      ...(write as DeskWrite),
      onDone(reply, caller) {
        write.onDone?.(reply as Reply, caller);
        // Shows the success right after the response, without waiting for the refetch.
        if (write.done) say(write.doneNoticeId ?? write.noticeId, 'success', write.done);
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
    const text = error instanceof StaleCaseError ? kind.movedOn : kind.messageOf(error);
    return { at, noticeId: input.noticeId, kind: 'danger', text };
  }

  return {
    view,
    queue,
    detail,
    /** The open case's entry in the queue. */
    item,
    id,
    /** The open case, once it has loaded. */
    shown,
    /** For `useTyped`. */
    typed,
    /** What is typed about the open case at this moment. For event handlers; components use `useTyped`. */
    work: () => typed.of(id ?? ''),
    isOffline,
    isBusy,
    notice: said ?? failure(),
    isWorking: (button: string) => running?.button === button,
    run,
    /** Shows what is wrong with the input; nothing is sent. */
    refuse: (noticeId: string, text: string) => say(noticeId, 'danger', text),
    clearNotice,
    changeTyped,
    /** Clears the fields that have been sent, except those that were edited since. */
    clear: (sent: Partial<Work>) =>
      changeTyped((latest) => {
        const fields = (Object.keys(sent) as (keyof Work)[]).filter((field) => latest[field] === sent[field]);
        return Object.fromEntries(fields.map((field) => [field, nothingTyped[field]])) as Partial<Work>;
      }),
    /** Updates the cached case with the response to a write. */
    keep: (next: Case) => id !== null && queryClient.setQueryData(keys.detail(id), next),
    /** Runs before a write: refetches the case, and throws if it is no longer what the specialist has seen. */
    async revalidateSelected(seen: Case): Promise<Case> {
      const now = await kind.read(api, item!, seen);
      if (kind.isSame(seen, now)) return now;
      queryClient.setQueryData(keys.detail(id!), now);
      throw new StaleCaseError();
    },
    open(next: Item) {
      const nextId = idOf(next);
      const isFree = kind.isFree(next, view);
      run({
        button: nextId,
        noticeId: nextId,
        before: async () => (isFree ? undefined : kind.read(api, next)),
        outlastsCaller: false,
        send: async (found) => ({ found: isFree ? await kind.claim(api, next) : found }),
        // Called after a lost response: the claim has succeeded if the case is now in the specialist's own queue.
        async proof() {
          const own = await kind.list(api, queues.own);
          return own.some((held) => idOf(held) === nextId && kind.isUnderReview(held)) ? { found: undefined } : null;
        },
        onDone({ found }, caller) {
          if (found) queryClient.setQueryData(keys.detail(nextId), found);
          // The cached case may contain an old plan, so it has to load again.
          else queryClient.removeQueries({ queryKey: keys.detail(nextId), exact: true });
          if (isFree) setView(queues.own);
          if (caller.isHere()) setItem(next);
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
