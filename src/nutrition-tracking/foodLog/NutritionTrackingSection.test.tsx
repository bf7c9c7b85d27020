/*
 * Tests the food log through the screen: each test opens the whole section against a sample
 * service, presses controls by their Persian labels, and checks the screen, the query cache or the
 * recorded requests. Many tests concern writes with an unclear outcome. With the fault `lost`, the
 * service saves the change but its answer never arrives; with `dropped`, nothing is saved. Energy
 * totals are compared with a value read earlier in the same test, so they don't depend on the
 * sample day's exact figures.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { router } from 'expo-router';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { NutritionTrackingSection } from './NutritionTrackingSection';

const TRACKING = '/api/v1/nutrition/tracking';
const MINUTE = 60_000;
/**
 * Says that it is unknown whether the action was carried out. After a `lost` answer it must be
 * absent, because the app can find the change in the log.
 */
const NOBODY_KNOWS = /معلوم نیست این کار انجام شده باشد/;
const OFFLINE = /^اتصال اینترنت/;

const open = (faults?: Fault[]) => openScreen(<NutritionTrackingSection />, { as: 'nutrition', faults });

type App = Awaited<ReturnType<typeof open>>;

/** The text as displayed: without directional isolates, and with plain spaces. */
const plain = (text: string) => text.replace(/[\u2066-\u2069]/g, '').replace(/\u00a0/g, ' ');
/**
 * Returns a list, so that tests can count matches. The normalizer is needed because displayed
 * figures may contain invisible direction marks and no-break spaces.
 */
const shown = (text: string | RegExp) => screen.queryAllByText(text, { normalizer: plain });
/**
 * Replaces the whole value at once. The label must match exactly one field, or the lookup throws.
 */
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Reads are left out, so the length is the number of changes the app tried to make, including
 * those that failed.
 */
const writes = ({ requests }: App) =>
  requests.filter(({ method, path }) => method !== 'GET' && path.startsWith(TRACKING));
/**
 * The key is a prefix and matches every cached day. After midnight there is more than one.
 */
const dayOf = (app: App) =>
  app.queryClient.getQueriesData<DailyTrackingRecord>({ queryKey: ['nutrition', 'tracking'] });
/**
 * Takes the last cached day; `[1]` is the data in its pair of key and data. Throws if that day has
 * not been loaded.
 */
const energy = (app: App) => Math.round(dayOf(app).at(-1)![1]!.actual_totals.energy_kcal!);

