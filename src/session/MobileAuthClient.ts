import { ApiError } from '@/core/errors/apiError';
import { MemoryAccessTokenStore } from './MemoryAccessTokenStore';
import { type RefreshTokenStorage } from './refreshTokenStorage';
import {
  type NativeTransport,
  type RequestOptions,
  type SessionDownload,
  type SessionRequest,
  type SessionUpload,
} from './transport/nativeTransport';

export type AuthUser = {
  id: string;
  email: string | null;
  phone_number: string | null;
  is_admin: boolean;
  profile_photo_url: string | null;
};

/** The response to every sign-in and to a token refresh. */
export type TokenResponse = {
  access_token: string;
  /** Seconds from now. */
  expires_in: number;
  refresh_token: string;
  user: AuthUser;
};

type RefreshOutcome =
  | 'refreshed'
  /** No refresh token is stored. */
  | 'missing'
  /** The service no longer accepts the refresh token. */
  | 'rejected'
  /** The session ended or another one began during the refresh, so its result was discarded. */
  | 'stale';

type MobileAuthClientOptions = {
  transport: NativeTransport;
  refreshTokenStorage: RefreshTokenStorage;
  accessTokenStore?: Pick<MemoryAccessTokenStore, 'set' | 'getValid' | 'clear'>;
  now?: () => number;
  clockSkewMilliseconds?: number;
  refreshPath?: string;
  onSessionExpired?: () => void | Promise<void>;
};

/**
 * Holds the session's tokens and sends every authenticated request. When the session ends, its open requests are
 * rejected, so that no late response reaches the next user.
 */
export class MobileAuthClient {
  private refreshInFlight: { generation: number; outcome: Promise<RefreshOutcome> } | null = null;
  private sessionGeneration = 0;
  private readonly endCalls = new Set<() => void>();
  private sessionExpiredNotified = false;
  private user: AuthUser | null = null;
  private refreshToken: string | null = null;
  private storageMutationTail: Promise<unknown> = Promise.resolve();
  private readonly transport: NativeTransport;
  private readonly refreshTokenStorage: RefreshTokenStorage;
  private readonly accessTokenStore: NonNullable<MobileAuthClientOptions['accessTokenStore']>;
  private readonly clockSkewMilliseconds: number;
  private readonly refreshPath: string;
  private readonly onSessionExpired: MobileAuthClientOptions['onSessionExpired'];

  constructor(options: MobileAuthClientOptions) {
    this.transport = options.transport;
    this.refreshTokenStorage = options.refreshTokenStorage;
    this.accessTokenStore = options.accessTokenStore ?? new MemoryAccessTokenStore(options.now);
    this.clockSkewMilliseconds = options.clockSkewMilliseconds ?? 30_000;
    this.refreshPath = options.refreshPath ?? '/api/v1/auth/mobile/refresh';
    this.onSessionExpired = options.onSessionExpired;
  }

  /** Starts a session. If its refresh token can't be stored, the session ends again and the promise rejects. */
  async setSession(reply: TokenResponse): Promise<void> {
    const tokens = parseTokenResponse(reply);
    const generation = this.openGeneration();
    this.holdTokens(tokens);
    this.sessionExpiredNotified = false;

    await this.serializeStorageOperation(async () => {
      if (generation !== this.sessionGeneration) return;
      try {
        await this.refreshTokenStorage.write(tokens.refresh_token);
      } catch (failure) {
        if (generation !== this.sessionGeneration) return;
        this.openGeneration();
        await this.refreshTokenStorage.clear().catch(() => {});
        throw failure;
      }
    });
  }

  getUser(): AuthUser | null {
    return this.user;
  }

  /** Restores the stored session; resolves with true if there is a valid one afterwards. */
  async restoreSession(): Promise<boolean> {
    if (this.hasValidCurrentSession()) return true;
    const generation = this.sessionGeneration;
    const outcome = await this.refreshOnce(generation);
    if (outcome === 'rejected') await this.expireSession(generation);
    return this.hasValidCurrentSession();
  }

