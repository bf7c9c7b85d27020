/*
 * Tests the history screen as a member uses it, against a sample service whose replies can be
 * delayed, failed or replaced. Most tests open the screen, press buttons by their Persian labels
 * and then check the screen, the service or the stored files. The cases centre on deletion and on
 * what must not survive it, followed by unfinished sessions, failed loading and incomplete data.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { cacheFiles } from '@/platform/files';
import { PRIVATE_MEDIA_DIRECTORY } from '@/session/privateMedia/PrivateMediaFileStore';
import { openScreen } from '@/testing/openScreen';
import { people } from '../../../sample-service/people';
import { openTestService } from '../../../sample-service/testing/openTestService';
import { BodyAnalysisHistoryScreen } from './BodyAnalysisHistoryScreen';

const SESSIONS = '/api/v1/body-photo-sessions';
const TIMELINE = '/api/v1/body-progress/timeline';

/**
 * The given options come last, so a test can replace the default person.
 */
const open = (options: Parameters<typeof openScreen>[1] = {}) =>
  openScreen(<BodyAnalysisHistoryScreen />, { as: 'both', ...options });

type App = Awaited<ReturnType<typeof open>>;

/**
 * Asks the service itself and not the screen, so a deletion that was only shown would be noticed.
 */
async function sessionIds({ call }: App): Promise<string[]> {
  const { body } = await call(TIMELINE, { as: 'both' });
  return body.items.map(({ session }: { session: { id: string } }) => session.id);
}

/**
 * Reads the files of one person, whose id is encoded as a directory name.
 */
const storedPhotos = () => cacheFiles.list(`${PRIVATE_MEDIA_DIRECTORY}/${encodeURIComponent(people.both.id)}`);
const shownComparisons = () => screen.queryAllByText('مقایسه پیشرفت').length;

test("a deleted session's photos are neither kept nor fetched again, and its comparison disappears", async () => {
  // Delays all photos, so that they are still pending when the session is deleted.
  const app = await open({ faults: [{ path: `${SESSIONS}/`, replyDelay: 5000, method: 'GET' }] });
  // The second id belongs to the second delete button pressed below, since the screen lists the
  // sessions in the order of the timeline.
  const [latest, deleted] = await sessionIds(app);
  expect(shownComparisons()).toBe(3);
  app.service.clearFaults();

  fireEvent.press(screen.getAllByRole('button', { name: 'حذف تحلیل' })[1]!);
  screen.getByText('تحلیل ثبت‌شده حذف شود؟');
  await app.press('حذف دائمی');
  // Marks the end of the requests made so far, so that the last check looks only at later ones.
  // The wait of 10 seconds outlasts the photo delay of 5, which gives a late reply the chance to
  // store a photo wrongly.
  const asked = app.requests.length;
  await app.wait(10_000);

  expect(await sessionIds(app)).not.toContain(deleted);
  expect(shownComparisons()).toBe(2);
  const photos = await storedPhotos();
  expect(photos).toContain(`body-analysis-${latest}-front.jpg`);
  expect(photos.filter((name) => name.includes(deleted!))).toEqual([]);
  expect(app.requests.slice(asked).filter(({ path }) => path.includes(deleted!))).toEqual([]);
  screen.getByLabelText('آخرین عکس پیشرفت');
});

test("photos load one session at a time, and pending ones don't delay them after a return to the page", async () => {
  const app = await open({ faults: [{ path: `${SESSIONS}/`, replyDelay: 100_000, method: 'GET' }] });
  const asked = () => app.requests.filter(({ path }) => path.includes('/photos/')).length;
  // Three requests are the photos of a single session. Their replies take 100 seconds, so the
  // count staying at 3 shows that the next session waits for them.
  expect(asked()).toBe(3);
  act(() => router.push('/elsewhere'));
  await app.wait(1000);
  expect(asked()).toBe(3);
  app.service.clearFaults();
  act(() => router.back());
  await app.wait(1000);
  // Only about 2 seconds have passed, so the photo can't come from the delayed replies; it must
  // have been requested again after the return.
  screen.getByLabelText('آخرین عکس پیشرفت');
});

test('a failed deletion can be retried, and one with a lost response counts as done', async () => {
  const app = await open({ as: 'training' });
  const removal = { path: SESSIONS, method: 'DELETE' };
  app.service.fail({ ...removal, answer: { status: 503 }, times: 2 });
  await app.press('حذف تحلیل');
  await app.press('حذف دائمی');
  screen.getByText(/دوباره تلاش کن/);

  // The app can't tell from a lost response whether the session is gone. The test expects it to
  // close the dialog and empty the list instead of showing an error.
  app.service.fail({ ...removal, answer: 'lost', times: 1 });
  await app.press('حذف دائمی');
  expect(screen.queryByText('تحلیل ثبت‌شده حذف شود؟')).toBeNull();
  screen.getByText('هیچ عکسی ثبت نشده است');
});

