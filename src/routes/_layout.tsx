export { RootLayout as default } from '@/shell/startup/RootLayout';
export { UncaughtFailureScreen as ErrorBoundary } from '@/shell/routing/UncaughtFailureScreen';
