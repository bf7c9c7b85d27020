import { useRef, useState } from 'react';
import { useMobileAuth } from '../MobileAuthProvider';
import { type AuthErrorFlow, authErrorMessage } from './authErrorMessage';

export type AuthAction = ReturnType<typeof useAuthAction>;

/** Runs a screen's requests one at a time and keeps the error message of the last one. */
export function useAuthAction() {
  const { busy } = useMobileAuth();
  const [message, setMessage] = useState<string | null>(null);
  const [runningFlow, setRunningFlow] = useState<AuthErrorFlow | null>(null);
  const runs = useRef(0);
  const [shownRuns, setShownRuns] = useState(0);

  async function run(flow: AuthErrorFlow, action: () => Promise<void>) {
    // The return key works even while the button is disabled, so a second submit is ignored here. `busy` only changes
    // with a re-render, so `runs` is checked too.
    if (busy || runs.current !== shownRuns) return;
    runs.current += 1;
    setRunningFlow(flow);
    try {
      await action();
      setMessage(null);
    } catch (error) {
      setMessage(authErrorMessage(error, flow));
    } finally {
      setShownRuns(runs.current);
      setRunningFlow(null);
    }
  }

  return { message, setMessage, runningFlow, run };
}
