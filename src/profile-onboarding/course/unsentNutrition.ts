import { ApiError } from '@/core/errors/apiError';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type SessionRequest } from '@/session/transport/nativeTransport';

const EXERCISE = '/api/v1/nutrition/structured-exercise';
const ESTIMATES = '/api/v1/nutrition/estimates';
const nameFor = (userId: string) => `korvanta.unsent-nutrition.v1.${userId}`;

/**
 * Once the service has the nutrition profile, it counts the onboarding as finished, and the member never returns to it.
 * So the requests that must follow are kept here until they have succeeded.
 */
export const unsentNutrition = (userId: string) => ({
  keep: (exercise: StructuredExerciseInput | null) => writeSecret(nameFor(userId), JSON.stringify({ exercise })),
  forget: () => deleteSecret(nameFor(userId)),
});

export type UnsentNutrition = ReturnType<typeof unsentNutrition>;

/** Called when the app starts for a member with a finished onboarding. */
export async function sendUnsentNutrition(userId: string, request: SessionRequest): Promise<void> {
  const text = await readSecret(nameFor(userId));
  if (text === null) return;
  const { exercise } = JSON.parse(text) as { exercise: StructuredExerciseInput | null };
  try {
    if (exercise) await request({ path: EXERCISE, method: 'PUT', body: exercise });
    await request({ path: ESTIMATES, method: 'POST' });
  } catch (error) {
    // A rejected request would be rejected again, so it is dropped. A 401 only means that the user has signed out.
    if (!(error instanceof ApiError) || error.retryable || error.status === 401) throw error;
  }
  await unsentNutrition(userId).forget();
}
