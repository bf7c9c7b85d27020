/*
 * Drives the plan page as a member would, against a sample service in which faults can be planted.
 * A test opens the page as one of the sample people, presses buttons by their Persian names, and
 * then checks the screen, the requests that were recorded or what the service has stored. A fault
 * has to be planted before the press that sends its request. Where a state in between matters, the
 * test uses a delayed answer and a bare press, and moves the time on in steps that are longer or
 * shorter than the delay.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { openUrl } from '@/platform/urlOpener';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { type people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { type NutritionPlan } from './nutritionPlanRecords';
import { NutritionPlanScreen } from './NutritionPlanScreen';

/**
 * As the path of a fault with method POST, PLANS stands for generating a plan, while the same path
 * with a slash at the end covers what lies below it, such as starting a plan.
 */
const PLANS = '/api/v1/nutrition/plans';
const DESK = '/api/v1/nutrition/physician';
const BUNDLES = '/api/v1/nutrition/plan-bundles';
const EMPTY = 'هنوز برنامه غذایی نداری';
const START = 'شروع برنامه غذایی';

const open = (as: keyof typeof people, faults?: Fault[]) => openScreen(<NutritionPlanScreen />, { as, faults });
const button = (name: string | RegExp) => screen.getByRole('button', { name });
/**
 * Finds history cards by a name that ends in a revision number in Persian digits, which leaves out
 * the button for a new version. The tests rely on the order: the first is the newest and the last
 * an older one.
 */
const versions = () => screen.getAllByRole('button', { name: /نسخه [۰-۹]+$/ });

// Three answers of 500 must be used up during the wait, or the press on retry would fail as well.
// Until a request succeeds, the page can't know that there is no plan, so it mustn't say so.
test('the empty state is shown only once the request for the latest plan has succeeded', async () => {
  const app = await open('admin', [{ path: `${PLANS}/latest`, answer: { status: 500 }, times: 3 }]);
  expect(screen.queryByText(EMPTY)).toBeNull();
  await app.wait(4000);
  expect(screen.queryByText(EMPTY)).toBeNull();
  await app.press('تلاش دوباره');
  screen.getByText(EMPTY);
});

test('a plan can be generated, chosen and started, even if responses are lost', async () => {
  const app = await open('admin');
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  // The service stores the choice, but its response gets lost.
  app.service.fail({ path: BUNDLES, method: 'POST', delay: 3000, answer: 'lost', times: 1 });
  // Pressed without app.press, so that the saving label can be seen while the answer is held back
  // for 3 seconds. The later wait of 4 seconds goes past that delay.
  fireEvent.press(screen.getByRole('button', { name: 'نسخه اقتصادی' }));
  await app.wait();
  screen.getByText('در حال ثبت…');
  await app.wait(4000);
  button('نسخه اقتصادی، انتخاب شما');
  expect(screen.queryByText(/^ارتباط با سرویس برقرار نشد/)).toBeNull();

  // The service starts the plan, but this response gets lost too.
  app.service.fail({ path: `${PLANS}/`, method: 'POST', answer: 'lost', times: 1 });
  await app.press(START);
  expect(screen.queryByRole('button', { name: START })).toBeNull();
  screen.getByText('فعال');
});

// One generation makes two versions, so a history of two proves that the service carried out the
// request once. A second run would leave four.
test.each(['lost', 'half', 'malformed'] as const)('only one plan is made after a "%s" response', async (answer) => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', answer, times: 1 });
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  await app.press('برنامه تغذیه');
  expect(versions()).toHaveLength(2);
});

// Each generation adds two versions. Once the first plan has been shown, pressing again asks for
// another one: 2 + 2 = 4. If it never appeared, pressing again must lead to the plan already made,
// so 2 remain.
test.each([
  { plan: 'was shown', faults: [], made: 4 },
  { plan: "didn't load", faults: [{ path: `${PLANS}/latest`, answer: { status: 422 } }], made: 2 },
])(
  'generating a plan again after a lost response leaves $made versions if the first plan $plan',
  async ({ faults, made }) => {
    const app = await open('admin');
    faults.forEach(app.service.fail);
    app.service.fail({ path: PLANS, method: 'POST', answer: 'lost', times: 2 });
    await app.press('ساخت برنامه غذایی');
    await app.press('ساخت نسخه جدید');
    screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
    expect((await app.call(`${PLANS}/history`, { as: 'admin' })).body).toHaveLength(made);
  },
);

