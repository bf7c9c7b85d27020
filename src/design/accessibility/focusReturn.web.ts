import { type RefObject } from 'react';
import { type HostInstance } from 'react-native';
import { isFocusFree } from './freeFocus';

/**
 * Moves the focus back to `opener`. React Native Web's `Modal` does this itself, unless a field inside it took the
 * focus on mount.
 */
export const useFocusReturn = (opener: RefObject<HostInstance | null> | undefined) => ({
  onDismiss() {
    const element = opener?.current ?? null;
    if (isFocusFree(element)) (element as unknown as HTMLElement).focus({ preventScroll: true });
  },
});
