import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { picturePicker } from '@/platform/picturePicker';
import { pickedPicture } from '@/platform/testing/picturePicker';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { NutritionTrackingSection } from '../foodLog/NutritionTrackingSection';

const ESTIMATES = '/api/v1/nutrition/tracking/photo-estimates';
const POLL = 2500;

async function openPanel(faults?: Fault[]) {
  const app = await openScreen(<NutritionTrackingSection />, { as: 'nutrition', faults });
  await app.press('عکس وعده');
  return app;
}

async function choosePhoto(app: Awaited<ReturnType<typeof openPanel>>, picture = pickedPicture()) {
  jest.mocked(picturePicker.pick).mockResolvedValueOnce(picture);
  await app.press('انتخاب از گالری');
}

const agree = () => fireEvent.press(screen.getByRole('checkbox'));
const uploads = ({ requests }: Awaited<ReturnType<typeof openPanel>>) =>
  requests.filter(({ method, path }) => method === 'POST' && path.startsWith(`${ESTIMATES}?`));

test('a photo is estimated despite a dropped poll, corrected item by item, and logged', async () => {
  const app = await openPanel();
  await app.press('انتخاب از گالری');
  expect(picturePicker.pick).not.toHaveBeenCalled();
  agree();
  await choosePhoto(app, pickedPicture({ orientation: 0 }));
  screen.getAllByText('تحلیل عکس در صف است');
  app.service.fail({ path: ESTIMATES, method: 'GET', answer: 'dropped', times: 1 });
  // The first poll fails, the next one says "analyzing", and then the result is there.
  for (let polls = 0; polls < 4; polls++) await app.wait(POLL);
  screen.getByText('برای تکمیل نتیجه، موارد نامشخص را اصلاح یا حذف کن.');
  expect(screen.getByRole('button', { name: 'تأیید و ثبت در امروز' })).toBeDisabled();

  await app.press(/^جزئیات تشخیص/);
  fireEvent.press(screen.getAllByRole('button', { name: 'اعمال اصلاح' }).at(-1)!);
  screen.getByText('برای مورد نامشخص، یک ماده غذایی انتخاب کن.');
  await app.press('انتخاب ماده غذایی');
  fireEvent.changeText(screen.getByLabelText('جست‌وجوی غذا'), ' سس گوجه ');
  await app.wait(300);
  fireEvent.press(screen.getAllByRole('radio', { name: /سس/ })[0]!);
  fireEvent.changeText(screen.getAllByLabelText(/^مقدار سس/).at(-1)!, '۳۰');
  fireEvent.press(screen.getAllByRole('button', { name: 'اعمال اصلاح' }).at(-1)!);
  await app.wait();
  expect(app.requests.findLast(({ method }) => method === 'PATCH')?.body).toMatchObject({
    estimated_amount: 30,
    remove: false,
  });

  await app.press('تأیید و ثبت در امروز');
  screen.getByText('برآورد عکس پس از تأیید تو در ثبت امروز ذخیره شد.');
  screen.getByText('برآورد ثبت شده است');
  expect(screen.getAllByText('عکس تأییدشده').length).toBeGreaterThan(3);
});

test('polling stops after a 404, and an error is shown', async () => {
  const app = await openPanel();
  agree();
  await choosePhoto(app);
  const gone = { code: 'FOOD_PHOTO_ESTIMATE_NOT_FOUND', message: 'Gone', request_id: 'r' };
  app.service.fail({ path: ESTIMATES, method: 'GET', answer: { status: 404, body: gone } });
  await app.wait(POLL);
  const count = app.requests.length;
  await app.wait(4 * POLL);
  expect(app.requests).toHaveLength(count);
  screen.getByText(/^تخمین این عکس دیگر در دسترس نیست/);
});

test('a photo retried after lost responses is estimated once, and an unsupported format is not sent', async () => {
  const app = await openPanel();
  agree();
  app.service.fail({ path: ESTIMATES, method: 'POST', answer: 'lost', times: 3 });
  await choosePhoto(app);
  screen.getByText(/معلوم نیست این کار انجام شده باشد/);
  await app.press('تلاش دوباره');
  // Once in the history, and once as the current estimate.
  expect(screen.getAllByText('تحلیل عکس در صف است')).toHaveLength(2);

  app.service.fail({ path: ESTIMATES, method: 'GET', delay: 3000, times: 1 });
  await choosePhoto(app);
  expect(screen.queryByText('در حال آپلود…')).toBeNull();
  // The refetch is still pending, so a press would do nothing.
  expect(screen.getByRole('button', { name: 'انتخاب از گالری' })).toBeDisabled();
  await app.wait(3000);

  const count = uploads(app).length;
  await choosePhoto(app, pickedPicture({ mimeType: 'image/gif', fileName: 'meal.gif' }));
  screen.getByText('فرمت، اندازه یا رضایت عکس برای این عملیات قابل قبول نیست.');
  expect(uploads(app)).toHaveLength(count);
});

