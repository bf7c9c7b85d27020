import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';
import { mobilePerformanceRecorder } from '@/session/performance/performanceRecorder';

// Not every Safari has `requestIdleCallback`.
const whenIdle = (callback: () => void) => (globalThis.requestIdleCallback ?? setTimeout)(callback);
const cancelIdle = (id: number) => (globalThis.cancelIdleCallback ?? clearTimeout)(id);

/** Measures each screen transition until the app is idle again, or until the next transition. */
export function ScreenTransitionPerformanceBootstrap() {
  const pathname = usePathname();
  const lastPathname = useRef(pathname);

  useEffect(() => {
    if (pathname === lastPathname.current) return;
    lastPathname.current = pathname;
    let finish: (() => void) | null = mobilePerformanceRecorder.start('screen_transition');
    function finishOnce() {
      finish?.();
      finish = null;
    }
    const rest = whenIdle(finishOnce);
    return () => {
      cancelIdle(rest);
      finishOnce();
    };
  }, [pathname]);

  return null;
}
