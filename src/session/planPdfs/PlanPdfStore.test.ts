/*
 * Exercises the PDF store through its public methods: rejected downloads, replacement, removal of
 * older versions and the separation of users. The tests share the module's record of the kept
 * user, which stays unset until the last test calls `clearOtherUsersPlanPdfs`. Their order
 * matters, since from then on saving for user `a` is refused.
 */
import { clearOtherUsersPlanPdfs, PlanPdfStore, WORKOUT_PLAN_PDF_DIRECTORY } from './PlanPdfStore';

const kind = { directory: WORKOUT_PLAN_PDF_DIRECTORY, name: 'workout', fileNameOf: (id: string) => `${id}.pdf` };
const storeOf = (userId: string) => new PlanPdfStore(kind, userId);
const file = (text: string, contentType: string | null = 'application/pdf') => ({
  bytes: new TextEncoder().encode(text),
  contentType,
});

test.each([
  [' ', file(''), 'A workout plan id is required'],
  ['plan', file(''), 'Workout plan PDF cannot be empty'],
  ['plan', file('%PDF-1', 'application/octet-stream'), 'Workout plan download is not a PDF'],
  ['plan', file('%PDF-1', ''), 'Workout plan download is not a PDF'],
  ['plan', file('%PD', null), 'Workout plan download is not a PDF'],
])('saving a PDF for the plan %j from %s fails: %s', async (planId, download, message) => {
  await expect(storeOf('a').save(planId, download)).rejects.toThrow(new TypeError(message));
  expect(await storeOf('a').get(planId)).toBeNull();
});

test('a saved PDF replaces the earlier one of its plan, and can be removed', async () => {
  const store = storeOf('a');
  // The media type is compared without its parameters and in lower case. The next save has no type
  // at all, so its first four bytes alone decide.
  await store.save('plan', file('%PDF-first', 'Application/PDF; charset=utf-8'));
  const saved = await store.save('plan', file('%PDF-2', null));
  expect(saved).toMatchObject({ byteSize: 6, fileName: 'plan.pdf', planId: 'plan' });
  expect(await store.get('plan')).toEqual(saved);
  await store.remove('plan');
  expect(await store.get('plan')).toBeNull();
});

test("removeOthers removes a plan's earlier PDFs, but not those of plans with a similar ID", async () => {
  const store = storeOf('a');
  // The store strips one last word before comparing: `plan-1-old` becomes `plan-1` and is removed,
  // while `plan-10-old` becomes `plan-10` and `plan-1-b-old` becomes `plan-1-b`, so both stay.
  const ids = ['plan-1-old', 'plan-1-new', 'plan-10-old', 'plan-1-b-old'];
  for (const id of ids) await store.save(id, file('%PDF-1'));
  await store.removeOthers('plan-1', 'plan-1-new');
  const stored = await Promise.all(ids.map(async (id) => (await store.get(id))?.planId));
  expect(stored).toEqual([undefined, 'plan-1-new', 'plan-10-old', 'plan-1-b-old']);
});

test("PDFs are kept per user, and clearing another user's also stops those still being saved", async () => {
  await storeOf('a').save('plan', file('%PDF-a'));
  await storeOf('b').save('plan', file('%PDF-b'));
  expect(await storeOf('c').get('plan')).toBeNull();

  // Not awaited: the save passes its first sign-out check and starts writing before user `b`
  // becomes the kept one. The check after the write then fails, and the store deletes the folder
  // of `a` again.
  const arriving = storeOf('a').save('late', file('%PDF-late'));
  await clearOtherUsersPlanPdfs('b');
  await expect(arriving).rejects.toThrow('signed out');
  expect([await storeOf('a').get('plan'), await storeOf('a').get('late')]).toEqual([null, null]);
  expect(await storeOf('b').get('plan')).not.toBeNull();
  await expect(storeOf('a').save('plan', file('%PDF-a'))).rejects.toThrow('signed out');
});
