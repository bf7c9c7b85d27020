/*
 * Runs two tables of cases that save something while reads are broken. A case opens a screen with
 * a helper, switches the sample service to answer GET requests with status 500, and then presses a
 * button that writes. The first table compares the page before the press, right after it and five
 * seconds later; the second looks for a success message. The helpers build on one another, from
 * the plain log through the photo panel to a finished estimate, so a change to an early one
 * reaches the cases behind it.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { pickDocument } from '@/platform/documentPicker';
import { picturePicker } from '@/platform/picturePicker';
import { pickedDocument } from '@/platform/testing/documentPicker';
import { pickedPicture } from '@/platform/testing/picturePicker';
import { openScreen } from '@/testing/openScreen';
import { NutritionAdherenceSection } from './adherence/NutritionAdherenceSection';
import { FoodCatalogueScreen } from './catalogue/FoodCatalogueScreen';
import { NutritionClinicalSection } from './clinical/NutritionClinicalSection';
import { NutritionTrackingSection } from './foodLog/NutritionTrackingSection';

type App = Awaited<ReturnType<typeof openScreen>>;

const ESTIMATED = 'برآورد عکس؛ نیازمند بررسی';

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const pressing = (name: string | RegExp) => (app: App) => app.press(name);
/**
 * Returns a function, so the query runs at the moment of checking and not while the table is
 * built. queryByText gives null for a missing text, which lets one function serve the falsy and
 * the truthy check.
 */
const text = (wanted: string | RegExp) => () => screen.queryByText(wanted);

const log = () => openScreen(<NutritionTrackingSection />, { as: 'nutrition' });
const catalogue = () => openScreen(<FoodCatalogueScreen />, { as: 'admin' });

async function manualEntry() {
  const app = await log();
  await app.press('ثبت دستی');
  type('کالری تقریبی', '300');
  return app;
}

/**
 * The picker's answer is queued for one call, and the later press on the gallery button uses it
 * up. The button itself is left to the caller, because one case tests that very press.
 */
async function photoPanel() {
  const app = await log();
  await app.press('عکس وعده');
  fireEvent.press(screen.getByRole('checkbox'));
  jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture());
  return app;
}

async function estimate() {
  const app = await photoPanel();
  await app.press('انتخاب از گالری');
  // Three waits of 2,500 ms make 7.5 seconds in total, in which the analysis can finish before its
  // details are opened.
  for (let polls = 0; polls < 3; polls++) await app.wait(2500);
  await app.press(/^جزئیات تشخیص/);
  return app;
}

async function completeEstimate() {
  const app = await estimate();
  // Removes the last item of the estimate. The wait after it lets the removal settle while GET
  // requests still work.
  fireEvent.press(screen.getAllByRole('button', { name: 'حذف مورد' }).at(-1)!);
  await app.wait();
  return app;
}

async function proposal() {
  const app = await openScreen(<NutritionAdherenceSection onTodayPlannedCaloriesChange={jest.fn()} />, { as: 'both' });
  await app.press('روند پایبندی');
  await app.press('بازبینی روند تغذیه');
  fireEvent.press(screen.getByRole('switch'));
  return app;
}

/**
 * The picked bytes are queued before the screen opens and are consumed when the case presses the
 * PDF button.
 */
async function laboratory() {
  jest.mocked(pickDocument).mockResolvedValueOnce(pickedDocument(new TextEncoder().encode('%PDF-1.7 a %%EOF')));
  return openScreen(<NutritionClinicalSection mode="labs" />, { as: 'nutrition' });
}

async function newFood() {
  const app = await catalogue();
  await app.press('+ افزودن ماده غذایی');
  // One word fills all five text fields, since it has to pass as an identifier, a name and a
  // category alike. The number fields are then found by the unit that ends their label.
  for (const label of ['شناسه انگلیسی', 'نام فارسی', 'نام انگلیسی', 'گروه غذایی', 'نام منبع']) type(label, 'legumes');
  type('لینک منبع', 'https://table.example/1');
  for (const field of screen.getAllByLabelText(/\((g|kcal)\)$/)) fireEvent.changeText(field, '12');
  return app;
}

/**
 * Index 1 is undefined while the label appears once and becomes an element when a second one
 * appears. With no label at all getAllByText throws, so one must be there before the write.
 */
const adjustedMeals = () => screen.getAllByText('وعده تنظیم‌شده')[1];

test.each<[write: string, open: () => Promise<App>, press: (app: App) => Promise<void>, result: () => unknown]>([
  ['half a meal', log, pressing('نصف مقدار'), adjustedMeals],
  ['a skipped meal', log, pressing('نخوردم'), () => !screen.queryByText('نخوردم')],
  [
    'the check-in',
    log,
    pressing('خارج از برنامه'),
    () => screen.queryByRole('button', { name: 'خارج از برنامه', selected: true }),
  ],
  ['a photo', photoPanel, pressing('انتخاب از گالری'), () => screen.queryAllByText('تحلیل عکس در صف است')[0]],
  [
    'a corrected amount',
    estimate,
    async (app) => {
      type('مقدار سینه مرغ کبابی', '2000');
      await app.press('اعمال اصلاح');
    },
    // 2,000 grams raise the total above 3,000 kcal.
    () => within(screen.getByText('کالری تخمینی').parent!.parent!).queryByText(/۳٬/),
  ],
  ['the removal of an item', estimate, pressing('حذف مورد'), text('جزئیات تشخیص · 2 مورد')],
  ['a confirmed estimate', completeEstimate, pressing('تأیید و ثبت در امروز'), text('برآورد ثبت شده است')],
  ['a deleted estimate', estimate, pressing('پاک کردن نتیجه'), () => !screen.queryByText(ESTIMATED)],
  ['a change of targets', proposal, pressing('تأیید اصلاح هدف'), text(/^هدف به‌روز شد/)],
])('%s shows on the page at once, even if every GET request fails', async (_, open, press, result) => {
  const app = await open();
  expect(result()).toBeFalsy();
  // Set after opening, because the screen needs working GET requests to load. From here on a write
  // can't rely on fetching the page's data again.
  app.service.fail({ method: 'GET', answer: { status: 500 } });
  await press(app);
  expect(result()).toBeTruthy();
  // Five more seconds give failing refetches time to happen; the result must not be rolled back by
  // them.
  await app.wait(5000);
  expect(result()).toBeTruthy();
});

test.each<[write: string, open: () => Promise<App>, button: string | RegExp, word: string | RegExp]>([
  ['a quick entry', manualEntry, 'ثبت تقریبی', '«وعده تقریبی» ثبت شد.'],
  ['a recent food', manualEntry, /^موز ·/, '«موز» ثبت شد.'],
  ['a laboratory result', laboratory, 'انتخاب PDF', /^فایل آزمایش با موفقیت/],
  ['a new food', newFood, 'افزودن به کاتالوگ', /به کاتالوگ اضافه شد/],
  ['a looked-up price', catalogue, 'استعلام قیمت', /جایگزین موقت ادمین/],
])('%s is reported as saved, even if every GET request fails', async (_, open, button, word) => {
  const app = await open();
  app.service.fail({ method: 'GET', answer: { status: 500 } });
  await app.press(button);
  await app.wait(5000);
  // Serves as the assertion: getByText throws if the message is missing or appears twice.
  screen.getByText(word);
});