test('the day adds up after every entry, correction and deletion', async () => {
  const app = await open();
  const before = energy(app);
  await app.press('ثبت دستی');
  // Persian digits with a Persian thousands separator must be read as 1200.
  type('کالری تقریبی', '۱٬۲۰۰');
  await app.press('ثبت تقریبی');
  expect(energy(app)).toBe(before + 1200);
  expect(screen.getByLabelText('کالری تقریبی').props.value).toBe('');

  await app.press(/^موز/);
  screen.getByText('«موز» ثبت شد.');
  const withBanana = energy(app);
  expect(withBanana).toBeGreaterThan(before + 1200);
  // The day may hold several bananas. The last field belongs to the one just logged.
  const weights = screen.getAllByLabelText('ویرایش مقدار موز');
  // A Latin comma is not accepted as a decimal separator, so this weight must be refused instead
  // of being read as 125.
  fireEvent.changeText(weights.at(-1)!, '۱۲,۵');
  fireEvent.press(screen.getAllByRole('button', { name: 'ذخیره مقدار' }).at(-1)!);
  await app.wait();
  expect(shown('مقدار باید بیشتر از صفر باشد.')).toHaveLength(1);
  fireEvent.changeText(weights.at(-1)!, '۵۹');
  fireEvent.press(screen.getAllByRole('button', { name: 'ذخیره مقدار' }).at(-1)!);
  await app.wait();
  expect(withBanana - energy(app)).toBeGreaterThan(40);
  // Changes the entry directly at the service, as another device would, so the app learns of it
  // only by reading the day again.
  await app.call(`${TRACKING}/entries/${dayOf(app).at(-1)![1]!.entries.at(-1)!.id}`, {
    as: 'nutrition',
    method: 'PUT',
    body: { grams: 71 },
  });
  await app.returnToFront();
  // The field can show 71 only because the typed 59 was given up once it had been saved.
  expect(screen.getAllByLabelText('ویرایش مقدار موز').at(-1)!.props.value).toBe('71');

  const withPlanned = energy(app);
  await app.press('نصف مقدار');
  const withHalf = energy(app);
  await app.press('نخوردم');
  expect(withPlanned - withHalf).toBeGreaterThan(100);
  // Skipping must take off the other half. If the meal counted 400, the first press removes 200
  // and the second the remaining 200; the tolerance allows for rounding.
  expect(Math.abs(withHalf - energy(app) - (withPlanned - withHalf))).toBeLessThan(3);
  expect(
    writes(app)
      .slice(-2)
      .map(({ body }) => body),
  ).toMatchObject([
    { status: 'adjusted', portion_ratio: 0.5 },
    { status: 'skipped', portion_ratio: null },
  ]);

  // A function, because the dialog is opened twice and must be looked up afresh. The search stays
  // within it, since the cards have buttons with the same label.
  const dialog = () => within(screen.getByLabelText('حذف ثبت تغذیه'));
  await app.press('حذف ثبت');
  // Two failures, so that a single automatic repeat would not succeed either.
  app.service.fail({ path: TRACKING, method: 'DELETE', answer: 'dropped', times: 2 });
  fireEvent.press(dialog().getByRole('button', { name: 'حذف ثبت' }));
  await app.wait();
  dialog().getByText(NOBODY_KNOWS);
  // After "cancel", the page shows the error until the next press on "delete".
  fireEvent.press(dialog().getByRole('button', { name: 'انصراف' }));
  screen.getByText(NOBODY_KNOWS);
  await app.press('حذف ثبت');
  expect(screen.queryByText(NOBODY_KNOWS)).toBeNull();
  const withBoth = energy(app);
  fireEvent.press(dialog().getByRole('button', { name: 'حذف ثبت' }));
  await app.wait();
  // The fault is used up by now, so the same confirmation goes through and the dialog closes.
  expect(energy(app)).toBeLessThan(withBoth);
  expect(screen.queryByLabelText('حذف ثبت تغذیه')).toBeNull();
});

test('a double press logs a food once, and a lost response is not shown as a failure', async () => {
  const app = await open();
  await app.press('ثبت دستی');
  const add = screen.getByRole('button', { name: 'ثبت از کاتالوگ' });
  // Inside one `act`, React doesn't render between the presses. The button is not yet disabled at
  // the second one, so the `disabled` prop alone could not prevent a second entry.
  act(() => {
    fireEvent.press(add);
    fireEvent.press(add);
  });
  await app.wait();
  expect(writes(app)).toHaveLength(1);
  const count = shown(/ گرم$/).length;

  // The form accepts 50000 as a number. The expected message differs from the form's own, so the
  // refusal comes from further on.
  type('مقدار به گرم', '50000');
  await app.press('ثبت از کاتالوگ');
  screen.getByText('مقدار به گرم باید در بازه مجاز باشد.');
  app.service.fail({ path: `${TRACKING}/entries`, answer: 'lost', times: 1 });
  type('مقدار به گرم', '80');
  await app.press('ثبت از کاتالوگ');
  // The reset to 100 shows that the write was treated as a success, although its answer was lost.
  expect(screen.getByLabelText('مقدار به گرم').props.value).toBe('100');
  expect(screen.queryByText(NOBODY_KNOWS)).toBeNull();
  expect(shown(/ گرم$/).length).toBeGreaterThan(count);
});

