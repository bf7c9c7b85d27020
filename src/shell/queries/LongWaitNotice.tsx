import { useEffect, useState } from 'react';
import { Notice } from '@/design/components/Notice';
import { useDirection } from '@/design/text/pageDirection';

/** In milliseconds. A request can take minutes to time out, so the notice appears earlier. */
const LONG_WAIT = 15_000;

/** For loading states: renders a notice after `LONG_WAIT`, with a retry button if `onRetry` is set. */
export function LongWaitNotice({ onRetry }: { onRetry?: () => void }) {
  const { retry, stillWaiting } = copy[useDirection()];
  const [tries, setTries] = useState(0);
  const [isLongWait, setIsLongWait] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLongWait(true), LONG_WAIT);
    return () => clearTimeout(timer);
  }, [tries]);

  function tryAnew() {
    onRetry?.();
    setIsLongWait(false);
    setTries(tries + 1);
  }

  if (!isLongWait) return null;
  return (
    <Notice {...(onRetry && { actionLabel: retry, onAction: tryAnew })} message={stillWaiting} variant="warning" />
  );
}

const copy = {
  rtl: { retry: 'تلاش دوباره', stillWaiting: 'هنوز پاسخی از سرویس نرسیده است. شاید اتصالت کند باشد.' },
  ltr: { retry: 'Try again', stillWaiting: 'The service has not answered yet. Your connection may be slow.' },
};
