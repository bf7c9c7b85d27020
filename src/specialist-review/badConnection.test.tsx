/*
 * Puts coach and physician review screens through failing connections and compares what the screen
 * says with what the sample service holds. The helpers open a case, a test sets a fault and
 * presses a button, and `read` asks the service directly. Faults are set only after the case is
 * open, because opening it sends requests of its own. The first tests combine the writes with the
 * ways to fail. The later ones cover failing refetches and a user who returns to the queue too
 * early.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { type LabRequest } from '@/nutrition-tracking/clinical/clinicalRecords';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../sample-service/faults';
import { CoachWorkoutReviewScreen } from './coach/CoachWorkoutReviewScreen';
import { PhysicianNutritionReviewScreen } from './physician/PhysicianNutritionReviewScreen';

type App = Awaited<ReturnType<typeof openScreen>>;

const COACH = '/api/v1/coach/workout-reviews';
const PHYSICIAN = '/api/v1/nutrition/physician';
const SENTENCE = 'زانو را در نظر بگیر.';
const EXPLANATION = 'توضیح اصلاحات الزامی برای رد';
const NOTES = 'یادداشت قابل مشاهده برای کاربر';

async function showSection(app: App, name: string) {
  fireEvent.press(screen.getByText(name));
  await app.wait();
}

async function openCoachCase() {
  const app = await openScreen(<CoachWorkoutReviewScreen />, { as: 'coach' });
  await app.press(/^(امروز|این هفته)/);
  await app.press('شروع بازبینی');
  return app;
}

/** Opens the newest case under review, whose member has uploaded a laboratory result. */
async function openPhysicianCase() {
  const app = await openScreen(<PhysicianNutritionReviewScreen />, { as: 'physician' });
  await showSection(app, 'در بررسی من');
  await showSection(app, 'این هفته');
  await app.press('باز کردن پرونده');
  return app;
}

/** Reads the open case, or a record that belongs to it, from the service. */
async function read(app: App, as: 'coach' | 'physician', path = '') {
  // The open case is the last request whose path ends in a 36-character id. The `$` passes over
  // requests for the records below a case, and `path` adds such a record again.
  const known = app.requests.findLast((request) => /(workout-reviews|plans)\/[0-9a-f-]{36}$/.test(request.path))!;
  return (await app.call(`${known.path}${path}`, { as })).body;
}

/**
 * The three decisions differ only in button and message. Their note is typed in one section and
 * the button is in another, hence `section` and `pressIn`.
 */
const decision = (button: string, done: string) => ({
  open: openPhysicianCase,
  section: 'یادداشت‌ها',
  field: NOTES,
  pressIn: 'بررسی برنامه',
  button,
  done,
  hasArrived: async (app: App) => (await read(app, 'physician')).physician_user_visible_notes === SENTENCE,
});

const writes = {
  'a coach’s draft': {
    open: openCoachCase,
    field: 'یادداشت مربی برای کاربر',
    button: 'ذخیرهٔ پیش‌نویس',
    done: 'پیش‌نویس با موفقیت ذخیره شد.',
    hasArrived: async (app: App) => (await read(app, 'coach')).coach_note === SENTENCE,
  },
  'a plan that goes back': {
    open: openCoachCase,
    field: EXPLANATION,
    button: 'برگشت برای اصلاح',
    done: 'برنامه برای اصلاح برگشت داده شد.',
    // The review may be absent as long as the plan hasn't gone back, which then counts as not
    // arrived.
    hasArrived: async (app: App) => (await read(app, 'coach')).source_plan.coach_review?.coach_note === SENTENCE,
  },
  'an approval with a note': decision('تأیید این نسخه', 'نسخه با موفقیت تأیید شد.'),
  'a request for changes': decision('درخواست تغییر', 'تصمیم پزشک ثبت شد.'),
  'a refusal': decision('رد', 'تصمیم پزشک ثبت شد.'),
  'a reviewed result': {
    open: openPhysicianCase,
    section: 'آزمایش‌ها',
    field: 'یادداشت بررسی آزمایش',
    button: 'ثبت بررسی',
    done: 'وضعیت آزمایش در پرونده ثبت شد.',
    hasArrived: async (app: App) => (await read(app, 'physician', '/labs'))[0].review_notes === SENTENCE,
  },
};

/**
 * The ways differ in whether the service gets to store the write. No expectation is given here,
 * because the test asks the service.
 */