// The 200 carries no plan, so the page can't tell whether one was made and says that this is
// unknown. The exact comparison of the path leaves out requests for the latest plan and the
// history.
test("generating a plan isn't retried automatically after an unexpected 200", async () => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', answer: { status: 200, body: { result: 'ok' } }, times: 1 });
  await app.press('ساخت برنامه غذایی');
  screen.getByText(/معلوم نیست/);
  expect(app.requests.filter(({ path }) => path === PLANS)).toHaveLength(1);
});

test("a plan starts on the service's current date, even if the phone is a day ahead", async () => {
  // The service's clock runs 24 hours behind the test's clock, which makes the phone a day ahead.
  // A start date taken from the phone would then differ from local_date.
  const service = createSampleService({ log: () => {}, now: () => Date.now() - 24 * 60 * 60 * 1000 });
  const app = await openScreen(<NutritionPlanScreen />, { as: 'finishing', service });
  await app.press(START);
  const today = await app.call('/api/v1/program-timeline/today?timezone=Asia/Tehran', { as: 'finishing' });
  expect(app.requests.find(({ path }) => path.endsWith('/start'))?.body).toMatchObject({
    start_date: today.body.local_date,
  });
});

test('a newer version can still be started after viewing the active plan', async () => {
  const app = await open('both');
  await app.press('ساخت نسخه جدید');
  button(START);
  await app.press('برنامه تغذیه');
  await app.press(/^نسخه فعال/);
  screen.getByText('فعال');
  expect(screen.queryByRole('button', { name: START })).toBeNull();
  expect(screen.queryByText(/^این نسخه فقط برای مشاهده/)).toBeNull();

  await app.press('برنامه تغذیه');
  // The first card is the version that was just generated. Opening it must bring the start button
  // back, which the active plan doesn't have.
  fireEvent.press(versions()[0]!);
  await app.wait();
  button(START);
});

test.each(['نسخه اقتصادی', 'نسخه ایده‌آل'])(
  'choosing «%s» while the active plan is open shows the chosen version instead',
  async (version) => {
    const app = await open('both');
    await app.press('ساخت نسخه جدید');
    await app.press('برنامه تغذیه');
    await app.press(/^نسخه فعال/);
    screen.getByText('فعال');
    // Matches the beginning of the name, because the button of a chosen version has a suffix that
    // says so.
    await app.press(new RegExp(`^${version}`));
    expect(screen.queryByText('فعال')).toBeNull();
    button(START);
  },
);

test('the active plan stays open until the physician has approved the new one', async () => {
  const app = await open('nutrition');
  await app.press('ساخت نسخه جدید');
  await app.press('برنامه تغذیه');
  await app.press(/^نسخه فعال/);
  // Leaves the page and comes back, which is when it may switch to another version. The first trip
  // happens before the approval and must change nothing; the second comes after it and must show
  // the new plan.
  const lookElsewhere = async () => {
    act(() => router.push('/elsewhere'));
    await app.wait(1000);
    act(() => router.back());
    await app.wait(1000);
  };
  await lookElsewhere();
  screen.getByText('فعال');

  const { id } = (await app.call(`${PLANS}/latest`, { as: 'nutrition' })).body;
  const reviews: { plan_id: string; review_id: string }[] = (
    await app.call(`${DESK}/reviews?view=pending`, { as: 'physician' })
  ).body;
  // The physician's list can hold reviews of other plans, so the right one is looked up by plan
  // id.
  const { review_id } = reviews.find(({ plan_id }) => plan_id === id)!;
  await app.call(`${DESK}/reviews/${review_id}/claim`, { as: 'physician', method: 'POST' });
  const approval = { expected_plan_revision_id: id, action: 'approve', notes: null, internal_notes: null };
  const { status } = await app.call(`${DESK}/plans/${id}/action`, { as: 'physician', body: approval });
  // Checks the preparation itself: a refused approval fails here, and not later as a start button
  // that can't be found.
  expect(status).toBe(200);
  await lookElsewhere();
  expect(screen.queryByText('فعال')).toBeNull();
  button(START);
});

