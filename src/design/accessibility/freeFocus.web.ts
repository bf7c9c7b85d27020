import { type RefObject } from 'react';

/**
 * Whether the focus may come to `place`, if that is on screen: the browser drops it when its control goes away, and a
 * disabled one has no use for it.
 */
export function isFocusFree(place: unknown): boolean {
  const holder = document.activeElement;
  if (!(place as HTMLElement | null)?.checkVisibility()) return false;
  return !holder || holder === document.body || holder.matches(':disabled, [aria-disabled=true]:not([aria-busy=true])');
}

/** Lets readers and the Tab key go on from `place`. */
export function moveFocus(place: RefObject<unknown>): void {
  const element = place.current as HTMLElement | null;
  if (!element) return;
  // What is no control can be given the focus, but the Tab key passes it by.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

/** Gives the focus to the control of a field. */
export function moveFocusInto(field: RefObject<unknown>): void {
  const element = field.current as HTMLElement | null;
  element?.querySelector<HTMLElement>('input, textarea, button, [tabindex="0"]')?.focus({ preventScroll: true });
}
