import { onlineManager, useIsMutating, useMutation, useMutationState, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useMemo, useRef } from 'react';
import { InvalidReplyError } from '@/core/checkedReply';
import { ApiError, TransportError, UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { usePartIsOpen } from './FoldedPart';
import { useTellLateFailure } from './LateFailures';
import { useScreenIsHere } from './ShownScreen';

/** The component that called `useWrite`, as a place on the screen. */
export type Place = {
  /** False once it has unmounted, or another page or tab covers its screen: nothing may open any more. */
  isHere: () => boolean;
};

/** What a press does: one write with all that belongs to it. */
export type Deed<Reply, Before = unknown> = {
  /** Runs before the request. If it fails, or its place has gone by then, nothing is sent. */
  before?: () => Promise<Before>;
  /** The request. */
  send: (before: Before, place: Place) => Promise<Reply>;
  /** The request is sent even if its place has gone during `before`, but never after a sign-out. */
  outlastsPlace?: boolean;
  /**
   * Runs when the response may have got lost, and looks for what only this write can have caused: a new id with the
   * same content, a revision that holds the change, the reply to the same request id. Null without such proof: an equal
   * status or "some new entry" is none.
   */
  proof?: (before: Before) => Promise<Reply | null | undefined>;
  /** A DELETE: a 404 counts as success, and it is retried like an idempotent request. */
  removes?: boolean;
  /**
   * The request is idempotent: it is retried once when the response got lost, unless its place has gone or the deadline
   * has run out.
   */
  isRepeatable?: boolean;
  /** Called right after the response, before the refetch has finished: the place to clear what was typed. */
  onDone?: (reply: Reply, place: Place) => void;
};

/** The result of the last deed; `at` is the time of its press and identifies it. */
export type Outcome<Input, Reply> = { at: number; input: Input } & (
  { isDone: true; reply: Reply; error?: undefined } | { isDone: false; reply?: undefined; error: unknown }
);

type WriteOptions = {
  /** A mutex: of all hooks with the same subject, one runs at a time. */
  subject?: string;
  /** For a press that doesn't change the service's data, such as a download: no refetch follows. */
  changesNothing?: boolean;
  /** No dialog tells of a failure after its place has gone. */
  failsQuietly?: boolean;
};

/**
 * A mutation, one at a time: a press does nothing while another deed of the same `subject` is pending. When it has
 * settled, all active queries are refetched.
 */
export function useWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before>,
  { subject, changesNothing = false, failsQuietly = changesNothing }: WriteOptions = {},
) {
  const queryClient = useQueryClient();
  const ownSubject = useId();
  const mutationKey = useMemo(() => [subject ?? ownSubject], [subject, ownSubject]);
  const place = usePlace();
  const partIsOpen = usePartIsOpen();
  const tellLateFailure = useTellLateFailure();
  const mutation = useMutation({
    mutationKey,
    meta: { isWrite: !changesNothing },
    mutationFn(started: { input: Input; deed: Deed<Reply, Before> }) {
      // A change of user clears the cache, which keeps every other pending mutation.
      const isKnown = () => queryClient.isMutating({ predicate: ({ state }) => state.variables === started }) > 0;
      return perform(started.deed, place, isKnown);
    },
  });
  const deeds = useMutationState({
    filters: { mutationKey },
    select: ({ state }) => ({ isPending: state.status === 'pending', at: state.submittedAt }),
  });
  const { data: reply, error, reset: forget, status, submittedAt: at, variables } = mutation;

  function outcome(): Outcome<Input, Reply> | null {
    if (!variables || error instanceof NobodyHereError) return null;
    if (status === 'success') return { at, input: variables.input, isDone: true, reply: reply as Reply };
    return status === 'error' ? { at, input: variables.input, isDone: false, error } : null;
  }

  return {
    /** Starts the deed, unless another one is pending. One that nobody has pressed fails `quietly`. */
    run(input: Input, { quietly = failsQuietly } = {}): void {
      // Between two quick taps nothing renders, but the mutation cache already knows of the first.
      if (queryClient.isMutating({ mutationKey }) > 0) return;
      mutation.mutateAsync({ input, deed: deedFor(input) }).catch((failure: unknown) => {
        const isSeen = place.isHere() && partIsOpen.current;
        if (quietly || isSeen || isGivenUp(failure)) return;
        tellLateFailure(mobileRequestErrorMessage(failure, ''));
      });
    },
    /** A deed of this subject is pending, in this component or another. */
    isBusy: deeds.some(({ isPending }) => isPending),
    /** When the last deed of this subject started, in this component or another. */
    lastDeedAt: Math.max(0, ...deeds.map((deed) => deed.at)),
    /** The input of this hook's own pending deed, for the button that shows a spinner. */
    running: status === 'pending' ? variables.input : undefined,
    outcome: outcome(),
    /** Resets the outcome. */
    forget,
  };
}

