/*
 * Renders the root layout and, once it has mounted, calls `loadPagesAhead` a single time.
 */
import { useEffect } from 'react';
import { loadPagesAhead } from '@/pages/page';
import { RootLayout } from '@/shell/startup/RootLayout';

export { UncaughtFailureScreen as ErrorBoundary } from '@/shell/routing/UncaughtFailureScreen';

export default function AppLayout() {
  useEffect(loadPagesAhead, []);
  return <RootLayout />;
}
