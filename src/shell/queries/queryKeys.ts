/**
 * Builds the TanStack Query keys under which the app's server data is cached. Each key is an array
 * that runs from the feature family to the specific record, and a filter with a shorter key
 * matches the longer keys that begin with it. `standardKeys` supplies the shapes that several
 * families share, and the families spread it and add their own. Two calls with equal arguments
 * give keys with the same hash, so they share one cache entry. Persistence depends on the segments
 * too: `persistedPolicies.ts` repeats the prefixes of both `plan` keys as plain strings, so a
 * renamed segment must change there as well.
 */
function standardKeys<F extends string>(family: F) {
  return {
    all: [family] as const,
    lists: () => [family, 'list'] as const,
    list: <T>(filters: T) => [family, 'list', filters] as const,
    details: () => [family, 'detail'] as const,
    detail: (id: string) => [family, 'detail', id] as const,
  };
}

export const authKeys = {
  all: ['auth'] as const,
  session: () => ['auth', 'session'] as const,
};

export const profileKeys = {
  ...standardKeys('profile'),
  /** The training profile. */
  current: () => ['profile', 'current'] as const,
  // Must differ from `current`: with the same key, the two records would overwrite each other in
  // the cache.
  shared: () => ['profile', 'shared'] as const,
  status: () => ['profile', 'status'] as const,
  measurements: () => ['profile', 'measurements'] as const,
};

export const exerciseKeys = {
  ...standardKeys('exercises'),
  categories: () => ['exercises', 'categories'] as const,
};

export const workoutKeys = {
  ...standardKeys('workouts'),
  // Not a prefix of `plan(id)`, because segments are compared whole: invalidating `plans()` leaves
  // the single plans alone, and the list isn't persisted.
  plans: () => ['workouts', 'plans'] as const,
  /** `id` is a plan id, "active", "pending" or "selected". These queries are persisted on the device. */
  plan: (id: string) => ['workouts', 'plan', id] as const,
  currentCycle: () => ['workouts', 'current-cycle'] as const,
  currentReview: () => ['workouts', 'review', 'current'] as const,
  weeklyCheckIn: (cycleId: string) => ['workouts', 'weekly-check-in', cycleId] as const,
  completionFeedback: (cycleId: string) => ['workouts', 'completion-feedback', cycleId] as const,
  cycle: (id: string) => ['workouts', 'cycle', id] as const,
};

/**
 * An object with extra fields can be passed from a variable, so `foodCatalogue` picks the fields
 * that count.
 */
type FoodCatalogueSearch = {
  category?: string;
  page?: number;
  pageSize?: number;
  query?: string;
  scope?: string;
};

export const nutritionKeys = {
  ...standardKeys('nutrition'),
  plans: () => ['nutrition', 'plans'] as const,
  /** `id` is a plan id, "active", "latest" or "selected". These queries are persisted on the device. */
  plan: (id: string) => ['nutrition', 'plan', id] as const,
  shoppingList: (planId: string) => ['nutrition', 'shopping-list', planId] as const,
  // The segment is `plan-bundle` and not `plan`, which keeps the bundle out of the persisted
  // queries.
  latestBundle: () => ['nutrition', 'plan-bundle', 'latest'] as const,
  mealFeedback: (planId: string) => ['nutrition', 'meal-feedback', planId] as const,
  profile: () => ['nutrition', 'profile'] as const,
  catalogueOptions: <T>(options: T) => ['nutrition', 'catalogue-options', options] as const,
  reviewRequirement: () => ['nutrition', 'review-requirement'] as const,
  safety: () => ['nutrition', 'safety'] as const,
  structuredExercise: () => ['nutrition', 'structured-exercise'] as const,
  estimate: () => ['nutrition', 'estimate'] as const,
  // Copies only these five fields, so other state in the argument can't split the cache. A missing
  // `scope` becomes 'member', and fields left undefined drop out of the hash: `{ page: 1 }` and `{
  // page: 1, scope: 'member' }` share one entry.
  foodCatalogue: ({ category, page, pageSize, query, scope = 'member' }: FoodCatalogueSearch) =>
    ['nutrition', 'food-catalogue', { category, page, pageSize, query, scope }] as const,
  /** Matches every search, to reset or remove them together. */
  everyFoodCatalogue: () => ['nutrition', 'food-catalogue'] as const,
  mealCatalogue: (category: string) => ['nutrition', 'meal-catalogue', category] as const,
  tracking: (date: string) => ['nutrition', 'tracking', date] as const,
  // The order of `end` and `start` within the object doesn't matter, because hashing sorts object
  // keys.
  trackingHistory: (start: string, end: string) => ['nutrition', 'tracking-history', { end, start }] as const,
  adherence: (start: string, end: string) => ['nutrition', 'adherence', { end, start }] as const,
  /** Each press that requests a review gets its own key. */
  progressReview: (askedAt: number | null) => ['nutrition', 'progress-review', askedAt] as const,
  recentFoods: () => ['nutrition', 'recent-foods'] as const,
  labs: () => ['nutrition', 'labs'] as const,
  labRequests: () => ['nutrition', 'lab-requests'] as const,
  supplementCatalogue: () => ['nutrition', 'supplement-catalogue'] as const,
  supplementOrders: () => ['nutrition', 'supplement-orders'] as const,
  adaptivePreferences: () => ['nutrition', 'adaptive-preferences'] as const,
  photoEstimates: () => ['nutrition', 'photo-estimates'] as const,
  photoEstimate: (id: string) => ['nutrition', 'photo-estimate', id] as const,
};

/**
 * Kept in a constant so that `session` below can reuse `detail`: both names give the same key for
 * an id.
 */
const bodyAnalysisStandardKeys = standardKeys('body-analysis');

export const bodyAnalysisKeys = {
  ...bodyAnalysisStandardKeys,
  sessions: () => ['body-analysis', 'sessions'] as const,
  session: bodyAnalysisStandardKeys.detail,
  analysis: (sessionId: string) => ['body-analysis', 'analysis', sessionId] as const,
  photos: (sessionId: string) => ['body-analysis', 'photos', sessionId] as const,
  comparison: <T>(id: T) => ['body-analysis', 'comparison', id] as const,
};

export const coachKeys = standardKeys('coach');
export const physicianKeys = standardKeys('physician');

export const programTimelineKeys = {
  all: ['program-timeline'] as const,
  // The time zone is part of the key, so a change of zone reads a new entry instead of the old
  // zone's day.
  today: (timeZone: string) => ['program-timeline', 'today', timeZone] as const,
};

export const featureQueryKeys = {
  auth: authKeys,
  profile: profileKeys,
  exercises: exerciseKeys,
  workouts: workoutKeys,
  nutrition: nutritionKeys,
  bodyAnalysis: bodyAnalysisKeys,
  coach: coachKeys,
  physician: physicianKeys,
  programTimeline: programTimelineKeys,
};