test('a deleted analysis leaves the list even if every refetch fails', async () => {
  const app = await open({ as: 'training' });
  // Has no `times`, so each later read fails too and the empty list can only come from the app's
  // own data.
  app.service.fail({ method: 'GET', answer: { status: 500 } });
  await app.press('حذف تحلیل');
  await app.press('حذف دائمی');
  screen.getByText('هیچ عکسی ثبت نشده است');
});

test('an unfinished session shows its photo count and can be resumed', async () => {
  // The session is created before the screen opens, and the same service is passed on, so the
  // first load already contains it.
  const { service, call } = openTestService();
  const { body } = await call(SESSIONS, { as: 'nutrition', body: { purpose: 'initial_plan' } });
  const app = await open({ as: 'nutrition', service });
  screen.getByText('۰ / ۳ عکس');
  screen.getByText('۱ جلسه تحلیل ثبت‌شده');
  expect(screen.queryByLabelText('روند تحلیل‌های ثبت‌شده')).toBeNull();
  await app.press('ادامه نشست');
  expect(app.path()).toBe(`/member/body-analysis-capture?sessionId=${body.id}`);
});

test('deleting an unfinished session asks again if it has been submitted in the meantime', async () => {
  const { service, call } = openTestService();
  const { id } = (await call(SESSIONS, { as: 'nutrition', body: { purpose: 'initial_plan' } })).body;
  const app = await open({ as: 'nutrition', service });
  await app.press('حذف بارگذاری');
  screen.getByText('بارگذاری ناتمام حذف شود؟');

  // Simulates that the member submits the session on another phone.
  const { items } = (await call(TIMELINE, { as: 'nutrition' })).body;
  // The changed timeline is served in place of the usual one, so the app learns of the submission
  // only when it reads the timeline again after the press.
  items[0].session.submitted_at = '2026-01-01T09:00:00Z';
  service.fail({ path: TIMELINE, answer: { status: 200, body: { items } } });
  await app.press('حذف دائمی');
  screen.getByText(/در این فاصله برای تحلیل ارسال شده است/);
  // The first confirmation must not have deleted anything, as the member agreed to remove an
  // unfinished upload and not a submitted analysis.
  expect((await call(`${SESSIONS}/${id}`, { as: 'nutrition' })).status).toBe(200);

  // The dialog is still open with the other question, and only this second confirmation deletes
  // the session.
  screen.getByText('تحلیل ثبت‌شده حذف شود؟');
  await app.press('حذف دائمی');
  expect((await call(`${SESSIONS}/${id}`, { as: 'nutrition' })).status).toBe(404);
});

test('a history that failed to load can be retried', async () => {
  // The three failures are used up by the first load and its automatic retries, for which the wait
  // leaves time. The button's request then succeeds.
  const app = await open({ faults: [{ path: TIMELINE, answer: { status: 500 }, times: 3 }] });
  await app.wait(3000);
  screen.getByText('تاریخچه تحلیل بدن در دسترس نیست');
  await app.press('تلاش دوباره');
  expect(screen.queryByText('تاریخچه تحلیل بدن در دسترس نیست')).toBeNull();
  screen.getByText('۴ جلسه تحلیل ثبت‌شده');
});

test('an incomplete session is still listed, unless it has no id', async () => {
  const submitted = { session: { id: 'a', submitted_at: '2026-01-01T09:00:00Z' } };
  // The first two entries have an id and are counted, despite a nearly empty comparison or a null
  // photo. The second has no submission time, so it can be resumed even though its review is
  // marked approved. The last two have no session and are skipped without breaking the list.
  const items = [
    { ...submitted, comparison: { normalized_result: { schema_version: '2.0' } }, snapshot: {}, photos: [null] },
    { ...submitted, session: { id: 'b' }, review_state: 'approved', comparison: {} },
    { photos: [] },
    null,
  ];
  await open({ faults: [{ path: TIMELINE, answer: { status: 200, body: { items } } }] });
  screen.getByText('۲ جلسه تحلیل ثبت‌شده');
  screen.getByRole('button', { name: 'مشاهده نتیجه' });
  screen.getByRole('button', { name: 'ادامه نشست' });
});
