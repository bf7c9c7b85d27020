import { useRef } from 'react';

/**
 * Returns a function that creates a request's idempotency key with `make`. A retry with the same `content` gets the
 * same key, so that the service stores the content only once.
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
