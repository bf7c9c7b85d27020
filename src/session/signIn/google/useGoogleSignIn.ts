import { GoogleOneTapSignIn } from '@/platform/googleCredential';
import { getMobileRuntimeConfig, googleClientIdForPlatform } from '../../runtimeConfig';
import { GoogleSignInFlowError } from '../flowErrors';
import { googleSignInCopy, requestAndroidGoogleIdToken } from './googleSignInFlow';

/** `signIn` yields a Google ID token, or fails with a message for the person who signs in. */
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
