export type OneTapResponse =
  { type: 'success'; data: { idToken?: string | null } } | { type: 'noSavedCredentialFound' } | { type: 'cancelled' };

/** The platform's Google sign-in. The methods are in the order in which the app calls them. */
export type GoogleAccountService = {
  configure(options: { webClientId: string }): void;
  /** Rejects if Google Play services are unavailable. */
  checkPlayServices(): Promise<void>;
  /** Offers all Google accounts on the phone. */
  signIn(): Promise<OneTapResponse>;
  /** A second try if `signIn` found no credential. */
  createAccount(): Promise<OneTapResponse>;
  /** Opens Google's own dialog, where the user can also add an account. */
  presentExplicitSignIn(): Promise<OneTapResponse>;
};
