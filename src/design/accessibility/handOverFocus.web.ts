import { type RefObject } from 'react';
import { type HostInstance } from 'react-native';
import { moveFocus } from './freeFocus';

export function handOverFocus(area: RefObject<HostInstance | null>, target = area): void {
  const left = area.current as HTMLElement | null;
  // If the focus has already left `area`, it stays where it is.
  if (left?.contains(document.activeElement)) moveFocus(target);
}
