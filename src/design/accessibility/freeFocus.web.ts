import { type RefObject } from 'react';

/**
 * Whether the focus can move to `target` without interrupting the user. A busy button keeps the focus, because it is
 * only disabled for a moment.
 */
export function isFocusFree(target: unknown): boolean {
  const holder = document.activeElement;
  if (!(target as HTMLElement | null)?.checkVisibility()) return false;
  return !holder || holder === document.body || holder.matches(':disabled, [aria-disabled=true]:not([aria-busy=true])');
}

/** Moves the focus to `target`, from where screen readers and the Tab key continue. */
export function moveFocus(target: RefObject<unknown>): void {
  const element = target.current as HTMLElement | null;
  if (!element) return;
  // Sets the `tabindex` attribute, without which an element like a heading can't be focused.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

/** Focuses the first control in a field. */
export function moveFocusInto(field: RefObject<unknown>): void {
  const element = field.current as HTMLElement | null;
  element?.querySelector<HTMLElement>('input, textarea, button, [tabindex="0"]')?.focus({ preventScroll: true });
}
