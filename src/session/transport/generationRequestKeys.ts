import { createCorrelationId } from '@/core/errors/apiError';

export const IDEMPOTENCY_KEY_HEADER = 'Idempotency-Key';

const GENERATION_PATHS = ['/api/v1/workout-plans/generate', '/api/v1/nutrition/plans'];

const PROFILE_PATHS = /^\/api\/v1\/(profile(\/shared)?|nutrition\/(profile|safety|structured-exercise))$/;

/** Whether a request changes the profile. The next plan generation then needs a new idempotency key. */
export const savesProfile = (path: string, method: string) => method !== 'GET' && PROFILE_PATHS.test(path);

/** Reuses the idempotency key when the user retries a plan generation, so that no second plan is created. */
export function createGenerationRequestKeys(keyFactory: () => string = createCorrelationId) {
  const keys = new Map<string, { key: string; knownPlans?: string }>();

  return {
    headers(path: string, method: string, headers: Headers, knownPlans?: string): Headers {
      if (method !== 'POST' || !GENERATION_PATHS.includes(path) || headers.has(IDEMPOTENCY_KEY_HEADER)) return headers;
      const kept = keys.get(path);
      const key = kept && kept.knownPlans === knownPlans ? kept.key : keyFactory();
      keys.set(path, { key, knownPlans });
      const keyed = new Headers(headers);
      keyed.set(IDEMPOTENCY_KEY_HEADER, key);
      return keyed;
    },

    /** `key` is the idempotency key that the request was sent with, or null. */
    completed(path: string, status: number, key: string | null | undefined = keys.get(path)?.key) {
      const mayStillSucceed = status >= 500 || status === 408 || status === 429;
      if (!mayStillSucceed && key === keys.get(path)?.key) keys.delete(path);
    },

    clear() {
      keys.clear();
    },
  };
}
