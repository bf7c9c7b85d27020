/** Marks the one of several buttons that is meant now: "selected" for the phone's reader, "current" for the browser's. */
export const presentOne = (isIt: boolean): object => ({
  accessibilityState: { selected: isIt },
  'aria-current': isIt || undefined,
});
