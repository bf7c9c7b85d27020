/*
 * Keeps the sign-in state in one snapshot object and hands a new one to its listeners on each
 * change. `MobileAuthApi` exchanges credentials for tokens, and `MobileAuthClient` holds the
 * tokens and sends the member's requests. A sign-in runs through `run`, which raises `busy`, then
 * `adopt`, which stores the tokens before publishing the member, and back to `run`, which lowers
 * `busy`. Restoring, signing out and expiry publish their own end states.
 */
import { ApiError } from '@/core/errors/apiError';
import { type AuthUser, MobileAuthClient, type TokenResponse } from './MobileAuthClient';
import {
  type AppleCredential,
  createMobileAuthApi,
  type MetadataSource,
  type MobileAuthApi,
  type PasswordCredentials,
  type PhoneOtpReply,
} from './mobileAuthApi';
import { type RefreshTokenStorage } from './refreshTokenStorage';
import {
  type NativeTransport,
  type SessionDownload,
  type SessionRequest,
  type SessionUpload,
} from './transport/nativeTransport';

export type AuthSnapshot = {
  status: 'loading' | 'signed_in' | 'signed_out';
  user: AuthUser | null;
  /**
   * Raised while the session is being restored and during calls made through `run`. Retrying a
   * failed start and signing out don't raise it.
   */
  busy: boolean;
  /** The service has ended the last session. */
  sessionExpired: boolean;
  /** The stored session couldn't be restored, but the service hasn't rejected it: a retry may succeed. */
  startupError: boolean;
};

/**
 * Either `api` or `metadata` is required. If `api` is given, `metadata` and `trustedOrigin` go
 * unused.
 */
type MobileAuthSessionOptions = {
  transport: NativeTransport;
  refreshTokenStorage: RefreshTokenStorage;
  metadata?: MetadataSource;
  trustedOrigin?: string | null;
  api?: MobileAuthApi;
};

/**
 * Leaves out `sessionExpired` on purpose of the merge in `publish`: a restore keeps the flag that
 * the expiry handler has just set, while signing out and expiry state their own value.
 */
const SIGNED_OUT = { status: 'signed_out', user: null, busy: false, startupError: false } as const;

/** Owns the signed-in state. Its methods are bound, so they can be passed as callbacks. */
export class MobileAuthSession {
  private snapshot: AuthSnapshot = {
    status: 'loading',
    user: null,
    busy: false,
    sessionExpired: false,
    startupError: false,
  };
  private readonly listeners = new Set<(snapshot: AuthSnapshot) => void>();
  /** From the last attempt to register, successful or not. */
  private registeredEmail: string | null = null;
  /**
   * Set only while a restore is running.
   */
  private restoreInFlight: Promise<void> | null = null;
  private readonly api: MobileAuthApi;
  private readonly client: MobileAuthClient;

  constructor({ transport, refreshTokenStorage, metadata, trustedOrigin, api }: MobileAuthSessionOptions) {
    const signInApi = api ?? (metadata && createMobileAuthApi(transport, metadata, trustedOrigin));
    if (!signInApi) throw new Error('Mobile auth metadata is required');
    this.api = signInApi;
    this.client = new MobileAuthClient({
      transport,
      refreshTokenStorage,
      // The arrow function keeps `this`, since `handleSessionExpired` is an ordinary method and
      // not a bound one.
      onSessionExpired: () => this.handleSessionExpired(),
    });
  }

  /**
   * Returns the same object until the next publish, so callers can compare snapshots by identity.
   */
  readonly getSnapshot = (): AuthSnapshot => this.snapshot;

