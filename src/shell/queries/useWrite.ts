import { onlineManager, useIsMutating, useMutation, useMutationState, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useMemo, useRef } from 'react';
import { InvalidReplyError } from '@/core/checkedReply';
import { ApiError, TransportError, UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { useExpandedRef } from './Collapsible';
import { useReportLateFailure } from './LateFailures';
import { useScreenIsHere } from './ShownScreen';

/** The component that called `useWrite`. */
export type Caller = {
  /** False once the caller has unmounted, or another page or tab covers its screen: don't open anything then. */
  isHere: () => boolean;
};

/** One write: the request, with all that comes before and after it. */
export type Write<Reply, Before = unknown> = {
  /** Runs before the request. If it fails, nothing is sent. */
  before?: () => Promise<Before>;
  send: (before: Before, caller: Caller) => Promise<Reply>;
  /** Sends the request even if the user has left the page during `before`. */
  outlastsCaller?: boolean;
  /**
   * Called after a lost response, a server error or a 409, to find out whether the write has succeeded. Returns the
   * write's result, or null if there is none; an older record with the same content doesn't count.
   */
  proof?: (before: Before) => Promise<Reply | null | undefined>;
  /** For a DELETE: the request is retried as with `isRepeatable`, and a 404 counts as success. */
  removes?: boolean;
  /** Only for idempotent requests: the request may be sent once more after a lost response, a server error or a 409. */
  isRepeatable?: boolean;
  /** Called right after the response, before the refetch: the moment to clear the typed text. */
  onDone?: (reply: Reply, caller: Caller) => void;
};

/** The result of the last write. `at` is the time when it started, and identifies it. */
export type WriteOutcome<Input, Reply> = { at: number; input: Input } & (
  { isDone: true; reply: Reply; error?: undefined } | { isDone: false; reply?: undefined; error: unknown }
);

type WriteOptions = {
  /** A mutex: only one write at a time across all hooks with the same subject. */
  subject?: string;
  /** The route's key. If it is set, writes from an earlier visit to the page don't block new ones. */
  opening?: string;
  /** For an action that doesn't change the service's data, such as a download. */
  changesNothing?: boolean;
  /** Opens no dialog if the write fails after the caller has gone. */
  failsQuietly?: boolean;
};

/**
 * Runs one write at a time: `run` does nothing while another write of the same `subject` is pending. After each write,
 * `refetchActiveQueries` runs; with `changesNothing`, only after a 404 or 409.
 */
export function useWrite<Input = void, Reply = unknown, Before = unknown>(
  writeFor: (input: Input) => Write<Reply, Before>,
  { subject, opening, changesNothing = false, failsQuietly = changesNothing }: WriteOptions = {},
) {
  const queryClient = useQueryClient();
  const ownSubject = useId();
  const mutationKey = useMemo(
    () => [subject ?? ownSubject, ...(opening === undefined ? [] : [opening])],
    [subject, ownSubject, opening],
  );
  const caller = useCaller();
  const isExpanded = useExpandedRef();
  const reportLateFailure = useReportLateFailure();
  const mutation = useMutation({
    mutationKey,
    meta: { isWrite: !changesNothing },
    mutationFn(started: { input: Input; write: Write<Reply, Before> }) {
      // False after a sign-out, which removes even pending mutations from the cache.
      const isKnown = () => queryClient.isMutating({ predicate: ({ state }) => state.variables === started }) > 0;
      return perform(started.write, caller, isKnown);
    },
  });
  const writes = useMutationState({
    filters: { mutationKey },
    select: ({ state }) => ({ isPending: state.status === 'pending', at: state.submittedAt }),
  });
  const { data: reply, error, reset, status, submittedAt: at, variables } = mutation;

  function outcome(): WriteOutcome<Input, Reply> | null {
    if (!variables || error instanceof CallerGoneError) return null;
    if (status === 'success') return { at, input: variables.input, isDone: true, reply: reply as Reply };
    return status === 'error' ? { at, input: variables.input, isDone: false, error } : null;
  }

  return {
    /** Starts a write, unless another one is pending. Pass `quietly` for a write that the user didn't start. */
    run(input: Input, { quietly = failsQuietly } = {}): void {
      // React may not re-render between two quick taps, but the mutation cache already knows of the first.
      if (queryClient.isMutating({ mutationKey }) > 0) return;
      mutation.mutateAsync({ input, write: writeFor(input) }).catch((failure: unknown) => {
        const isSeen = caller.isHere() && isExpanded.current;
        if (quietly || isSeen || isCancelled(failure)) return;
        reportLateFailure(mobileRequestErrorMessage(failure, ''));
      });
    },
    /** Whether a write of this subject is pending, in this component or another. */
    isBusy: writes.some(({ isPending }) => isPending),
    /** When the last write of this subject started, in this component or another. */
    lastWriteAt: Math.max(0, ...writes.map((write) => write.at)),
    /** The input of this hook's own pending write, for the button that shows a spinner. */
    running: status === 'pending' ? variables.input : undefined,
    outcome: outcome(),
    reset,
  };
}

/** Whether a write of this subject is pending anywhere in the app. */
export const useIsWritePending = (subject: string): boolean => useIsMutating({ mutationKey: [subject] }) > 0;

/** The caller was gone before the request could be sent. */
class CallerGoneError extends Error {
  override readonly name = 'CallerGoneError';
}

export function useCaller(): Caller {
  const screenIsHere = useScreenIsHere();
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);
  return useMemo(() => ({ isHere: () => isThere.current && screenIsHere.current }), [screenIsHere]);
}

