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

const PLANS = '/api/v1/nutrition/plans';
const DESK = '/api/v1/nutrition/physician';
const BUNDLES = '/api/v1/nutrition/plan-bundles';
const EMPTY = 'هنوز برنامه غذایی نداری';
const START = 'شروع برنامه غذایی';

const open = (as: keyof typeof people, faults?: Fault[]) => openScreen(<NutritionPlanScreen />, { as, faults });
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const versions = () => screen.getAllByRole('button', { name: /نسخه [۰-۹]+$/ });

test('that there is no plan is said once both reads have said so, never for one that failed', async () => {
  const app = await open('admin', [{ path: `${PLANS}/latest`, answer: { status: 500 }, times: 3 }]);
  expect(screen.queryByText(EMPTY)).toBeNull();
  await app.wait(4000);
  expect(screen.queryByText(EMPTY)).toBeNull();
  await app.press('تلاش دوباره');
  screen.getByText(EMPTY);
});

test('a plan is made, chosen and started, and shows as the one that is followed', async () => {
  const app = await open('admin');
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  // The service stores the choice, but its response gets lost.
  app.service.fail({ path: BUNDLES, method: 'POST', delay: 3000, answer: 'lost', times: 1 });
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

test.each(['lost', 'half', 'malformed'] as const)('one plan is made although its answer came %s', async (answer) => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', answer, times: 1 });
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  await app.press('برنامه تغذیه');
  expect(versions()).toHaveLength(2);
});

test.each([
  { plan: 'has shown since', faults: [], made: 4 },
  { plan: 'could not be read', faults: [{ path: `${PLANS}/latest`, answer: { status: 422 } }], made: 2 },
])(
  'after an unanswered generation whose plan $plan, the next press leaves $made versions',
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

test('a generation that is answered in another shape is not sent again by itself', async () => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', answer: { status: 200, body: { result: 'ok' } }, times: 1 });
  await app.press('ساخت برنامه غذایی');
  screen.getByText(/معلوم نیست/);
  expect(app.requests.filter(({ path }) => path === PLANS)).toHaveLength(1);
});

test("a plan starts on the service's today, also where the phone is a day ahead", async () => {
  const service = createSampleService({ log: () => {}, now: () => Date.now() - 24 * 60 * 60 * 1000 });
  const app = await openScreen(<NutritionPlanScreen />, { as: 'finishing', service });
  await app.press(START);
  const today = await app.call('/api/v1/program-timeline/today?timezone=Asia/Tehran', { as: 'finishing' });
  expect(app.requests.find(({ path }) => path.endsWith('/start'))?.body).toMatchObject({
    start_date: today.body.local_date,
  });
});

test('while a newer version is ready, the followed one can be looked at, and the newer one started after that', async () => {
  const app = await open('both');
  await app.press('ساخت نسخه جدید');
  button(START);
  await app.press('برنامه تغذیه');
  await app.press(/^نسخه فعال/);
  screen.getByText('فعال');
  expect(screen.queryByRole('button', { name: START })).toBeNull();
  expect(screen.queryByText(/^این نسخه فقط برای مشاهده/)).toBeNull();

  await app.press('برنامه تغذیه');
  fireEvent.press(versions()[0]!);
  await app.wait();
  button(START);
});

test.each(['نسخه اقتصادی', 'نسخه ایده‌آل'])(
  '«%s», chosen beside the followed plan, shows in its place',
  async (version) => {
    const app = await open('both');
    await app.press('ساخت نسخه جدید');
    await app.press('برنامه تغذیه');
    await app.press(/^نسخه فعال/);
    screen.getByText('فعال');
    await app.press(new RegExp(`^${version}`));
    expect(screen.queryByText('فعال')).toBeNull();
    button(START);
  },
);

test('the followed plan stays before the member until the physician has answered for the new one', async () => {
  const app = await open('nutrition');
  await app.press('ساخت نسخه جدید');
  await app.press('برنامه تغذیه');
  await app.press(/^نسخه فعال/);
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
  const { review_id } = reviews.find(({ plan_id }) => plan_id === id)!;
  await app.call(`${DESK}/reviews/${review_id}/claim`, { as: 'physician', method: 'POST' });
  const approval = { expected_plan_revision_id: id, action: 'approve', notes: null, internal_notes: null };
  const { status } = await app.call(`${DESK}/plans/${id}/action`, { as: 'physician', body: approval });
  expect(status).toBe(200);
  await lookElsewhere();
  expect(screen.queryByText('فعال')).toBeNull();
  button(START);
});

test('an older version that does not load says so and leads back', async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  app.service.fail({ path: `${PLANS}/`, method: 'GET', answer: { status: 404 }, times: 1 });
  fireEvent.press(versions().at(-1)!);
  await app.wait();
  button('تلاش دوباره');
  await app.press('بازگشت به برنامه فعلی');
  screen.getByText('فعال');
});

test('a new day of the plan brings its own meals', async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  const dayNumber = () => screen.getByText(/^امروز · روز/).props.children.join('');
  const selected = () => screen.getAllByRole('tab').indexOf(screen.getByRole('tab', { selected: true }));
  const [before, dayBefore] = [dayNumber(), selected()];
  fireEvent.press(screen.getAllByRole('tab')[(dayBefore + 3) % 7]!);

  jest.setSystemTime(Date.now() + 24 * 60 * 60 * 1000);
  await app.wait(30_000);
  expect(dayNumber()).not.toBe(before);
  expect(selected()).toBe((dayBefore + 1) % 7);
});

