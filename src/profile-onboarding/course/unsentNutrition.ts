import { ApiError } from '@/core/errors/apiError';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type SessionRequest } from '@/session/transport/nativeTransport';

const EXERCISE = '/api/v1/nutrition/structured-exercise';
const ESTIMATES = '/api/v1/nutrition/estimates';
const nameFor = (userId: string) => `korvanta.unsent-nutrition.v1.${userId}`;

/**
 * Stores the onboarding's last requests until they succeed. The onboarding can't repeat them after a restart: once the
 * nutrition profile is saved, it no longer opens.
 */
export const unsentNutrition = (userId: string) => ({
  keep: (exercise: StructuredExerciseInput | null) => writeSecret(nameFor(userId), JSON.stringify({ exercise })),
  forget: () => deleteSecret(nameFor(userId)),
});

export type UnsentNutrition = ReturnType<typeof unsentNutrition>;

/** Repeats the last requests of the onboarding if they haven't succeeded yet. */
export async function sendUnsentNutrition(userId: string, request: SessionRequest): Promise<void> {
  const text = await readSecret(nameFor(userId));
  if (text === null) return;
  const { exercise } = JSON.parse(text) as { exercise: StructuredExerciseInput | null };
  try {
    if (exercise) await request({ path: EXERCISE, method: 'PUT', body: exercise });
    await request({ path: ESTIMATES, method: 'POST' });
  } catch (error) {
    // After a rejection, the request is forgotten below, because the service would reject it again.
    if (!(error instanceof ApiError) || error.retryable || error.status === 401) throw error;
  }
  await unsentNutrition(userId).forget();
}