/** Whether a deed of this subject is pending, also one "on" another opening of its screen. */
export const useIsUnderway = (subject: string): boolean =>
  useIsMutating({ predicate: ({ options }) => `${String(options.mutationKey)} on `.startsWith(`${subject} on `) }) > 0;

/** The place has gone before anything was sent. */
class NobodyHereError extends Error {
  override readonly name = 'NobodyHereError';
}

export function usePlace(): Place {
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

async function perform<Reply, Before>(deed: Deed<Reply, Before>, place: Place, isKnown: () => boolean): Promise<Reply> {
  const before = (await knowingOffline(async () => deed.before?.()).finally(() => {
    if (deed.before && !deed.outlastsPlace && !place.isHere()) throw new NobodyHereError();
    // Somebody else may be signed in by now.
    if (deed.before && !isKnown()) throw new ApiError(401, 'Authentication required');
  })) as Before;
  const reply = await sendOnce(deed, before, place);
  deed.onDone?.(reply, place);
  return reply;
}

async function sendOnce<Reply, Before>(deed: Deed<Reply, Before>, before: Before, place: Place): Promise<Reply> {
  try {
    return await knowingOffline(() => deed.send(before, place));
  } catch (error) {
    if (deed.removes && isGone(error)) return undefined as Reply;
    if (isRefusal(error) || error instanceof NeverSentError) throw error;
    const arrived = await findProof(deed, before, place, error);
    if (arrived) return arrived.reply;
    throw leavesOpen(error) ? new UnknownOutcomeError(error) : error;
  }
}

/** There was no connection when the request started. */
class NeverSentError extends TransportError {}

/** The transport itself can't tell a missing connection from one that broke. */
async function knowingOffline<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const isOffline = !onlineManager.isOnline();
  return ask().catch((error: unknown) => {
    throw isOffline && error instanceof TransportError ? new NeverSentError('offline', error.requestId) : error;
  });
}

async function findProof<Reply, Before>(
  { isRepeatable, proof, removes, send }: Deed<Reply, Before>,
  before: Before,
  place: Place,
  failure: unknown,
): Promise<{ reply: Reply } | null> {
  // A retry could overwrite what has been saved since.
  const isTooLate = !place.isHere() || (failure instanceof TransportError && failure.kind === 'timeout');
  try {
    if ((removes || isRepeatable) && !isTooLate) return { reply: await send(before, place) };
    const reply = await proof?.(before);
    return reply === null || reply === undefined ? null : { reply };
  } catch (error) {
    return removes && isGone(error) ? { reply: undefined as Reply } : null;
  }
}

const isGone = (error: unknown) => error instanceof ApiError && error.status === 404;

const isGivenUp = (error: unknown) =>
  error instanceof NobodyHereError || (error instanceof TransportError && error.kind === 'aborted');

/** A 409 may have been caused by an earlier try of the same write. */
const isRefusal = (error: unknown) => error instanceof ApiError && error.status < 500 && error.status !== 409;

/** The error doesn't tell whether the service has processed the request. */
const leavesOpen = (error: unknown) =>
  error instanceof ApiError
    ? error.status === 502 || error.status === 504
    : error instanceof InvalidReplyError ||
      // HTML in place of JSON.
      (error instanceof Error && error.name === 'SyntaxError') ||
      (error instanceof TransportError && error.kind !== 'aborted');
