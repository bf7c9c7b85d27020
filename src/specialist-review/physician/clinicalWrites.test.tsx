/*
 * Drives the physician's review screen against a sample service and checks both what is shown and
 * which request bodies were sent. The helpers open a case, fill in the forms and collect the
 * writes. Faults set on the service make responses fail, arrive late or get lost, to show which
 * state survives. The steps within a test build on each other, so their order matters.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { DOUBLE_PRESS } from '@/design/doublePress';
import { openScreen } from '@/testing/openScreen';
import { people } from '../../../sample-service/people';
import { PhysicianNutritionReviewScreen } from './PhysicianNutritionReviewScreen';

/**
 * Serves both to pick out the desk's own requests and to limit faults to them.
 */
const DESK = '/api/v1/nutrition/physician';
const NOTES = 'یادداشت قابل مشاهده برای کاربر';

type App = Awaited<ReturnType<typeof openScreen>>;

/**
 * Presses the element with this text and lets the app settle before the next step.
 */
async function press(app: App, text: string) {
  fireEvent.press(screen.getByText(text));
  await app.wait();
}

/** Opens the newest case under review, whose member has uploaded a result and has no supplement orders yet. */
async function openCase(section: string) {
  const app = await openScreen(<PhysicianNutritionReviewScreen />, { as: 'physician' });
  await press(app, 'در بررسی من');
  await press(app, 'این هفته');
  await app.press('باز کردن پرونده');
  // Throws unless the opened case belongs to the expected member, so later steps cannot run on
  // another case by mistake.
  screen.getByLabelText(`تصویر ${people.waiting.name}`);
  await press(app, section);
  return app;
}

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

/**
 * Fills in only the item, the instructions and the rationale. Dose, frequency and duration stay as
 * the form has them, so the defaults must be enough for a valid order.
 */
async function prescribe(app: App) {
  await app.press('انتخاب مکمل');
  await app.press('ویتامین D3 هزار واحدی');
  type('دستور مصرف', 'با غذا');
  type('دلیل بالینی', 'کمبود');
  await app.press('ثبت دستور مکمل');
}

/**
 * Gives the bodies of the desk's writes in the order they were sent. Reads are left out, so
 * refetches do not affect the counts.
 */
const writes = ({ requests }: App) =>
  requests.flatMap(({ method, path, body }) => (method !== 'GET' && path.startsWith(DESK) ? [body] : []));

test('a lab review is sent with its note, which is then cleared for the next review', async () => {
  const app = await openCase('آزمایش‌ها');
  type('یادداشت بررسی آزمایش', ' کراتینین بالاست. ');
  // Only the refetch after the write fails, not the write itself.
  app.service.fail({ path: `${DESK}/plans`, method: 'GET', answer: { status: 404 } });
  await app.press('ثبت بررسی');
  screen.getByText('وضعیت آزمایش در پرونده ثبت شد.');
  app.service.clearFaults();
  await app.press('ثبت بررسی');
  // The first note arrives without its outer spaces. The second review has null, which shows that
  // the field was cleared although the refetch had failed.
  expect(writes(app)).toEqual([
    { review_status: 'reviewed', notes: 'کراتینین بالاست.' },
    { review_status: 'reviewed', notes: null },
  ]);
  screen.getByRole('button', { name: 'ثبت نیازمند توجه' });
});

test('a reviewed result keeps its note when it is marked for follow-up', async () => {
  const app = await openCase('آزمایش‌ها');
  type('یادداشت بررسی آزمایش', 'کراتینین بالاست.');
  await app.press('ثبت بررسی');
  // Waits out the double-press interval, otherwise the next press could be taken for the second
  // half of a double tap.
  await app.wait(DOUBLE_PRESS);
  await app.press('ثبت نیازمند توجه');
  // Nothing was typed between the two writes, yet the first note has to be sent again.
  expect(writes(app).at(-1)).toEqual({ review_status: 'requires_follow_up', notes: 'کراتینین بالاست.' });
});

