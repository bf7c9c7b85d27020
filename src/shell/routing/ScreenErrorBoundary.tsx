import { type QueryClient, QueryClientContext } from '@tanstack/react-query';
import { Component, type ReactNode } from 'react';
import { ReadingQueryCache } from '../queries/ReadingQueryCache';
import { ShownScreen } from '../queries/ShownScreen';
import { UncaughtFailureScreen } from './UncaughtFailureScreen';

type ScreenErrorBoundaryProps = { children: ReactNode };

/** The error boundary around each screen: when one throws, the tabs and the pages below it stay mounted. */
export class ScreenErrorBoundary extends Component<ScreenErrorBoundaryProps> {
  static override contextType = QueryClientContext;
  override state: { failure: Error | null } = { failure: null };
  private endRecording: (() => ReadonlySet<string>) | null = null;

  private get queryClient() {
    return this.context as QueryClient | undefined;
  }

  static getDerivedStateFromError(failure: Error) {
    return { failure };
  }

  /** Renders the screen again. `componentDidUpdate` then refetches its data, which may have caused the error. */
  readonly retry = async () => {
    const queryCache = this.queryClient?.getQueryCache();
    if (queryCache instanceof ReadingQueryCache) this.endRecording = queryCache.recordReads();
    this.setState({ failure: null });
  };

  /** After `retry`, resets and refetches the queries that the screen has read, even if the screen has thrown again. */
  override componentDidUpdate() {
    const readHashes = this.endRecording?.();
    if (!readHashes) return;
    this.endRecording = null;
    void this.queryClient?.resetQueries({ predicate: ({ queryHash }) => readHashes.has(queryHash) });
    if (this.state.failure) this.setState({ failure: null });
  }

  override render() {
    const { failure } = this.state;
    return failure ? <UncaughtFailureScreen error={failure} retry={this.retry} /> : this.props.children;
  }
}

/** Wraps each screen of a navigator: pass it as `screenLayout`. */
export const screenFrame = ({ children }: ScreenErrorBoundaryProps) => (
  <ShownScreen>
    <ScreenErrorBoundary>{children}</ScreenErrorBoundary>
  </ShownScreen>
);
