import { useRef } from 'react';

/**
 * The idempotency key of a request, or whatever else identifies it: a retry with the same content gets the same one, so
 * that the service stores it once. Other content gets a new one from `make`.
 */
export function useIdempotencyKey<Made>() {
  const last = useRef<{ content: readonly unknown[]; made: Made } | null>(null);
  return (content: readonly unknown[], make: () => Made): Made => {
    const { current } = last;
    if (current?.content.length === content.length && content.every((part, at) => part === current.content[at])) {
      return current.made;
    }
    const made = make();
    last.current = { content, made };
    return made;
  };
}
