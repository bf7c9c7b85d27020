import { type RefObject, useEffect } from 'react';
import { type HostInstance } from 'react-native';
import { moveFocus } from './freeFocus';

type Opener = RefObject<HostInstance | null> | undefined;

/** Moves the focus back to `opener` when a modal closes. Pass the returned props to the `Modal`. */
export function useFocusReturn(opener: Opener, isOpen: boolean): { onDismiss?: () => void } {
  useEffect(() => (isOpen && opener ? () => moveFocus(opener) : undefined), [isOpen, opener]);
  return {};
}
