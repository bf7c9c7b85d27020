/** The access token lives here only; it is never written to the device. */
export class MemoryAccessTokenStore {
  private accessToken: string | null = null;
  private expiresAt = 0;

  constructor(private readonly now: () => number = Date.now) {}

  /** `expires_in` counts seconds from now. */
  set({ access_token, expires_in }: { access_token: string; expires_in: number }) {
    this.accessToken = access_token;
    this.expiresAt = this.now() + expires_in * 1000;
  }

  get(): string | null {
    return this.getValid();
  }

  /** The token if it outlives the next `skew` milliseconds; one that doesn't is forgotten. */
  getValid(skew = 0): string | null {
    if (this.expiresAt <= this.now() + skew) this.clear();
    return this.accessToken;
  }

  clear() {
    this.accessToken = null;
    this.expiresAt = 0;
  }
}