test('an older version that fails to load offers a retry and the way back to the current plan', async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  // Planted after the page has loaded, so that the single 404 hits the request for the older
  // version and not the one for the current plan.
  app.service.fail({ path: `${PLANS}/`, method: 'GET', answer: { status: 404 }, times: 1 });
  fireEvent.press(versions().at(-1)!);
  await app.wait();
  button('تلاش دوباره');
  await app.press('بازگشت به برنامه فعلی');
  screen.getByText('فعال');
});

test('the new day is selected after midnight, even if another day was open', async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  const dayNumber = () => screen.getByText(/^امروز · روز/).props.children.join('');
  const selected = () => screen.getAllByRole('tab').indexOf(screen.getByRole('tab', { selected: true }));
  // The tab that is opened differs from both the old day and the expected one. With index 5
  // selected, the test presses (5 + 3) % 7 = 1 and expects (5 + 1) % 7 = 6 after midnight.
  const [before, dayBefore] = [dayNumber(), selected()];
  fireEvent.press(screen.getAllByRole('tab')[(dayBefore + 3) % 7]!);

  // Setting the system time runs no timers, so the wait that follows gives the page the chance to
  // notice the new date.
  jest.setSystemTime(Date.now() + 24 * 60 * 60 * 1000);
  await app.wait(30_000);
  expect(dayNumber()).not.toBe(before);
  expect(selected()).toBe((dayBefore + 1) % 7);
});

// The plan itself stays readable from the offline copy; what needs the service is disabled.
test('the buttons to generate and start a plan are disabled offline, with a reason', async () => {
  const app = await open('finishing');
  await app.press('برنامه تغذیه');
  await app.goOffline();
  screen.getByText('این برنامه از حافظه امن آفلاین خوانده شده است.');
  expect(button(START)).toBeDisabled();
  expect(button('ساخت نسخه جدید')).toBeDisabled();
  screen.getByText('برای شروع برنامه به اینترنت وصل شو.');
});

// Three presses lead to one request and two openings: the first press fetches the file, and the
// later ones open the stored copy, the last of them without a connection.
test('the PDF is downloaded only once, and also opens offline', async () => {
  const app = await open('both');
  await app.press(/PDF/);
  await app.press(/PDF/);
  await app.goOffline();
  await app.press(/PDF/);
  expect(app.requests.filter(({ path }) => path.endsWith('/pdf'))).toHaveLength(1);
  expect(openUrl).toHaveBeenCalledTimes(2);
});

test("a late PDF download isn't attributed to the version opened meanwhile", async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  const active = app.queryClient.getQueryData<NutritionPlan>(nutritionKeys.plan('active'));
  // Without an answer of its own, this fault merely delays the response by 5 seconds. Another
  // version is opened in the meantime, and the wait of 6 seconds lets the download finish while
  // that one is on screen.
  app.service.fail({ path: `${PLANS}/${active!.id}/pdf`, delay: 5000, times: 1 });
  await app.press(/PDF/);
  fireEvent.press(versions().at(-1)!);
  await app.wait(6000);
  expect(screen.queryByText(/ذخیره شده/)).toBeNull();
});

// Starting the plan changes its dates, so a PDF stored earlier no longer fits. The saved mark must
// go, and the next press must send a second request.
test("the PDF is downloaded again after the plan's dates have changed", async () => {
  const app = await open('finishing');
  await app.press(/PDF/);
  screen.getByText(/ذخیره شده/);
  await app.press(START);
  expect(screen.queryByText(/ذخیره شده/)).toBeNull();
  await app.press(/PDF/);
  expect(app.requests.filter(({ path }) => path.endsWith('/pdf'))).toHaveLength(2);
});

