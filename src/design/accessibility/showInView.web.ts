import { type RefObject } from 'react';
import { korvantaTokens } from '../tokens';

/** Scrolls whatever is around a part just far enough to show it. What is in view stays where it is. */
export function showInView(part: RefObject<unknown>): void {
  const element = part.current as HTMLElement | null;
  if (!element) return;
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
  element.style.scrollMarginBlock = `${korvantaTokens.spacing[4]}px`;
  element.scrollIntoView({ behavior: isStill ? 'instant' : 'smooth', block: 'nearest' });
}