test('lab tests can be requested, and the case can be approved right afterwards', async () => {
  const app = await openCase('آزمایش‌ها');
  // Only a separator and spaces, which contain no test name and so must be refused.
  type('آزمایش‌های درخواستی', ' ، ');
  await app.press('درخواست آزمایش');
  screen.getByText('حداقل یک آزمایش را وارد کن.');
  type('آزمایش‌های درخواستی', 'FBS، CBC، FBS');
  await app.press('درخواست آزمایش');
  screen.getByText('درخواست آزمایش برای پرونده ثبت شد.');
  // The repeated FBS is sent once, in the place where it first stood. The reason is the default
  // text, as no note was typed. The refused first attempt must not appear among the writes.
  expect(writes(app)).toEqual([
    expect.objectContaining({
      requested_tests: ['FBS', 'CBC'],
      user_visible_reason: 'برای بررسی ایمن‌تر برنامه',
    }),
  ]);
  // The case now waits for results, and the approval below must still go through without reopening
  // it.
  screen.getByText('در انتظار آزمایش');
  await press(app, 'بررسی برنامه');
  await app.press('تأیید این نسخه');
  screen.getByText('نسخه با موفقیت تأیید شد.');
});

test('a supplement order can be created, edited and stopped, and a rejected one keeps its form', async () => {
  const app = await openCase('مکمل‌ها');
  // Pressed with the form still incomplete, to get the message that lists what is missing.
  await app.press('ثبت دستور مکمل');
  screen.getByText(/را کامل کن\.$/);
  await app.press('انتخاب مکمل');
  const { body: catalogue } = await app.call('/api/v1/nutrition/supplements/catalogue', { as: 'physician' });
  const [{ name_fa: name }] = catalogue;
  await app.press(name);
  type('دستور مصرف', 'با غذا');
  type('دلیل بالینی', 'کمبود');
  // The service is expected to turn down this amount. The form must then show no success and keep
  // what was typed.
  type('تعداد واحد روزانه', '90');
  await app.press('ثبت دستور مکمل');
  expect(screen.queryByText('دستور مکمل در پرونده ذخیره شد.')).toBeNull();
  screen.getByDisplayValue('کمبود');
  // A Persian digit, which has to be accepted like a Latin one.
  type('تعداد واحد روزانه', '۱');
  await app.press('ثبت دستور مکمل');
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
  expect(screen.queryByDisplayValue('کمبود')).toBeNull();

  // Starts another new order before editing, so that there are two drafts to keep apart.
  type('دلیل بالینی', 'خستگی');
  await app.press('ویرایش');
  type('مدت به روز', '60');
  await app.press('ذخیره ویرایش');
  // The rationale is that of the saved order and not the one just typed for the new order.
  expect(writes(app).at(-1)).toMatchObject({ duration_days: 60, rationale: 'کمبود' });
  // After the edit, the form shows the unfinished new order again.
  screen.getByDisplayValue('خستگی');
  await app.press('ویرایش');
  screen.getByDisplayValue('کمبود');
  await app.press('انصراف از ویرایش');
  screen.getByDisplayValue('خستگی');
  await app.press('فعال‌سازی');
  // Leaves time between the two status changes, so the second press is not ignored as a double
  // tap.
  await app.wait(1000);
  await app.press('قطع');
  screen.getByText('متوقف‌شده');
  // A stopped order has no further steps and therefore no edit button either.
  expect(screen.queryByRole('button', { name: 'ویرایش' })).toBeNull();
});

test('a write with a lost response is shown as done only if the service confirms it', async () => {
  const app = await openCase('آزمایش‌ها');
  // Both write methods lose their response, while reads still work and can confirm what happened.
  for (const method of ['PUT', 'POST']) app.service.fail({ path: DESK, method, answer: 'lost' });
  await app.press('ثبت بررسی');
  screen.getByText('وضعیت آزمایش در پرونده ثبت شد.');
  await app.press('درخواست آزمایش');
  // For this request the screen must say that the outcome is unknown instead of claiming success.
  screen.getByText(/معلوم نیست/);

  await press(app, 'مکمل‌ها');
  await prescribe(app);
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
  await app.press('فعال‌سازی');
  screen.getByText('وضعیت دستور مکمل به‌روزرسانی شد.');
  screen.getByRole('button', { name: 'تکمیل' });
});

