/** Neither may throw: an error in here would hide the one it is told of. */
export type UncaughtFailureListener = {
  onError(error: unknown, isFatal: boolean): void;
  onRejection(reason: unknown): void;
};
