/*
 * Keeps the questionnaire's state as one JSON text in the secure store, under a name fixed when
 * the store is constructed. Saving stamps the text with the current time and rewrites it whole;
 * loading parses and judges it, and deletes it unless it is valid. The mark for a transfer in
 * progress travels with the state and comes back from loading as `isBegun`.
 */
import { isRecord } from '@/core/isRecord';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type DraftAge, draftAge, type DraftOptions } from './draftAge';
import { type OnboardingDraftLoadResult, type OnboardingDraftStore } from './NativeOnboardingController';
import { isOnboardingState, type OnboardingState, serializeOnboardingState } from './onboardingState';
import { publicDraftName } from './publicDraftName';

type PublicOnboardingDraft = {
  saved_at: number;
  schema_version: typeof VERSION;
  state: OnboardingState;
  /** Set while the answers are being sent to the account. If that is interrupted, the app later sends the rest. */
  is_being_sent?: true;
};

type PublicDraftLoadResult = OnboardingDraftLoadResult & { isBegun?: true };

const VERSION = 1;

/**
 * The answers of the public questionnaire. After the sign-in they are stored under the `userId`, so that no other
 * account reads them.
 */
export class SecurePublicOnboardingDraftStore implements OnboardingDraftStore {
  private readonly name: string;
  private readonly age: DraftAge;

  constructor({ userId, ...options }: DraftOptions & { userId?: string } = {}) {
    this.name = publicDraftName(userId);
    this.age = draftAge(options);
  }

  async save(state: OnboardingState, { isBegun = false } = {}): Promise<void> {
    // The state is serialized by the shared function and parsed again, so that it nests as an
    // object rather than as a string within a string. A later save without `isBegun` drops the
    // mark, because nothing of the earlier text is kept.
    const draft: PublicOnboardingDraft = {
      saved_at: this.age.now(),
      schema_version: VERSION,
      state: JSON.parse(serializeOnboardingState(state)) as OnboardingState,
      ...(isBegun && { is_being_sent: true }),
    };
    await writeSecret(this.name, JSON.stringify(draft));
  }

  async load(): Promise<PublicDraftLoadResult> {
    const text = await readSecret(this.name);
    if (text === null) return { status: 'missing' };
    const result = this.judge(text);
    if (result.status !== 'valid') await this.clear();
    return result;
  }

  clear(): Promise<void> {
    return deleteSecret(this.name);
  }

  /**
   * The state is checked before the age here, so an expired draft with an invalid state is
   * `incompatible`, with 0 as its time, and not `stale`.
   */
  private judge(text: string): PublicDraftLoadResult {
    const { saved_at: savedAt, schema_version, state, is_being_sent } = parse(text);
    if (schema_version !== VERSION || !this.age.isTime(savedAt) || !isOnboardingState(state)) {
      return { status: 'incompatible', savedAt: 0 };
    }
    if (this.age.isTooOld(savedAt)) return { status: 'stale', savedAt };
    return { status: 'valid', savedAt, state, ...(is_being_sent === true && { isBegun: true }) };
  }
}

/**
 * Text that isn't JSON or isn't a record becomes an empty object. Its version is then undefined,
 * so `judge` rejects it without a separate error path.
 */
function parse(text: string): Partial<Record<keyof PublicOnboardingDraft, unknown>> {
  try {
    const draft: unknown = JSON.parse(text);
    return isRecord(draft) ? draft : {};
  } catch {
    return {};
  }
}
