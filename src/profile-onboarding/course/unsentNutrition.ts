import { ApiError } from '@/core/errors/apiError';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type SessionRequest } from '@/session/transport/nativeTransport';

const EXERCISE = '/api/v1/nutrition/structured-exercise';
const ESTIMATES = '/api/v1/nutrition/estimates';
const nameFor = (userId: string) => `korvanta.unsent-nutrition.v1.${userId}`;

/**
 * With the nutrition profile the service counts the member as finished, and nobody is led to the questions again. So what
 * has to follow it waits here, for as long as it hasn't arrived.
 */
export const unsentNutrition = (userId: string) => ({
  keep: (exercise: StructuredExerciseInput | null) => writeSecret(nameFor(userId), JSON.stringify({ exercise })),
  forget: () => deleteSecret(nameFor(userId)),
});

export type UnsentNutrition = ReturnType<typeof unsentNutrition>;

/** For the start of a finished member's app. */
export async function sendUnsentNutrition(userId: string, request: SessionRequest): Promise<void> {
  const text = await readSecret(nameFor(userId));
  if (text === null) return;
  const { exercise } = JSON.parse(text) as { exercise: StructuredExerciseInput | null };
  try {
    if (exercise) await request({ path: EXERCISE, method: 'PUT', body: exercise });
    await request({ path: ESTIMATES, method: 'POST' });
  } catch (error) {
    // A refusal would only come again. A 401 is none: somebody has signed out.
    if (!(error instanceof ApiError) || error.retryable || error.status === 401) throw error;
  }
  await unsentNutrition(userId).forget();
}