test('a dropped entry is not mistaken for the same food logged on another phone', async () => {
  const app = await open();
  await app.press('ثبت دستی');
  const { items } = (await app.call('/api/v1/nutrition/food-catalogue?page=1&page_size=40', { as: 'nutrition' })).body;
  // Equals the entry that the form sends below in food, day and weight, so comparing these alone
  // could not tell the two apart.
  const entry = { entry_date: localIsoDate(new Date()), food_id: items[0].id, grams: 70, note: null };
  await app.call(`${TRACKING}/entries/catalogue`, { as: 'nutrition', body: entry });

  app.service.fail({ path: `${TRACKING}/entries`, answer: 'dropped', times: 1 });
  type('مقدار به گرم', '70');
  await app.press('ثبت از کاتالوگ');
  screen.getByText(NOBODY_KNOWS);
  // The weight stays in the field, so that the member can try again.
  expect(screen.getByLabelText('مقدار به گرم').props.value).toBe('70');
  // Only the other phone's entry was saved.
  expect(shown('۷۰ گرم')).toHaveLength(1);
});

test('every write button shows an error at once when offline, and typed values are kept', async () => {
  const app = await open();
  await app.press('ثبت دستی');
  type('کالری تقریبی', '250');
  type('ویرایش مقدار موز', '240');
  await app.goOffline();
  for (const name of ['ثبت از کاتالوگ', 'ثبت تقریبی', 'ذخیره مقدار', 'نصف مقدار', 'نخوردم']) {
    await app.press(name);
    // Fails if the message of the previous press still shows too.
    screen.getByText(OFFLINE);
    // The button must not stay busy, so that the press can be repeated once the connection is
    // back.
    expect(screen.getByRole('button', { name })).toBeEnabled();
  }
  expect(screen.getByLabelText('کالری تقریبی').props.value).toBe('250');
  expect(screen.getByLabelText('ویرایش مقدار موز').props.value).toBe('240');
});

test('a lost response to a change is not shown as a failure, and only the pressed button is busy', async () => {
  const app = await open();
  // Each fault covers one request, so it is set again before every change.
  const loseAnswer = () => app.service.fail({ path: TRACKING, method: 'PUT', answer: 'lost', times: 1 });
  loseAnswer();
  type('ویرایش مقدار موز', '240');
  await app.press('ذخیره مقدار');
  expect(shown('۲۴۰ گرم')).toHaveLength(1);
  loseAnswer();
  await app.press('نصف مقدار');
  // The filter pill has the same label, so a single match would not prove that the entry has
  // changed.
  expect(shown('وعده تنظیم‌شده').length).toBeGreaterThan(1);
  loseAnswer();
  fireEvent.press(screen.getByRole('button', { name: 'خارج از برنامه' }));
  await app.wait();
  expect(screen.getByRole('button', { name: 'خارج از برنامه' })).toBeSelected();
  expect(screen.queryByText(NOBODY_KNOWS)).toBeNull();

  // The delay keeps the write pending long enough to look at both buttons. The wait of six seconds
  // below then outlasts it.
  app.service.fail({ path: TRACKING, method: 'PUT', delay: 5000, times: 1 });
  await app.press('نخوردم');
  expect(screen.getByRole('button', { name: 'نخوردم' })).toBeBusy();
  expect(screen.getByRole('button', { name: 'نصف مقدار' })).not.toBeBusy();
  await app.wait(6000);
  expect(screen.queryByRole('button', { name: 'نخوردم' })).toBeNull();

  await app.press('ثبت دستی');
  app.service.fail({ path: TRACKING, method: 'POST', delay: 5000, times: 1 });
  await app.press(/^سیب/);
  // The separator in the pattern singles out the recent food's button, which joins name and
  // weight.
  expect(screen.getByRole('button', { name: /^سیب ·/ })).toBeBusy();
  expect(screen.getByRole('button', { name: /^موز ·/ })).not.toBeBusy();
});