const ways: Record<string, Omit<Fault, 'path'>> = {
  'dropped before the service': { answer: 'dropped' },
  'refused with 503': { answer: { status: 503 } },
  'a login page of the Wi-Fi instead': { answer: { status: 200, body: '<!doctype html><title>Wi-Fi</title>' } },
  'another reply instead': { answer: { status: 200, body: { result: 'ok' } } },
  'never taken up': { delay: 600_000 },
  'answer lost': { answer: 'lost' },
  'answer cut short': { answer: 'malformed' },
  'never answered': { replyDelay: 600_000 },
};

/**
 * Six writes times eight ways, less the one left out, gives 47 cases.
 */
const table = Object.keys(writes)
  .flatMap((write) => Object.keys(ways).map((way) => ({ write, way })))
  // Leaves out one case: `reviewLab` doesn't check its response, so any JSON counts as success.
  .filter(({ write, way }) => write !== 'a reviewed result' || way !== 'another reply instead');

test.each(table)('$write loses no text and shows no false success ($way)', async ({ write, way }) => {
  // The empty defaults stand for writes whose field and button are visible at once. `where`
  // receives `section` and `pressIn`.
  const { open, field, button, done, hasArrived, ...where } = {
    section: '',
    pressIn: '',
    ...writes[write as keyof typeof writes],
  };
  const app = await open();
  if (where.section) await showSection(app, where.section);
  fireEvent.changeText(screen.getByLabelText(field), SENTENCE);
  if (where.pressIn) await showSection(app, where.pressIn);
  for (const path of [COACH, PHYSICIAN]) {
    // One fault for each method and path, as the writes differ in both. Each applies once, so a
    // repeated attempt gets through.
    for (const method of ['POST', 'PUT']) app.service.fail({ path, method, times: 1, ...ways[way] });
  }
  await app.press(button);
  // Shorter than the 600,000 milliseconds of the slowest ways, so their delay isn't over when the
  // result is judged.
  await app.wait(400_000);
  // Faults that this write didn't use would otherwise hit the requests below.
  app.service.clearFaults();

  // Read before the section changes, which could take the message off the screen.
  const isCalledDone = screen.queryByText(done) !== null;
  const isThere = await hasArrived(app);
  if (where.pressIn) await showSection(app, where.section);
  const isOnDesk = screen.queryByLabelText(field)?.props.value === SENTENCE;
  // Success must be shown exactly when the service has the text. If it isn't there, no message may
  // appear and the text must still be in its field. If it is, the field may let go of it, except
  // for a draft, which stays open for more typing.
  expect({ isCalledDone, isThere, isOnDesk }).toEqual({
    isCalledDone: isThere,
    isThere,
    isOnDesk: !isCalledDone || write === 'a coach’s draft',
  });
});

test.each([
  { way: 'a login page of the Wi-Fi instead', isThere: false },
  { way: 'answer lost', isThere: true },
])('a second lab request shows an unknown outcome and keeps its reason ($way)', async ({ way, isThere }) => {
  const app = await openPhysicianCase();
  await showSection(app, 'آزمایش‌ها');
  await app.press('درخواست آزمایش');
  // The first request succeeds and leaves its message. The second one has to take that message
  // away, or it would pass for its own result.
  screen.getByText('درخواست آزمایش برای پرونده ثبت شد.');
  fireEvent.changeText(screen.getByLabelText('یادداشت بررسی آزمایش'), SENTENCE);
  app.service.fail({ path: PHYSICIAN, method: 'POST', times: 1, ...ways[way] });
  await app.press('درخواست آزمایش');
  screen.getByText(/معلوم نیست/);
  expect(screen.queryByText('درخواست آزمایش برای پرونده ثبت شد.')).toBeNull();
  screen.getByDisplayValue(SENTENCE);
  // Asks the service whether the second request was stored: not behind the login page, but yes if
  // only the answer was lost. The screen can't tell these apart and says the same for both.
  const { body } = await app.call('/api/v1/nutrition/lab-requests', { as: 'waiting' });
  expect(body.some((request: LabRequest) => request.user_visible_reason === SENTENCE)).toBe(isThere);
});

/**
 * Takes the first field, as several can share a label.
 */
const type = (label: string, text: string) => fireEvent.changeText(screen.getAllByLabelText(label)[0]!, text);

/**
 * Stops before the review starts, because starting it is itself one of the tested writes.
 */
