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

/** Those that are on the screen. */
const Places = createContext<RefObject<Set<string>> | null>(null);

/** What the last press came to, for the place beside it. */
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

/** A desk in which no outcome stays unsaid: where its place has gone, with its meal or its case, it stands above all. */
export function OutcomePlaces({ notice, children }: { notice: DeskNotice | null; children: ReactNode }) {
  const places = useRef(new Set<string>());
  const [homeless, setHomeless] = useState<number | null>(null);
  const at = notice?.at ?? null;
  const place = notice?.place ?? '';
  // After whatever has been drawn for this deed.
  useEffect(() => setHomeless(places.current.has(place) ? null : at), [at, place]);
  return (
    <Places value={places}>
      {notice && notice.at === homeless && <Outcome deed={at!} message={notice.text} variant={notice.kind} />}
      {children}
    </Places>
  );
}