  /** Ends the session on this device only. */
  async clearSession(): Promise<void> {
    const generation = this.openGeneration();
    await this.serializeStorageOperation(async () => {
      if (generation === this.sessionGeneration) await this.refreshTokenStorage.clear();
    });
  }

  /** Returns a function that signs out at the service, even after the session has ended on this device. */
  farewell(path: string): () => Promise<void> {
    const { refreshToken } = this;
    const heldToken = this.validAccessToken();
    const send = (token: string) => this.transport.request(withAccessToken({ path, method: 'POST' }, token));
    return async () => {
      try {
        if (heldToken !== null) return void (await send(heldToken));
      } catch (failure) {
        if (!isUnauthorized(failure)) throw failure;
      }
      const reply = await this.transport.request(this.refreshOptions(refreshToken));
      await send(parseTokenResponse(reply).access_token);
    };
  }

  readonly request: SessionRequest = (options) => this.executeWithAuthentication(options, this.transport.request);
  readonly download: SessionDownload = (options) => this.executeWithAuthentication(options, this.transport.download);
  readonly upload: SessionUpload = (options) => this.executeWithAuthentication(options, this.transport.upload);

  private async executeWithAuthentication<Options extends RequestOptions, Result>(
    options: Options,
    send: (options: Options) => Promise<Result>,
  ): Promise<Result> {
    const generation = this.sessionGeneration;
    const heldToken = this.validAccessToken();
    const earlierRefresh = heldToken === null ? await this.refreshOnce(generation) : null;
    if (earlierRefresh === 'rejected') await this.expireSession(generation);
    if (generation !== this.sessionGeneration) throw authenticationRequired();

    try {
      return await this.whileSessionLasts(send(withAccessToken(options, heldToken ?? this.validAccessToken())));
    } catch (failure) {
      const hadNoSession = earlierRefresh === 'missing' && this.user === null;
      if (!isUnauthorized(failure) || hadNoSession) throw failure;

      // Without a `heldToken`, a refresh has already been tried above, so it isn't tried again.
      const newToken = heldToken === null ? null : await this.tokenAfter(heldToken, generation);
      if (newToken === null) {
        await this.expireSession(generation);
        throw failure;
      }
      return await this.resend(generation, () => send(withAccessToken(options, newToken)));
    }
  }

  /** Settles like `reply`, but rejects as soon as the session ends. */
  private whileSessionLasts<Result>(reply: Promise<Result>): Promise<Result> {
    return new Promise((resolve, reject) => {
      const end = () => reject(authenticationRequired());
      this.endCalls.add(end);
      reply.then(resolve, reject).finally(() => this.endCalls.delete(end));
    });
  }

  /** Returns a token to replace the rejected one, or null if the session has none. */
  private async tokenAfter(refusedToken: string, generation: number): Promise<string | null> {
    const currentToken = () => (generation === this.sessionGeneration ? this.validAccessToken() : null);
    // A parallel request may have refreshed the token already.
    const renewed = currentToken();
    if (renewed !== null && renewed !== refusedToken) return renewed;
    return (await this.refreshOnce(generation)) === 'refreshed' ? currentToken() : null;
  }

  private async resend<Result>(generation: number, send: () => Promise<Result>): Promise<Result> {
    try {
      return await this.whileSessionLasts(send());
    } catch (failure) {
      if (isUnauthorized(failure)) await this.expireSession(generation);
      throw failure;
    }
  }

  /** Requests that need a refresh at the same time share one. */
  private refreshOnce(generation: number): Promise<RefreshOutcome> {
    if (generation !== this.sessionGeneration) return Promise.resolve('stale');
    if (this.refreshInFlight?.generation === generation) return this.refreshInFlight.outcome;
    const outcome = this.performRefresh(generation).finally(() => {
      if (this.refreshInFlight?.outcome === outcome) this.refreshInFlight = null;
    });
    this.refreshInFlight = { generation, outcome };
    return outcome;
  }

