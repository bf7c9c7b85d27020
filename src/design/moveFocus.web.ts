import { type RefObject } from 'react';

export function moveFocus(place: RefObject<unknown>): void {
  const element = place.current as HTMLElement | null;
  if (!element) return;
  // What is no control takes the focus only when it is given, not on the way of the Tab key.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}
