/** Keeps the access token in memory only; it is never written to the device. */
export class MemoryAccessTokenStore {
  private accessToken: string | null = null;
  private expiresAt = 0;

  constructor(private readonly now: () => number = Date.now) {}

  /** `expires_in` is in seconds from now. */
  set({ access_token, expires_in }: { access_token: string; expires_in: number }) {
    this.accessToken = access_token;
    this.expiresAt = this.now() + expires_in * 1000;
  }

  get(): string | null {
    return this.getValid();
  }

  /** Returns the token if it stays valid for another `skew` milliseconds, and clears it otherwise. */
  getValid(skew = 0): string | null {
    if (this.expiresAt <= this.now() + skew) this.clear();
    return this.accessToken;
  }

  clear() {
    this.accessToken = null;
    this.expiresAt = 0;
  }
}
