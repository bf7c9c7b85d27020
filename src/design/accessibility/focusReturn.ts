import { type RefObject, useEffect } from 'react';
import { type HostInstance } from 'react-native';
import { moveFocus } from './freeFocus';

type Opener = RefObject<HostInstance | null> | undefined;

/** When a window over the page closes, readers and the keyboard go on from what has opened it. For the `Modal`. */
export function useFocusReturn(opener: Opener, isOpen: boolean): { onDismiss?: () => void } {
  useEffect(() => (isOpen && opener ? () => moveFocus(opener) : undefined), [isOpen, opener]);
  return {};
}
