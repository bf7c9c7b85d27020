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

/** The ids that the mounted components have registered with `useNoticeAt`. */
const NoticeIds = createContext<RefObject<Set<string>> | null>(null);

/** Returns the notice if it has this id. Also registers the id, so that `DeskNotices` doesn't show the notice again. */
export function useNoticeAt(noticeId: string | null, notice: DeskNotice | null): DeskNotice | null {
  const mounted = use(NoticeIds)?.current;
  useLayoutEffect(() => {
    if (noticeId === null || !mounted) return;
    mounted.add(noticeId);
    return () => void mounted.delete(noticeId);
  }, [noticeId, mounted]);
  return notice?.noticeId === noticeId ? notice : null;
}

export function DeskOutcome({ notice, noticeId }: { notice: DeskNotice | null; noticeId: string }) {
  const here = useNoticeAt(noticeId, notice);
  return here && <Outcome compact attempt={here.at} message={here.text} variant={here.kind} />;
}

/**
 * Shows a notice at the top of the desk if its `DeskOutcome` isn't mounted, for example because its card is collapsed.
 */
export function DeskNotices({ notice, children }: { notice: DeskNotice | null; children: ReactNode }) {
  const mounted = useRef(new Set<string>());
  const [unmountedAt, setUnmountedAt] = useState<number | null>(null);
  const at = notice?.at ?? null;
  const noticeId = notice?.noticeId ?? '';
  // `useNoticeAt` adds the ids in layout effects, which run before this effect.
  useEffect(() => setUnmountedAt(mounted.current.has(noticeId) ? null : at), [at, noticeId]);
  return (
    <NoticeIds value={mounted}>
      {notice && notice.at === unmountedAt && <Outcome attempt={at!} message={notice.text} variant={notice.kind} />}
      {children}
    </NoticeIds>
  );
}
