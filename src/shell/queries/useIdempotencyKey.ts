import { useRef } from 'react';

/**
 * Returns a function that yields the idempotency key of a request, or any value that identifies it. A retry with the
 * same content gets the same one, so that the service stores it once; other content gets a new one from `make`.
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
