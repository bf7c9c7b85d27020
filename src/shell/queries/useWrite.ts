import { onlineManager, useMutation, useMutationState, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useMemo, useRef } from 'react';
import { InvalidReplyError } from '@/core/checkedReply';
import { ApiError, TransportError, UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';
import { useTellLateFailure } from './LateFailures';
import { useScreenIsHere } from './ShownScreen';

/** Where a deed was begun: the part of a screen whose hook it is. */
export type Place = {
  /** False after Back and on another tab: nothing opens any more. */
  isHere: () => boolean;
};

/** What a press does. */
export type Deed<Reply, Before = unknown> = {
  /** What has to be known first. When this fails, nothing was sent; after Back nothing will be. */
  before?: () => Promise<Before>;
  send: (before: Before, place: Place) => Promise<Reply>;
  /** Whoever presses and leaves at once wants it done all the same: it is sent also when `before` took longer than that. */
  outlastsPlace?: boolean;
  /**
   * Looks for what only this write can have brought about, when its answer may have got lost: a new id with the same
   * content, a revision that holds the change, the reply to the same request id. Null without such proof: an equal status
   * or "some new entry" is none.
   */
  proof?: (before: Before) => Promise<Reply | null | undefined>;
  /** What it removes may be gone already, and is asked for once more when only the answer got lost. */
  removes?: boolean;
  /**
   * To do it twice is the same as once, so that it is sent once more when only the answer got lost: as a removal is, while
   * its place is there and no deadline has run out.
   */
  isRepeatable?: boolean;
  /** Comes at once, while the screen is still being brought up to date: the place to clear what was typed. */
  onDone?: (reply: Reply, place: Place) => void;
};

/** How the last deed has ended; `at` tells two of them apart. */
export type Outcome<Input, Reply> = { at: number; input: Input } & (
  { isDone: true; reply: Reply; error?: undefined } | { isDone: false; reply?: undefined; error: unknown }
);

type WriteOptions = {
  /** What may not happen at the same time has one subject. */
  subject?: string;
  /** For a press that leaves the service as it is, such as a download: nothing on screen grows old by it. */
  changesNothing?: boolean;
  /** Whoever has gone on by then needs no word of its failure. */
  failsQuietly?: boolean;
};

/**
 * Writes to the service, one thing at a time: a press while another deed of the same `subject` is under way does nothing.
 * Afterwards everything on screen is asked for again.
 */
export function useWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before>,
  { subject, changesNothing = false, failsQuietly = changesNothing }: WriteOptions = {},
) {
  const queryClient = useQueryClient();
  const ownSubject = useId();
  const mutationKey = useMemo(() => [subject ?? ownSubject], [subject, ownSubject]);
  const place = usePlace();
  const tellLateFailure = useTellLateFailure();
  const mutation = useMutation({
    mutationKey,
    meta: { isWrite: !changesNothing },
    mutationFn: ({ deed }: { input: Input; deed: Deed<Reply, Before> }) => perform(deed, place),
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
    /** Takes the deed up, unless another one is under way. */
    run(input: Input): void {
      // The cache knows of a press before anything has been drawn.
      if (queryClient.isMutating({ mutationKey }) > 0) return;
      mutation.mutateAsync({ input, deed: deedFor(input) }).catch((failure: unknown) => {
        if (failsQuietly || place.isHere() || isGivenUp(failure)) return;
        tellLateFailure(mobileRequestErrorMessage(failure, ''));
      });
    },
    /** Something of this subject is under way, here or in another part of the screen. */
    isBusy: deeds.some(({ isPending }) => isPending),
    /** When the last deed of this subject was begun, here or there. */
    lastDeedAt: Math.max(0, ...deeds.map((deed) => deed.at)),
    /** What this hook is at, for the button that shows it. */
    running: status === 'pending' ? variables.input : undefined,
    outcome: outcome(),
    /** Takes the outcome off the screen. */
    forget,
  };
}

/** Nobody waits for the deed any more, so that it ends before anything is sent. `before` may throw it too. */
export class NobodyHereError extends Error {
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

async function perform<Reply, Before>(deed: Deed<Reply, Before>, place: Place): Promise<Reply> {
  const before = (await knowingOffline(async () => deed.before?.()).finally(() => {
    if (deed.before && !deed.outlastsPlace && !place.isHere()) throw new NobodyHereError();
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

/** There was no connection to begin with. */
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
  // By then the write may be older than what the service has.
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

/** A conflict is none for sure: an earlier try of the same write may have brought it about. */
const isRefusal = (error: unknown) => error instanceof ApiError && error.status < 500 && error.status !== 409;

/** Nothing in the failure tells whether the service has done its work. */
const leavesOpen = (error: unknown) =>
  error instanceof ApiError
    ? error.status === 502 || error.status === 504
    : error instanceof InvalidReplyError ||
      // A page in place of the reply.
      (error instanceof Error && error.name === 'SyntaxError') ||
      (error instanceof TransportError && error.kind !== 'aborted');
