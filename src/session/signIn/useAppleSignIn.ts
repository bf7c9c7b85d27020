import { AppleSignInFlowError } from './flowErrors';

const appleSignIn = {
  available: false,
  ready: true,
  signIn: async (): Promise<never> => {
    throw new AppleSignInFlowError('ورود با اپل در این دستگاه در دسترس نیست.');
  },
};

/** Apple offers no sign-in on Android; a screen shows its button only where it is available. */
export const useAppleSignIn = () => appleSignIn;
