/*
 * Drives the physician's screen through its Persian texts and checks both what it shows and what
 * it sends. Each test opens the desk anew, claims a case, and then adds typing, faults, a lost
 * connection or an edit from elsewhere. The helpers filter the recorded requests, so a test can
 * also assert that nothing was sent. Presses that need a choice among equal labels go through
 * `fireEvent`, followed by a wait for the app to settle.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { PhysicianNutritionReviewScreen } from './PhysicianNutritionReviewScreen';

const DESK = '/api/v1/nutrition/physician';

type App = Awaited<ReturnType<typeof openScreen>>;

const openDesk = () => openScreen(<PhysicianNutritionReviewScreen />, { as: 'physician' });

/** Expands every group of the queue. */
async function unfoldQueue(app: App) {
  // The names cover today, this week and a number of weeks ago. `getAllByRole` throws when there
  // is no match, so an empty queue fails here and not later at the case button.
  for (const group of screen.getAllByRole('button', { name: /^(امروز|این هفته|.* هفته قبل)$/ })) fireEvent.press(group);
  await app.wait();
}

async function openFirstCase(app: App) {
  await unfoldQueue(app);
  await app.press('شروع بررسی');
}

async function showSection(app: App, name: string) {
  fireEvent.press(screen.getByText(name));
  await app.wait();
}

/** Removes a meal from the open case, as the physician would on another device. */
async function editElsewhere(app: App) {
  // The pattern ends right after the plan's id: `/plans/abc` matches, `/plans/abc/action` does
  // not. The case must already be open, or there is no such request to take the path from.
  const isPlan = (read: { path: string }) => /\/plans\/[^/]+$/.test(read.path);
  const { path } = app.requests.findLast(isPlan)!;
  // Reads the plan again because the edit has to name the current revision. The call goes around
  // the screen, which is how a test gets a desk that still holds the outdated one.
  const { id, days } = (await app.call(path, { as: 'physician' })).body;
  const body = { expected_plan_revision_id: id, meal_id: days[0].meals[0].id };
  expect(await app.call(`${path}/edits/remove-meal`, { as: 'physician', body })).toMatchObject({ status: 200 });
}

/**
 * Leaves out reads and requests to other services, so claims, edits and decisions remain, in the
 * order they were sent.
 */
const writes = ({ requests }: App) => requests.filter(({ method, path }) => method !== 'GET' && path.startsWith(DESK));

/**
 * `flatMap` filters and maps at once: a claim or decision adds nothing and an edit adds its body,
 * so the last entry is the latest edit.
 */
const edits = (app: App) => writes(app).flatMap(({ path, body }) => (path.includes('/edits/') ? [body] : []));

/** Opens the last meal of the first day. */
async function openLastMeal(app: App) {
  // The day has to be unfolded first to bring its meals within reach. They are then found by the
  // food count that ends their summary, so their names do not matter.
  await app.press(/^روز ۱/);
  fireEvent.press(screen.getAllByText(/ ماده غذایی$/).at(-1)!);
  await app.wait();
}

/**
 * The button that asks for the removal and the one that confirms it share this label, and the last
 * match is taken as the confirmation. Call this only once the question is open.
 */
async function confirmRemoval(app: App) {
  fireEvent.press(screen.getAllByRole('button', { name: 'حذف وعده' }).at(-1)!);
  await app.wait();
}

// Rejecting is disabled as long as there are no notes, while approving needs none: its request
// carries `null` for both notes, not empty strings.
test('a case can be claimed and approved, and is read-only afterwards', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  screen.getByText('نسخه در حال بررسی ۱');
  screen.getByText('زمینهٔ پزشکی');
  screen.getByText('در حال بررسی');
  expect(screen.getByRole('button', { name: 'رد' })).toBeDisabled();

  await app.press('تأیید این نسخه');
  screen.getByText('نسخه با موفقیت تأیید شد.');
  screen.getByText('تأییدشده');
  screen.getByText('فقط‌خواندنی');
  expect(screen.queryByText('تصمیم نهایی')).toBeNull();
  expect(writes(app).at(-1)?.body).toMatchObject({ action: 'approve', notes: null, internal_notes: null });

  await app.pressBack();
  screen.getByText('صف پرونده‌ها');
});

test('a claim and an approval succeed with lost responses, and a failed plan load can be retried', async () => {
  const app = await openDesk();
  app.service.fail({ path: DESK, method: 'POST', answer: 'lost' });
  app.service.fail({ path: `${DESK}/plans`, method: 'GET', answer: { status: 503 } });
  await openFirstCase(app);
  await app.wait(60_000);
  // This removes the fault on writes along with the one on the plan, so the lost response has to
  // be set again for the approval.
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  app.service.fail({ path: DESK, method: 'POST', answer: 'lost' });
  await app.press('تأیید این نسخه');
  screen.getByText('نسخه با موفقیت تأیید شد.');
});

