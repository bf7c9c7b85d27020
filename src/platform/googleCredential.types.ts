export type OneTapResponse =
  { type: 'success'; data: { idToken?: string | null } } | { type: 'noSavedCredentialFound' } | { type: 'cancelled' };

/** The platform's Google account service. Each step of a sign-in answers with a credential, none found, or cancelled. */
export type GoogleAccountService = {
  configure(options: { webClientId: string }): void;
  /** Rejects where Google's services cannot be used. */
  checkPlayServices(): Promise<void>;
  /** Offers every Google account of the phone. */
  signIn(): Promise<OneTapResponse>;
  /** The same once more, for when none was found. */
  createAccount(): Promise<OneTapResponse>;
  /** Opens Google's own window, where an account can also be added. */
  presentExplicitSignIn(): Promise<OneTapResponse>;
};
