import { ApiError } from '@/core/errors/apiError';

/** The service has said no. After any other failure it may have done its work, and only the answer got lost. */
export const isRefusal = (error: unknown): boolean => error instanceof ApiError && error.status < 500;

/** A deletion that finds nothing to delete has been done by an earlier try. */
export async function untilGone(deletion: Promise<unknown>): Promise<void> {
  try {
    await deletion;
  } catch (error) {
    if (!(error instanceof ApiError && error.status === 404)) throw error;
  }
}
