import { useState } from 'react';
import { TypedWork } from '../typedWork/TypedWork';
import { useOwnTypedWork } from '../typedWork/useTypedWork';

type Last<Made> = { content: readonly unknown[]; made: Made };

/**
 * For what names a request, such as its id: as long as somebody sends the same content, it gets the same again, and the
 * service keeps it once. Other content gets what `make` gives. With a `place` this holds over a restart of the app too, for
 * what is sent from typed work; the content has to be texts then.
 */
export function useSameForSameContent<Made>(place?: string) {
  const [ofScreen] = useState(() => new TypedWork());
  const ofPerson = useOwnTypedWork();
  const [kept, name] = place === undefined ? [ofScreen, ''] : [ofPerson, place];
  const keep = (last: Last<Made> | null) => kept.write(name, null, last);

  return {
    sameFor(content: readonly unknown[], make: () => Made): Made {
      const last = kept.read<Last<Made> | null>(name, null);
      if (last?.content.length === content.length && content.every((part, at) => part === last.content[at])) {
        return last.made;
      }
      const made = make();
      keep({ content, made });
      return made;
    },
    /** The same content may be sent once more, as something new. */
    forget: () => keep(null),
  };
}