/** Opens a plan in review, on which the physician then decides. */
async function openDecided(action: 'request_changes' | 'reject') {
  const app = await open('waiting');
  screen.getByText('در انتظار بررسی پزشک');
  const { id } = app.queryClient.getQueryData<NutritionPlan>(nutritionKeys.plan('latest'))!;
  const body = { expected_plan_revision_id: id, action, notes: 'با آزمایش‌هایت جور نیست.', internal_notes: null };
  // The decision goes straight to the service, so the app learns of it when it returns to the
  // front and loads the plan again.
  await app.call(`${DESK}/plans/${id}/action`, { as: 'physician', body });
  await app.returnToFront();
  return app;
}

test('a plan for which the physician has requested changes points to the note', async () => {
  await openDecided('request_changes');
  screen.getByText('پزشک تغییر خواسته است');
  screen.getByText('با آزمایش‌هایت جور نیست.');
  expect(screen.queryByText('در انتظار بررسی پزشک')).toBeNull();
});

test("a rejected plan shows the physician's note and no longer says that it awaits approval", async () => {
  const app = await openDecided('reject');
  screen.getByText('ردشده توسط پزشک');
  screen.getByText('با آزمایش‌هایت جور نیست.');
  // Opens the folded parts as well, so that the search below also covers the texts inside them
  // about awaiting approval.
  fireEvent.press(button('برنامه تغذیه'));
  fireEvent.press(button('لیست خرید دقیق'));
  await app.wait();
  expect(screen.queryByText(/در انتظار|تا تأیید پزشک|تا بررسی پزشک/)).toBeNull();
});

// The error names the field and a code, and the member must get a Persian sentence about the start
// date instead of the service's general message.
test('a 422 for a start date in the past has its own error text', async () => {
  const app = await open('finishing');
  const fields = [{ field: 'start_date', code: 'past', message: 'Today or later' }];
  const body = { code: 'VALIDATION_ERROR', message: 'Invalid', fields };
  app.service.fail({ path: `${PLANS}/`, method: 'POST', answer: { status: 422, body }, times: 1 });
  await app.press(START);
  screen.getByText(/^تاریخ شروع (معتبر نیست|باید)/);
});

test("a plan can't be generated twice at once, and isn't reported as missing if it fails to load", async () => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', delay: 3000, times: 1 });
  await app.press('ساخت برنامه غذایی');
  // Both buttons stand for the same generation. The one in the empty state keeps its name while it
  // runs, and the lower one changes its name.
  expect(button('ساخت برنامه غذایی')).toBeDisabled();
  expect(button('در حال ساخت برنامه')).toBeDisabled();

  // Without a number of times, this fault lasts until clearFaults. Generation succeeds but loading
  // its plan doesn't, so the page must report success and still not claim that there is no plan.
  // The retry then shows revision 2, the second of the two versions made.
  app.service.fail({ path: `${PLANS}/`, method: 'GET', answer: { status: 422 } });
  await app.wait(10_000);
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  expect(screen.queryByText(EMPTY)).toBeNull();
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  screen.getByText(/^نسخه ۲/);
});

test('the default start date moves on at midnight, but a chosen one stays', async () => {
  const app = await open('finishing');
  const shownStart = () => screen.getByText(/^تاریخ شروع: /).props.children.join('');
  const today = shownStart();
  await app.passMidnight();
  expect(shownStart()).not.toBe(today);

  fireEvent.press(screen.getByTestId('persian-date-picker-trigger'));
  // Takes the last year on offer, so that the chosen date is still ahead after midnight and has no
  // reason to move.
  fireEvent.press(screen.getAllByTestId(/^persian-date-picker-option-year-/).at(-1)!);
  await app.press('انتخاب');
  const later = shownStart();
  await app.passMidnight();
  expect(shownStart()).toBe(later);
});

// Starting the plan changes the active plan, and that ends the message about the generation.
test('the message that a plan was generated disappears once the plan is started', async () => {
  const app = await open('admin');
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  await app.press(START);
  screen.getByText('فعال');
  expect(screen.queryByText('برنامه غذایی با اطلاعات فعلی ساخته شد.')).toBeNull();
});
