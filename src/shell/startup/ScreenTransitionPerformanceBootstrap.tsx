import { usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';
import { mobilePerformanceRecorder } from '@/session/performance/performanceRecorder';

// Not every Safari has idle callbacks.
const whenIdle = (callback: () => void) => (globalThis.requestIdleCallback ?? setTimeout)(callback);
const cancelIdle = (id: number) => (globalThis.cancelIdleCallback ?? clearTimeout)(id);

/** Records how long each change of screen takes until the phone is at rest again, or until the visitor moves on. */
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
