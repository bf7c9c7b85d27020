/** The message of these errors is written for the user. */
export class GoogleSignInFlowError extends Error {
  override readonly name = 'GoogleSignInFlowError';
}

export class AppleSignInFlowError extends Error {
  override readonly name = 'AppleSignInFlowError';
}
