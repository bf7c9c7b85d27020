/** Neither may throw: that error would hide the reported one. */
export type UncaughtFailureListener = {
  onError(error: unknown, isFatal: boolean): void;
  onRejection(reason: unknown): void;
};
