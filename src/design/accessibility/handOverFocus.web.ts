import { type RefObject } from 'react';
import { type HostInstance } from 'react-native';
import { moveFocus } from './freeFocus';

export function handOverFocus(area: RefObject<HostInstance | null>, place = area): void {
  const left = area.current as HTMLElement | null;
  // Who has moved on meanwhile stays there.
  if (left?.contains(document.activeElement)) moveFocus(place);
}
