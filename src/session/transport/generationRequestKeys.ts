import { createCorrelationId } from '@/core/errors/apiError';

export const IDEMPOTENCY_KEY_HEADER = 'Idempotency-Key';

const GENERATION_PATHS = ['/api/v1/workout-plans/generate', '/api/v1/nutrition/plans'];

/** Keeps one key for each plan generation until the service has settled it, so that a retry never makes a second plan. */
export function createGenerationRequestKeys(keyFactory: () => string = createCorrelationId) {
  const keys = new Map<string, string>();

  return {
    headers(path: string, method: string, headers: Headers): Headers {
      if (method !== 'POST' || !GENERATION_PATHS.includes(path) || headers.has(IDEMPOTENCY_KEY_HEADER)) return headers;
      const key = keys.get(path) ?? keyFactory();
      keys.set(path, key);
      const keyed = new Headers(headers);
      keyed.set(IDEMPOTENCY_KEY_HEADER, key);
      return keyed;
    },

    /** `key` is the one that the request carried, null when it carried none. */
    completed(path: string, status: number, key: string | null | undefined = keys.get(path)) {
      const mayStillSucceed = status >= 500 || status === 408 || status === 429;
      if (!mayStillSucceed && key === keys.get(path)) keys.delete(path);
    },

    clear() {
      keys.clear();
    },
  };
}
