/*
 * Tests how the nutrition page handles writes when requests fail, arrive late or return odd JSON.
 * The helpers bring the page to the point where a button can be pressed; then a test sets faults
 * on the sample service, presses the button and moves the time on. The order matters: faults that
 * are set before the preparation would hit its requests too. The checks look at the screen, at the
 * recorded requests or at the stored profile.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { MutationObserver } from '@tanstack/react-query';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../sample-service/faults';
import { NutritionFoundationScreen } from './today/NutritionFoundationScreen';

const NUTRITION = '/api/v1/nutrition';
const PROFILE = `${NUTRITION}/profile`;
const OWN_RATE = 'اعمال نرخ دلخواه من';

type Person = 'admin' | 'both' | 'finishing';
const open = (as: Person) => openScreen(<NutritionFoundationScreen />, { as });
type App = Awaited<ReturnType<typeof open>>;

const button = (name: string) => screen.getByRole('button', { name });
/**
 * Returns a function, so the table can name a text before anything is rendered. `getAllByText`
 * throws if there is no match, which makes the function a check.
 */
const text = (words: string) => () => screen.getAllByText(words);

/**
 * Opens the plan and then the meal, whose button is found by the dash between spaces in its name.
 */
async function openMeal(app: App) {
  await app.press('برنامه تغذیه');
  await app.press(/ — /);
}

/**
 * Reads the stored profile and saves it with the change, so the other fields keep their values. It
 * calls the service directly, so the page doesn't learn of the change by itself.
 */
async function changeProfile(app: App, change: object) {
  const { body: profile } = await app.call(PROFILE, { as: 'both' });
  expect((await app.call(PROFILE, { as: 'both', method: 'PUT', body: { ...profile, ...change } })).status).toBe(200);
}

/**
 * Saves another weekly weight change and returns to the app, which makes the page notice that its
 * targets no longer fit the profile.
 */
async function outdateTargets(app: App) {
  await changeProfile(app, { target_weight_change_kg_per_week: -0.4 });
  await app.returnToFront();
}

/**
 * Goes one step further: pressing the update button brings up the choice to apply one's own rate.
 */
async function nameOwnRate(app: App) {
  await outdateTargets(app);
  await app.press('به‌روزرسانی');
}

/**
 * One row of the tables: the button to press, the person, and the steps that come before the
 * faults.
 */
type Write = {
  press: string;
  as?: Person;
  prepare?: (app: App) => Promise<void>;
  /** The path of the GET that the write needs: it succeeds once, and all other GETs fail. */
  reads?: string;
  /**
   * Checks the visible result and must throw if it is missing.
   */
  sight: () => unknown;
};

test.each<Write>([
  { press: 'محاسبه هدف‌ها', as: 'admin', sight: text('کالری هدف') },
  {
    press: 'به‌روزرسانی',
    prepare: outdateTargets,
    reads: `${NUTRITION}/estimates`,
    // After the update, the targets fit the profile again, so the button has to disappear.
    sight: () => expect(screen.queryByText('به‌روزرسانی')).toBeNull(),
  },
  { press: OWN_RATE, prepare: nameOwnRate, reads: PROFILE, sight: () => expect(button(OWN_RATE)).toBeSelected() },
  { press: 'ساخت نسخه جدید', sight: text('برنامه غذایی با اطلاعات فعلی ساخته شد.') },
  {
    press: 'نسخه اقتصادی',
    // Chooses the ideal version first, so that pressing the budget version afterwards really
    // changes the choice.
    async prepare(app) {
      await app.press('ساخت نسخه جدید');
      await app.press('نسخه ایده‌آل');
    },
    sight: () => [screen.getByText('برنامه غذایی تو'), button('نسخه اقتصادی، انتخاب شما')],
  },
  {
    press: 'شروع برنامه غذایی',
    as: 'finishing',
    // Checks both signs of a started plan: it is shown as active, and the start button is gone.
    sight: () => [screen.getByText('فعال'), expect(screen.queryByText('شروع برنامه غذایی')).toBeNull()],
  },
  { press: 'قفل وعده', prepare: openMeal, sight: text('این وعده قفل شده است') },
  { press: 'پسندیدم', prepare: openMeal, sight: text('پسندیده شد') },
  { press: 'بازسازی وعده‌های باز این روز', prepare: openMeal, sight: text('نسخه ۳') },
  {
    press: 'تأیید تغییر',
    // Goes through the whole exchange of a meal up to its last step, so that only the confirmation
    // runs under the faults.
    async prepare(app) {
      await openMeal(app);
      await app.press('تعویض وعده');
      fireEvent.press(screen.getAllByRole('radio')[0]!);
      await app.press('بررسی تغییر');
    },
    sight: text('نسخه ۳'),
  },
])('the result of «$press» is shown even if every GET fails', async ({ as, prepare, press, reads, sight }) => {
  const app = await open(as ?? 'both');
  await prepare?.(app);
  // Has no `answer`, so this one GET gets its normal reply. It is set before the general fault,
  // which then covers the remaining GETs.
  if (reads) app.service.fail({ path: reads, method: 'GET', times: 1 });
  app.service.fail({ method: 'GET', answer: { status: 500 } });
  await app.press(press);
  // Gives the refetches after the write time to fail. The result has to stay on the screen even
  // so.
  await app.wait(5000);
  sight();
});

