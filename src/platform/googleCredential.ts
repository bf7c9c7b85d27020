import { requireNativeModule } from 'expo';
import { type GoogleAccountService } from './googleCredential.types';

// The module of modules/google-credential, taken up by the first sign-in rather than at start-up.
const nativeModule = () => requireNativeModule<GoogleAccountService>('KorvantaGoogleCredential');

export const GoogleOneTapSignIn: GoogleAccountService = {
  configure: (options) => nativeModule().configure(options),
  checkPlayServices: () => nativeModule().checkPlayServices(),
  signIn: () => nativeModule().signIn(),
  createAccount: () => nativeModule().createAccount(),
  presentExplicitSignIn: () => nativeModule().presentExplicitSignIn(),
};