test('a note sent as the reason for lab tests is not sent again with the review or the approval', async () => {
  const app = await openCase('یادداشت‌ها');
  type(NOTES, 'تا جواب نیامده شروع نکن.');
  await press(app, 'آزمایش‌ها');
  await app.press('درخواست آزمایش');
  await app.press('ثبت بررسی');
  await press(app, 'بررسی برنامه');
  await app.press('تأیید این نسخه');
  // The writes are in the order request, review, approval. The note goes out with the first only,
  // and the other two have null.
  expect(writes(app)).toMatchObject([
    { user_visible_reason: 'تا جواب نیامده شروع نکن.' },
    { notes: null },
    { notes: null },
  ]);
});

test('a lab request is sent with the lab note, and an approval with the note on the plan', async () => {
  const app = await openCase('یادداشت‌ها');
  type(NOTES, 'نمک را کم کن.');
  await press(app, 'آزمایش‌ها');
  type('یادداشت بررسی آزمایش', 'برای بررسی کم‌خونی');
  await app.press('درخواست آزمایش');
  await press(app, 'بررسی برنامه');
  await app.press('تأیید این نسخه');
  // Each note goes to its own write: the lab note becomes the reason for the request, and the plan
  // note waits for the approval.
  expect(writes(app)).toMatchObject([{ user_visible_reason: 'برای بررسی کم‌خونی' }, { notes: 'نمک را کم کن.' }]);
});

test('leaving a case discards notes, grams and the supplement form, but keeps the tests to request', async () => {
  const app = await openCase('مکمل‌ها');
  await prescribe(app);
  // Typed after the order was saved, so it belongs to a new draft. Opening the edit next leaves
  // both drafts filled when the case is left.
  type('دستور مصرف', 'با شام');
  await app.press('ویرایش');
  await press(app, 'یادداشت‌ها');
  type(NOTES, 'نمک را کم کن.');
  type('یادداشت محرمانه پزشک', 'نمک را کم کن.');
  await press(app, 'آزمایش‌ها');
  type('آزمایش‌های درخواستی', 'فریتین');
  await press(app, 'بررسی برنامه');
  await app.press(/^روز ۱/);
  fireEvent.press(screen.getAllByText(/ ماده غذایی$/)[0]!);
  // Changes an amount without saving it, so there are also unsaved grams to discard.
  fireEvent.changeText(screen.getAllByLabelText('گرم')[0]!, '33');

  await app.pressBack();
  // Going back clears the message about the new order.
  expect(screen.queryByText('دستور مکمل در پرونده ذخیره شد.')).toBeNull();
  await press(app, 'این هفته');
  await app.press('باز کردن پرونده');
  expect(screen.queryByText(/^این مقدارها ذخیره نشده‌اند/)).toBeNull();
  await press(app, 'یادداشت‌ها');
  expect(screen.queryAllByDisplayValue('نمک را کم کن.')).toEqual([]);
  await press(app, 'مکمل‌ها');
  expect(screen.getByLabelText('دستور مصرف').props.value).toBe('');
  await press(app, 'آزمایش‌ها');
  // The requested tests are the one field that must survive leaving the case.
  screen.getByDisplayValue('فریتین');
});

test('leaving a case discards its note and supplement form even while a refetch is pending', async () => {
  const app = await openCase('مکمل‌ها');
  await prescribe(app);
  await app.press('ویرایش');
  await press(app, 'یادداشت‌ها');
  type(NOTES, 'نمک را کم کن.');
  await press(app, 'آزمایش‌ها');
  // Delays the refetch by 3 seconds, so the case is left while it is still under way.
  app.service.fail({ path: `${DESK}/plans`, method: 'GET', delay: 3000 });
  await app.press('ثبت بررسی');
  await app.pressBack();
  app.service.clearFaults();
  // Longer than the delay, so the late answer has arrived before the case is opened again. It must
  // not bring the old work back.
  await app.wait(5000);
  await press(app, 'این هفته');
  await app.press('باز کردن پرونده');
  await press(app, 'یادداشت‌ها');
  expect(screen.getByLabelText(NOTES).props.value).toBe('');
  await press(app, 'مکمل‌ها');
  // This label belongs to the form for a new order. While editing, the button would have another
  // one.
  screen.getByRole('button', { name: 'ثبت دستور مکمل' });
});

