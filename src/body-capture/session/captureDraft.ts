/*
 * Keeps the state of an unfinished photo capture as a small JSON draft, which is created for a
 * purpose, moved on after a photo, aligned with the session when it is resumed, and validated when
 * it is read back. The next camera angle comes from one search, which takes the first entry of
 * `bodyPhotoViews` that is missing from a list; the callers differ in which views they put into
 * that list. The functions return new drafts and leave storing the text to the caller.
 */
import { isRecord } from '@/core/isRecord';
import { type GhostSideProfile } from '../ghost/ghostGeometry';
import { GHOST_SCALE_MAX, GHOST_SCALE_MIN } from '../ghost/ghostScale';
import {
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoSessionState,
  type BodyPhotoView,
  bodyPhotoViews,
} from './bodyPhotoRecords';

/**
 * Raise this when the shape of the draft changes: `parseBodyPhotoFlowDraft` returns null for a
 * draft with another number, so an old one is dropped rather than misread.
 */
export const BODY_PHOTO_FLOW_SCHEMA_VERSION = 1;
export const BODY_PHOTO_VIEWS = bodyPhotoViews;

/** What the phone stores of an unfinished capture; the photos themselves are on the service. */
export type BodyPhotoFlowDraft = {
  capture_mode: 'camera' | 'library';
  /**
   * The camera angle of the next photo: front, side or back. Once all are taken, it is the angle of the latest photo,
   * or null if the session is resumed with all photos uploaded.
   */
  current_view: BodyPhotoView | null;
  ghost_scale: number;
  purpose: BodyPhotoPurpose;
  schema_version: typeof BODY_PHOTO_FLOW_SCHEMA_VERSION;
  /** Null until there is a session. */
  session_id: string | null;
  side_profile: GhostSideProfile;
  stage: 'measurements' | 'capture';
  /** Epoch milliseconds. */
  updated_at: number;
};

type SessionPhotos = Pick<BodyPhotoSession, 'photos'>;

/**
 * The order of `bodyPhotoViews` decides, not that of `views`: if it is front, side, back, then
 * ['back', 'front'] gives 'side'. Duplicates do no harm, and null means that nothing is missing.
 */
export const firstMissingBodyPhotoViewFromViews = (views: readonly BodyPhotoView[]): BodyPhotoView | null =>
  bodyPhotoViews.find((view) => !views.includes(view)) ?? null;

const viewsOf = ({ photos }: SessionPhotos) => photos.map(({ view }) => view);

export const firstMissingBodyPhotoView = (session: SessionPhotos): BodyPhotoView | null =>
  firstMissingBodyPhotoViewFromViews(viewsOf(session));

export function createBodyPhotoFlowDraft(
  purpose: BodyPhotoPurpose,
  sessionId: string | null = null,
  session?: BodyPhotoSession,
): BodyPhotoFlowDraft {
  // The photos of a session with another id say nothing about this draft, so it then starts at the
  // front.
  const isOfSession = session !== undefined && sessionId === session.id;
  return {
    capture_mode: 'library',
    current_view: isOfSession ? firstMissingBodyPhotoView(session) : 'front',
    ghost_scale: 1,
    purpose,
    schema_version: BODY_PHOTO_FLOW_SCHEMA_VERSION,
    session_id: sessionId,
    side_profile: 'right',
    stage: sessionId === null ? 'measurements' : 'capture',
    updated_at: Date.now(),
  };
}

/** Continues with the first camera angle whose photo isn't uploaded. */
export function reconcileBodyPhotoFlowDraft(draft: BodyPhotoFlowDraft, session: BodyPhotoSession): BodyPhotoFlowDraft {
  // A draft of another session, or one without a session id, is replaced by a fresh one, so its
  // ghost scale and side profile aren't carried over. The view and stage are overwritten in both
  // cases, because the uploaded photos outrank what the draft remembers.
  const base = draft.session_id === session.id ? draft : createBodyPhotoFlowDraft(session.purpose, session.id, session);
  return {
    ...base,
    capture_mode: 'library',
    current_view: firstMissingBodyPhotoView(session),
    session_id: session.id,
    stage: 'capture',
    updated_at: Date.now(),
  };
}

/**
 * The session id, ghost scale and side profile carry over. After 'front' with `next` 'side', the
 * draft points at 'side'.
 */
