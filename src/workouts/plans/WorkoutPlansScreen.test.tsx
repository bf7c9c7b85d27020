import { fireEvent, screen, within } from '@testing-library/react-native';
import { isoDateToJalaliParts } from '@/core/calendar/tehranTime';
import { openUrl } from '@/platform/urlOpener';
import { openScreen } from '@/testing/openScreen';
import { people } from '../../../sample-service/people';
import { planIds } from '../../../sample-service/lives/planIds';
import { createSampleService } from '../../../sample-service/sampleService';
import { serviceCalls } from '../../../sample-service/testing/serviceCalls';
import { WorkoutPlansScreen } from './WorkoutPlansScreen';

const GENERATE = '/api/v1/workout-plans/generate';
const CYCLE = '/api/v1/workout-cycles';
const TODAY = '/api/v1/program-timeline/today?timezone=Asia/Tehran';
const DAY = 24 * 60 * 60 * 1000;

type Person = 'training' | 'both' | 'waiting' | 'finishing' | 'newcomer';

type Visit = {
  link?: { planId?: string; cycleId?: string };
  /** The sample people's lives have gone on without them. */
  daysLater?: number;
  /** What has happened elsewhere before the page opens. */
  before?: (call: ReturnType<typeof serviceCalls>['call']) => Promise<void>;
};

async function open(as: Person, { link = {}, daysLater = 0, before }: Visit = {}) {
  let later = 0;
  const service = createSampleService({ log: () => {}, now: () => Date.now() + later });
  later = daysLater * DAY;
  await before?.(serviceCalls(service).call);
  const page = <WorkoutPlansScreen cycleId={link.cycleId ?? null} planId={link.planId ?? null} />;
  return openScreen(page, { as, service });
}

type App = Awaited<ReturnType<typeof open>>;

const sent = ({ requests }: App, path: string) =>
  requests.filter((request) => request.method !== 'GET' && request.path.startsWith(path));
const choose = async (app: App, answer: string, question: string) => {
  fireEvent.press(within(screen.getByLabelText(question)).getByRole(/^(radio|button)$/, { name: answer }));
  await app.wait();
};

