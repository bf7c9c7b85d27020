import { type RefObject } from 'react';

export function handOverFocus(area: RefObject<unknown>, place = area): void {
  const heir = place.current as HTMLElement | null;
  // Who has moved on meanwhile stays there.
  if (!heir || !(area.current as HTMLElement | null)?.contains(document.activeElement)) return;
  // What is no control can be given the focus, but the Tab key passes it by.
  if (heir.tabIndex < 0) heir.tabIndex = -1;
  heir.focus({ preventScroll: true });
}