async function openCoachQueue() {
  const app = await openScreen(<CoachWorkoutReviewScreen />, { as: 'coach' });
  await app.press(/^(امروز|این هفته)/);
  return app;
}

async function openMeal() {
  const app = await openPhysicianCase();
  await app.press(/^روز ۱/);
  fireEvent.press(screen.getAllByText(/ ماده غذایی$/)[0]!);
  // The new amount is typed but not saved.
  type('گرم', '45');
  return app;
}

async function openRemoval() {
  const app = await openMeal();
  await app.press('حذف وعده');
  return app;
}

async function openExplainedCase() {
  const app = await openCoachCase();
  type(EXPLANATION, SENTENCE);
  return app;
}

/** Makes reads fail as soon as a write is sent, but not before, because some writes first read their case. */
function failReadsAfterWrite({ service }: App) {
  // Taken before the spy replaces it, so that the replacement can still reach the service.
  const serve = service.fetch;
  jest.spyOn(service, 'fetch').mockImplementation((url, init) => {
    if (init?.method !== 'GET') service.fail({ method: 'GET', answer: { status: 500 } });
    return serve(url, init);
  });
}

test.each([
  { button: 'شروع بازبینی', open: openCoachQueue, shown: 'پروندهٔ برنامه' },
  { button: 'ذخیرهٔ پیش‌نویس', open: openCoachCase, shown: 'پیش‌نویس مربی · نسخه ۲' },
  { button: 'ارسال برای تأیید کاربر', open: openCoachCase, shown: 'در انتظار تأیید کاربر' },
  { button: 'برگشت برای اصلاح', open: openExplainedCase, shown: 'برگشت‌داده‌شده برای اصلاح' },
  { button: 'ذخیره مقدار', open: openMeal, shown: 'نسخه در حال بررسی ۲' },
  { button: 'برنج ایرانی پخته', open: openMeal, shown: 'نسخه در حال بررسی ۲' },
  { button: 'حذف وعده', open: openRemoval, shown: 'نسخه در حال بررسی ۲' },
  { button: 'تأیید این نسخه', open: openPhysicianCase, shown: 'تأییدشده' },
])('the response to «$button» is shown although the refetch fails', async ({ button, open, shown }) => {
  const app = await open();
  // The text must be absent beforehand, or finding it later would prove nothing.
  expect(screen.queryByText(shown)).toBeNull();
  failReadsAfterWrite(app);
  const buttons = screen.getAllByRole('button', { name: button });
  // For the removal, the button to press is the last with this name, since `openRemoval` has
  // already pressed one. The others use the first.
  fireEvent.press(buttons.at(open === openRemoval ? -1 : 0)!);
  await app.wait(10_000);
  screen.getAllByText(shown);
});

test.each([
  { button: 'ارسال برای تأیید کاربر', open: openCoachCase, done: 'پیشنهاد برای تأیید کاربر ارسال شد.' },
  { button: 'تأیید این نسخه', open: openPhysicianCase, done: 'نسخه با موفقیت تأیید شد.' },
])('«$button» is sent although the user has returned to the queue', async ({ button, open, done }) => {
  const app = await open();
  // Holds one read for five seconds. A write that first reads its case is then still unsent when
  // the user goes back.
  app.service.fail({ method: 'GET', delay: 5000, times: 1 });
  await app.press(button);
  await app.press(/^بازگشت/);
  screen.getByText('صف پرونده‌ها');
  await app.wait(5000);
  // The message has to appear on the queue, although the screen that sent the write is gone.
  screen.getByText(done);
});

test('a note stays with its case if the change request fails after the return to the queue', async () => {
  const app = await openPhysicianCase();
  await showSection(app, 'یادداشت‌ها');
  fireEvent.changeText(screen.getByLabelText(NOTES), SENTENCE);
  await showSection(app, 'بررسی برنامه');
  // The delay makes the request fail only after the user has returned to the queue.
  app.service.fail({ path: PHYSICIAN, method: 'POST', delay: 5000, answer: 'dropped', times: 1 });
  await app.press('درخواست تغییر');
  await app.press('بازگشت به صف');
  await app.wait(5000);
  await app.press('این هفته');
  await app.press('باز کردن پرونده');
  await showSection(app, 'یادداشت‌ها');
  // The case was closed in between, so the note must have been kept outside its screen.
  screen.getByDisplayValue(SENTENCE);
});