test('the log moves to the new day at midnight, resets the check-in and keeps typed values', async () => {
  // Two minutes before midnight; month 11 is December. The clock is set before the screen opens,
  // so that the first day loaded is the 24th.
  jest.useFakeTimers({ now: new Date(2026, 11, 24, 23, 58) });
  const app = await open();
  await app.press('ثبت دستی');
  type('کالری تقریبی', '250');
  fireEvent.press(screen.getByRole('button', { name: 'خارج از برنامه' }));
  await app.wait();
  expect(screen.getByRole('button', { name: 'خارج از برنامه' })).toBeSelected();

  await app.wait(3 * MINUTE);
  expect(screen.getByRole('button', { name: 'ثبت نمی‌کنم' })).toBeSelected();
  // The typed value survives because the section is hidden, not unmounted, while the new day
  // loads.
  expect(screen.getByLabelText('کالری تقریبی').props.value).toBe('250');
  const newDay = energy(app);
  await app.press('ثبت تقریبی');
  // The check-in went to the old day. The calories, typed before midnight but sent after it, go to
  // the new one.
  expect(writes(app).map(({ body }) => (body as { entry_date: string }).entry_date)).toEqual([
    '2026-12-24',
    '2026-12-25',
  ]);
  expect(energy(app)).toBe(newDay + 250);
});

test('editing an entry that was deleted on another phone shows an error until the next write', async () => {
  const app = await open();
  const NOT_FOUND = /در گزارش روز پیدا نشد/;
  // Empties the day at the service, while the app still shows the entries.
  for (const { id } of dayOf(app).at(-1)![1]!.entries)
    await app.call(`${TRACKING}/entries/${id}`, { as: 'nutrition', method: 'DELETE' });
  type('ویرایش مقدار موز', '۲۰۰');
  await app.press('ذخیره مقدار');
  expect(screen.queryByLabelText('ویرایش مقدار موز')).toBeNull();
  // The entry's card is gone, so the list itself must show the error.
  screen.getByText(NOT_FOUND);
  await app.press('ثبت دستی');
  type('کالری تقریبی', '۲۰۰');
  await app.press('ثبت تقریبی');
  // A write from another form is enough to clear the message.
  expect(screen.queryByText(NOT_FOUND)).toBeNull();
});

test('the filter shows the number of matching entries, or says that there are none', async () => {
  const app = await open();
  // The sample day starts with two entries, one of them logged from the catalogue and none a quick
  // estimate.
  expect(shown('۲ مورد')).toHaveLength(1);
  fireEvent.press(screen.getByRole('radio', { name: 'ثبت از فهرست غذا' }));
  await app.wait();
  expect(shown('۱ مورد')).toHaveLength(1);
  fireEvent.press(screen.getByRole('radio', { name: 'برآورد سریع' }));
  await app.wait();
  screen.getByText('برای این فیلتر ثبتی نیست.');
});

test('the log is marked as outdated while offline, and keeps its entries', async () => {
  const app = await open();
  const notice = 'ثبت‌های امروز تازه‌سازی نشده است.';
  expect(screen.queryByText(notice)).toBeNull();
  await app.goOffline();
  screen.getByText(notice);
  expect(shown('۲ مورد')).toHaveLength(1);
  await app.goOnline();
  expect(screen.queryByText(notice)).toBeNull();
});

/**
 * Expects the manual panel to be closed, since pressing the method of an open panel closes it.
 */
async function logQuickly(app: App) {
  await app.press('ثبت دستی');
  type('کالری تقریبی', '۷۰۰');
  await app.press('ثبت تقریبی');
}

// The first answer has no body, and the second lacks the entry's fields. The status alone must
// count as success.
test.each([{ status: 204 }, { status: 201, body: { id: 'new' } }])(
  'an entry is reported as saved after a $status, even without a usable body',
  async (answer) => {
    const app = await open([{ path: TRACKING, method: 'POST', answer }]);
    await logQuickly(app);
    screen.getByText('«وعده تقریبی» ثبت شد.');
    expect(screen.getByLabelText('کالری تقریبی').props.value).toBe('');
  },
);

