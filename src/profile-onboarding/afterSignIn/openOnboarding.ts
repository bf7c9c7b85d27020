import { type SessionRequest } from '@/session/transport/nativeTransport';
import { openUserEncryptedDatabase } from '@/shell/userCache/userDatabase';
import { NativeOnboardingController } from '../course/NativeOnboardingController';
import { NativeOnboardingDraftStore } from '../course/NativeOnboardingDraftStore';
import { createOnboardingApi } from '../course/onboardingApi';
import { type OnboardingState } from '../course/onboardingState';
import { claimPublicAnswers, sendPublicAnswers } from '../course/publicAnswers';
import { unsentNutrition } from '../course/unsentNutrition';

type OnboardingOptions = {
  userId: string;
  request: SessionRequest;
  /** The member has just signed in at the end of the public questionnaire. */
  cameFromQuestionnaire: boolean;
};

export type Onboarding = {
  controller: NativeOnboardingController;
  state: OnboardingState;
  isBlocked: boolean;
  /** The answers of the public questionnaire if sending them has failed, otherwise null. */
  unsent: OnboardingState | null;
};

export const onboardingNow = (controller: NativeOnboardingController, unsent: OnboardingState | null): Onboarding => ({
  controller,
  state: controller.getState(),
  isBlocked: controller.isBlocked,
  unsent,
});

/** Resumes the onboarding where the member left it. The caller has to call `close`. */
export async function openOnboarding({ userId, request, cameFromQuestionnaire }: OnboardingOptions) {
  const userDatabase = await openUserEncryptedDatabase(userId);
  const close = () => void userDatabase.database.close().catch(() => undefined);
  try {
    const store = new NativeOnboardingDraftStore(userDatabase);
    const controller = new NativeOnboardingController(createOnboardingApi(request), store, unsentNutrition(userId));
    if (cameFromQuestionnaire) await claimPublicAnswers(userId);
    const { unsent, failure } = await sendPublicAnswers(controller, userId);
    return { ...onboardingNow(controller, unsent), failure, close };
  } catch (error) {
    close();
    throw error;
  }
}
