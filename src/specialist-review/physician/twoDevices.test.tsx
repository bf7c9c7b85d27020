/*
 * Exercises the physician's review screen against a simulated service while a second device, a
 * failed write or a lost response interferes. The helpers open the queue or a case by pressing
 * what a physician would press. A test then types into fields and, where a second device is
 * needed, uses `app.call` to send a request past the screen. The checks look at what the physician
 * still sees: kept text, warnings, the revision on screen, or the body of the last write. Revision
 * ids are read while the test runs, since an action or edit has to name the revision it expects.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { PhysicianNutritionReviewScreen } from './PhysicianNutritionReviewScreen';

const DESK = '/api/v1/nutrition/physician';
const NOTES = 'یادداشت قابل مشاهده برای کاربر';
const UNSENT = 'این نوشته‌هایت فرستاده نشده‌اند:';

type App = Awaited<ReturnType<typeof openScreen>>;

/**
 * Presses each matching week group, so that the cards inside are on screen before a test looks for
 * a button. `getAllByRole` throws when there is no group, so an empty queue fails here and not
 * later in a test.
 */
async function openQueue() {
  const app = await openScreen(<PhysicianNutritionReviewScreen />, { as: 'physician' });
  for (const group of screen.getAllByRole('button', { name: /^(امروز|این هفته|.* هفته قبل)$/ })) fireEvent.press(group);
  await app.wait();
  return app;
}

async function openCase() {
  const app = await openQueue();
  await app.press('شروع بررسی');
  return app;
}

/**
 * Serves both the sections of an open case and the tabs of the queue. `getByText` throws unless
 * exactly one element has this name.
 */
async function showSection(app: App, name: string) {
  fireEvent.press(screen.getByText(name));
  await app.wait();
}

/**
 * Keeps the order of `requests`, so `.at(-1)` is the latest write. Reads are dropped because a
 * refetch may follow a write.
 */
const writes = ({ requests }: App) => requests.filter(({ method, path }) => method !== 'GET' && path.startsWith(DESK));

test.each([
  { button: 'درخواست تغییر', action: 'request_changes' },
  { button: 'رد', action: 'reject' },
])('«$button» is refused if another device was faster, and its reason is kept', async ({ button, action }) => {
  const app = await openCase();
  await showSection(app, 'یادداشت‌ها');
  // `decide` refuses these two actions without sufficient notes and sends nothing, so the note has
  // to be typed before the button is pressed.
  fireEvent.changeText(screen.getByLabelText(NOTES), 'نمک را کم کن.');
  await showSection(app, 'بررسی برنامه');
  // This device's decision is delayed, so the other device's decision arrives first.
  const { path } = app.requests.findLast((read) => /\/plans\/[^/]+$/.test(read.path))!;
  // The pattern accepts only paths that end right after the plan's id, such as `/plans/7`, and not
  // `/plans/7/action`. Both devices therefore act on the same revision.
  const { id } = (await app.call(path, { as: 'physician' })).body;
  app.service.fail({ path, method: 'POST', delay: 2000, times: 1 });
  fireEvent.press(screen.getByRole('button', { name: button }));
  // 100 ms lets the press send its request but stays well below the delay of 2000 ms, so the other
  // decision overtakes it.
  await app.wait(100);
  // These notes differ from the text typed above, so the text found at the end can only come from
  // this device.
  const body = { expected_plan_revision_id: id, action, notes: 'شکر را کم کن.', internal_notes: null };
  app.service.clearFaults();
  expect(await app.call(`${path}/action`, { as: 'physician', body })).toMatchObject({ status: 200 });
  // Outlasts the delay of 2000 ms, so the refusal has arrived before the checks run.
  await app.wait(5000);

  expect(screen.queryByText('تصمیم پزشک ثبت شد.')).toBeNull();
  screen.getByText('این بررسی در وضعیت قابل انجام نیست. وضعیت پرونده را دوباره بررسی کنید.');
  await showSection(app, 'یادداشت‌ها');
  // A rejection closes the case, which then shows the unsent text below the emptied fields.
  (action === 'reject' ? screen.getByText : screen.getByDisplayValue)('نمک را کم کن.');
});

