/*
 * Keeps each draft as text in the secure store, under a name derived from the user id. Loading,
 * saving and clearing all build the name through `secretName`, so an unacceptable id makes them
 * reject before the store is touched.
 */
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { type BodyPhotoFlowDraft, parseBodyPhotoFlowDraft, serializeBodyPhotoFlowDraft } from './captureDraft';

/** Stores one unfinished capture per user. */
export class SecureBodyPhotoDraftStore {
  /** Deletes a draft that can't be parsed, and returns null for it. */
  async load(userId: string): Promise<BodyPhotoFlowDraft | null> {
    const name = secretName(userId);
    const text = await readSecret(name);
    if (text === null) return null;
    const draft = parseBodyPhotoFlowDraft(text);
    // Without this, the same unreadable text would be parsed again at the next load.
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
  // The id needs at least one character, may hold no control characters, and may be at most 200
  // UTF-16 units long.
  if (!/^[^\p{Cc}]+$/u.test(userId) || userId.length > 200) {
    throw new Error('A valid user id is required for body-photo storage');
  }
  // Encoding keeps different ids under different names: `user/1` becomes `user%2F1`.
  return `korvanta.body-analysis-draft.${encodeURIComponent(userId)}`;
}
