import { useQueryClient } from '@tanstack/react-query';
import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Notice, Skeleton, StateSkeleton } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '../connectivity/connectivityMonitor';
import { getMobileViewState, type MobileQueryResult, type MobileViewStateOptions } from '../connectivity/viewState';
import { askAnew } from './upToDate';

/** A first answer that takes longer is worth a word: the request itself may hang for minutes. */
const LONG_WAIT = 15_000;

type QueryStateProps<T> = Pick<MobileViewStateOptions<T>, 'audience' | 'context'> & {
  query: MobileQueryResult<T> & { refetch: () => unknown };
  /** What keeps the place of the data until it comes: a placeholder, or its height. */
  placeholder?: ReactElement | number;
  /** Says what a connection is needed for, as long as there is nothing to show. */
  offlineMessage: string;
  /** Says that what is shown may be old, after a failed fetch and offline; one text, or one for each. */
  notRefreshedMessage?: string | { offline?: string; failed?: string };
  /** Takes the place of the error catalogue's text. */
  failureMessage?: string;
  /** Left out, another try asks for this query alone. */
  onRetry?: () => unknown;
  /** Draws the data as soon as there is any, however old. Left out, only the state shows here. */
  children?: (data: T) => ReactNode;
};

/** Where a query stands: loading, failed, offline, or its data with a word on their age. */
export function QueryState<T>({ query, onRetry = query.refetch, children, ...state }: QueryStateProps<T>) {
  const { loaded, locale, retry, stillWaiting } = copy[useDirection()];
  const queryClient = useQueryClient();
  const connectivityStatus = useConnectivityStatus();
  const { audience, context } = state;
  const view = getMobileViewState(query, { audience, connectivityStatus, context, locale });
  const hasData = view.data !== undefined;
  const frame = useRef<View>(null);
  const isAskedFor = useRef(false);
  const [isLongWait, endWait] = useLongWait(view.status === 'loading');

  useEffect(() => {
    if (hasData && isAskedFor.current) announce(loaded);
    if (hasData) isAskedFor.current = false;
  }, [hasData, loaded]);

  function tryAgain(ask: () => unknown = onRetry) {
    isAskedFor.current = true;
    // The button goes away with its notice.
    handOverFocus(frame);
    ask();
  }

  function tryAnew() {
    endWait();
    tryAgain(() => askAnew(queryClient));
  }

  const action = { actionLabel: retry, onAction: () => tryAgain() };
  const notRefreshed = notRefreshedTexts(state.notRefreshedMessage);

  function stateNotice() {
    if (view.status === 'loading') {
      return (
        <>
          {isLongWait && <Notice actionLabel={retry} message={stillWaiting} onAction={tryAnew} variant="warning" />}
          <Placeholder>{state.placeholder}</Placeholder>
        </>
      );
    }
    if (view.status === 'offline') {
      const message = hasData ? notRefreshed.offline : state.offlineMessage;
      // A connection that returns fetches by itself; one that the phone believes in has to be tried.
      const canTry = !hasData && connectivityStatus !== 'offline';
      return message && <Notice compact={hasData} message={message} variant="offline" {...(canTry && action)} />;
    }
    if (view.status !== 'error') return null;
    if (hasData) return notRefreshed.failed && <Notice compact message={notRefreshed.failed} variant="warning" />;
    const { message, presentation } = view.error;
    return (
      <Notice {...action} message={state.failureMessage ?? message} technicalDetails={presentation} variant="danger" />
    );
  }

  const notice = stateNotice();
  const content = view.data !== undefined && children?.(view.data);
  return (
    <View ref={frame} style={notice || content ? styles.frame : styles.emptyFrame}>
      {notice}
      {content}
    </View>
  );
}

/** Whether something has been waited for that long, and a way to begin the wait anew. */
function useLongWait(isWaiting: boolean): [boolean, () => void] {
  const [tries, setTries] = useState(0);
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setIsLong(true), LONG_WAIT);
    return () => {
      clearTimeout(timer);
      setIsLong(false);
    };
  }, [isWaiting, tries]);
  return [isLong, () => setTries(tries + 1)];
}

function Placeholder({ children = <StateSkeleton /> }: { children?: ReactElement | number }) {
  return typeof children === 'number' ? <Skeleton height={children} radius={korvantaTokens.radii.card} /> : children;
}

function notRefreshedTexts(message: QueryStateProps<unknown>['notRefreshedMessage']) {
  return typeof message === 'string' ? { offline: message, failed: message } : { ...message };
}

const copy = {
  rtl: {
    locale: 'fa',
    loaded: 'بارگذاری شد.',
    retry: 'تلاش دوباره',
    stillWaiting: 'هنوز پاسخی از سرویس نرسیده است. شاید اتصالت کند باشد.',
  },
  ltr: {
    locale: 'en',
    loaded: 'Loaded.',
    retry: 'Try again',
    stillWaiting: 'The service has not answered yet. Your connection may be slow.',
  },
} as const;

const styles = StyleSheet.create({
  frame: { gap: korvantaTokens.spacing[3] },
  // Takes no gap of the page, and the focus still finds it after a retry.
  emptyFrame: { position: 'absolute' },
});
