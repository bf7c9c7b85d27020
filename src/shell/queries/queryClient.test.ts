/*
 * Checks the query client's retry rules, its cache lifetime for plans and the query keys by
 * calling the functions directly, without rendering or a network.
 */
import { hashKey } from '@tanstack/react-query';
import { ApiError, TransportError } from '@/core/errors/apiError';
import { getPersistedCachePolicy } from './persistedPolicies';
import { createMobileQueryClient, mobileRetryDelay, shouldRetryMobileQuery } from './queryClient';
import { nutritionKeys, profileKeys, workoutKeys } from './queryKeys';

// The 404 is marked `retryable: true` and still expects no retry, because for an `ApiError` the
// status alone decides.
test.each([
  { failure: 'a 503', error: new ApiError(503, 'Down'), retries: 2 },
  { failure: 'a 429', error: new ApiError(429, 'Slow down'), retries: 2 },
  { failure: 'a 404', error: new ApiError(404, 'Missing', null, null, { retryable: true }), retries: 0 },
  { failure: 'a timeout', error: new TransportError('timeout'), retries: 2 },
  { failure: 'an invalid response', error: new Error('Invalid response'), retries: 2 },
])('a read is retried $retries times after $failure, and never offline', ({ error, retries }) => {
  // The argument is the number of failures before this one, so 0 and 1 may allow a retry and 2
  // never does. Passing `true` keeps the result independent of `onlineManager`.
  const answers = [0, 1, 2].map((failureCount) => shouldRetryMobileQuery(failureCount, error, true));
  expect(answers.filter(Boolean)).toHaveLength(retries);
  expect(answers[2]).toBe(false);
  expect(shouldRetryMobileQuery(0, error, false)).toBe(false);
});

test('the retry delay doubles with each failure, up to 30 seconds', () => {
  // After five earlier failures the formula gives 1000 * 2 ** 5 = 32,000, which is capped at
  // 30,000.
  expect([0, 1, 5].map(mobileRetryDelay)).toEqual([1000, 2000, 30_000]);
});

test('plans are persisted and never garbage-collected, and the latest bundle is not persisted', () => {
  const { gcTime } = createMobileQueryClient().defaultQueryOptions({ queryKey: workoutKeys.plan('active') });
  expect(gcTime).toBe(Infinity);
  expect(getPersistedCachePolicy(nutritionKeys.plan('latest'))).toBeDefined();
  expect(getPersistedCachePolicy(nutritionKeys.latestBundle())).toBeUndefined();
});

test('different records have different query keys, and the same food search has one key', () => {
  expect(hashKey(profileKeys.shared())).not.toBe(hashKey(profileKeys.current()));
  const search = { query: 'نان', page: 1, pageSize: 20 };
  // `scope` repeats the default and `isTyping` isn't part of the key, so neither may lead to a
  // second cache entry.
  const typedSearch = { ...search, scope: 'member', isTyping: true };
  expect(hashKey(nutritionKeys.foodCatalogue(typedSearch))).toBe(hashKey(nutritionKeys.foodCatalogue(search)));
});