test('an accepted write counts as done despite an unexpected response or a failed refetch', async () => {
  const app = await openCase('مکمل‌ها');
  await prescribe(app);
  await app.press('ویرایش');
  // The status reports success, but the body is not the record that the app would expect.
  for (const method of ['PUT', 'POST'])
    app.service.fail({ path: DESK, method, answer: { status: 201, body: { id: '7' } } });
  await press(app, 'آزمایش‌ها');
  await app.press('درخواست آزمایش');
  screen.getByText('درخواست آزمایش برای پرونده ثبت شد.');

  // From here on every read fails as well, so success can rest only on the accepted write.
  app.service.fail({ method: 'GET', answer: { status: 404 } });
  await app.press('ثبت بررسی');
  screen.getByText('وضعیت آزمایش در پرونده ثبت شد.');
  await press(app, 'مکمل‌ها');
  await app.press('ذخیره ویرایش');
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
  await app.press('فعال‌سازی');
  screen.getByText('وضعیت دستور مکمل به‌روزرسانی شد.');
  await prescribe(app);
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
});

test('an edited order cannot be edited again until it has been refetched', async () => {
  const app = await openCase('مکمل‌ها');
  await prescribe(app);
  await app.press('ویرایش');
  type('مقدار دوز', '2');
  // The refetch hangs for 10 seconds and then fails, which covers both reasons for the list being
  // out of date.
  app.service.fail({ path: `${DESK}/plans`, method: 'GET', delay: 10_000, answer: { status: 404 } });
  await app.press('ذخیره ویرایش');
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
  // After 5 seconds the refetch is still pending; after another 10 it has failed.
  for (const passed of [5000, 10_000]) {
    await app.wait(passed);
    expect(screen.getByRole('button', { name: 'ویرایش' })).toBeDisabled();
  }
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  await app.press('ویرایش');
  // Only the refetched order has the new dose. An edit from the old list would have put the former
  // one back in the form.
  expect(screen.getByLabelText('مقدار دوز').props.value).toBe('2');
});

// In each row `next` is the button offered once `button` has done its work, so a second tap could
// hit it.
test.each([
  { section: 'آزمایش‌ها', button: 'ثبت بررسی', next: 'ثبت نیازمند توجه' },
  { section: 'مکمل‌ها', button: 'فعال‌سازی', next: 'تکمیل' },
])('a double tap on «$button» sends only one write', async ({ section, button, next }) => {
  const app = await openCase('مکمل‌ها');
  await prescribe(app);
  await press(app, section);
  // The prescription has already been written, so the test counts from here and not from zero.
  const earlier = writes(app).length;
  for (const touched of [button, next]) await app.press(touched);
  expect(writes(app)).toHaveLength(earlier + 1);
  await app.wait(1000);
  await app.press(next);
  // After the pause the same button works normally, so the guard blocks only the quick second tap.
  expect(writes(app)).toHaveLength(earlier + 2);
});

test('the empty-list text disappears after the first order, even if the refetch fails', async () => {
  const app = await openCase('مکمل‌ها');
  screen.getByText('دستوری ثبت نشده است.');
  // Set after the empty list has loaded. The list on hand therefore stays empty after the order is
  // saved, and the text must go because the refetch failed.
  app.service.fail({ method: 'GET', answer: { status: 404 } });
  await prescribe(app);
  screen.getByText('دستور مکمل در پرونده ذخیره شد.');
  expect(screen.queryByText('دستوری ثبت نشده است.')).toBeNull();
});
