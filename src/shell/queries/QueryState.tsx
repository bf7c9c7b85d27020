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
import { LongWaitNotice } from './LongWaitNotice';
import { restartPendingQueries } from './refetching';

type AskedQuery<T> = MobileQueryResult<T> & {
  errorUpdateCount?: number;
  refetch: () => unknown;
};

type QueryStateProps<T> = Pick<MobileViewStateOptions<T>, 'audience'> & {
  query: AskedQuery<T>;
  /** Rendered while loading: an element, or the height of a skeleton. */
  placeholder?: ReactElement | number;
  /** Shown when offline, if there is no data yet. Says what the connection is needed for. */
  offlineMessage: string;
  /** Shown above the data when offline or after a failed refetch: one text for both, or one for each. */
  notRefreshedMessage?: string | { offline?: string; failed?: string };
  /** Adds a retry button to the notice of a failed refetch. */
  canRefresh?: boolean;
  /** Replaces the error catalogue's text. */
  failureMessage?: string;
  /** By default a retry refetches this query. */
  onRetry?: () => unknown;
  /** Renders the data, stale or not. If `children` is omitted, only the notices and the placeholder are rendered. */
  children?: (data: T) => ReactNode;
};

/** Renders a query's loading, error or offline state, or its data, with a notice if the data couldn't be refreshed. */
export function QueryState<T>({ onRetry, children, canRefresh = false, ...state }: QueryStateProps<T>) {
  const { loaded, locale, retry } = copy[useDirection()];
  const [query, forgetFailure] = useStandingFailure(state.query);
  const connectivityStatus = useConnectivityStatus();
  const view = getMobileViewState(query, { audience: state.audience, connectivityStatus, locale });
  const hasData = view.data !== undefined;
  const frame = useRef<View>(null);
  const isAskedFor = useRef(false);

  useEffect(() => {
    if (hasData && isAskedFor.current) announce(loaded);
    if (hasData) isAskedFor.current = false;
  }, [hasData, loaded]);

  function expectAnswer() {
    isAskedFor.current = true;
    // The focused retry button unmounts with its notice.
    handOverFocus(frame);
  }

  function tryAgain() {
    expectAnswer();
    forgetFailure();
    (onRetry ?? query.refetch)();
  }

  const action = { actionLabel: retry, onAction: tryAgain };
  const notRefreshed = notRefreshedTexts(state.notRefreshedMessage);

  function stateNotice() {
    if (view.status === 'loading') {
      return <FirstAnswer onRetry={expectAnswer} placeholder={state.placeholder} />;
    }
    if (view.status === 'offline') {
      const message = hasData ? notRefreshed.offline : state.offlineMessage;
      // While the phone reports that it is offline, no retry is needed: TanStack Query refetches on reconnect.
      const canTry = !hasData && connectivityStatus !== 'offline';
      return message && <Notice compact={hasData} message={message} variant="offline" {...(canTry && action)} />;
    }
    if (view.status !== 'error') return null;
    if (hasData) {
      const refresh = canRefresh && { ...action, actionLoading: query.isFetching };
      return notRefreshed.failed && <Notice compact message={notRefreshed.failed} variant="warning" {...refresh} />;
    }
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

type AsideStateProps<T> = Pick<QueryStateProps<T>, 'query'> & { offlineMessage?: string };

/**
 * For data that a page can do without: shows the error of a failed load, or `offlineMessage` when offline, but no
 * retry.
 */
export function AsideState<T>({ query, offlineMessage }: AsideStateProps<T>) {
  const locale = copy[useDirection()].locale;
  const view = getMobileViewState(query, { connectivityStatus: useConnectivityStatus(), locale });
  if (view.status === 'error') return <Notice message={view.error.message} variant="info" />;
  return view.status === 'offline' && offlineMessage ? <Notice message={offlineMessage} variant="offline" /> : null;
}

/** Keeps an error on screen during automatic refetches, until there is data or the user retries. */
function useStandingFailure<T>(query: AskedQuery<T>): [AskedQuery<T>, () => void] {
  const [failure, setFailure] = useState<unknown>(null);
  const { data, error, errorUpdateCount = 0, isError } = query;
  const known = data !== undefined || errorUpdateCount === 0 ? null : isError ? error : failure;
  if (known !== failure) setFailure(known);
  return [
    known !== null && !isError ? { ...query, error: known, isError: true, isPending: false } : query,
    () => setFailure(null),
  ];
}

type FirstAnswerProps = { placeholder?: ReactElement | number; onRetry?: () => void };

/** The loading state. After a long wait it shows a notice with a retry button. */
export function FirstAnswer({ placeholder, onRetry }: FirstAnswerProps) {
  const queryClient = useQueryClient();
  function tryAnew() {
    onRetry?.();
    void restartPendingQueries(queryClient);
  }
  return (
    <>
      <LongWaitNotice onRetry={tryAnew} />
      <Placeholder>{placeholder}</Placeholder>
    </>
  );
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
  },
  ltr: {
    locale: 'en',
    loaded: 'Loaded.',
    retry: 'Try again',
  },
} as const;

const styles = StyleSheet.create({
  frame: { gap: korvantaTokens.spacing[3] },
  // Keeps the empty frame from adding a gap. It stays mounted, because it has the focus after a retry.
  emptyFrame: { position: 'absolute' },
});