test('without a connection nothing that needs one can be pressed, and it says why', async () => {
  const app = await open('finishing');
  await app.press('برنامه تغذیه');
  await app.goOffline();
  screen.getByText('این برنامه از حافظه امن آفلاین خوانده شده است.');
  expect(button(START)).toBeDisabled();
  expect(button('ساخت نسخه جدید')).toBeDisabled();
  screen.getByText('برای شروع برنامه به اینترنت وصل شو.');
});

test('the PDF is fetched once and opened from the phone, also without a connection', async () => {
  const app = await open('both');
  await app.press(/PDF/);
  await app.press(/PDF/);
  await app.goOffline();
  await app.press(/PDF/);
  expect(app.requests.filter(({ path }) => path.endsWith('/pdf'))).toHaveLength(1);
  expect(openUrl).toHaveBeenCalledTimes(2);
});

test('a PDF that arrives after another version was opened is not taken for that one', async () => {
  const app = await open('both');
  await app.press('برنامه تغذیه');
  const active = app.queryClient.getQueryData<NutritionPlan>(nutritionKeys.plan('active'));
  app.service.fail({ path: `${PLANS}/${active!.id}/pdf`, delay: 5000, times: 1 });
  await app.press(/PDF/);
  fireEvent.press(versions().at(-1)!);
  await app.wait(6000);
  expect(screen.queryByText(/ذخیره شده/)).toBeNull();
});

test('a stored PDF goes once the plan has other dates', async () => {
  const app = await open('finishing');
  await app.press(/PDF/);
  screen.getByText(/ذخیره شده/);
  await app.press(START);
  expect(screen.queryByText(/ذخیره شده/)).toBeNull();
  await app.press(/PDF/);
  expect(app.requests.filter(({ path }) => path.endsWith('/pdf'))).toHaveLength(2);
});

test('a rejected plan waits for nobody', async () => {
  const app = await open('waiting');
  const desk = '/api/v1/nutrition/physician';
  screen.getByText('در انتظار بررسی پزشک');
  const { id } = app.queryClient.getQueryData<NutritionPlan>(nutritionKeys.plan('latest'))!;
  const body = {
    expected_plan_revision_id: id,
    action: 'reject',
    notes: 'با آزمایش‌هایت جور نیست.',
    internal_notes: null,
  };
  await app.call(`${desk}/plans/${id}/action`, { as: 'physician', body });
  await app.returnToFront();
  screen.getByText('ردشده توسط پزشک');
  screen.getByText('با آزمایش‌هایت جور نیست.');
  fireEvent.press(button('برنامه تغذیه'));
  fireEvent.press(button('لیست خرید دقیق'));
  await app.wait();
  expect(screen.queryByText(/در انتظار|تا تأیید پزشک|تا بررسی پزشک/)).toBeNull();
});

test('a day that has passed meanwhile is refused in words', async () => {
  const app = await open('finishing');
  const fields = [{ field: 'start_date', code: 'past', message: 'Today or later' }];
  const body = { code: 'VALIDATION_ERROR', message: 'Invalid', fields };
  app.service.fail({ path: `${PLANS}/`, method: 'POST', answer: { status: 422, body }, times: 1 });
  await app.press(START);
  screen.getByText(/^تاریخ شروع (معتبر نیست|باید)/);
});

test('nothing offers to make a plan while one is being made, nor says that there is none when it can not be read', async () => {
  const app = await open('admin');
  app.service.fail({ path: PLANS, method: 'POST', delay: 3000, times: 1 });
  await app.press('ساخت برنامه غذایی');
  expect(button('ساخت برنامه غذایی')).toBeDisabled();
  expect(button('در حال ساخت برنامه')).toBeDisabled();

  app.service.fail({ path: `${PLANS}/`, method: 'GET', answer: { status: 422 } });
  await app.wait(10_000);
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  expect(screen.queryByText(EMPTY)).toBeNull();
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  screen.getByText(/^نسخه ۲/);
});

test('a start that was chosen for later stays so after midnight, and one for today moves on', async () => {
  const app = await open('finishing');
  const shownStart = () => screen.getByText(/^تاریخ شروع: /).props.children.join('');
  const today = shownStart();
  await app.passMidnight();
  expect(shownStart()).not.toBe(today);

  fireEvent.press(screen.getByTestId('persian-date-picker-trigger'));
  fireEvent.press(screen.getAllByTestId(/^persian-date-picker-option-year-/).at(-1)!);
  await app.press('انتخاب');
  const later = shownStart();
  await app.passMidnight();
  expect(shownStart()).toBe(later);
});

test('that a plan was made is no longer said once it is followed', async () => {
  const app = await open('admin');
  await app.press('ساخت برنامه غذایی');
  screen.getByText('برنامه غذایی با اطلاعات فعلی ساخته شد.');
  await app.press(START);
  screen.getByText('فعال');
  expect(screen.queryByText('برنامه غذایی با اطلاعات فعلی ساخته شد.')).toBeNull();
});
