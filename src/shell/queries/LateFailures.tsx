import { createContext, type ReactNode, use, useState } from 'react';
import { Dialog } from '@/design/components/Dialog';

const TellLateFailure = createContext<(message: string) => void>(() => {});

/** Says why a write has failed when the part of the screen that would have said so has gone. */
export const useTellLateFailure = () => use(TellLateFailure);

/** Stands around all pages, so that its word outlasts each of them. */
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