test('a failed upload shows an error and hides the estimate of the previous photo', async () => {
  const app = await openPanel();
  agree();
  await choosePhoto(app);
  for (let polls = 0; polls < 3; polls++) await app.wait(POLL);
  screen.getByRole('button', { name: 'تأیید و ثبت در امروز' });
  app.service.fail({ path: ESTIMATES, method: 'POST', answer: 'dropped', times: 2 });
  await choosePhoto(app);
  screen.getByText(/معلوم نیست این کار انجام شده باشد/);
  expect(screen.queryByRole('button', { name: 'تأیید و ثبت در امروز' })).toBeNull();

  await app.goOffline();
  await choosePhoto(app);
  screen.getByText(/^اتصال اینترنت/);
  expect(screen.queryByText('در حال آپلود…')).toBeNull();
});

test('a photo that is still being copied when the member leaves is uploaded, and shown on return', async () => {
  const app = await openPanel();
  agree();
  await choosePhoto(app);
  for (let polls = 0; polls < 3; polls++) await app.wait(POLL);
  screen.getByRole('button', { name: 'تأیید و ثبت در امروز' });
  jest
    .mocked(picturePicker.pick)
    .mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, 3000, pickedPicture())));
  await app.press('انتخاب از گالری');
  for (const page of ['/member', '/'] as const) {
    act(() => router.replace(page));
    await app.wait();
  }
  await app.press('عکس وعده');
  expect(screen.queryByRole('button', { name: 'تأیید و ثبت در امروز' })).toBeNull();
  await app.wait(3000);
  expect(uploads(app)).toHaveLength(2);
  // Once in the history, and once as the current estimate.
  expect(screen.getAllByText('تحلیل عکس در صف است')).toHaveLength(2);
});

test('removing or correcting an item succeeds despite a lost response', async () => {
  const app = await openPanel();
  agree();
  await choosePhoto(app);
  for (let polls = 0; polls < 3; polls++) await app.wait(POLL);
  await app.press('جزئیات تشخیص · 3 مورد');
  app.service.fail({ path: ESTIMATES, method: 'PATCH', answer: 'lost', times: 1 });
  fireEvent.press(screen.getAllByRole('button', { name: 'حذف مورد' }).at(-1)!);
  await app.wait();
  screen.getByRole('button', { name: 'جزئیات تشخیص · 2 مورد' });
  expect(screen.getByRole('button', { name: 'تأیید و ثبت در امروز' })).toBeEnabled();

  app.service.fail({ path: ESTIMATES, method: 'PATCH', answer: 'lost', times: 1 });
  fireEvent.changeText(screen.getByLabelText('مقدار سینه مرغ کبابی'), '200');
  await app.press('تأیید و ثبت در امروز');
  screen.getByText(/^مقدار تازهٔ «سینه مرغ کبابی» هنوز اعمال نشده است/);
  fireEvent.press(screen.getAllByRole('button', { name: 'اعمال اصلاح' })[0]!);
  await app.wait();
  expect(screen.queryByText(/معلوم نیست|اعمال نشده/)).toBeNull();

  for (let items = 0; items < 2; items++) await app.press('حذف مورد');
  screen.getByText(/^چیزی برای ثبت نمانده است/);
  expect(screen.getByRole('button', { name: 'تأیید و ثبت در امروز' })).toBeDisabled();
});

test('a photo taken while the app was closed behind the camera is estimated when the log opens again', async () => {
  jest.mocked(picturePicker.takeInterrupted).mockResolvedValueOnce(pickedPicture());
  await openScreen(<NutritionTrackingSection />, { as: 'nutrition' });
  screen.getByLabelText('پیش‌نمایش عکس وعده');
  screen.getAllByText('تحلیل عکس در صف است');
});

test('an estimate that was deleted on another phone is reported as no longer available', async () => {
  const app = await openPanel();
  agree();
  await choosePhoto(app);
  for (let polls = 0; polls < 3; polls++) await app.wait(POLL);
  const [{ id }] = (await app.call(ESTIMATES, { as: 'nutrition' })).body;
  await app.call(`${ESTIMATES}/${id}`, { as: 'nutrition', method: 'DELETE' });
  await app.press(/^جزئیات تشخیص/);
  await app.press('حذف مورد');
  screen.getByText('این برآورد دیگر در دسترس نیست.');
});
