/*
 * Hands out one constant object, marked unavailable, whose `signIn` rejects with a message for the
 * user.
 */
import { AppleSignInFlowError } from './flowErrors';

const appleSignIn = {
  available: false,
  ready: true,
  signIn: async (): Promise<never> => {
    throw new AppleSignInFlowError('ورود با اپل در این دستگاه در دسترس نیست.');
  },
};

/** Apple sign-in isn't available on Android. */
export const useAppleSignIn = () => appleSignIn;
