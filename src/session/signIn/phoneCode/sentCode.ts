import { isRecord } from '@/core/isRecord';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';

const NAME = 'korvanta.sent-phone-code';
/** Codes may last longer; but by then another one can be asked for. */
const LIFETIME_SECONDS = 120;

/** That a code is on its way to this number; never the code itself. */
type SentCode = { phoneNumber: string; sentAt: number; retryAfterSeconds: number };

/**
 * Whoever looks for the code among their messages may find the app started anew, and the service sends no other one for
 * a while. A store that fails stops nobody.
 */
export const sentCode = {
  keep: (code: SentCode) => writeSecret(NAME, JSON.stringify(code)).catch(() => undefined),
  forget: () => deleteSecret(NAME).catch(() => undefined),
  /** With the seconds that are still to wait; null when no code can be expected any more. */
  async read(): Promise<Pick<SentCode, 'phoneNumber' | 'retryAfterSeconds'> | null> {
    const code: unknown = await readSecret(NAME)
      .then((text) => JSON.parse(text ?? 'null'))
      .catch(() => null);
    if (!isSentCode(code)) return null;
    const age = (Date.now() - code.sentAt) / 1000;
    const isDue = age >= 0 && age < Math.max(LIFETIME_SECONDS, code.retryAfterSeconds);
    return isDue ? { phoneNumber: code.phoneNumber, retryAfterSeconds: code.retryAfterSeconds - age } : null;
  },
};

const isSentCode = (code: unknown): code is SentCode =>
  isRecord(code) &&
  typeof code.phoneNumber === 'string' &&
  Number.isFinite(code.sentAt) &&
  Number.isFinite(code.retryAfterSeconds);
