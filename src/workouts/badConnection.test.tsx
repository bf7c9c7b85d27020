/*
 * Checks that writes on the workout screens survive bad connections. A table describes each write
 * as data: who is signed in, which request to break, what to press and what must appear. The tests
 * open the plans, run the preparation, install a fault in the sample service and only then press.
 * That order matters, since a fault installed earlier could hit the requests of opening or
 * preparing.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { type Fault } from '../../sample-service/faults';
import { CYCLE, GENERATE, openPlans } from './testing/openPlans';

type App = Awaited<ReturnType<typeof openPlans>>;

/**
 * One user step that sends a write, and the request that carries it.
 */
type Write = {
  name: string;
  as: 'training' | 'waiting' | 'finishing' | 'both';
  /**
   * Read only by the first test; the others open the plans without it.
   */
  daysLater?: number;
  /**
   * Without a `method`, the first test breaks a POST.
   */
  fault: Pick<Fault, 'path' | 'method'>;
  /** Runs before the press that sends the write. */
  prepare?: (app: App) => Promise<unknown>;
  press: string;
  /**
   * Text that must be on screen once the write has taken effect.
   */
  sight: string | RegExp;
};

const REVIEWS = '/api/v1/workout-reviews';

const writes: Write[] = [
  { name: 'done', as: 'training', fault: { path: CYCLE }, press: 'تکمیل جلسه', sight: 'تمرین امروز کامل شد' },
  { name: 'skipped', as: 'training', fault: { path: CYCLE }, press: 'رد کردن جلسه', sight: 'روز استراحت' },
  {
    name: 'done late',
    as: 'training',
    daysLater: 2,
    fault: { path: CYCLE },
    press: 'انجام امروز',
    sight: 'تمرین امروز',
  },
  {
    name: 'moved',
    as: 'training',
    fault: { path: CYCLE },
    // Picks the last year offered, then confirms with `app.press`, which also waits for the app to
    // settle.
    async prepare(app) {
      fireEvent.press(screen.getByTestId('workout-reschedule-date-trigger'));
      fireEvent.press(screen.getAllByTestId(/^workout-reschedule-date-option-year-/).at(-1)!);
      await app.press('انتخاب');
    },
    press: 'جابجایی جلسه',
    sight: 'روز استراحت',
  },
  {
    name: 'started',
    as: 'waiting',
    fault: { path: CYCLE },
    prepare: (app) => app.press('تأیید تغییرات مربی'),
    press: 'شروع برنامه',
    sight: 'تمرین امروز',
  },
  {
    name: 'accepted',
    as: 'waiting',
    fault: { path: REVIEWS },
    press: 'تأیید تغییرات مربی',
    sight: /^برنامه آماده شروع/,
  },
  {
    name: 'sent back',
    as: 'waiting',
    fault: { path: REVIEWS },
    async prepare() {
      fireEvent.changeText(screen.getByLabelText('دلیل درخواست اصلاح'), 'زانو');
    },
    press: 'درخواست اصلاح',
    sight: /^درخواست اصلاح ثبت شد/,
  },
  {
    name: 'checked in',
    as: 'training',
    fault: { path: CYCLE, method: 'PUT' },
    prepare: (app) => app.choose('2', 'چند جلسه را کامل کردی؟'),
    press: 'ثبت چک‌این',
    sight: '2 جلسه · مناسب · ریکاوری خوب',
  },
  {
    name: 'replaced',
    as: 'training',
    fault: { path: CYCLE },
    prepare: (app) => app.chooseAlternative(),
    press: 'از این به بعد',
    sight: /^جایگزین انتخاب‌شده/,
  },
  {
    name: 'judged',
    as: 'finishing',
    fault: { path: CYCLE, method: 'PUT' },
    prepare: (app) => app.choose('خیلی راضی', 'رضایت کلی'),
    press: 'ثبت بازخورد',
    sight: 'بازخورد این چرخه ثبت شده است.',
  },
  {
    name: 'made',
    as: 'training',
    fault: { path: GENERATE },
    press: 'به‌روزرسانی برنامه',
    sight: 'در انتظار تایید مربی',
  },
  {
    name: 'deleted',
    as: 'both',
    fault: { path: '/api/v1/workout-plans', method: 'DELETE' },
    prepare: (app) => app.press('حذف نسخه قدیمی برنامه'),
    press: 'حذف',
    sight: 'تأییدشده توسط کاوه رستمی',
  },
];

/**
 * A 200 with a page instead of JSON, as a Wi-Fi login page sends it, so the status alone doesn't
 * prove success.
 */
const html = { status: 200, body: '<html>Sign in to the Wi-Fi</html>' };
const answers: Fault['answer'][] = [
  'lost',
  'malformed',
  'dropped',
  html,
  { status: 200, body: { result: 'ok' } },
  { status: 503, body: {} },
];

// Pairs each of the 12 writes with each of the 6 answers, which makes 72 cases.
test.each(writes.flatMap((write) => answers.map((answer) => ({ ...write, answer }))))(
  'the step "$name" succeeds with at most one retry when the response is $answer.body',
  async ({ as, daysLater, fault, prepare, press, sight, answer }) => {
    const app = await openPlans(as, { daysLater });
    await prepare?.(app);
    // `fault` is spread after the default, so its own method wins: `checked in` breaks a PUT. With
    // `times: 1` a retry gets through.
    app.service.fail({ method: 'POST', ...fault, answer, times: 1 });
    await app.press(press);
    const again = screen.queryByRole('button', { name: press });
    // The second press happens only if the result is missing and the button is still there. The
    // app may also recover without it.
    if (!screen.queryByText(sight) && again) await app.press(press);
    screen.getByText(sight);
    // A failure message left beside the successful result would contradict it.
    expect(screen.queryByText(/معلوم نیست|خطای|ارتباط با/)).toBeNull();
  },
);

/**
 * Picks steps by name from the table; a misspelt name is silently left out.
 */
const named = (...names: string[]) => writes.filter(({ name }) => names.includes(name));

test.each(named('sent back', 'checked in', 'replaced', 'judged', 'made'))(
  'the step "$name" is shown although every later read gets a 500',
  async ({ as, prepare, press, sight }) => {
    const app = await openPlans(as);
    await prepare?.(app);
    // Set after opening, which needs its own reads. Only GET fails, so the write itself succeeds
    // and its result has to stay visible without a fresh read.
    app.service.fail({ method: 'GET', answer: { status: 500 } });
    await app.press(press);
    // Gives later reads five seconds of fake time to fail and disturb the result.
    await app.wait(5000);
    screen.getByText(sight);
  },
);

// Apart from the group above, because here only reads of the cycle fail.
test('a started cycle is shown although reading it gets a 500', async () => {
  const app = await openPlans('waiting');
  await app.press('تأیید تغییرات مربی');
  app.service.fail({ path: CYCLE, method: 'GET', answer: { status: 500 } });
  await app.press('شروع برنامه');
  screen.getByText('کل چرخه');
});

test.each(named('checked in', 'judged'))(
  'the step "$name" shows no conflict with its own answers after lost responses',
  async ({ as, fault, prepare, press, sight }) => {
    const app = await openPlans(as);
    await prepare?.(app);
    // No `times` here, so repeated tries lose their responses too. The app may then find its own
    // answers already saved and must not take them for somebody else's, which is the notice the
    // last line looks for.
    app.service.fail({ ...fault, answer: 'lost' });
    await app.press(press);
    screen.getByText(sight);
    expect(screen.queryByText(/پاسخ‌های دیگری|معلوم نیست/)).toBeNull();
  },
);
