import { ApiError } from '@/core/errors/apiError';

/** A record that may not exist yet: the service's 404 is null, every other failure stays one. */
export async function optionalRead<T>(read: Promise<T>): Promise<T | null> {
  try {
    return await read;
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}
