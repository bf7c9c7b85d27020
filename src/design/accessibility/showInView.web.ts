import { type RefObject } from 'react';
import { korvantaTokens } from '../tokens';

/** Scrolls all containers of `part` just far enough to show it. If it is already in view, nothing scrolls. */
export function showInView(part: RefObject<unknown>): void {
  const behavior = matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth';
  // Waits two frames, so that a new part is rendered. Also, Chromium drops a smooth scroll if another one ended in the
  // same frame.
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      const element = part.current as HTMLElement | null;
      if (!element) return;
      element.style.scrollMarginBlock = `${korvantaTokens.spacing[4]}px`;
      element.scrollIntoView({ behavior, block: 'nearest' });
    }),
  );
}
