/*
 * Works out where a capture continues and leaves the phone's draft in line with that answer. A
 * session named by the caller comes before the one in the stored draft; if it can be resumed, its
 * draft is reconciled with the service's record and saved. Otherwise the result has no session,
 * which makes the wizard begin with the measurements.
 */
import { ApiError } from '@/core/errors/apiError';
import { type BodyPhotoApi } from '../session/bodyPhotoApi';
import { type BodyPhotoPurpose, type BodyPhotoSession } from '../session/bodyPhotoRecords';
import {
  type BodyPhotoFlowDraft,
  createBodyPhotoFlowDraft,
  isResumableBodyPhotoSession,
  reconcileBodyPhotoFlowDraft,
} from '../session/captureDraft';
import { type SecureBodyPhotoDraftStore } from '../session/SecureBodyPhotoDraftStore';

type WizardStart = {
  userId: string;
  purpose: BodyPhotoPurpose;
  /** From the URL. By default, the stored draft's session is resumed. */
  sessionId: string | undefined;
  startsFresh: boolean;
};

export type WizardState = { draft: BodyPhotoFlowDraft; session: BodyPhotoSession | null };

/** Restores the unfinished capture, or begins a new one. */
export async function loadWizardState(
  { userId, purpose, sessionId, startsFresh }: WizardStart,
  api: Pick<BodyPhotoApi, 'getSession'>,
  store: SecureBodyPhotoDraftStore,
): Promise<WizardState> {
  const stored = startsFresh ? null : await store.load(userId);
  // An id of only spaces trims to an empty string and so falls back to the stored draft's session.
  const candidate = sessionId?.trim() || stored?.session_id;
  const session = candidate ? await findSession(candidate) : null;

  if (session && !isResumableBodyPhotoSession(session)) {
    await store.clear(userId);
    return { draft: createBodyPhotoFlowDraft(purpose), session: null };
  }
  if (session) {
    // A stored draft is used only for its own session. With a draft for session A and a request
    // for B, the draft is rebuilt from B's record.
    const own = stored?.session_id === session.id ? stored : null;
    const base = own ?? createBodyPhotoFlowDraft(session.purpose, session.id, session);
    const draft = reconcileBodyPhotoFlowDraft(base, session);
    await store.save(userId, draft);
    return { draft, session };
  }
  // A new draft replaces a draft whose session is gone.
  const draft = stored?.session_id === null ? stored : createBodyPhotoFlowDraft(purpose);
  await store.save(userId, draft);
  return { draft, session: null };

  async function findSession(id: string): Promise<BodyPhotoSession | null> {
    try {
      return await api.getSession(id);
    } catch (error) {
      const isGone = error instanceof ApiError && error.status === 404;
      // Only a 404 for the stored draft's session leads to a new start. A session the caller asked
      // for must not be silently replaced, so its error reaches the page.
      if (!isGone || sessionId !== undefined) throw error;
      await store.clear(userId);
      return null;
    }
  }
}
