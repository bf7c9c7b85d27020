import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { router } from 'expo-router';
import { pickDocument } from '@/platform/documentPicker';
import { cacheFiles } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { pickedDocument } from '@/platform/testing/documentPicker';
import { pickedPicture } from '@/platform/testing/picturePicker';
import { openUrl } from '@/platform/urlOpener';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { planIds } from '../../../sample-service/lives/planIds';
import { people } from '../../../sample-service/people';
import { NutritionClinicalSection } from './NutritionClinicalSection';

const LABS = '/api/v1/nutrition/labs';
const REQUESTS = '/api/v1/nutrition/lab-requests';
const ORDERS = '/api/v1/nutrition/supplement-orders';
const SENT = 'فایل آزمایش با موفقیت در پرونده خصوصی تو ثبت شد.';
const NOBODY_KNOWS = /معلوم نیست این کار انجام شده باشد/;
const REFUSED = 'فرمت یا اندازه پرونده آزمایش مجاز نیست.';

const open = (mode: 'labs' | 'supplements', faults?: Fault[]) =>
  openScreen(<NutritionClinicalSection mode={mode} />, { as: 'nutrition', faults });

type App = Awaited<ReturnType<typeof open>>;

const pdf = (text = '%PDF-1.7 a %%EOF') => pickedDocument(new TextEncoder().encode(text));
const uploads = ({ requests }: App) => requests.filter(({ method, path }) => method === 'POST' && path === LABS);

async function choosePdf(app: App, document = pdf()) {
  jest.mocked(pickDocument).mockResolvedValueOnce(document);
  await app.press('انتخاب PDF');
}

test('a laboratory result is stored once, even if it is retried and sent again', async () => {
  const app = await open('labs');
  expect(screen.getByRole('checkbox')).toBeChecked();
  fireEvent.changeText(screen.getByLabelText('نام آزمایشگاه'), ' دنا ');
  // As if the login page of a Wi-Fi network had responded: the status is 200, but nothing is saved.
  app.service.fail({ path: LABS, method: 'POST', answer: { status: 200, body: { result: 'ok' } }, times: 2 });
  await choosePdf(app);
  screen.getByText(NOBODY_KNOWS);
  expect(screen.getByRole('checkbox')).toBeChecked();
  app.service.fail({ path: LABS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تلاش دوباره');
  screen.getByText(SENT);
  screen.getByText('دنا');
  expect(screen.queryByRole('checkbox')).toBeNull();
  expect(screen.getAllByRole('button', { name: 'مشاهده امن' })).toHaveLength(2);

  await choosePdf(app);
  screen.getByText(/^این فایل قبلاً در پرونده سلامتت ثبت شده بود/);
});

test.each([
  { when: 'while the picker is open', delay: 2000 },
  { when: 'after the file is chosen', delay: 600_000 },
  { when: 'after the list has loaded', answer: { status: 200, body: [] } },
])('a laboratory result answers the lab request that arrives $when', async ({ delay = Infinity, answer }) => {
  const app = await open('labs', [{ path: REQUESTS, times: 1, ...(answer ? { answer } : { delay }) }]);
  expect(screen.queryByRole('checkbox')).toBeNull();
  jest.mocked(pickDocument).mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, 3000, pdf())));
  await app.press('انتخاب PDF');
  await app.wait(2500);
  if (delay < 2500) expect(screen.getByRole('checkbox')).toBeChecked();
  await app.wait(1000);
  screen.getByText(SENT);
  const { body } = await app.call(REQUESTS, { as: 'nutrition' });
  expect(body).toMatchObject([{ status: 'uploaded' }]);
});

test('a laboratory result is still sent if the member leaves while the lab requests are loading', async () => {
  const app = await open('labs', [{ path: REQUESTS, delay: 600_000 }]);
  await choosePdf(app);
  act(() => router.replace('/member'));
  expect(uploads(app)).toHaveLength(0);
  await app.wait(5000);
  expect(uploads(app)).toHaveLength(1);
});

