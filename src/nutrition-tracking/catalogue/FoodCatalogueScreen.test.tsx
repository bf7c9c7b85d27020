/*
 * Plays through the catalogue screen as a member and as an administrator, against a sample service
 * that records requests and can drop or delay answers. The tests check what the page shows and
 * also what was sent, since some rules, such as one lookup for two presses, are visible in the
 * requests alone. The last two tests hold an answer back and act in the meantime, so their order
 * of steps is what they test.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { openUrl } from '@/platform/urlOpener';
import { openScreen } from '@/testing/openScreen';
import { FoodCatalogueScreen } from './FoodCatalogueScreen';

const FOODS = '/api/v1/nutrition/food-catalogue';
const ADMIN = '/api/v1/nutrition/admin/foods';

const open = (as: 'nutrition' | 'admin') => openScreen(<FoodCatalogueScreen />, { as });

type App = Awaited<ReturnType<typeof open>>;

const names = () => screen.getAllByRole('header').map((header) => header.props.children);
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Keeps the requests that change foods through the admin path. Reads and other traffic would upset
 * the counts and the checks of the latest body.
 */
const writes = ({ requests }: App) => requests.filter(({ method, path }) => method !== 'GET' && path.startsWith(ADMIN));

test('a search keeps the category, starts on the first page and hides the keyboard', async () => {
  const hideKeyboard = jest.spyOn(Keyboard, 'dismiss');
  const app = await open('nutrition');
  await app.press('بعدی');
  screen.getByText('\u200f۲ / ۸۵');
  fireEvent.press(screen.getByRole('radio', { name: 'حبوبات' }));
  await app.wait();
  // The spaces around the term must be gone from the request. The search starts after a visit to
  // page 2, yet the expected address below asks for page 1 and still carries the category.
  type('جستجوی مواد غذایی', ' عدس ');
  await app.press('جست‌وجو');
  expect(app.requests.at(-1)?.path).toBe(
    `${FOODS}?q=${encodeURIComponent('عدس')}&category=legumes&page=1&page_size=24`,
  );
  expect(names()).toContain('عدس پخته');
  expect(hideKeyboard).toHaveBeenCalled();
  expect(screen.queryByText('نتایج کاتالوگ تازه‌سازی نشده‌اند.')).toBeNull();
  expect(screen.queryByText('قیمت این هفته')).toBeNull();

  await app.press('جزئیات بیشتر');
  await app.press('مشاهده منبع');
  expect(openUrl).toHaveBeenCalledWith(expect.stringMatching(/^https:/));
});

