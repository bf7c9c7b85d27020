import { ApiError } from '@/core/errors/apiError';

/** For a record that may not exist yet: resolves with null on a 404, and rejects on any other failure. */
export async function optionalRead<T>(read: Promise<T>): Promise<T | null> {
  try {
    return await read;
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}
