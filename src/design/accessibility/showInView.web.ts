import { type RefObject } from 'react';
import { korvantaTokens } from '../tokens';

/** Scrolls whatever is around a part just far enough to show it. What is in view stays where it is. */
export function showInView(part: RefObject<unknown>): void {
  const behavior = matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
  // By then there is what has just been added. Chromium also drops a smooth scroll without a word if another one was ended
  // in the same frame.
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      const element = part.current as HTMLElement | null;
      if (!element) return;
      element.style.scrollMarginBlock = `${korvantaTokens.spacing[4]}px`;
      element.scrollIntoView({ behavior, block: 'nearest' });
    }),
  );
}
