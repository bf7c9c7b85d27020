import { useRef, useState } from 'react';
import { useMobileAuth } from '../MobileAuthProvider';
import { type AuthErrorFlow, authErrorMessage } from './authErrorMessage';

export type AuthAction = ReturnType<typeof useAuthAction>;

/** Runs a screen's requests one at a time and words the failure of the last one. */
export function useAuthAction() {
  const { busy } = useMobileAuth();
  const [message, setMessage] = useState<string | null>(null);
  const [runningFlow, setRunningFlow] = useState<AuthErrorFlow | null>(null);
  const isRunning = useRef(false);

  async function run(flow: AuthErrorFlow, action: () => Promise<void>) {
    // The return key submits a form even while its button is disabled.
    if (busy || isRunning.current) return;
    isRunning.current = true;
    setRunningFlow(flow);
    setMessage(null);
    try {
      await action();
    } catch (error) {
      setMessage(authErrorMessage(error, flow));
    } finally {
      isRunning.current = false;
      setRunningFlow(null);
    }
  }

  return { message, setMessage, runningFlow, run };
}
