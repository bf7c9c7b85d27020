import { requireNativeModule } from 'expo';
import { type GoogleAccountService } from './googleCredential.types';

// The native module in modules/google-credential. Loaded by the first sign-in, not at start-up.
const nativeModule = () => requireNativeModule<GoogleAccountService>('KorvantaGoogleCredential');

export const GoogleOneTapSignIn: GoogleAccountService = {
  configure: (options) => nativeModule().configure(options),
  checkPlayServices: () => nativeModule().checkPlayServices(),
  signIn: () => nativeModule().signIn(),
  createAccount: () => nativeModule().createAccount(),
  presentExplicitSignIn: () => nativeModule().presentExplicitSignIn(),
};
