export type OneTapResponse =
  { type: 'success'; data: { idToken?: string | null } } | { type: 'noSavedCredentialFound' } | { type: 'cancelled' };

/** The platform's Google sign-in. Each step resolves to a credential, to "none found" or to "cancelled". */
export type GoogleAccountService = {
  configure(options: { webClientId: string }): void;
  /** Rejects if Google Play services are unavailable. */
  checkPlayServices(): Promise<void>;
  /** Offers all Google accounts on the phone. */
  signIn(): Promise<OneTapResponse>;
  /** Repeats `signIn`, for when it found no credential. */
  createAccount(): Promise<OneTapResponse>;
  /** Opens Google's own dialog, where the user can also add an account. */
  presentExplicitSignIn(): Promise<OneTapResponse>;
};
