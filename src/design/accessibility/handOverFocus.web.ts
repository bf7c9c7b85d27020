import { type RefObject } from 'react';
import { type HostInstance } from 'react-native';
import { moveFocus } from './freeFocus';

export function handOverFocus(area: RefObject<HostInstance | null>, target = area): void {
  const left = area.current as HTMLElement | null;
  // If the focus is outside `area`, it stays there.
  if (left?.contains(document.activeElement)) moveFocus(target);
}
