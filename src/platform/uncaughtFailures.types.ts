/** Neither function may throw, because the new error would hide the reported one. */
export type UncaughtFailureListener = {
  onError(error: unknown, isFatal: boolean): void;
  onRejection(reason: unknown): void;
};
