/** The message of these errors is written for the person who signs in. */
export class GoogleSignInFlowError extends Error {
  override readonly name = 'GoogleSignInFlowError';
}

export class AppleSignInFlowError extends Error {
  override readonly name = 'AppleSignInFlowError';
}
