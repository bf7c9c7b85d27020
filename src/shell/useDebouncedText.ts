import { useEffect, useState } from 'react';

/** Debounces a typed text. `pause` is in milliseconds. */
export function useDebouncedText(text: string, pause: number): string {
  const [settled, setSettled] = useState(text);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), pause);
    return () => clearTimeout(timer);
  }, [text, pause]);
  return settled;
}
