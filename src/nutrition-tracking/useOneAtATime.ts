import { useCallback, useRef, useState } from 'react';

/** Runs actions one at a time: a press while one is under way does nothing, also before the button has been drawn anew. */
export function useOneAtATime() {
  const isRunning = useRef(false);
  const [running, setRunning] = useState<string | null>(null);

  const run = useCallback(async (action: () => Promise<void>, name = '') => {
    if (isRunning.current) return;
    isRunning.current = true;
    setRunning(name);
    try {
      await action();
    } finally {
      isRunning.current = false;
      setRunning(null);
    }
  }, []);

  return {
    isBusy: running !== null,
    /** The name of the action under way, for the button that shows it. */
    running,
    run,
  };
}
