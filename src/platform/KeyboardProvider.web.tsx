import { type ReactNode } from 'react';

/** Renders only its children: browsers move the page above the keyboard themselves. */
export function KeyboardProvider({ children }: { children: ReactNode }) {
  return children;
}