async function perform<Reply, Before>(
  write: Write<Reply, Before>,
  caller: Caller,
  isKnown: () => boolean,
): Promise<Reply> {
  const before = (await knowingOffline(async () => write.before?.()).finally(() => {
    if (write.before && !write.outlastsCaller && !caller.isHere()) throw new CallerGoneError();
    // The user has signed out during `before`, and another one may be signed in.
    if (write.before && !isKnown()) throw new ApiError(401, 'Authentication required');
  })) as Before;
  const reply = await sendOnce(write, before, caller);
  write.onDone?.(reply, caller);
  return reply;
}

async function sendOnce<Reply, Before>(write: Write<Reply, Before>, before: Before, caller: Caller): Promise<Reply> {
  try {
    return await knowingOffline(() => write.send(before, caller));
  } catch (error) {
    if (write.removes && isGone(error)) return undefined as Reply;
    if (isRefusal(error) || error instanceof NeverSentError) throw error;
    const arrived = await findProof(write, before, caller, error);
    if (arrived) return arrived.reply;
    throw leavesOpen(error) ? new UnknownOutcomeError(error) : error;
  }
}

/** The phone was offline when the request started. */
class NeverSentError extends TransportError {}

/** Distinguishes a request that was never sent from one whose response was lost. */
async function knowingOffline<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const isOffline = !onlineManager.isOnline();
  return ask().catch((error: unknown) => {
    throw isOffline && error instanceof TransportError ? new NeverSentError('offline', error.requestId) : error;
  });
}

async function findProof<Reply, Before>(
  { isRepeatable, proof, removes, send }: Write<Reply, Before>,
  before: Before,
  caller: Caller,
  failure: unknown,
): Promise<{ reply: Reply } | null> {
  // After a timeout, or once the caller has gone, a retry could overwrite newer changes.
  const isTooLate = !caller.isHere() || (failure instanceof TransportError && failure.kind === 'timeout');
  try {
    if ((removes || isRepeatable) && !isTooLate) return { reply: await send(before, caller) };
    const reply = await proof?.(before);
    return reply === null || reply === undefined ? null : { reply };
  } catch (error) {
    return removes && isGone(error) ? { reply: undefined as Reply } : null;
  }
}

const isGone = (error: unknown) => error instanceof ApiError && error.status === 404;

const isCancelled = (error: unknown) =>
  error instanceof CallerGoneError || (error instanceof TransportError && error.kind === 'aborted');

/** Whether the service has rejected the write. A 409 doesn't count: an earlier attempt may have succeeded. */
const isRefusal = (error: unknown) => error instanceof ApiError && error.status < 500 && error.status !== 409;

/** After these errors, it is unknown whether the write has succeeded. */
const leavesOpen = (error: unknown) =>
  error instanceof ApiError
    ? error.status === 502 || error.status === 504
    : error instanceof InvalidReplyError ||
      // The response wasn't valid JSON, for example an HTML page.
      (error instanceof Error && error.name === 'SyntaxError') ||
      (error instanceof TransportError && error.kind !== 'aborted');
