/*
 * Decides which queries are stored on the device: a query qualifies if its key starts with a
 * policy's prefix.
 */
import { type QueryKey } from '@tanstack/react-query';

const ONE_DAY = 24 * 60 * 60 * 1000;

export type PersistedCachePolicy = { name: string; queryKeyPrefix: readonly string[]; maxAgeMilliseconds: number };

/** The queries that are persisted on the device. */
export const persistedCachePolicies: readonly PersistedCachePolicy[] = [
  { name: 'workout-plans', queryKeyPrefix: ['workouts', 'plan'], maxAgeMilliseconds: ONE_DAY },
  { name: 'nutrition-plans', queryKeyPrefix: ['nutrition', 'plan'], maxAgeMilliseconds: ONE_DAY },
];

export function getPersistedCachePolicy(
  queryKey: QueryKey,
  policies: readonly PersistedCachePolicy[] = persistedCachePolicies,
) {
  // Compares whole elements from the left: `['workouts', 'plan', 'active']` matches, but
  // `['workouts', 'plans']` doesn't. The first match wins, and an empty prefix would match every
  // key.
  return policies.find(({ queryKeyPrefix }) => queryKeyPrefix.every((element, index) => queryKey[index] === element));
}
