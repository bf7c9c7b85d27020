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
  /** True is "begun". */
  is_being_sent?: true | 'anew';
};

/** The account has begun to receive the answers; "anew", if it was finished before. */
export type Sending = 'begun' | 'anew';

type PublicDraftLoadResult = OnboardingDraftLoadResult & { sending?: Sending };

const VERSION = 1;

/**
 * What was answered before there was an account. It belongs to the phone, until somebody signs in with it: then it moves
 * to the place of that account, named by `userId`, where no other account looks.
 */
export class SecurePublicOnboardingDraftStore implements OnboardingDraftStore {
  private readonly name: string;
  private readonly age: DraftAge;

  constructor({ userId, ...options }: DraftOptions & { userId?: string } = {}) {
    this.name = publicDraftName(userId);
    this.age = draftAge(options);
  }

  async save(state: OnboardingState, sending?: Sending): Promise<void> {
    const draft: PublicOnboardingDraft = {
      saved_at: this.age.now(),
      schema_version: VERSION,
      state: JSON.parse(serializeOnboardingState(state)) as OnboardingState,
      ...(sending && { is_being_sent: sending === 'begun' ? true : sending }),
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

  private judge(text: string): PublicDraftLoadResult {
    const { saved_at: savedAt, schema_version, state, is_being_sent } = parse(text);
    if (schema_version !== VERSION || !this.age.isTime(savedAt) || !isOnboardingState(state)) {
      return { status: 'incompatible', savedAt: 0 };
    }
    if (this.age.isTooOld(savedAt)) return { status: 'stale', savedAt };
    const sending = is_being_sent === true ? 'begun' : is_being_sent === 'anew' ? 'anew' : undefined;
    return { status: 'valid', savedAt, state, ...(sending && { sending }) };
  }
}

function parse(text: string): Partial<Record<keyof PublicOnboardingDraft, unknown>> {
  try {
    const draft: unknown = JSON.parse(text);
    return isRecord(draft) ? draft : {};
  } catch {
    return {};
  }
}
