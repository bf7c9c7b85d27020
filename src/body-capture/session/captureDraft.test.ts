/*
 * Checks how an unfinished capture is stored, restored and continued. One shared draft and small
 * made-up sessions feed the draft functions: which changes make a draft invalid, which view comes
 * next, and what survives when a draft meets the session on the server. The last test takes the
 * draft through the secure store, including damaged text and an id that is too long.
 */
import { readSecret, writeSecret } from '@/platform/secureStore';
import { type BodyPhotoSession, type BodyPhotoView } from './bodyPhotoRecords';
import {
  type BodyPhotoFlowDraft,
  createBodyPhotoFlowDraft,
  draftForCapturedBodyPhoto,
  nextLocalBodyPhotoView,
  parseBodyPhotoFlowDraft,
  pendingLocalBodyPhotoViews,
  reconcileBodyPhotoFlowDraft,
  serializeBodyPhotoFlowDraft,
} from './captureDraft';
import { SecureBodyPhotoDraftStore } from './SecureBodyPhotoDraftStore';

/**
 * Each photo uses its view as its id. Called without views, this gives a session with no photos.
 */
const sessionWith = (...views: BodyPhotoView[]): BodyPhotoSession => ({
  id: 'session-1',
  state: 'uploading',
  purpose: 'progress_check',
  created_at: '2026-01-01T09:00:00Z',
  photos: views.map((view) => ({ id: view, view, content_url: `/${view}` })),
});

const draft = createBodyPhotoFlowDraft('initial_plan', 'session-1');

// Null is a valid view or session id, but undefined is not: the draft must say explicitly that
// there is none.
test.each<{ change: object; isValid: boolean }>([
  { change: { ghost_scale: 0.75 }, isValid: true },
  { change: { current_view: null, session_id: null }, isValid: true },
  { change: { schema_version: 2 }, isValid: false },
  { change: { ghost_scale: 1.2 }, isValid: false },
  { change: { updated_at: '1' }, isValid: false },
  { change: { session_id: 'a b' }, isValid: false },
  { change: { current_view: undefined }, isValid: false },
  { change: { session_id: undefined }, isValid: false },
])('a draft with $change is valid: $isValid', ({ change, isValid }) => {
  // The cast lets the table hold values that the type forbids.
  const text = serializeBodyPhotoFlowDraft({ ...draft, ...change } as BodyPhotoFlowDraft);
  expect(parseBodyPhotoFlowDraft(text) !== null).toBe(isValid);
});

test('the capture resumes at the first missing photo, with its settings only for the same session', () => {
  // Front and back are there, so the first gap in the order front, side, back is the side.
  expect(createBodyPhotoFlowDraft('initial_plan', 'session-1', sessionWith('front', 'back')).current_view).toBe('side');
  const own: BodyPhotoFlowDraft = { ...draft, ghost_scale: 0.9, side_profile: 'left', current_view: 'back' };
  // The session id matches, so the scale of 0.9 is kept. The view is still worked out from the
  // session: it has no photos, so `back` gives way to `front`.
  expect(reconcileBodyPhotoFlowDraft(own, sessionWith())).toMatchObject({ ghost_scale: 0.9, current_view: 'front' });
  // With another session id, the scale and profile side return to their defaults, and the purpose
  // comes from the session instead of the draft.
  expect(reconcileBodyPhotoFlowDraft({ ...own, session_id: 'other' }, sessionWith('front'))).toMatchObject({
    ghost_scale: 1,
    side_profile: 'right',
    purpose: 'progress_check',
    session_id: 'session-1',
  });
});

test("the next view is the first without a photo, and photos that aren't uploaded are pending", () => {
  // Front is uploaded and side was just taken, which leaves back. In the next call back is on the
  // device too, so nothing is left and the result is null.
  expect(nextLocalBodyPhotoView(sessionWith('front'), [], 'side')).toBe('back');
  const last = nextLocalBodyPhotoView(sessionWith('front'), ['back'], 'side');
  expect(last).toBeNull();
  // With no next view, the draft stays at the view just captured.
  expect(draftForCapturedBodyPhoto(draft, 'side', last).current_view).toBe('side');
  // Side is already uploaded. The other two come back in capture order, not in the order passed
  // in.
  expect(pendingLocalBodyPhotoViews(sessionWith('side'), ['back', 'side', 'front'])).toEqual(['front', 'back']);
});

test('a saved draft loads again, a damaged one is deleted, and an overlong user id is rejected', async () => {
  const store = new SecureBodyPhotoDraftStore();
  await store.save('user/1', draft);
  expect(await store.load('user/1')).toEqual(draft);
  // Spelled out in full, so a change to the name format fails here. Drafts saved under the old
  // name would no longer be found.
  const name = 'korvanta.body-analysis-draft.user%2F1';
  await writeSecret(name, '{');
  expect(await store.load('user/1')).toBeNull();
  // Reads the store directly, to show that `load` removed the damaged text and didn't just return
  // null.
  expect(await readSecret(name)).toBeNull();
  // One character over the limit of 200.
  await expect(store.load('u'.repeat(201))).rejects.toThrow('A valid user id is required for body-photo storage');
});