test('a failed refetch marks the log as outdated, and a retry shows the saved entry', async () => {
  const app = await open([{ path: TRACKING, method: 'POST', answer: 'lost', replyDelay: 1000 }]);
  const before = energy(app);
  await logQuickly(app);
  // Without `times`, the fault lasts until `clearFaults`. The app can't read the day, so it can't
  // find out whether the entry was saved.
  app.service.fail({ path: `${TRACKING}/days`, answer: 'dropped' });
  await app.wait(6000);
  screen.getByText(NOBODY_KNOWS);
  screen.getByText('ثبت‌های امروز تازه‌سازی نشده است.');
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  // The entry had been saved from the start; only the answer was lost.
  expect(energy(app)).toBe(before + 700);
});

// `hide` is a function because its control exists only once the screen is open. It is pressed
// during the two-second delay, so the failure arrives when the button is out of sight.
test.each([
  { press: 'ثبت تقریبی', hide: () => screen.getByRole('button', { name: 'ثبت دستی' }), behind: 'a closed panel' },
  { press: 'نصف مقدار', hide: () => screen.getByRole('radio', { name: 'برآورد سریع' }), behind: 'the filter' },
])('a failed write is reported even if its button is hidden by $behind', async ({ press, hide }) => {
  const app = await open();
  await app.press('ثبت دستی');
  type('کالری تقریبی', '۷۰۰');
  app.service.fail({ path: TRACKING, delay: 2000, answer: { status: 500 } });
  await app.press(press);
  fireEvent.press(hide());
  await app.wait(10_000);
  screen.getByText('آخرین تغییرت را بررسی کن');
});

test('a dropped entry is not mistaken for an equal earlier one when the day could not be read first', async () => {
  const app = await open();
  await logQuickly(app);
  // Without a method, the fault hits reads too: the reading of the day before the write, and then
  // the write itself.
  app.service.fail({ path: TRACKING, answer: 'dropped', times: 2 });
  type('کالری تقریبی', '۷۰۰');
  await app.press('ثبت تقریبی');
  // Without that reading, an entry of 700 found afterwards could be the first one, so the app must
  // not report success.
  screen.getByText(NOBODY_KNOWS);
});

// `arrived` is the energy already logged on reopening: 0 if the entry itself hangs, 700 if only
// the read before it did and the entry was sent after the wait.
test.each([
  { hangs: 'the previous one', method: 'POST', arrived: 0 },
  { hangs: 'the read before the previous one', method: 'GET', arrived: 700 },
])('a reopened log saves another entry while $hangs is pending', async ({ method, arrived }) => {
  const app = await open();
  const before = energy(app);
  // Ten minutes outlast the whole test, so the delayed request never completes in it.
  app.service.fail({ path: `${TRACKING}/${method === 'GET' ? 'days' : ''}`, method, delay: 10 * MINUTE, times: 1 });
  await logQuickly(app);
  expect(screen.getByRole('button', { name: 'نصف مقدار' })).toBeDisabled();
  // Leaving the page and returning mounts the log anew, which must free it from the pending
  // request.
  for (const page of ['/member', '/'] as const) {
    act(() => router.replace(page));
    await app.wait();
  }
  // Before sending an entry, the app waits up to four seconds for the day's log.
  await app.wait(4000);
  expect(energy(app)).toBe(before + arrived);
  await logQuickly(app);
  await app.wait(4 * MINUTE);
  expect(energy(app)).toBe(before + arrived + 700);
  expect(writes(app)).toHaveLength(2);
});

test('a food deleted from the catalogue is no longer offered once logging it has failed', async () => {
  const app = await open();
  await app.press('ثبت دستی');
  const { items } = (await app.call('/api/v1/nutrition/food-catalogue?page=1&page_size=40', { as: 'nutrition' })).body;
  screen.getByRole('button', { name: `ماده غذایی: ${items[0].name_fa}` });
  // Deletes the food that the form has selected by default, without the app noticing.
  await app.call(`/api/v1/nutrition/admin/foods/${items[0].slug}`, { as: 'admin', method: 'DELETE' });
  await app.press('ثبت از کاتالوگ');
  screen.getByText(/این ماده غذایی پیدا نشد/);
  // The selection has moved to the second food, because the list was loaded again and no food had
  // been chosen by hand.
  screen.getByRole('button', { name: `ماده غذایی: ${items[1].name_fa}` });
});