export const draftForCapturedBodyPhoto = (
  draft: BodyPhotoFlowDraft,
  captured: BodyPhotoView,
  next: BodyPhotoView | null,
): BodyPhotoFlowDraft => ({
  ...draft,
  capture_mode: 'library',
  current_view: next ?? captured,
  updated_at: Date.now(),
});

export const serializeBodyPhotoFlowDraft = (draft: BodyPhotoFlowDraft): string => JSON.stringify(draft);

const purposes: readonly BodyPhotoPurpose[] = ['initial_plan', 'cycle_completion', 'progress_check'];

/**
 * The cast is there for the type of `includes`; the comparison stays strict, so a value of another
 * type gives false.
 */
const isOneOf = <Value>(value: unknown, known: readonly Value[]): value is Value => known.includes(value as Value);
const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);
/**
 * Takes 1 to 200 characters without white space or control characters. The `u` flag is what makes
 * `\p{Cc}` work.
 */
const isSafeId = (value: unknown) => typeof value === 'string' && /^[^\p{Cc}\s]+$/u.test(value) && value.length <= 200;

/** Null if the draft is damaged, has another schema version or belongs to another session. */
export function parseBodyPhotoFlowDraft(text: string, expectedSessionId?: string): BodyPhotoFlowDraft | null {
  const draft = parsed(text);
  if (!isRecord(draft) || draft.schema_version !== BODY_PHOTO_FLOW_SCHEMA_VERSION) return null;
  const { capture_mode, current_view, ghost_scale, purpose, session_id, side_profile, stage, updated_at } = draft;
  // A single bad field rejects the whole draft; nothing is repaired. Without `expectedSessionId`
  // the session isn't compared, but with one, a draft whose session id is null fails as well. Both
  // ends of the ghost scale's range are permitted.
  const isValid =
    (expectedSessionId === undefined || session_id === expectedSessionId) &&
    isOneOf(purpose, purposes) &&
    (session_id === null || isSafeId(session_id)) &&
    (current_view === null || isOneOf(current_view, bodyPhotoViews)) &&
    isOneOf(capture_mode, ['camera', 'library']) &&
    isOneOf(side_profile, ['right', 'left']) &&
    isOneOf(stage, ['measurements', 'capture']) &&
    isNumber(ghost_scale) &&
    ghost_scale >= GHOST_SCALE_MIN &&
    ghost_scale <= GHOST_SCALE_MAX &&
    isNumber(updated_at);
  if (!isValid) return null;
  const schema_version = BODY_PHOTO_FLOW_SCHEMA_VERSION;
  // Built from the checked fields, so that unknown keys in the stored text are dropped. The cast
  // rests on the checks above, so a new field needs its check there, too.
  return {
    capture_mode,
    current_view,
    ghost_scale,
    purpose,
    schema_version,
    session_id,
    side_profile,
    stage,
    updated_at,
  } as BodyPhotoFlowDraft;
}

/**
 * Gives null for text that isn't JSON, so that the caller handles it with the same test as JSON of
 * the wrong shape.
 */
function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

/**
 * A missing or unknown parameter counts as 'initial_plan', so the result is a known purpose
 * whatever the route contains.
 */
export const bodyPhotoPurposeFromParam = (param: string | undefined): BodyPhotoPurpose =>
  param === 'cycle_completion' || param === 'progress_check' ? param : 'initial_plan';

/**
 * A state has to be listed here to be resumable, so a new or unknown one is refused by default.
 */
const resumableStates: readonly BodyPhotoSessionState[] = [
  'draft',
  'awaiting_consent',
  'uploading',
  'uploaded',
  'failed',
];

export const isResumableBodyPhotoSession = ({ state }: Pick<BodyPhotoSession, 'state'>): boolean =>
  resumableStates.includes(state);

/** The next camera angle without a photo. */
export const nextLocalBodyPhotoView = (
  session: SessionPhotos,
  heldViews: readonly BodyPhotoView[],
  captured: BodyPhotoView,
): BodyPhotoView | null => firstMissingBodyPhotoViewFromViews([...viewsOf(session), ...heldViews, captured]);

/** The camera angles whose photos are on the phone but not uploaded yet. */
export const pendingLocalBodyPhotoViews = (
  session: SessionPhotos,
  heldViews: readonly BodyPhotoView[],
): BodyPhotoView[] => bodyPhotoViews.filter((view) => heldViews.includes(view) && !viewsOf(session).includes(view));
