import { useRef } from 'react';

/**
 * For what names a request, such as its id: as long as somebody sends the same content, it gets the same again, and the
 * service keeps it once. Other content gets what `make` gives.
 */
export function useSameForSameContent<Made>() {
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
