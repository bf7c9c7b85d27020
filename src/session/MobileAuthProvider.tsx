/*
 * Connects one `MobileAuthSession` to React: the session keeps its state outside React, and the
 * provider mirrors each snapshot into the context that `useMobileAuth` reads. A call to
 * `startSession` before the first render lets restoring begin early. The provider takes that
 * session over through the module variable `startedSession`, or creates its own if the variable is
 * empty. Once mounted, an effect connects the diagnostics and then joins or starts the restore.
 */
import { createContext, type ReactNode, use, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { resolveMobileClientMetadata } from './clientMetadata';
import {
  clearMobileClientDiagnostics,
  configureMobileClientDiagnostics,
  installMobileRuntimeDiagnostics,
  reportMobileClientDiagnostic,
} from './diagnostics/mobileClientDiagnostics';
import { type AuthSnapshot, MobileAuthSession } from './MobileAuthSession';
import { createSecureRefreshTokenStore } from './refreshTokenStorage';
import { getMobileRuntimeConfig } from './runtimeConfig';
import { configureMobileDiagnosticReporter, logDevelopmentDiagnostic } from './telemetry';
import { createNativeTransport } from './transport/nativeTransport';

/**
 * Leaves out `subscribe` and `restore`, which the provider calls itself. Another public member
 * added to the session must also be listed in `mobileAuth`, or that function no longer compiles.
 */
type MobileAuth = AuthSnapshot & Omit<MobileAuthSession, 'subscribe' | 'restore'>;

const MobileAuthContext = createContext<MobileAuth | null>(null);

let startedSession: MobileAuthSession | null = null;

/** Starts restoring the session before the first render; `MobileAuthProvider` then takes it over. */
export function startSession(): void {
  try {
    startedSession = createSession();
    // The promise can be dropped because `restore` turns failures into snapshot state instead of
    // rejecting.
    void startedSession.restore();
  } catch {
    // Invalid settings throw again in the provider, where an error boundary can show them.
  }
}

/** Owns the app's only session and provides it to all screens. */
export function MobileAuthProvider({
  children,
  session: givenSession,
}: {
  children: ReactNode;
  session?: MobileAuthSession;
}) {
  // The initializer runs once per mount, so a different `session` prop on a later render has no
  // effect.
  const [session] = useState(() => givenSession ?? startedSession ?? createSession());
  // This relies on `getSnapshot` returning the same object until the next publish; a fresh object
  // on each call would make React render endlessly.
  const snapshot = useSyncExternalStore(session.subscribe, session.getSnapshot);
  const auth = useMemo(() => mobileAuth(snapshot, session), [snapshot, session]);

  useEffect(() => {
    // Empties the handover variable, so a provider mounted later can't pick up this session again.
    startedSession = null;
    const stopDiagnostics = startDiagnostics(session);
    void restore(session);
    return stopDiagnostics;
  }, [session]);

  return <MobileAuthContext value={auth}>{children}</MobileAuthContext>;
}

export function useMobileAuth(): MobileAuth {
  const auth = use(MobileAuthContext);
  if (!auth) throw new Error('useMobileAuth must be used within MobileAuthProvider');
  return auth;
}

function createSession(): MobileAuthSession {
  const { apiBaseUrl, frontendOrigin } = getMobileRuntimeConfig();
  return new MobileAuthSession({
    transport: createNativeTransport({ apiBaseUrl, trustedOrigin: frontendOrigin }),
    refreshTokenStorage: createSecureRefreshTokenStore(),
    metadata: resolveMobileClientMetadata,
    trustedOrigin: frontendOrigin,
  });
}

function mobileAuth(snapshot: AuthSnapshot, session: MobileAuthSession): MobileAuth {
  return {
    ...snapshot,
    getSnapshot: session.getSnapshot,
    request: session.request,
    download: session.download,
    upload: session.upload,
    retryStart: session.retryStart,
    register: session.register,
    signInWithPassword: session.signInWithPassword,
    signInWithGoogle: session.signInWithGoogle,
    signInWithApple: session.signInWithApple,
    sendPhoneOtp: session.sendPhoneOtp,
    verifyPhoneOtp: session.verifyPhoneOtp,
    forgotPassword: session.forgotPassword,
    resetPassword: session.resetPassword,
    sendEmailVerification: session.sendEmailVerification,
    verifyEmail: session.verifyEmail,
    logout: session.logout,
    logoutAll: session.logoutAll,
  };
}

/** Starts reporting failures. Each sign-in and sign-out clears the queue, so no user reports another's failures. */
function startDiagnostics(session: MobileAuthSession): () => void {
  configureMobileClientDiagnostics((events) =>
    session.request({ path: '/api/v1/diagnostics/client', method: 'POST', body: { events } }),
  );
  configureMobileDiagnosticReporter(reportMobileClientDiagnostic);
  const removeErrorHooks = installMobileRuntimeDiagnostics();
  // While the session is loading this is undefined, so a successful restore counts as a change of
  // user and clears the queue. A snapshot that only changes `busy` keeps the same id and clears
  // nothing.
  let userId = session.getSnapshot().user?.id;
  const stopWatchingUser = session.subscribe(({ user }) => {
    if (user?.id === userId) return;
    userId = user?.id;
    clearMobileClientDiagnostics();
  });

  // Detaches the sources first and empties the queue last, so nothing from this session is left
  // for the next one.
  return () => {
    stopWatchingUser();
    removeErrorHooks();
    configureMobileDiagnosticReporter(null);
    clearMobileClientDiagnostics();
  };
}

async function restore(session: MobileAuthSession) {
  // If `startSession` is still restoring, the status is "loading" and `session.restore` returns
  // the promise already in flight. If it has finished, the status is signed in or out, and no
  // second refresh is sent.
  if (session.getSnapshot().status === 'loading') await session.restore();
  const { startupError, status } = session.getSnapshot();
  if (startupError) {
    logDevelopmentDiagnostic('auth_restore_failed', 'error', {
      error_type: 'AuthRestoreError',
      operation: 'auth_restore',
      status,
    });
  }
}
