/*
 * Shows a notice with a retry button in place of the screen that threw, and reports the error to
 * the client diagnostics. The error and `retry` both come from the error boundary that renders it.
 */
import { type ErrorBoundaryProps } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { Notice } from '@/design/components/Notice';
import { Screen } from '@/design/components/Screen';
import { reportMobileClientDiagnostic } from '@/session/diagnostics/mobileClientDiagnostics';
import { safeClientException } from '@/session/diagnostics/safeClientException';

/** Replaces a screen that threw during a render. */
export function UncaughtFailureScreen({ error, retry }: ErrorBoundaryProps) {
  // The effect depends on `error` alone, so rendering again with the same error object sends no
  // second report, while a new error does.
  useEffect(() => {
    const report = { component: 'AppRuntime', operation: 'screen_render', stage: 'unhandled' };
    reportMobileClientDiagnostic({ ...report, ...safeClientException(error) }, 'CLIENT_RENDER_ERROR');
  }, [error]);
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page}>
      <Notice
        variant="danger"
        title="این صفحه باز نشد"
        message="مشکلی پیش آمد که تقصیر تو نیست. دوباره تلاش کن؛ اگر باز هم نشد، برنامه را ببند و از نو باز کن."
        actionLabel="دوباره تلاش کن"
        onAction={retry}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { justifyContent: 'center' },
});
