import { createContext, type ReactNode, use, useState } from 'react';
import { Dialog } from '@/design/components/Dialog';

const TellLateFailure = createContext<(message: string) => void>(() => {});

/** Shows the error of a write whose component has unmounted, or whose screen is covered. */
export const useTellLateFailure = () => use(TellLateFailure);

/** Mounted around all routes, so that its dialog shows over whichever is open. */
export function LateFailures({ children }: { children: ReactNode }) {
  const [message, setMessage] = useState<string | null>(null);
  return (
    <TellLateFailure value={setMessage}>
      {children}
      {message !== null && (
        <Dialog
          cancelLabel="متوجه شدم"
          message={message}
          onClose={() => setMessage(null)}
          title="آخرین تغییرت را بررسی کن"
          visible
        />
      )}
    </TellLateFailure>
  );
}
