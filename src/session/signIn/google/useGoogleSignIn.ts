import { GoogleOneTapSignIn } from '@/platform/googleCredential';
import { getMobileRuntimeConfig, googleClientIdForPlatform } from '../../runtimeConfig';
import { GoogleSignInFlowError } from '../flowErrors';
import { googleSignInCopy, requestAndroidGoogleIdToken } from './googleSignInFlow';

/** `signIn` resolves with a Google ID token. The message of a `GoogleSignInFlowError` can be shown to the user. */
export function useGoogleSignIn() {
  const config = getMobileRuntimeConfig();
  const { googleWebClientId } = config;
  const available = Boolean(googleWebClientId && googleClientIdForPlatform('android', config));
  return {
    available,
    ready: available,
    async signIn(): Promise<string> {
      if (!available || !googleWebClientId) throw new GoogleSignInFlowError(googleSignInCopy.notConfigured);
      return requestAndroidGoogleIdToken(GoogleOneTapSignIn, googleWebClientId);
    },
  };
}
