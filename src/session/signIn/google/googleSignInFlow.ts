import { type GoogleAccountService } from '@/platform/googleCredential.types';
import { GoogleSignInFlowError } from '../flowErrors';

export const GOOGLE_SIGN_IN_TIMEOUT_MS = 90_000;

export const googleSignInCopy = {
  notConfigured: 'ورود با گوگل در این محیط پیکربندی نشده است.',
  stillWaiting: 'ورود قبلی گوگل هنوز پاسخ نداده است. پنجره گوگل را ببندید یا با ایمیل وارد شوید.',
  timedOut: 'زمان انتظار ورود گوگل تمام شد. پنجره گوگل را ببندید و دوباره تلاش کنید یا با ایمیل وارد شوید.',
  cancelled: 'ورود با گوگل لغو شد.',
  noToken: 'ورود با گوگل انجام نشد. دوباره تلاش کنید.',
};

/** Account services with a pending request: each can show only one window at a time. */
const waitingServices = new WeakSet<GoogleAccountService>();

/** Lets the user choose a Google account and resolves with its ID token. */
export async function requestAndroidGoogleIdToken(google: GoogleAccountService, webClientId: string): Promise<string> {
  const clientId = webClientId.trim();
  if (!clientId) throw new GoogleSignInFlowError(googleSignInCopy.notConfigured);
  if (waitingServices.has(google)) throw new GoogleSignInFlowError(googleSignInCopy.stillWaiting);
  waitingServices.add(google);

  const timeLimit = startTimeLimit();
  // After the time limit, Google's window may still be open. No other Google sign-in starts until it responds.
  const steps = chooseAccount(google, clientId, timeLimit).finally(() => waitingServices.delete(google));
  return Promise.race([steps, timeLimit.passed]).finally(timeLimit.stop);
}

async function chooseAccount(
  google: GoogleAccountService,
  webClientId: string,
  { within }: TimeLimit,
): Promise<string> {
  google.configure({ webClientId });
  await within(google.checkPlayServices());
  let response = await within(google.signIn());
  if (response.type === 'noSavedCredentialFound') response = await within(google.createAccount());
  if (response.type === 'noSavedCredentialFound') response = await within(google.presentExplicitSignIn());

  if (response.type === 'cancelled') throw new GoogleSignInFlowError(googleSignInCopy.cancelled);
  const idToken = response.type === 'success' && response.data.idToken?.trim();
  if (!idToken) throw new GoogleSignInFlowError(googleSignInCopy.noToken);
  return idToken;
}

type TimeLimit = ReturnType<typeof startTimeLimit>;

function startTimeLimit() {
  const failure = new GoogleSignInFlowError(googleSignInCopy.timedOut);
  let isPassed = false;
  let timer: ReturnType<typeof setTimeout>;
  const passed = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      isPassed = true;
      reject(failure);
    }, GOOGLE_SIGN_IN_TIMEOUT_MS);
  });
  return {
    passed,
    stop: () => clearTimeout(timer),
    /** Rejects if the response came after the time limit, so that no further step starts. */
    async within<Answer>(step: Promise<Answer>): Promise<Answer> {
      const answer = await step;
      if (isPassed) throw failure;
      return answer;
    },
  };
}