test.each([
  { file: 'the same file', next: pdf, statuses: ['requested', 'uploaded'], says: 'no other lab request' },
  {
    file: 'another file',
    next: () => pdf('%PDF-1.7 b %%EOF'),
    statuses: ['uploaded', 'uploaded'],
    says: 'the next lab request',
  },
])('$file answers $says after a lost response', async ({ next, statuses }) => {
  const app = await openScreen(<NutritionClinicalSection mode="labs" />, { as: 'waiting' });
  const { planId } = planIds('nutrition', people.waiting.id, 0);
  await app.call(`/api/v1/nutrition/physician/plans/${planId}/request-labs`, {
    as: 'physician',
    body: { expected_plan_revision_id: planId, requested_tests: ['FBS'], user_visible_reason: 'قند' },
  });
  app.service.fail({ path: LABS, method: 'POST', answer: 'lost', times: 2 });
  await choosePdf(app);
  await choosePdf(app, next());
  const { body } = await app.call(REQUESTS, { as: 'waiting' });
  expect(body.map(({ status }: { status: string }) => status).sort()).toEqual(statuses);
});

test('a laboratory result is retried without its lab request if that was cancelled', async () => {
  const app = await open('labs');
  expect(screen.getByRole('checkbox')).toBeChecked();
  const { body } = await app.call(REQUESTS, { as: 'nutrition' });
  app.service.fail({ path: REQUESTS, answer: { status: 200, body: [{ ...body[0], status: 'cancelled' }] } });
  const answer = { status: 404, body: { code: 'LAB_REQUEST_NOT_FOUND', message: 'Gone', request_id: 'r' } };
  app.service.fail({ path: LABS, method: 'POST', answer, times: 1 });
  await choosePdf(app);
  await app.press('تلاش دوباره');
  screen.getByText(SENT);
  const sentRequests = uploads(app).map((upload) => /request_ids/.test(new TextDecoder().decode(upload.body as never)));
  expect(sentRequests).toEqual([true, false]);
});

test('an unsafe PDF is refused before the upload, and a forged picture by the service', async () => {
  const app = await open('labs');
  await choosePdf(app, pdf('%PDF-1.7 /Launch %%EOF'));
  screen.getByText(REFUSED);
  expect(uploads(app)).toHaveLength(0);

  jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture());
  await app.press('انتخاب تصویر');
  expect(uploads(app)).toHaveLength(1);
  expect(screen.queryByText(SENT)).toBeNull();
  expect(screen.getAllByRole('button', { name: 'مشاهده امن' })).toHaveLength(1);
});

test('a document is opened from a cached copy, which is deleted with the document', async () => {
  const app = await open('labs');
  await app.press('مشاهده امن');
  expect(openUrl).toHaveBeenCalledWith(expect.stringMatching(/lab-.*\.pdf$/));
  const folder = `korvanta-private-media/${people.nutrition.id}`;
  expect(await cacheFiles.list(folder)).toHaveLength(1);

  await app.press('حذف');
  app.service.fail({ path: LABS, method: 'DELETE', answer: 'dropped', times: 2 });
  await app.press('حذف پرونده');
  within(screen.getByLabelText('حذف پرونده آزمایش')).getByText(NOBODY_KNOWS);
  await app.press('حذف پرونده');
  expect(await cacheFiles.list(folder)).toHaveLength(0);
  screen.getByText('هنوز پرونده‌ای ثبت نشده است');
});

test('a double press acknowledges an order once, and a filter without matches can be changed', async () => {
  const app = await open('supplements');
  fireEvent.press(screen.getByRole('radio', { name: 'متوقف‌شده' }));
  await app.wait();
  screen.getByText('موردی با این وضعیت نیست');
  fireEvent.press(screen.getByRole('radio', { name: 'تجویزشده' }));
  await app.wait();
  app.service.fail({ path: ORDERS, method: 'POST', answer: 'lost', times: 1 });
  const seen = screen.getByRole('button', { name: 'دستور را دیدم' });
  fireEvent.press(seen);
  fireEvent.press(seen);
  await app.wait();
  screen.getByText('تأیید عضو ثبت شده است.');
  expect(app.requests.filter(({ method, path }) => method === 'POST' && path.startsWith(ORDERS))).toHaveLength(1);
  expect(screen.queryByText('آخرین دستورهای ذخیره‌شده نمایش داده می‌شوند.')).toBeNull();
});

test('a supplement order without a safety check cannot be acknowledged', async () => {
  const order = { id: 'o', name: 'آهن', status: 'prescribed', dose_amount: null, frequency: null, duration_days: null };
  await open('supplements', [{ path: ORDERS, answer: { status: 200, body: [order] } }]);
  screen.getByText('نیازمند بررسی ایمنی');
  expect(screen.queryByRole('button', { name: 'دستور را دیدم' })).toBeNull();
});
