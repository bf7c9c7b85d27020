import { type QueryClient, QueryClientContext } from '@tanstack/react-query';
import { Component, type ReactNode } from 'react';
import { ReadingQueryCache } from '../queries/ReadingQueryCache';
import { ShownScreen } from '../queries/ShownScreen';
import { UncaughtFailureScreen } from './UncaughtFailureScreen';

type ScreenFailureBoundaryProps = { children: ReactNode };

/** Keeps a failure inside the screen that failed: the tabs and the pages below it stay as they are. */
export class ScreenFailureBoundary extends Component<ScreenFailureBoundaryProps> {
  static override contextType = QueryClientContext;
  override state: { failure: Error | null } = { failure: null };
  private endRecording: (() => ReadonlySet<string>) | null = null;

  private get queryClient() {
    return this.context as QueryClient | undefined;
  }

  static getDerivedStateFromError(failure: Error) {
    return { failure };
  }

  /** Draws the screen once to learn what it reads, which may be what it fails at. */
  readonly retry = async () => {
    const queryCache = this.queryClient?.getQueryCache();
    if (queryCache instanceof ReadingQueryCache) this.endRecording = queryCache.recordReads();
    this.setState({ failure: null });
  };

  /** All that the screen had loaded is dropped and loaded again, whether or not it has failed once more. */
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

/** For the `screenLayout` of a navigator: what every screen stands in. */
export const screenFrame = ({ children }: ScreenFailureBoundaryProps) => (
  <ShownScreen>
    <ScreenFailureBoundary>{children}</ScreenFailureBoundary>
  </ShownScreen>
);