test('a failed change request keeps its reason, and typed text does not reach another case', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  await showSection(app, 'یادداشت‌ها');
  // The spaces around the text matter: after the failed request the field must hold exactly what
  // was typed, not a trimmed version.
  fireEvent.changeText(screen.getByLabelText('یادداشت قابل مشاهده برای کاربر'), ' نمک را کم کن. ');
  await showSection(app, 'بررسی برنامه');
  app.service.fail({ path: DESK, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('درخواست تغییر');
  expect(screen.queryByText('تصمیم پزشک ثبت شد.')).toBeNull();
  await showSection(app, 'یادداشت‌ها');
  screen.getByDisplayValue(' نمک را کم کن. ');
  await showSection(app, 'آزمایش‌ها');
  fireEvent.changeText(screen.getByLabelText('آزمایش‌های درخواستی'), 'فریتین');

  await app.press('بازگشت به صف');
  await showSection(app, 'در انتظار');
  await openFirstCase(app);
  await showSection(app, 'یادداشت‌ها');
  // The other case must show its own values: an empty note here, and `CBC` in the lab field
  // instead of the text typed in the first case.
  expect(screen.getByLabelText('یادداشت قابل مشاهده برای کاربر').props.value).toBe('');
  await showSection(app, 'آزمایش‌ها');
  expect(screen.getByLabelText('آزمایش‌های درخواستی').props.value).toBe('CBC');
});

test('an approval of an outdated revision is not sent, and the new revision is shown instead', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  await editElsewhere(app);

  await app.press('تأیید این نسخه');
  screen.getByText('نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.');
  screen.getByText('نسخه در حال بررسی ۲');
  // The claim is among the writes, so the list cannot be expected to be empty. The absence of a
  // path ending in `/action` shows that the approval was stopped before its request.
  expect(writes(app).some(({ path }) => path.endsWith('/action'))).toBe(false);
  await app.press('تأیید این نسخه');
  screen.getByText('نسخه با موفقیت تأیید شد.');
});

test('a second case does not open while one is opening, and a late approval does not reopen its case', async () => {
  const app = await openDesk();
  await unfoldQueue(app);
  app.service.fail({ path: DESK, replyDelay: 5000, times: 1 });
  const [first, second] = screen.getAllByRole('button', { name: 'شروع بررسی' });
  fireEvent.press(first!);
  fireEvent.press(second!);
  await app.wait(5000);
  // Both buttons were pressed before the delayed reply came, so a single write shows that the
  // second press was ignored.
  expect(writes(app)).toHaveLength(1);

  app.service.fail({ path: `${DESK}/plans`, method: 'POST', replyDelay: 5000, times: 1 });
  await app.press('تأیید این نسخه');
  // Leaves the case while the approval is under way. Its reply arrives 5 seconds later and must
  // report success without replacing the queue on screen.
  await app.pressBack();
  await app.wait(5000);
  screen.getByText('نسخه با موفقیت تأیید شد.');
  screen.getByText('صف پرونده‌ها');
});

test('an open case is read-only while offline, and keeps its status', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  // Going offline takes away the decision but not the loaded case, whose status label must stay as
  // it was.
  await app.goOffline();
  screen.getByText('فقط‌خواندنی');
  screen.getByText('در حال بررسی');
  expect(screen.queryByText('تصمیم نهایی')).toBeNull();
});

