/** Marks the current one of several buttons: as selected on native, with `aria-current` on the web. */
export const announcedCurrent = (isIt: boolean): object => ({
  accessibilityState: { selected: isIt },
  'aria-current': isIt || undefined,
});