test('an administrator publishes a food, sets its price and removes it', async () => {
  const app = await open('admin');
  await app.press('+ افزودن ماده غذایی');
  await app.press('افزودن به کاتالوگ');
  screen.getByText('مشخصات و پنج مقدار اصلی را کامل و معتبر وارد کن.');
  // Persian and Latin digits are mixed on purpose, along with the Persian decimal separator in the
  // fat value, as the form has to accept them all.
  const entries = {
    'شناسه انگلیسی': 'house-lentils',
    'نام فارسی': 'عدسی خانه',
    'نام انگلیسی': 'House lentils',
    'گروه غذایی': 'legumes',
    'نام منبع': 'جدول',
    'لینک منبع': 'https://table.example/1',
    'کالری (kcal)': '۱۱۶',
    'پروتئین (g)': '9',
    'کربوهیدرات (g)': '20',
    'چربی (g)': '۰٫۴',
    'فیبر (g)': '8',
  };
  for (const [label, text] of Object.entries(entries)) type(label, text);
  // Replaces the valid identifier with one that has a capital and a space, so the refusal must
  // name this field and no other.
  type('شناسه انگلیسی', 'House lentils');
  await app.press('افزودن به کاتالوگ');
  screen.getByText('این مقدارها پذیرفته نشد: شناسه انگلیسی');
  // A tap on the backdrop closes the sheet but keeps its input.
  fireEvent.press(screen.getAllByRole('button', { name: 'بستن' })[0]!);
  await app.press('+ افزودن ماده غذایی');
  expect(screen.getByLabelText('نام فارسی').props.value).toBe('عدسی خانه');
  // Another food already has this slug.
  const { items } = (await app.call('/api/v1/nutrition/food-catalogue', { as: 'nutrition' })).body;
  // Taken from a food the service really holds, so the refusal comes from a true duplicate and not
  // from the form's own check.
  type('شناسه انگلیسی', items[0].slug);
  type('نام انگلیسی', items[0].name_en);
  await app.press('افزودن به کاتالوگ');
  expect(screen.getByLabelText('نام فارسی').props.value).toBe('عدسی خانه');
  screen.getByText(/^این شناسه انگلیسی قبلاً به کار رفته است/);
  type('شناسه انگلیسی', entries['شناسه انگلیسی']);
  type('نام انگلیسی', entries['نام انگلیسی']);
  // After a dropped request the typed input has to survive. The next attempt meets the 'lost'
  // fault and must still end with the food in the list and a success message.
  app.service.fail({ path: ADMIN, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('افزودن به کاتالوگ');
  expect(screen.getByLabelText('نام فارسی').props.value).toBe('عدسی خانه');
  app.service.fail({ path: ADMIN, method: 'POST', answer: 'lost', times: 1 });
  await app.press('افزودن به کاتالوگ');
  expect(names()[1]).toBe('عدسی خانه');
  screen.getByText('«عدسی خانه» به کاتالوگ اضافه شد.');

  await app.press('ویرایش قیمت');
  type('قیمت', '۸۵٬۰۰۰');
  // The price typed above is valid, so the refusal is due to the reason, which is two letters once
  // the spaces are trimmed.
  type('دلیل', ' کم ');
  await app.press('ذخیره قیمت');
  screen.getByText('قیمت و دلیل ویرایش را معتبر وارد کن.');
  type('دلیل', 'قیمت بازار تهران');
  await app.press('ذخیره قیمت');
  // The price typed with Persian digits and a thousands separator is sent as the plain string
  // '85000'.
  expect(writes(app).at(-1)?.body).toMatchObject({ reference_price_toman: '85000', reason: 'قیمت بازار تهران' });
  screen.getByText(/۸۵٬۰۰۰/);

  await app.press('حذف');
  await app.press('حذف ماده غذایی');
  expect(names()).not.toContain('عدسی خانه');
});

test('a late response does not close a sheet opened since, and two presses look up a price once', async () => {
  const app = await open('admin');
  // Holds back the answer to one POST for five seconds. Meanwhile the price sheet is closed and
  // the form for a new food is opened, and the late answer must leave that form and its input
  // alone.
  app.service.fail({ path: `${ADMIN}/`, method: 'POST', replyDelay: 5000, times: 1 });
  await app.press('ویرایش قیمت');
  type('قیمت', '90000');
  type('دلیل', 'قیمت بازار');
  await app.press('ذخیره قیمت');
  fireEvent.press(screen.getAllByRole('button', { name: 'بستن' })[0]!);
  await app.press('+ افزودن ماده غذایی');
  type('نام فارسی', 'نیمه‌کاره');
  await app.wait(5000);
  expect(screen.getByLabelText('نام فارسی').props.value).toBe('نیمه‌کاره');
  fireEvent.press(screen.getAllByRole('button', { name: 'بستن' })[0]!);

  // The price saved earlier is already among the writes, so the check is made against this count
  // and not against zero.
  const count = writes(app).length;
  const card = within(screen.getAllByTestId(/^food-card-/)[0]!);
  const lookUp = card.getByRole('button', { name: 'استعلام قیمت' });
  // Nothing is awaited between the two presses, so the second comes while the first lookup is
  // still under way.
  fireEvent.press(lookUp);
  fireEvent.press(lookUp);
  await app.wait();
  expect(writes(app)).toHaveLength(count + 1);
  card.getByText(/جایگزین موقت ادمین/);
});

test('a price saved during a price lookup is not overwritten by its late result', async () => {
  const app = await open('admin');
  // The delay applies once and is used up by the lookup, so the price saved afterwards gets its
  // answer at once. After the full minute the lookup's older result arrives, and the card must
  // still show 85,123.
  app.service.fail({ path: `${ADMIN}/`, method: 'POST', replyDelay: 60_000, times: 1 });
  await app.press('استعلام قیمت');
  await app.press('ویرایش قیمت');
  type('قیمت', '85123');
  type('دلیل', 'قیمت بازار');
  await app.press('ذخیره قیمت');
  expect(writes(app).at(-1)?.body).toMatchObject({ reference_price_toman: '85123' });
  await app.wait(60_000);
  screen.getByText(/۸۵٬۱۲۳/);
});
