import { ApiError } from './apiError';

/** The service has said no. After any other failure it may have done its work, and only the answer got lost. */
export const isRefusal = (error: unknown): boolean => error instanceof ApiError && error.status < 500;

/**
 * Writes; where only the answer got lost, `read` tells whether the service has done it, and nothing has failed. After a
 * conflict too: an earlier try may have brought it about.
 */
export async function writeOnce<Reply, Now>(
  write: () => Promise<Reply>,
  read: () => Promise<Now>,
  hasArrived: (now: Now) => boolean,
): Promise<Reply | Now> {
  try {
    return await write();
  } catch (error) {
    if (isRefusal(error) && (error as ApiError).status !== 409) throw error;
    const now = await read().catch(() => {
      throw error;
    });
    if (!hasArrived(now)) throw error;
    return now;
  }
}

/** A deletion that finds nothing to delete has been done by an earlier try. */
export async function untilGone(deletion: Promise<unknown>): Promise<void> {
  try {
    await deletion;
  } catch (error) {
    if (!(error instanceof ApiError && error.status === 404)) throw error;
  }
}
