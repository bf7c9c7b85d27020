import { createContext, type ReactNode, use, useState } from 'react';
import { Dialog } from '@/design/components/Dialog';

const ReportLateFailure = createContext<(message: string) => void>(() => {});

/** Returns a function that shows an error in a dialog, for writes whose component is no longer on screen. */
export const useReportLateFailure = () => use(ReportLateFailure);

/** Wraps all routes, so that its dialog shows over any of them. */
export function LateFailures({ children }: { children: ReactNode }) {
  const [message, setMessage] = useState<string | null>(null);
  return (
    <ReportLateFailure value={setMessage}>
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
    </ReportLateFailure>
  );
}