// Each row names a section and the label of one field in it, because unsent text has to survive
// from every one of these fields.
test.each([
  { section: 'مکمل‌ها', field: 'دستور مصرف' },
  { section: 'یادداشت‌ها', field: NOTES },
  { section: 'یادداشت‌ها', field: 'یادداشت محرمانه پزشک' },
  { section: 'آزمایش‌ها', field: 'یادداشت بررسی آزمایش' },
])('text in «$field» is shown as unsent when another device approves the plan', async ({ section, field }) => {
  const app = await openCase();
  await showSection(app, section);
  fireEvent.changeText(screen.getByLabelText(field), 'با ناهار');
  const { path } = app.requests.findLast((read) => /\/plans\/[^/]+$/.test(read.path))!;
  const { id } = (await app.call(path, { as: 'physician' })).body;
  const body = { expected_plan_revision_id: id, action: 'approve', notes: null, internal_notes: null };
  expect(await app.call(`${path}/action`, { as: 'physician', body })).toMatchObject({ status: 200 });
  // Nothing is pressed on this device after the approval, so the checks rely on the reconnection
  // to bring the new status to the screen.
  await app.goOffline();
  await app.goOnline();
  // `queryByDisplayValue` searches input fields and `getByText` searches plain text. Together they
  // show that the words left the field but can still be read.
  expect(screen.queryByDisplayValue('با ناهار')).toBeNull();
  screen.getByText(UNSENT);
  screen.getByText('با ناهار');
});

test('notes sent with an approval are not shown as unsent when its response is lost', async () => {
  const app = await openCase();
  await showSection(app, 'یادداشت‌ها');
  fireEvent.changeText(screen.getByLabelText(NOTES), 'نمک را کم کن.');
  // When a confidential note is sent, `proof` in `decide` returns null even if the plan is
  // approved. This text therefore covers the case in which a later read can't confirm the whole
  // write.
  fireEvent.changeText(screen.getByLabelText('یادداشت محرمانه پزشک'), 'کلیه را ببین.');
  await showSection(app, 'بررسی برنامه');
  // With `lost`, the approval takes effect but its response doesn't arrive. The read-only label
  // expected below depends on that.
  app.service.fail({ path: DESK, method: 'POST', answer: 'lost' });
  await app.press('تأیید این نسخه');
  await showSection(app, 'یادداشت‌ها');
  screen.getByText('فقط‌خواندنی');
  expect(screen.queryByText(UNSENT)).toBeNull();
});

test('typed grams show a warning beside the decision until they are saved or changed back', async () => {
  const app = await openCase();
  await app.press(/^روز ۱/);
  fireEvent.press(screen.getAllByText(/ ماده غذایی$/).at(-1)!);
  await app.wait();
  const [field] = screen.getAllByLabelText('گرم');
  // Read from the field instead of written here, so the test can restore the exact saved text. It
  // only has to differ from 33.
  const saved = field!.props.value;
  // A function, because each check needs a new search after the screen has changed.
  const warning = () => screen.queryByText(/^این مقدارها ذخیره نشده‌اند/);
  expect(warning()).toBeNull();
  fireEvent.changeText(field!, '33');
  expect(warning()).toBeOnTheScreen();
  fireEvent.changeText(field!, saved);
  expect(warning()).toBeNull();
  fireEvent.changeText(field!, '33');
  await app.press('ذخیره مقدار');
  expect(warning()).toBeNull();
});

