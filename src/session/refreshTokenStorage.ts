import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';

export type RefreshTokenStorage = {
  read(): Promise<string | null>;
  write(token: string): Promise<void>;
  clear(): Promise<void>;
};

export const REFRESH_TOKEN_KEY = 'korvanta.auth.refresh-token';

export function createSecureRefreshTokenStore(entry: string = REFRESH_TOKEN_KEY): RefreshTokenStorage {
  return {
    read: () => readSecret(entry),
    write: (token) => writeSecret(entry, token),
    clear: () => deleteSecret(entry),
  };
}