test('a plan that failed leaves the earlier one in place, and the next try brings one that waits for the coach', async () => {
  const app = await open('training');
  const earlier = (await app.call('/api/v1/workout-plans/active', { as: 'training' })).body;
  const body = { plan: { ...earlier, id: 'failed', status: 'failed' }, notice_code: null };
  app.service.fail({ path: GENERATE, answer: { status: 200, body }, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText(/این بار ساخت برنامه تمرینی به نتیجه نرسید/);
  screen.getByText('تأییدشده توسط کاوه رستمی');

  await app.press('تلاش دوباره');
  screen.getByText('در انتظار تایید مربی');
  expect(screen.queryByText(/به نتیجه نرسید/)).toBeNull();
  // The plan to train by is one press away, with its session of today.
  await app.press('نسخهٔ تأییدشده توسط مربی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('no plan is generated while it is still being saved who writes it', async () => {
  const app = await open('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', delay: 5000, times: 1 });
  await choose(app, 'هوش مصنوعی', 'روش ساخت برنامه');
  await app.press('به‌روزرسانی برنامه');
  expect(sent(app, GENERATE)).toEqual([]);
  await app.wait(5000);
  await app.press('به‌روزرسانی برنامه');
  expect(sent(app, GENERATE)).toHaveLength(1);
  screen.getByText('در انتظار تایید مربی');
});

test('a method that could not be saved goes back to the one before', async () => {
  const app = await open('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: 'dropped', times: 2 });
  await choose(app, 'هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'موتور داخلی' })).toBeSelected();
});

test.each(['lost', 'half'] as const)('a plan that was made is shown although its answer is %s', async (answer) => {
  const app = await open('training');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer, times: 1 });
  await choose(app, 'هوش مصنوعی', 'روش ساخت برنامه');
  expect(screen.getByRole('button', { name: 'هوش مصنوعی' })).toBeSelected();
  app.service.fail({ path: GENERATE, answer, times: 1 });
  await app.press('به‌روزرسانی برنامه');
  screen.getByText('در انتظار تایید مربی');
  expect(sent(app, GENERATE)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
});

test('a session that was missed is done today, whatever date the picker holds, and a failed try can be repeated', async () => {
  const app = await open('training', { daysLater: 2 });
  screen.getByText('این جلسه عقب افتاده است');
  const { local_date } = (await app.call(TODAY, { as: 'training' })).body;
  const nextYear = isoDateToJalaliParts(local_date).year + 1;
  fireEvent.press(screen.getByTestId('workout-reschedule-date-trigger'));
  fireEvent.press(screen.getByTestId(`workout-reschedule-date-option-year-${nextYear}`));
  await app.press('انتخاب');

  app.service.fail({ path: CYCLE, method: 'POST', answer: 'dropped', times: 2 });
  await app.press('انجام امروز');
  screen.getByText('این جلسه عقب افتاده است');
  screen.getByText(/معلوم نیست/);
  await app.press('انجام امروز');
  expect(new Set(sent(app, CYCLE).map(({ body }) => JSON.stringify(body)))).toEqual(
    new Set([JSON.stringify({ scheduled_date: local_date })]),
  );
  const { today_session } = (await app.call(TODAY, { as: 'training' })).body.workout;
  expect(today_session.scheduled_date).toBe(local_date);
});

test.each(['تکمیل جلسه', 'جابجایی جلسه', 'رد کردن جلسه'])('«%s» shows that it is under way', async (name) => {
  const app = await open('training');
  app.service.fail({ path: CYCLE, method: 'POST', delay: 5000, times: 1 });
  await app.press(name);
  expect(screen.getByRole('button', { name })).toBeBusy();
});

test('a session whose answer got lost is not done twice', async () => {
  const app = await open('training');
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تکمیل جلسه');
  screen.getByText('تمرین امروز کامل شد');
  screen.getByText(/^تمرین بعدی/);
});

test('a check-in keeps its answers when it could not be saved, and asks which exercise hurt', async () => {
  const app = await open('training');
  await choose(app, '2', 'چند جلسه را کامل کردی؟');
  await choose(app, 'بله', 'درد یا محدودیت داشتی؟');
  fireEvent.changeText(screen.getByLabelText('توضیح درد یا محدودیت'), 'زانو');
  await app.press('ثبت چک‌این');
  screen.getByText('اگر درد یا محدودیت داری، حرکت مرتبط را انتخاب کن.');
  fireEvent.press(within(screen.getByLabelText('حرکت مرتبط')).getAllByRole('radio')[0]!);
  app.service.fail({ path: CYCLE, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press('ثبت چک‌این');
  expect(screen.getByLabelText('توضیح درد یا محدودیت').props.value).toBe('زانو');
  await app.press('ثبت چک‌این');
  screen.getByText('چک‌این هفتهٔ 3 ثبت شده است.');
  screen.getByText('2 جلسه · مناسب · ریکاوری خوب');
  await app.press('ویرایش چک‌این');
  expect(screen.getByLabelText('توضیح درد یا محدودیت').props.value).toBe('زانو');
});

test('the last session of a cycle opens the feedback, whose answers outlive a failed try', async () => {
  const app = await open('training', {
    daysLater: 38,
    // All sessions that are still open but the last one.
    before: async (call) => {
      for (let session = 0; session < 21; session += 1) {
        const { overdue_session } = (await call(TODAY, { as: 'training' })).body.workout;
        await call(`${CYCLE}/current/sessions/${overdue_session.id}/complete`, { as: 'training', method: 'POST' });
      }
    },
  });
  await app.press('بازخورد پایان دوره');
  screen.getByText(/^پس از اتمام دوره ۸ هفته‌ای/);
  await app.press('رد کردن جلسه');
  screen.getByText('همهٔ جلسه‌های این برنامه کامل شده‌اند.');
  await choose(app, 'سنگین', 'شدت کلی تمرین‌ها');
  fireEvent.changeText(screen.getByLabelText('یادداشت پایانی'), 'عالی بود');
  app.service.fail({ path: CYCLE, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press('ثبت بازخورد');
  expect(screen.getByLabelText('یادداشت پایانی').props.value).toBe('عالی بود');
  await app.press('ثبت بازخورد');
  screen.getByText('بازخورد این چرخه ثبت شده است.');
  screen.getByText('شدت: سنگین · ریکاوری: خوب');
});

test('a lasting replacement stands in the plan at once, and in its next PDF', async () => {
  const app = await open('training');
  await app.press('دانلود PDF');
  await app.press('دانلود PDF');
  const downloads = () => app.requests.filter(({ path }) => path.endsWith('/pdf'));
  expect(downloads()).toHaveLength(1);
  expect(jest.mocked(openUrl)).toHaveBeenCalledTimes(2);

  await app.press('حرکت جایگزین');
  await choose(app, 'تجهیزاتش را ندارم', 'دلیل تعویض');
  const [alternative] = within(screen.getByLabelText('حرکت‌های جایگزین امن')).getAllByRole('button');
  const name = alternative?.props.accessibilityLabel;
  fireEvent.press(alternative!);
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  await choose(app, 'از این به بعد', 'مدت جایگزینی');
  screen.getByText(`جایگزین انتخاب‌شده: ${name}`);
  screen.getByRole('button', { name: `پخش پیش‌نمایش ${name}` });
  await app.press('دانلود PDF');
  expect(downloads()).toHaveLength(2);
});

test('a proposal that has changed is shown anew and keeps what was typed; sent back, it says so', async () => {
  const app = await open('waiting');
  fireEvent.changeText(screen.getByLabelText('دلیل درخواست اصلاح'), ' زانویم درد می‌گیرد. ');
  app.service.fail({
    path: '/api/v1/workout-reviews',
    method: 'POST',
    answer: { status: 409, body: { code: 'STALE_DRAFT_REVISION', message: 'Changed.' } },
    times: 1,
  });
  const readings = () => app.requests.filter(({ path }) => path === '/api/v1/workout-reviews/current').length;
  const before = readings();
  await app.press('درخواست اصلاح');
  expect(readings()).toBeGreaterThan(before);
  expect(screen.getByLabelText('دلیل درخواست اصلاح').props.value).toBe(' زانویم درد می‌گیرد. ');

  // The answer arrives, only its reply gets lost.
  app.service.fail({ path: '/api/v1/workout-reviews', method: 'POST', answer: 'lost', times: 1 });
  await app.press('درخواست اصلاح');
  expect(screen.queryByText(/^ارتباط با سرویس برقرار نشد/)).toBeNull();
  expect(sent(app, '/api/v1/workout-reviews').at(-1)?.body).toMatchObject({ explanation: 'زانویم درد می‌گیرد.' });
  screen.getByText('درخواست اصلاح ثبت شد؛ پیشنهاد به مربی برگشت.');
  expect(screen.getByRole('button', { name: 'تأیید تغییرات مربی' })).toBeDisabled();
});

test('an accepted proposal is the plan, ready to start on a chosen day', async () => {
  const app = await open('waiting');
  app.service.fail({ path: '/api/v1/workout-reviews', method: 'POST', answer: 'lost', times: 1 });
  await app.press('تأیید تغییرات مربی');
  expect(screen.queryByText('تغییرات پیشنهادی مربی')).toBeNull();
  screen.getByText('برنامه آماده شروع است');
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  await app.press('شروع برنامه');
  screen.getByText('تمرین امروز');
});

test('a link to an earlier cycle says so and leads on to the present one', async () => {
  const { planId } = planIds('workout', people.both.id, 0);
  const app = await open('both', { link: { planId, cycleId: 'earlier' } });
  screen.getByText('این نسخه فقط برای مشاهده است.');
  expect(screen.queryByRole('button', { name: 'تکمیل جلسه' })).toBeNull();
  await app.press('مشاهدهٔ چرخهٔ فعلی');
  screen.getByRole('button', { name: 'تکمیل جلسه' });
});

test('an old version is deleted once, also when the answer got lost', async () => {
  const app = await open('both');
  app.service.fail({ path: '/api/v1/workout-plans', method: 'DELETE', answer: 'lost', times: 1 });
  await app.press('حذف نسخه قدیمی برنامه');
  await app.press('حذف');
  expect(screen.queryByText('نسخهٔ تأییدشده توسط مربی')).toBeNull();
});

test('without a plan there is one to make, and the way there when the profile is not complete', async () => {
  const app = await open('newcomer');
  screen.getByText('هنوز برنامهٔ فعالی نداری');
  await app.press('ساخت برنامه تمرینی');
  screen.getByRole('button', { name: 'تلاش دوباره' });
});

test('without a connection the plan stays, each part says what it lacks, and nothing can be sent', async () => {
  const app = await open('training');
  await app.goOffline();
  screen.getByText('اتصال اینترنت برقرار نیست؛ آخرین برنامهٔ ذخیره‌شده نمایش داده می‌شود.');
  screen.getByText('اطلاعات چرخه تازه‌سازی نشده است.');
  expect(screen.getByRole('button', { name: 'ثبت چک‌این' })).toBeDisabled();
  await app.goOnline();
  expect(screen.queryByText('اطلاعات چرخه تازه‌سازی نشده است.')).toBeNull();
});