test('grams can be edited and meals removed, while other typed text is kept', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  await showSection(app, 'یادداشت‌ها');
  fireEvent.changeText(screen.getByLabelText('یادداشت قابل مشاهده برای کاربر'), 'نمک را کم کن.');
  await showSection(app, 'بررسی برنامه');
  await openLastMeal(app);
  // A function, because the values are read again after each save, when the fields may show a new
  // revision.
  const grams = () => screen.getAllByLabelText('گرم').map(({ props }) => props.value);
  const [first, second] = screen.getAllByLabelText('گرم');
  // Kept to prove that the save changed something: had the field started at 12.5, the final
  // comparison would pass without it.
  const [before] = grams();

  // Saving an untouched amount sends no edit.
  await app.press('ذخیره مقدار');
  expect(edits(app)).toEqual([]);
  // Empty, zero, just above the limit and not a number: each is refused with the range message.
  // 5000.5 also shows that a fraction is not rounded down to the permitted 5000.
  for (const typed of ['', '۰', '5000.5', 'کم']) {
    fireEvent.changeText(first!, typed);
    await app.press('ذخیره مقدار');
    screen.getByText('مقدار باید بین ۱ تا ۵۰۰۰ گرم باشد.');
  }
  expect(edits(app)).toEqual([]);

  // Persian digits and the Persian decimal separator must reach the service as the number 12.5.
  // The second field is typed in but not saved, to see whether its text outlasts the revision that
  // the first one creates.
  fireEvent.changeText(first!, '۱۲٫۵');
  fireEvent.changeText(second!, '33');
  app.service.fail({ path: DESK, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('ذخیره مقدار');
  expect(grams().slice(0, 2)).toEqual(['۱۲٫۵', '33']);
  await app.press('ذخیره مقدار');
  screen.getByText('مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.');
  screen.getByText('نسخه در حال بررسی ۲');
  expect(edits(app).at(-1)).toMatchObject({ grams: 12.5 });
  expect(before).not.toBe('12.5');
  // The saved field now shows the amount in Latin digits, while 33 is still unsaved text.
  expect(grams().slice(0, 2)).toEqual(['12.5', '33']);

  await app.press('حذف وعده');
  app.service.fail({ path: DESK, method: 'POST', answer: 'dropped', times: 1 });
  // The failed removal must leave the question open, so that the same confirmation can be pressed
  // again.
  await confirmRemoval(app);
  screen.getByText(/^آیا وعدهٔ/);
  await confirmRemoval(app);
  screen.getByText('وعده حذف شد و نسخهٔ تازه ساخته شد.');
  expect(screen.queryByText(/^آیا وعدهٔ/)).toBeNull();

  await showSection(app, 'یادداشت‌ها');
  screen.getByDisplayValue('نمک را کم کن.');
  await showSection(app, 'بررسی برنامه');
  // The day must still be unfolded after two new revisions and a visit to another section.
  expect(screen.getByRole('button', { name: /^روز ۱/ })).toBeExpanded();
});

test('a food can be replaced, and a rejected replacement shows its error beside that food', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  await app.press(/^روز ۱/);
  await app.press(/^اوتمیل/);
  const replace = async (name: string) => {
    // The search is limited to this food's element, because the same replacement may be offered
    // for other foods.
    fireEvent.press(within(screen.getByLabelText('جو دوسر پرک')).getByRole('button', { name }));
    await app.wait();
  };
  await replace('سینه مرغ کبابی');
  // Finding the element again also shows that the rejected replacement left the food in place.
  within(screen.getByLabelText('جو دوسر پرک')).getByText(/سازگار نیست/);
  await replace('برنج ایرانی پخته');
  screen.getByText('جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.');
  expect(screen.queryByLabelText('جو دوسر پرک')).toBeNull();
});

test('an edit of an outdated revision is not sent, and stays in its field', async () => {
  const app = await openDesk();
  await openFirstCase(app);
  await openLastMeal(app);
  await editElsewhere(app);
  fireEvent.changeText(screen.getAllByLabelText('گرم')[0]!, '90');
  await app.press('ذخیره مقدار');
  screen.getByText('نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.');
  // `editElsewhere` has just made an edit of its own, so this expects calls through `app.call` to
  // be absent from the recorded requests.
  expect(edits(app)).toEqual([]);
  screen.getByDisplayValue('90');
});

// Runs once with the meal folded and once with its day. The request is held for 5 seconds so that
// the card is shut before the rejection arrives; a message confined to the folded card would then
// be out of sight.
test.each([/^اوتمیل/, /^روز ۱/])('a rejection is shown even if %s was collapsed meanwhile', async (folded) => {
  const app = await openDesk();
  await openFirstCase(app);
  await app.press(/^روز ۱/);
  await app.press(/^اوتمیل/);
  app.service.fail({ path: DESK, method: 'POST', delay: 5000, times: 1 });
  fireEvent.press(within(screen.getByLabelText('جو دوسر پرک')).getByRole('button', { name: 'سینه مرغ کبابی' }));
  await app.press(folded);
  await app.wait(5000);
  screen.getByText(/سازگار نیست/);
});

test('the conversation stays open with its typed text when edits change the plan’s id', async () => {
  const app = await openDesk();
  const talks = '/api/v1/program-conversations/nutrition';
  const body = {
    review_id: 'talk',
    available: true,
    viewer_id: 'me',
    unread_count: 0,
    older_cursor: null,
    messages: [],
  };
  // The lookup by plan is answered only once. A second lookup, under the plan's new id, would fall
  // to the 404 set for the whole path and show the error that the end of the test rules out.
  app.service.fail({ path: `${talks}/by-plan/`, answer: { status: 200, body }, times: 1 });
  app.service.fail({ path: `${talks}/talk`, answer: { status: 200, body } });
  app.service.fail({ path: talks, answer: { status: 404, body: { code: 'NOT_FOUND' } } });
  await openFirstCase(app);
  await app.press('گفت‌وگو درباره برنامه');
  fireEvent.changeText(screen.getByLabelText('متن پیام'), 'سلام');

  await editElsewhere(app);
  // Losing and regaining the connection brings revision 2 onto the screen without a press. The
  // removal below then makes revision 3, so the plan changes once from elsewhere and once from
  // here.
  await app.goOffline();
  await app.goOnline();
  screen.getByText('نسخه در حال بررسی ۲');
  await openLastMeal(app);
  await app.press('حذف وعده');
  await confirmRemoval(app);
  screen.getByText('نسخه در حال بررسی ۳');
  // Leaves time for further conversation requests, whose failure would otherwise show only after
  // the checks.
  await app.wait(10_000);
  screen.getByDisplayValue('سلام');
  expect(screen.queryByText('دریافت گفت‌وگو ناموفق بود.')).toBeNull();
});
