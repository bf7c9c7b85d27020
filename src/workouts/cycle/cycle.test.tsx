/*
 * Tests the workout page the way a member uses it: open it in a given state, press and choose by
 * the visible labels, then check the screen or the requests sent. `app.call` goes to the service
 * directly, either to read its state or to act as another phone. `app.service.fail` disturbs the
 * requests that follow, so it has to come before the press it is meant for. The guard against
 * double presses is active here too, which is why some tests wait for `DOUBLE_PRESS` between two
 * presses. The `getBy` queries throw when nothing matches, so they count as checks without an
 * `expect`.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { isoDateToJalaliParts } from '@/core/calendar/tehranTime';
import { DOUBLE_PRESS } from '@/design/doublePress';
import { openUrl } from '@/platform/urlOpener';
import { CYCLE, openPlans, TODAY } from '../testing/openPlans';

test('doing a missed session today ignores the picked date, and can be retried after a failure', async () => {
  const app = await openPlans('training', { daysLater: 2 });
  screen.getByText('این جلسه عقب افتاده است');
  const { local_date } = (await app.call(TODAY, { as: 'training' })).body;
  // A date in the next year can't be today by chance, so the picked date and the expected one are
  // sure to differ.
  const nextYear = isoDateToJalaliParts(local_date).year + 1;
  fireEvent.press(screen.getByTestId('workout-reschedule-date-trigger'));
  fireEvent.press(screen.getByTestId(`workout-reschedule-date-option-year-${nextYear}`));
  await app.press('انتخاب');

  // Two failures are needed to bring up the error, since a single dropped request is made good
  // without one, as the test of the disturbed responses below shows.
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'dropped', times: 2 });
  await app.press('انجام امروز');
  screen.getByText('این جلسه عقب افتاده است');
  screen.getByText(/معلوم نیست/);
  await app.press('انجام امروز');
  // The set merges equal bodies, so this holds only if every recorded request, retries included,
  // carried today's date and nothing else.
  expect(new Set(app.sent(CYCLE).map(({ body }) => JSON.stringify(body)))).toEqual(
    new Set([JSON.stringify({ scheduled_date: local_date })]),
  );
  // Asks the service itself, so that the check doesn't depend on what the page shows.
  const { today_session } = (await app.call(TODAY, { as: 'training' })).body.workout;
  expect(today_session.scheduled_date).toBe(local_date);
});

test.each([1, 2, 3])('a member can train today after %i days away', async (daysLater) => {
  const app = await openPlans('training', { daysLater });
  // Whether a session is overdue depends on the number of days away, so this press is needed only
  // in some of the cases. Each case has to end with a session that can be completed.
  if (screen.queryByText('این جلسه عقب افتاده است')) await app.press('انجام امروز');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test.each(['تکمیل جلسه', 'جابجایی جلسه', 'رد کردن جلسه'])('«%s» is busy during its request', async (name) => {
  const app = await openPlans('training');
  // The long delay keeps the request open while the button is checked.
  app.service.fail({ path: CYCLE, method: 'POST', delay: 5000, times: 1 });
  await app.press(name);
  expect(screen.getByRole('button', { name })).toBeBusy();
});

test('a completed session is shown as completed although the response was lost', async () => {
  const app = await openPlans('training');
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تکمیل جلسه');
  screen.getByText('تمرین امروز کامل شد');
  screen.getByText(/^تمرین بعدی/);
});

test('a check-in with pain requires an exercise, and keeps its answers when saving fails', async () => {
  const app = await openPlans('training');
  await app.choose('2', 'چند جلسه را کامل کردی؟');
  await app.choose('بله', 'درد یا محدودیت داشتی؟');
  fireEvent.changeText(screen.getByLabelText('توضیح درد یا محدودیت'), 'زانو');
  await app.press('ثبت چک‌این');
  // With pain reported, an exercise has to be chosen before the answers are saved. The failures
  // are set up only after this point, so this message comes from the missing exercise.
  screen.getByText('اگر درد یا محدودیت داری، حرکت مرتبط را انتخاب کن.');
  fireEvent.press(within(screen.getByLabelText('حرکت مرتبط')).getAllByRole('radio')[0]!);
  app.service.fail({ path: CYCLE, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press('ثبت چک‌این');
  expect(screen.getByLabelText('توضیح درد یا محدودیت').props.value).toBe('زانو');
  await app.press('ثبت چک‌این');
  screen.getByText('چک‌این هفتهٔ 3 ثبت شده است.');
  // Only the number of sessions was chosen. The difficulty and recovery are the defaults of the
  // empty form, `appropriate` and `good`.
  screen.getByText('2 جلسه · مناسب · ریکاوری خوب');
  // The summary doesn't mention the pain note, so the form is opened again to see that the note
  // was saved too.
  await app.press('ویرایش چک‌این');
  expect(screen.getByLabelText('توضیح درد یا محدودیت').props.value).toBe('زانو');
});

/** Opens the page on the cycle's last day, with `done` of its 22 open sessions completed. */
const openAtEnd = (done: number) =>
  openPlans('training', {
    daysLater: 38,
    before: async (call) => {
      for (let session = 0; session < done; session += 1) {
        // Has to be read anew in each round: once a session is completed, the next open one takes
        // its place and has another id. For the same reason the calls run one after the other.
        const { overdue_session } = (await call(TODAY, { as: 'training' })).body.workout;
        await call(`${CYCLE}/current/sessions/${overdue_session.id}/complete`, { as: 'training', method: 'POST' });
      }
    },
  });

