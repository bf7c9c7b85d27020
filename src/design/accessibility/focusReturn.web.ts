import { type RefObject } from 'react';
import { type HostInstance } from 'react-native';
import { isFocusFree } from './freeFocus';

/** The browser's `Modal` gives the focus back by itself, unless a field in it has taken it at once. */
export const useFocusReturn = (opener: RefObject<HostInstance | null> | undefined) => ({
  onDismiss() {
    const place = opener?.current ?? null;
    if (isFocusFree(place)) (place as unknown as HTMLElement).focus({ preventScroll: true });
  },
});
