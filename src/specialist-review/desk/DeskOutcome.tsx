import {
  createContext,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Outcome } from '@/design';
import { type DeskNotice } from './useDesk';

/** The mounted places where an outcome can show. */
const Places = createContext<RefObject<Set<string>> | null>(null);

/** Registers a place where an outcome can show, and returns the notice if it belongs there. */
export function useNoticeAt(place: string | null, notice: DeskNotice | null): DeskNotice | null {
  const places = use(Places)?.current;
  useLayoutEffect(() => {
    if (place === null || !places) return;
    places.add(place);
    return () => void places.delete(place);
  }, [place, places]);
  return notice?.place === place ? notice : null;
}

export function DeskOutcome({ notice, place }: { notice: DeskNotice | null; place: string }) {
  const here = useNoticeAt(place, notice);
  return here && <Outcome compact deed={here.at} message={here.text} variant={here.kind} />;
}

/** Shows the outcome at the top of the desk if its own place has unmounted, with its meal or its case. */
export function OutcomePlaces({ notice, children }: { notice: DeskNotice | null; children: ReactNode }) {
  const places = useRef(new Set<string>());
  const [homeless, setHomeless] = useState<number | null>(null);
  const at = notice?.at ?? null;
  const place = notice?.place ?? '';
  // Runs after the layout effects in which the places of this render are registered.
  useEffect(() => setHomeless(places.current.has(place) ? null : at), [at, place]);
  return (
    <Places value={places}>
      {notice && notice.at === homeless && <Outcome deed={at!} message={notice.text} variant={notice.kind} />}
      {children}
    </Places>
  );
}