test.each(['PUT', 'POST'])('the weight rate is switched even if its %s returns unexpected JSON', async (method) => {
  const app = await open('both');
  await nameOwnRate(app);
  // The status is 200, so only the shape of the body tells the app that something is off. Without
  // `times`, this holds for every request with that method below the path.
  app.service.fail({ path: NUTRITION, method, answer: { status: 200, body: { result: 'ok' } } });
  await app.press(OWN_RATE);
  expect(screen.queryByText(/معلوم نیست/)).toBeNull();
  // Exactly one request: the odd answer to the PUT must not stop the new calculation, and the odd
  // answer to the POST must not repeat it.
  expect(app.requests.filter(({ path }) => path === `${NUTRITION}/estimates`)).toHaveLength(1);
});

test.each<Fault & { what: string }>([
  { what: 'PUT fails', path: PROFILE, method: 'PUT', delay: 20_000, answer: 'dropped' },
  { what: 'POST fails', path: `${NUTRITION}/estimates`, method: 'POST', delay: 20_000, answer: 'dropped' },
  { what: 'GET is late', path: PROFILE, method: 'GET', replyDelay: 20_000 },
])('a profile saved during a switch of the weight rate is kept if the switch’s $what', async (fault) => {
  const app = await open('both');
  await nameOwnRate(app);
  // Affects one request only, so the save that follows and the final read can go through.
  app.service.fail({ ...fault, times: 1 });
  await app.press(OWN_RATE);
  // Imitates a save on the profile page. It must be a mutation, because `useSwitchWeightRate` notices only those.
  const mutationFn = () => changeProfile(app, { target_weight_change_kg_per_week: -0.3 });
  // Runs while the switch is still waiting for its delayed request, so the two changes overlap.
  await act(() => new MutationObserver(app.queryClient, { mutationFn }).mutate());
  // One second longer than the delays of 20 seconds, so that the switch has seen its fault before
  // the profile is read.
  await app.wait(21_000);
  // The profile held -0.4 before. The later save of -0.3 has to win, whether the switch would
  // write its own rate or restore the old one.
  expect((await app.call(PROFILE, { as: 'both' })).body.target_weight_change_kg_per_week).toBe(-0.3);
});

test.each<Omit<Write, 'sight'>>([
  { press: 'شروع برنامه غذایی', as: 'finishing' },
  { press: 'بازسازی وعده‌های باز این روز', prepare: openMeal },
])('«$press» is not retried after its timeout', async ({ as, prepare, press }) => {
  const app = await open(as ?? 'both');
  await prepare?.(app);
  // The answer would take 600 seconds, so the app gives up long before it. A retry would get
  // through, as the fault applies once.
  app.service.fail({ path: NUTRITION, method: 'POST', delay: 600_000, times: 1 });
  await app.press(press);
  await app.wait(181_000);
  screen.getByText(/معلوم نیست/);
  // A second POST would show that the write was repeated although its first result is unknown.
  expect(app.requests.filter(({ method, path }) => method === 'POST' && path.startsWith(NUTRITION))).toHaveLength(1);
});