  readonly subscribe = (listener: (snapshot: AuthSnapshot) => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** Restores the stored session. Never rejects: failures show in the snapshot. */
  readonly restore = (): Promise<void> => {
    // Overlapping calls get the same promise, so the stored token is refreshed once. Clearing the
    // field afterwards lets a later call restore again.
    this.restoreInFlight ??= this.restoreInternal().finally(() => {
      this.restoreInFlight = null;
    });
    return this.restoreInFlight;
  };

  /** Retries a failed start. Unlike `restore`, it never publishes "loading", which would unmount the sign-in screen. */
  readonly retryStart = async (): Promise<void> => {
    if (!this.snapshot.startupError) return;
    // There are three outcomes: true means restored, false means there is no session to restore,
    // and null means the attempt failed. Null matches neither condition below, so `startupError`
    // stays set and another retry is possible.
    const isRestored = await this.client.restoreSession().catch(() => null);
    const user = this.client.getUser();
    if (isRestored && user) this.publish({ status: 'signed_in', user, sessionExpired: false, startupError: false });
    // Changes only this field, so a `sessionExpired` flag set during the refresh survives.
    if (isRestored === false) this.publish({ startupError: false });
  };

  /** Creates the account and signs in. If an earlier attempt has already created the account, it only signs in. */
  readonly register = (input: PasswordCredentials): Promise<unknown> =>
    this.run(async () => {
      const isRepeated = this.registeredEmail === input.email;
      // Remembered before the request is sent, because a lost response may still mean that the
      // account exists.
      this.registeredEmail = input.email;
      try {
        const registration = await this.api.register(input);
        await this.adopt(await this.api.signInWithPassword(input));
        return registration;
      } catch (failure) {
        // Example: the first attempt creates the account but its response is lost. The second gets
        // a 409 for the same email and goes on to sign in. A 409 on a first attempt is passed on,
        // since the email then belongs to an existing account.
        if (!isRepeated || !hasStatus(failure, 409)) throw failure;
        // An earlier attempt may have created the account without signing in.
        const signIn = this.api.signInWithPassword(input).catch((refusal: unknown) => {
          // A 401 means that the password doesn't fit the account, so the caller gets the original
          // 409. Other failures, such as a lost connection, are passed on as they are.
          throw hasStatus(refusal, 401) ? failure : refusal;
        });
        await this.adopt(await signIn);
        return undefined;
      }
    });

  readonly signInWithGoogle = (credential: string) => this.authenticate(() => this.api.signInWithGoogle(credential));
  readonly signInWithApple = (credential: AppleCredential) =>
    this.authenticate(() => this.api.signInWithApple(credential));
  readonly signInWithPassword = (credentials: PasswordCredentials) =>
    this.authenticate(() => this.api.signInWithPassword(credentials));
  readonly sendPhoneOtp = (phoneNumber: string): Promise<PhoneOtpReply> =>
    this.run(() => this.api.sendPhoneOtp(phoneNumber));
  readonly verifyPhoneOtp = (phoneNumber: string, code: string) =>
    this.authenticate(() => this.api.verifyPhoneOtp(phoneNumber, code));
  readonly forgotPassword = (email: string): Promise<unknown> => this.run(() => this.api.forgotPassword(email));
  readonly resetPassword = (token: string, password: string): Promise<void> =>
    this.run(() => this.api.resetPassword(token, password));
  readonly verifyEmail = (token: string): Promise<void> => this.run(() => this.api.verifyEmail(token));
  readonly sendEmailVerification = (): Promise<unknown> =>
    this.run(() => this.client.request({ path: '/api/v1/auth/email/send-verification', method: 'POST' }));

  /**
   * These three bypass `run`, so loading data in the background doesn't make the sign-in state
   * busy.
   */
  readonly request: SessionRequest = (options) => this.client.request(options);
  readonly download: SessionDownload = (options) => this.client.download(options);
  readonly upload: SessionUpload = (options) => this.client.upload(options);

  readonly logout = (): Promise<void> => this.logoutAt('/api/v1/auth/mobile/logout');
  readonly logoutAll = (): Promise<void> => this.logoutAt('/api/v1/auth/mobile/logout-all');

  private async restoreInternal(): Promise<void> {
    this.publish({ busy: true, status: 'loading', startupError: false });
    try {
      const isRestored = await this.client.restoreSession();
      const user = this.client.getUser();
      if (isRestored && user) {
        this.publish({ busy: false, sessionExpired: false, startupError: false, status: 'signed_in', user });
      } else {
        // After a refused token the expiry handler has already set `sessionExpired`; this merge
        // leaves it true.
        this.publish(SIGNED_OUT);
      }
    } catch {
      // A thrown error means that the attempt failed without a verdict on the token, unlike the
      // false result handled above.
      this.publish({ ...SIGNED_OUT, startupError: true });
    }
  }

  /**
   * Resolves only after `adopt` has finished, so a caller who gets the user can rely on the
   * session being in place.
   */
  private authenticate(signIn: () => Promise<TokenResponse>): Promise<AuthUser> {
    return this.run(async () => {
      const tokens = await signIn();
      await this.adopt(tokens);
      return tokens.user;
    });
  }

  private async adopt(tokens: TokenResponse): Promise<void> {
    // Must finish before the publish: listeners may send requests as soon as they see "signed_in".
    // If it rejects, the member isn't published and the sign-in fails.
    await this.client.setSession(tokens);
    this.publish({ status: 'signed_in', user: tokens.user, busy: true, sessionExpired: false, startupError: false });
  }

  private async run<Result>(operation: () => Promise<Result>): Promise<Result> {
    this.publish({ busy: true, startupError: false });
    try {
      return await operation();
    } finally {
      // Changes only `busy`, so the status and user that `adopt` published remain. It runs after
      // failures too, or the screens would stay busy.
      this.publish({ busy: false });
    }
  }

  /** Signs out on the device first, because the app may close before the service responds. */
  private async logoutAt(path: string): Promise<void> {
    // Prepared before `clearSession`, while the client still has the session that the request
    // belongs to. Without a signed-in member there is nobody to sign out at the service, and only
    // the device is cleared.
    const tellService = this.snapshot.status === 'signed_in' ? this.client.farewell(path) : null;
    // Publishes even if deleting the token fails, so the app shows the signed-out state in either
    // case.
    const endOnDevice = this.client.clearSession().finally(() => {
      this.publish({ ...SIGNED_OUT, sessionExpired: false });
    });
    // Waits for the deletion but holds back its error, so that the service is still told.
    await endOnDevice.catch(() => undefined);
    await tellService?.();
    // Reports a failed deletion to the caller now. If the service call has failed, its error is
    // thrown first and this line isn't reached.
    await endOnDevice;
  }

  private handleSessionExpired() {
    this.publish({ ...SIGNED_OUT, sessionExpired: true });
  }

  /**
   * Replaces the snapshot instead of changing it, because React detects changes by identity. The
   * field is set before the listeners run, so `getSnapshot` already returns the new state inside a
   * listener.
   */
  private publish(changes: Partial<AuthSnapshot>) {
    this.snapshot = { ...this.snapshot, ...changes };
    for (const listener of this.listeners) listener(this.snapshot);
  }
}

function hasStatus(failure: unknown, status: number): boolean {
  return failure instanceof ApiError && failure.status === status;
}