test('grams that were changed back do not block a newer value from another device', async () => {
  const app = await openCase();
  await app.press(/^روز ۱/);
  fireEvent.press(screen.getAllByText(/ ماده غذایی$/)[0]!);
  await app.wait();
  const grams = () => screen.getAllByLabelText('گرم')[0]!;
  const saved = grams().props.value;
  fireEvent.changeText(grams(), '33');
  // The field now equals the saved value again. If it still counted as typed, it would hide the 45
  // that arrives later.
  fireEvent.changeText(grams(), saved);
  const { path } = app.requests.findLast((read) => /\/plans\/[^/]+$/.test(read.path))!;
  const { id, days } = (await app.call(path, { as: 'physician' })).body;
  const [meal] = days[0].meals;
  // Edits the first food of the first meal on the first day, which is the one whose field `grams`
  // reads.
  const body = { expected_plan_revision_id: id, meal_id: meal.id, food_id: meal.foods[0].food_id, grams: 45 };
  expect(await app.call(`${path}/edits/food-quantity`, { as: 'physician', body })).toMatchObject({ status: 200 });
  await app.goOffline();
  await app.goOnline();
  expect(grams().props.value).toBe('45');
});

test('a lab request uses the lab note as its reason if the plan has no note', async () => {
  const app = await openCase();
  await showSection(app, 'آزمایش‌ها');
  // The space at the end is deliberate: the request below must carry the trimmed text. The plan's
  // note stays empty, so the lab note has to supply the reason.
  fireEvent.changeText(screen.getByLabelText('یادداشت بررسی آزمایش'), 'برای بررسی کلیه ');
  await app.press('درخواست آزمایش');
  expect(writes(app).at(-1)?.body).toMatchObject({ user_visible_reason: 'برای بررسی کلیه' });
  screen.getByText('درخواست آزمایش برای پرونده ثبت شد.');
});

test('a case returned for changes does not open if claiming it fails', async () => {
  const app = await openQueue();
  await showSection(app, 'در بررسی من');
  for (const group of screen.getAllByRole('button', { name: /هفته/ })) fireEvent.press(group);
  await app.wait();
  // Unlike `lost` above, this makes the claim itself fail, so the case must stay closed.
  app.service.fail({ path: DESK, method: 'POST', answer: 'dropped' });
  await app.press('شروع بررسی');
  expect(screen.queryByText('پروندهٔ تغذیه')).toBeNull();
});

test('a case opens with the queue’s current revision, not with one that was read earlier', async () => {
  const app = await openCase();
  const { path } = app.requests.findLast((read) => /\/plans\/[^/]+$/.test(read.path))!;
  // Keeps the whole body, because it is replayed below as the answer for the earlier revision.
  const plan = (await app.call(path, { as: 'physician' })).body;
  await app.press('بازگشت به صف');
  const body = { expected_plan_revision_id: plan.id, meal_id: plan.days[0].meals[0].id };
  expect(await app.call(`${path}/edits/remove-meal`, { as: 'physician', body })).toMatchObject({ status: 200 });
  // The real service keeps the earlier revision, marked as invalidated.
  app.service.fail({
    path,
    method: 'GET',
    answer: { status: 200, body: { ...plan, review_status: 'invalidated_by_revision' } },
  });
  // Leaves the tab and comes back, so the case is opened from the list as it stands after the
  // edit.
  await showSection(app, 'تأییدشده');
  await showSection(app, 'در بررسی من');
  for (const group of screen.getAllByRole('button', { name: /هفته/ })) fireEvent.press(group);
  await app.wait();
  let card = screen.getByText(plan.profile_summary.display_name);
  // Climbs from the member's name to the nearest ancestor that contains a button, which is the
  // card of this case. Pressing the first button on the screen could open another one.
  while (!within(card).queryByRole('button')) card = card.parent!;
  fireEvent.press(within(card).getByRole('button'));
  await app.wait();
  // Opening the earlier path would give the replayed, invalidated plan. Revision 2 and the
  // editable label show that the new one was opened.
  screen.getByText('نسخه در حال بررسی ۲');
  screen.getByText('قابل ویرایش');
});