  private async performRefresh(generation: number): Promise<RefreshOutcome> {
    try {
      await this.storageMutationTail;
      const refreshToken = await this.refreshTokenStorage.read();
      if (generation !== this.sessionGeneration) return 'stale';
      if (!refreshToken) return 'missing';
      const reply = await this.transport.request(this.refreshOptions(refreshToken));
      return (await this.adoptRefreshedTokens(generation, reply)) ? 'refreshed' : 'stale';
    } catch (failure) {
      if (generation !== this.sessionGeneration) return 'stale';
      if (isUnauthorized(failure)) return 'rejected';
      throw failure;
    }
  }

  private refreshOptions(refreshToken: string | null): RequestOptions {
    return { path: this.refreshPath, method: 'POST', body: { refresh_token: refreshToken } };
  }

  private async adoptRefreshedTokens(generation: number, reply: unknown): Promise<boolean> {
    return this.serializeStorageOperation(async () => {
      if (generation !== this.sessionGeneration) return false;
      const tokens = parseTokenResponse(reply);
      // Stores the new refresh token first, because the service rejects the old one once the new access token is used.
      await this.refreshTokenStorage.write(tokens.refresh_token);
      if (generation !== this.sessionGeneration) return false;
      this.holdTokens(tokens);
      return true;
    });
  }

  /** Ends a session that the service has rejected. */
  private async expireSession(generation: number): Promise<void> {
    if (generation !== this.sessionGeneration) return;
    const expired = this.openGeneration();
    const isNoticeOwed = !this.sessionExpiredNotified;
    this.sessionExpiredNotified = true;

    await this.serializeStorageOperation(async () => {
      if (expired !== this.sessionGeneration) return;
      try {
        await this.refreshTokenStorage.clear();
      } finally {
        if (expired === this.sessionGeneration && isNoticeOwed) await this.onSessionExpired?.();
      }
    });
  }

  private openGeneration(): number {
    this.accessTokenStore.clear();
    this.user = null;
    this.refreshToken = null;
    this.sessionGeneration += 1;
    this.endCalls.forEach((end) => end());
    return this.sessionGeneration;
  }

  private holdTokens(tokens: TokenResponse) {
    this.accessTokenStore.set(tokens);
    this.user = tokens.user;
    this.refreshToken = tokens.refresh_token;
  }

  private validAccessToken(): string | null {
    return this.accessTokenStore.getValid(this.clockSkewMilliseconds);
  }

  private hasValidCurrentSession(): boolean {
    return this.user !== null && this.validAccessToken() !== null;
  }

  /** Runs writes and deletions of the refresh token one after the other, in the order of the calls. */
  private serializeStorageOperation<Result>(operation: () => Promise<Result>): Promise<Result> {
    const result = this.storageMutationTail.then(operation);
    this.storageMutationTail = result.catch(() => {});
    return result;
  }
}

function withAccessToken<Options extends RequestOptions>(options: Options, token: string | null): Options {
  if (token === null) return options;
  return { ...options, headers: { ...options.headers, Authorization: `Bearer ${token}` } };
}

function isUnauthorized(failure: unknown): boolean {
  return failure instanceof ApiError && failure.status === 401;
}

function authenticationRequired(): ApiError {
  return new ApiError(401, 'Authentication required');
}

function parseTokenResponse(reply: unknown): TokenResponse {
  const tokens = (reply ?? {}) as Partial<TokenResponse>;
  const isComplete =
    isNonEmptyText(tokens.access_token) &&
    isNonEmptyText(tokens.refresh_token) &&
    Number.isFinite(tokens.expires_in) &&
    Number(tokens.expires_in) > 0 &&
    typeof tokens.user?.id === 'string';
  if (!isComplete) throw new Error('Invalid token response');
  return tokens as TokenResponse;
}

function isNonEmptyText(value: unknown): boolean {
  return typeof value === 'string' && value !== '';
}
