/*
 * Wraps the content of a query in `QueryState` and supplies the support texts for loading, failure
 * and being offline. The query and `onRetry` are passed through unchanged.
 */
import { type ReactNode } from 'react';
import { ActivityIndicator } from 'react-native';
import { supportCopy } from '@/core/support/supportCopy';
import { korvantaTokens } from '@/design/tokens';
import { type MobileQueryResult } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { type FeatureLanguage } from '../progress/progressTexts';

type SupportStateProps = {
  language: FeatureLanguage;
  query: MobileQueryResult<unknown> & { refetch: () => unknown };
  /**
   * Separate from `query.refetch`, so that a page can pass the `refresh` of its hook, which first
   * drops the older pages.
   */
  onRetry: () => unknown;
  /**
   * A function and not an element, so `QueryState` decides when the content is built.
   */
  children: () => ReactNode;
};

/** A `QueryState` with the texts of the support pages. */
export function SupportState({ language, children, ...state }: SupportStateProps) {
  const copy = supportCopy[language];
  return (
    <QueryState
      {...state}
      canRefresh
      failureMessage={copy.error}
      notRefreshedMessage={{ failed: copy.error, offline: copy.notRefreshed }}
      offlineMessage={copy.offline}
      placeholder={<ActivityIndicator accessibilityLabel={copy.loading} color={korvantaTokens.colors.aqua} />}
    >
      {children}
    </QueryState>
  );
}