test('the cycle is not shown as complete while a missed session is open', async () => {
  // Of the 22 open sessions two are left. The test completes one of them, so one is still open at
  // the end.
  const app = await openAtEnd(20);
  await app.press('انجام امروز');
  // Without the wait, the next press would count as the second half of a double press and be
  // ignored.
  await app.wait(DOUBLE_PRESS);
  await app.press('تکمیل جلسه');
  screen.getByText('تمرین امروز کامل شد');
  expect(screen.queryByText('همهٔ جلسه‌های این برنامه کامل شده‌اند.')).toBeNull();
});

test('feedback opens after the last session of a cycle, and keeps its answers when saving fails', async () => {
  // One session is left, so the next one that is closed ends the cycle.
  const app = await openAtEnd(21);
  await app.press('بازخورد پایان دوره');
  // Before the last session is closed, the feedback section only explains when it opens.
  screen.getByText(/^پس از اتمام دوره ۸ هفته‌ای/);
  // Skipping closes a session just as completing does, so the cycle ends here although its last
  // session wasn't done.
  await app.press('رد کردن جلسه');
  screen.getByText('همهٔ جلسه‌های این برنامه کامل شده‌اند.');
  await app.choose('سنگین', 'شدت کلی تمرین‌ها');
  fireEvent.changeText(screen.getByLabelText('یادداشت پایانی'), 'عالی بود');
  app.service.fail({ path: CYCLE, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press('ثبت بازخورد');
  expect(screen.getByLabelText('یادداشت پایانی').props.value).toBe('عالی بود');
  await app.press('ثبت بازخورد');
  screen.getByText('بازخورد این چرخه ثبت شده است.');
  // The difficulty is the chosen one, while the recovery is the default of the empty feedback
  // form.
  screen.getByText('شدت: سنگین · ریکاوری: خوب');
});

test('a permanent replacement appears in the plan, and the PDF is downloaded again', async () => {
  const app = await openPlans('training');
  await app.press('دانلود PDF');
  await app.press('دانلود PDF');
  const downloads = () => app.requests.filter(({ path }) => path.endsWith('/pdf'));
  // The second press opens the PDF stored on the phone: two openings, but only one download.
  expect(downloads()).toHaveLength(1);
  expect(jest.mocked(openUrl)).toHaveBeenCalledTimes(2);

  const name = await app.chooseAlternative();
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  // This label stands for the scope `persistent`, the only one for which `useReplaceExercise`
  // removes the stored PDF.
  await app.choose('از این به بعد', 'مدت جایگزینی');
  screen.getByText(`جایگزین انتخاب‌شده: ${name}`);
  screen.getByRole('button', { name: `پخش پیش‌نمایش ${name}` });
  await app.press('دانلود PDF');
  // With the stored PDF removed, this press has to fetch the plan again, which makes the second
  // download.
  expect(downloads()).toHaveLength(2);
});

test('an exercise can be replaced twice, but only after the cycle has started', async () => {
  const app = await openPlans('training');
  const replace = async () => {
    await app.chooseAlternative();
    await app.choose('فقط همین بار', 'مدت جایگزینی');
    screen.getByText(/^جایگزین انتخاب‌شده/);
  };
  await replace();
  await app.press('حرکت جایگزین');
  await replace();
  // One request for each replacement: the second one isn't held back by the finished outcome of
  // the first.
  expect(app.sent(CYCLE)).toHaveLength(2);

  // `screen` follows the latest render, so the queries from here on look at this second page.
  const before = await openPlans('waiting');
  await before.press('تأیید تغییرات مربی');
  await before.press('حرکت جایگزین');
  screen.getByText('از شروع برنامه به بعد می‌توانی حرکت را عوض کنی.');
  expect(screen.queryByLabelText('دلیل تعویض')).toBeNull();
});

test('the page asks for a connection when it opens offline without a cached cycle', async () => {
  const app = await openPlans('training');
  // Has to come before the reset, because resetting refetches the queries in use, and with a
  // connection the cycle would just load again.
  await app.goOffline();
  // Simulates a restart of the app: only the plans are still in the cache.
  await act(() => app.queryClient.resetQueries({ predicate: ({ queryKey }) => queryKey[1] !== 'plan' }));
  await app.wait();
  screen.getByText('برای دریافت چرخهٔ فعلی به اینترنت وصل شو.');
});

test.each([
  { what: 'skipped', path: 'skip', told: /^این جلسه پیش‌تر ثبت و بسته شده است/ },
  { what: 'completed', path: 'complete', told: /^این جلسه پیش‌تر ثبت و بسته شده است/ },
])('completing a session that was $what on another phone says so and shows the next one', async ({ path, told }) => {
  const app = await openPlans('training');
  const { today_session } = (await app.call(TODAY, { as: 'training' })).body.workout;
  // Goes past the page, which therefore still offers the session as open when the button is
  // pressed.
  await app.call(`${CYCLE}/current/sessions/${today_session.id}/${path}`, { as: 'training', method: 'POST' });
  await app.press('تکمیل جلسه');
  screen.getByText(told);
  screen.getByText(/^تمرین بعدی/);
  // The message is about today's session, so it disappears at midnight.
  await app.passMidnight();
  expect(screen.queryByText(told)).toBeNull();
});

test.each([
  { step: 'انجام امروز', daysLater: 2, answer: 'lost' },
  { step: 'تکمیل جلسه', daysLater: 0, answer: 'half' },
  { step: 'تکمیل جلسه', daysLater: 0, answer: 'dropped' },
  { step: 'رد کردن جلسه', daysLater: 0, answer: 'lost' },
] as const)('«$step» succeeds without an error after a "$answer" response', async ({ step, daysLater, answer }) => {
  const app = await openPlans('training', { daysLater });
  // Read before the press, because afterwards the service may name another session or none.
  const { overdue_session, today_session } = (await app.call(TODAY, { as: 'training' })).body.workout;
  app.service.fail({ path: CYCLE, method: 'POST', answer, times: 1 });
  await app.press(step);
  // Covers the wordings for an unknown result, a connection problem, an error and a session that
  // was already closed. The last one matters for a lost response: a repeated request must not be
  // reported as somebody else's change.
  expect(screen.queryByText(/معلوم نیست|ارتباط|خطا|پیش‌تر/)).toBeNull();
  const { id } = overdue_session ?? today_session;
  const again = await app.call(`${CYCLE}/current/sessions/${id}/skip`, { as: 'training', method: 'POST' });
  // The extra skip shows what state the session is in. Moving an overdue session to today leaves
  // it open, so skipping it works (204). A completed or skipped session is closed, so the service
  // refuses (409).
  expect(again.status).toBe(overdue_session ? 204 : 409);
});

test('unsaved check-in answers are kept when another phone saves its own, and can be discarded', async () => {
  const app = await openPlans('training');
  await app.choose('2', 'چند جلسه را کامل کردی؟');
  // Differs from the member's answers in the number of sessions, 1 instead of 2, so the screen
  // shows whose answers are in use.
  const other = { sessions_completed: 1, perceived_difficulty: 'hard', recovery_rating: 'poor' };
  const rest = { has_pain_or_limitation: false, pain_follow_up: null, note_optional: null };
  const path = `${CYCLE}/current/weekly-check-in`;
  expect((await app.call(path, { as: 'training', method: 'PUT', body: { ...other, ...rest } })).status).toBe(200);
  await app.goOffline();
  await app.goOnline();
  // The connection has come back, yet the member's own 2 is still selected and not the 1 saved by
  // the other phone.
  expect(screen.getByRole('radio', { name: '2' })).toBeSelected();
  await app.press('نمایش پاسخ‌های ثبت‌شده');
  screen.getByText('1 جلسه · سنگین · ریکاوری ضعیف');
});

test('saving an edited check-in closes its form although the response was lost', async () => {
  const app = await openPlans('training');
  await app.press('ثبت چک‌این');
  await app.press('ویرایش چک‌این');
  // Opening the form and answering its first question would otherwise count as one double press.
  await app.wait(DOUBLE_PRESS);
  await app.choose('2', 'چند جلسه را کامل کردی؟');
  app.service.fail({ path: CYCLE, method: 'PUT', answer: 'lost' });
  await app.press('ذخیرهٔ تغییرات');
  // The summary shows the new number, so the form has closed with the edited answers saved and not
  // with the earlier ones.
  screen.getByText('2 جلسه · مناسب · ریکاوری خوب');
});

test('unsaved check-in answers survive refetches of a timeline that has never loaded', async () => {
  const app = await openPlans('training', { faults: [{ path: '/api/v1/program-timeline', answer: { status: 500 } }] });
  await app.wait(4000);
  await app.choose('2', 'چند جلسه را کامل کردی؟');
  await app.returnToFront();
  await app.wait(4000);
  // Unsaved answers live in component state, so a form that was taken off the screen and mounted
  // again during a refetch would have lost the choice.
  expect(screen.getByRole('radio', { name: '2' })).toBeSelected();
});

test('a double tap skips one session, and a later press the next', async () => {
  const app = await openPlans('training', { daysLater: 6 });
  await app.press('رد کردن جلسه');
  await app.press('رد کردن جلسه');
  // The second press came within the double-press interval and sent nothing.
  expect(app.sent(CYCLE)).toHaveLength(1);
  await app.wait(DOUBLE_PRESS);
  await app.press('رد کردن جلسه');
  expect(app.sent(CYCLE)).toHaveLength(2);
});

test('a double tap answers only one question when an exercise is replaced', async () => {
  const app = await openPlans('training');
  // A function, because the button has to be looked up at the time of each press.
  const alternative = () => within(screen.getByLabelText('حرکت‌های جایگزین امن')).getAllByRole('button')[0]!;
  await app.press('حرکت جایگزین');
  await app.press('تجهیزاتش را ندارم');
  fireEvent.press(alternative());
  await app.wait(DOUBLE_PRESS);
  // Only this press counts. The one before it came right after the reason and was ignored; had it
  // been accepted, the list of alternatives would be gone and the lookup would throw.
  fireEvent.press(alternative());
  await app.press('از این به بعد');
  // The duration was pressed right after the alternative, so it was ignored as well and no
  // replacement was sent.
  expect(app.sent(CYCLE)).toEqual([]);
});

test('a double tap opens the check-in and answers none of its questions', async () => {
  const app = await openPlans('training');
  await app.press('ثبت چک‌این');
  await app.press('ویرایش چک‌این');
  // Comes right after the press that opened the form, so the answer is ignored, as the next line
  // checks.
  await app.choose('2', 'چند جلسه را کامل کردی؟');
  expect(screen.getByRole('radio', { name: '2' })).not.toBeSelected();
});
