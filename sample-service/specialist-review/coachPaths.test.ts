/*
 * Plays a coach who claims a workout review and then rejects or edits it. The claim comes first
 * because both actions require one, and its response supplies the revision that the next request
 * must name.
 */
import { planIds } from '../lives/planIds';
import { people } from '../people';
import { openTestService } from '../testing/openTestService';

const path = `/api/v1/coach/workout-reviews/${planIds('workout', people.both.id, 2).reviewId}`;

test('a member is notified of the reason when the coach rejects a plan', async () => {
  const { call } = openTestService();
  const { draft_revision } = (await call(`${path}/claim`, { as: 'coach', method: 'POST' })).body;
  const body = { expected_revision: draft_revision, explanation: 'روز دوم سنگین است.' };
  await call(`${path}/reject`, { as: 'coach', body });
  const { items } = (await call('/api/v1/notifications/inbox', { as: 'both' })).body;
  expect(items[0]).toMatchObject({ read_at: null, payload: { body: body.explanation } });
});

test('an exercise added to a draft gets a new id, even after another one was removed', async () => {
  const { call } = openTestService();
  const claimed = (await call(`${path}/claim`, { as: 'coach', method: 'POST' })).body;
  type Exercise = { id?: string; order_index: number };
  // Without its `id`, a copy of the first exercise stands for one the coach has just added.
  const { id, ...added }: Exercise = claimed.draft.days[0].exercises[0];
  /** Saves the first day with these exercises and a new one. */
  async function addTo(kept: Exercise[], expected_revision: number): Promise<Exercise[]> {
    const exercises = [...kept, added].map((exercise, index) => ({ ...exercise, order_index: index + 1 }));
    const days = [{ ...claimed.draft.days[0], exercises }, ...claimed.draft.days.slice(1)];
    const body = { coach_note: null, days, expected_revision };
    return (await call(`${path}/draft`, { as: 'coach', method: 'PUT', body })).body.draft.days[0].exercises;
  }
  // Drops the first exercise but keeps the one just added. An id made from the count would now
  // repeat: 3 exercises and a new one give 4, and after a removal 3 and a new one give 4 again.
  const [, ...moved] = await addTo(claimed.draft.days[0].exercises, claimed.draft_revision);
  // The first save raised the revision by one.
  const ids = (await addTo(moved, claimed.draft_revision + 1)).map((exercise) => exercise.id);
  expect(new Set(ids).size).toBe(ids.length);
});
