import { type SessionRequest } from '@/session/transport/nativeTransport';
import { openUserEncryptedDatabase } from '@/shell/userCache/userDatabase';
import { NativeOnboardingController } from '../course/NativeOnboardingController';
import { NativeOnboardingDraftStore } from '../course/NativeOnboardingDraftStore';
import { createOnboardingApi } from '../course/onboardingApi';
import { unsentNutrition } from '../course/unsentNutrition';
import { claimPublicAnswers, sendPublicAnswers } from '../course/publicAnswers';

type OnboardingOptions = {
  userId: string;
  request: SessionRequest;
  /** The member has just signed in at the end of the questionnaire before the account. */
  cameFromQuestionnaire: boolean;
};

export type StartedOnboarding = Awaited<ReturnType<typeof openOnboarding>['begun']>;

/** Takes the onboarding up where the member left it. Who opens it has to close it. */
export function openOnboarding({ userId, request, cameFromQuestionnaire }: OnboardingOptions) {
  const opening = openUserEncryptedDatabase(userId);

  async function begin() {
    const store = new NativeOnboardingDraftStore(await opening);
    const controller = new NativeOnboardingController(createOnboardingApi(request), store, unsentNutrition(userId));
    await controller.initialize();
    if (cameFromQuestionnaire) await claimPublicAnswers(userId);
    const { unsent, failure } = await sendPublicAnswers(controller, userId);
    return { controller, unsent, failure };
  }

  return {
    begun: begin(),
    close: () => void opening.then(({ database }) => database.close()).catch(() => undefined),
  };
}
