import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type BodyPhotoFlowDraft, parseBodyPhotoFlowDraft, serializeBodyPhotoFlowDraft } from './captureDraft';

/** One unfinished capture for each user of the phone. */
export class SecureBodyPhotoDraftStore {
  /** What cannot be read is removed and counts as none. */
  async load(userId: string): Promise<BodyPhotoFlowDraft | null> {
    const name = secretName(userId);
    const text = await readSecret(name);
    if (text === null) return null;
    const draft = parseBodyPhotoFlowDraft(text);
    if (!draft) await deleteSecret(name);
    return draft;
  }

  async save(userId: string, draft: BodyPhotoFlowDraft): Promise<void> {
    await writeSecret(secretName(userId), serializeBodyPhotoFlowDraft(draft));
  }

  async clear(userId: string): Promise<void> {
    await deleteSecret(secretName(userId));
  }
}

function secretName(userId: string): string {
  if (!/^[^\p{Cc}]+$/u.test(userId) || userId.length > 200) {
    throw new Error('A valid user id is required for body-photo storage');
  }
  return `korvanta.body-analysis-draft.${encodeURIComponent(userId)}`;
}
