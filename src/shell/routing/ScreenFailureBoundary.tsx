import { Component, type ReactNode } from 'react';
import { UncaughtFailureScreen } from './UncaughtFailureScreen';

type ScreenFailureBoundaryProps = { children: ReactNode };

/** Keeps a failure inside the screen that failed: the tabs and the pages below it stay as they are. */
export class ScreenFailureBoundary extends Component<ScreenFailureBoundaryProps> {
  override state: { failure: Error | null } = { failure: null };

  static getDerivedStateFromError(failure: Error) {
    return { failure };
  }

  readonly retry = async () => this.setState({ failure: null });

  override render() {
    const { failure } = this.state;
    return failure ? <UncaughtFailureScreen error={failure} retry={this.retry} /> : this.props.children;
  }
}

/** For the `screenLayout` of a navigator. */
export const withinFailureBoundary = ({ children }: ScreenFailureBoundaryProps) => (
  <ScreenFailureBoundary>{children}</ScreenFailureBoundary>
);
