/*
 * Drops the second click of a double touch before any handler on the page sees it. One listener on
 * the document passes a touch click's position and time to `isSecondTouch`, and a true answer
 * cancels the click.
 */
import { type ReactNode, useEffect } from 'react';
import { isSecondTouch } from '../doublePress';

/** In the browser a press is a `click` event. */
export function DoublePressFilter({ children }: { children: ReactNode }) {
  useEffect(() => {
    document.addEventListener('click', stopSecondTouch, { capture: true });
    // The browser finds the listener only by the same function and the same `capture` value.
    return () => document.removeEventListener('click', stopSecondTouch, { capture: true });
  }, []);
  return children;
}

function stopSecondTouch(click: MouseEvent) {
  const isTouch = 'pointerType' in click && click.pointerType === 'touch';
  if (!isTouch || !isSecondTouch({ x: click.clientX, y: click.clientY, at: click.timeStamp })) return;
  click.stopPropagation();
  click.preventDefault();
}
