/*
 * Drives the whole photo wizard through its screens, with mocks for the camera, picker and picture
 * drawing and a sample service that can be told to fail. Most tests start a fresh capture, confirm
 * the measurements and pick photos in the order front, side, back, then check the screen, the
 * requests sent and the files left on the phone. Faults are matched by path and method and used up
 * after `times` answers. In the tests, `dropped` stands for a request that never took effect, and
 * `lost` for one that did although its response never arrived.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { type ComponentProps } from 'react';
import { ScrollView } from 'react-native';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { drawings, pictureSize } from '@/platform/testing/pictureComposer';
import { pickedPicture } from '@/platform/testing/picturePicker';
import { camera } from '@/platform/testing/CaptureCamera';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { type SampleService } from '../../../sample-service/sampleService';
import { BodyAnalysisWizard } from './BodyAnalysisWizard';

const SESSIONS = '/api/v1/body-photo-sessions';
const CONFIRM = 'استفاده از این عکس';
const SUBMIT = 'ارسال عکس‌ها برای تحلیل';

type Options = { faults?: Fault[]; service?: SampleService } & Partial<ComponentProps<typeof BodyAnalysisWizard>>;

/**
 * Passing the `service` of an earlier app keeps its stored data, which is how a test reopens the
 * wizard later.
 */
async function open({ faults, service, ...props }: Options = {}) {
  const onExit = jest.fn();
  const onViewAnalysis = jest.fn();
  const wizard = <BodyAnalysisWizard onExit={onExit} onViewAnalysis={onViewAnalysis} {...props} />;
  const app = await openScreen(wizard, { as: 'training', faults, service });
  return { ...app, onExit, onViewAnalysis };
}

type App = Awaited<ReturnType<typeof open>>;

/**
 * Counts attempts, including failed and cancelled ones, and not photos that were stored.
 */
const uploads = ({ requests }: App) =>
  requests.filter(({ method, path }) => method === 'PUT' && path.includes('/photos/'));
/**
 * A file counts as deleted once reading it fails.
 */
const exists = (uri: string) =>
  readFile(uri).then(
    () => true,
    () => false,
  );

async function confirmMeasurements(app: App) {
  // `getByRole` throws if there are several switches, so this helper fits the measurements step
  // but not the final one, which has two.
  fireEvent.press(screen.getByRole('switch'));
  await app.press('ذخیره و ادامه');
}

/**
 * Stops at the crop editor, so that a test can drag, cancel or confirm.
 */
async function choosePhoto(app: App) {
  // The number of drawings so far keeps the file names apart, as each confirmed photo adds a
  // drawing.
  const picked = pickedPicture({ width: 1280, height: 1920, fileName: `picked-${drawings.length}.jpg` });
  jest.mocked(picturePicker.pick).mockResolvedValueOnce(picked);
  await app.press(/^بارگذاری عکس/);
  return picked.uri;
}

/** Returns the URIs of the picked photo and of its cropped copy. */
async function pickPhoto(app: App) {
  const picked = await choosePhoto(app);
  await app.press(CONFIRM);
  // Has to be worked out after the confirmation, because cropping adds the drawing whose number is
  // in the name.
  return { picked, cut: `file:///left/drawing-${drawings.length}.jpg` };
}

// Both objects are shared by all tests and changed by some of them, so they are reset here.
// Otherwise the landscape size or the denied permission would leak into the next test.
beforeEach(() => {
  Object.assign(pictureSize, { width: 1280, height: 1920 });
  camera.permission = { isGranted: true, canAsk: true, ask: jest.fn(async () => true) };
});

test('three photos are uploaded and submitted for analysis, and then deleted from the phone', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  const photos = [];
  // One after the other, since the next photo can be picked only after the wizard has moved on to
  // its step.
  for (let view = 0; view < 3; view++) photos.push(await pickPhoto(app));
  expect(uploads(app).map(({ path }) => path.split('/').at(-1))).toEqual(['front', 'side', 'back']);
  // The picked originals are gone right after the uploads. The cropped copies stay until the photo
  // is replaced or the session is submitted, as the checks below show.
  expect(await Promise.all(photos.map(({ picked }) => exists(picked)))).toEqual([false, false, false]);
  expect(screen.getAllByLabelText(/^پیش‌نمایش استانداردشده/)).toHaveLength(3);

  // A retaken photo replaces the earlier one.
  await app.press('عکس نیم‌رخ را دوباره بگیر');
  const again = await pickPhoto(app);
  // Index 1 is the side photo, the one being retaken.
  expect(await exists(photos[1]!.cut)).toBe(false);

  const submit = () => screen.getByRole('button', { name: SUBMIT });
  // The first switch is the consent to processing, which is required, and the second the optional
  // consent to training. Training alone must leave the button disabled.
  const [processing, training] = screen.getAllByRole('switch');
  fireEvent.press(training!);
  expect(submit()).toBeDisabled();
  fireEvent.press(processing!);
  await app.press(SUBMIT);
  screen.getByText('تحلیل عکس در صف قرار گرفت');
  expect(await exists(again.cut)).toBe(false);
  await app.press('مشاهده تحلیل');
  expect(app.onViewAnalysis).toHaveBeenCalledTimes(1);
});

// The second photo fails once. Pressing confirm again is enough to send it, without picking it
// anew.
test('a failed photo upload can be retried, and a reopened capture resumes at the next photo', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  await pickPhoto(app);
  app.service.fail({ path: SESSIONS, method: 'PUT', answer: 'dropped', times: 1 });
  await pickPhoto(app);
  screen.getByText(/^ثبت این تصویر انجام نشد/);
  await app.press(CONFIRM);
  screen.getByText('عکس پشت');
  screen.unmount();

  // Opened without `startsFresh`, so the wizard has to find the unfinished session. It continues
  // with the back photo and must not create another session.
  const later = await open({ service: app.service });
  screen.getByText('عکس پشت');
  expect(later.requests.filter(({ method, path }) => method === 'POST' && path === SESSIONS)).toEqual([]);
});

// The service has stored the photo, but the wizard isn't told. It still has to reach the next step
// with a single PUT in total.
test("a photo isn't uploaded again after a lost response", async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  app.service.fail({ path: SESSIONS, method: 'PUT', answer: 'lost', times: 1 });
  await pickPhoto(app);
  screen.getByText('عکس نیم‌رخ');
  expect(uploads(app)).toHaveLength(1);
});

test('Back cancels a photo that is being cropped: nothing is uploaded, and its files are deleted', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  const picked = await choosePhoto(app);
  // Pressed without waiting, so that Back arrives while the photo is still being processed.
  fireEvent.press(screen.getByRole('button', { name: CONFIRM }));
  await app.pressBack();
  expect(uploads(app)).toEqual([]);
  expect(await exists(picked)).toBe(false);
  expect(await exists(`file:///left/drawing-${drawings.length}.jpg`)).toBe(false);
  screen.getByText('عکس روبه‌رو');
  // Back only leaves the crop editor here; the wizard itself stays open at the front photo.
  expect(app.onExit).not.toHaveBeenCalled();
});

test('a hanging photo upload can be cancelled and replaced by another photo immediately', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  // Hangs for 170 seconds, long enough for the cancellation and the second photo to happen first.
  app.service.fail({ path: SESSIONS, method: 'PUT', delay: 170_000, times: 1 });
  await pickPhoto(app);
  await app.press('لغو ویرایش');
  await pickPhoto(app);
  screen.getByText('عکس نیم‌رخ');
  // Outlasts the delay of the first upload. If that one still had an effect when it came through,
  // it would show up as a second photo below.
  await app.wait(200_000);
  expect(uploads(app)).toHaveLength(2);
  const { items } = (await app.call(SESSIONS, { as: 'training' })).body;
  expect(items[0].photos).toHaveLength(1);
});

test('a failed upload is reported even if an earlier, cancelled photo had reached the service', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  // Only the reply is late: the service already holds the first photo when it is cancelled.
  app.service.fail({ path: SESSIONS, method: 'PUT', replyDelay: 60_000, times: 1 });
  await pickPhoto(app);
  await app.press('لغو ویرایش');
  // The replacement never arrives. A wizard that merely asked whether the service has a front
  // photo would find the cancelled one and wrongly report success.
  app.service.fail({ path: SESSIONS, method: 'PUT', answer: 'dropped', times: 1 });
  await pickPhoto(app);
  screen.getByText(/^ثبت این تصویر انجام نشد/);
  await app.press(CONFIRM);
  screen.getByText('عکس نیم‌رخ');
});

test('the measurements ask for a connection while offline, and load once it is back', async () => {
  // The fault has no `times`, so it lasts until it is cleared and the measurements can't load
  // before then.
  const app = await open({
    startsFresh: true,
    faults: [{ path: '/api/v1/profile', method: 'GET', answer: 'dropped' }],
  });
  await app.goOffline();
  screen.getByText('برای دریافت اندازه‌ها به اینترنت وصل شو.');
  screen.getByRole('button', { name: 'بازگشت' });
  // Cleared before the connection returns, so that the next automatic attempt succeeds without a
  // press.
  app.service.clearFaults();
  await app.goOnline();
  await app.wait(5000);
  screen.getByLabelText('قد (سانتی‌متر)');
});

test('a session that failed to load resumes after its uploaded photos when retried', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  await pickPhoto(app);
  screen.unmount();

  // Without a method, the fault hits every kind of request to the sessions. It is used up after
  // three, so the manual retry can get through.
  const later = await open({ service: app.service, faults: [{ path: SESSIONS, answer: 'dropped', times: 3 }] });
  await later.wait(3000);
  screen.getByText('ادامه این نشست ممکن نیست');
  await later.press('تلاش دوباره');
  // Resuming at the side photo shows that the front photo uploaded earlier was recognised.
  screen.getByText('عکس نیم‌رخ');
});

test('a failed request for the measurements is retried automatically', async () => {
  // Three requests fail: for the measurements, the silhouette and the profile status.
  const app = await open({
    startsFresh: true,
    faults: [{ path: '/api/v1/profile', method: 'GET', answer: 'dropped', times: 3 }],
  });
  // Leaves time for the automatic retries; no button is pressed before the measurements are
  // confirmed.
  await app.wait(5000);
  await confirmMeasurements(app);
  screen.getByText('عکس روبه‌رو');
});

// The service has created the session, but the wizard doesn't know its id. Creating another one
// blindly would leave two unfinished sessions, so exactly one is expected.
test("a lost response to the creation of a session doesn't leave a second, empty one", async () => {
  const app = await open({ startsFresh: true, faults: [{ path: SESSIONS, method: 'POST', answer: 'lost', times: 1 }] });
  await confirmMeasurements(app);
  await pickPhoto(app);
  screen.getByText('عکس نیم‌رخ');
  const { items } = (await app.call(SESSIONS, { as: 'training' })).body;
  expect(items.filter(({ state }: { state: string }) => state !== 'completed')).toHaveLength(1);
});

test.each<{ earlier: string; faults: Fault[] }>([
  { earlier: 'known', faults: [] },
  { earlier: 'unknown', faults: [{ path: '/api/v1/body-progress/timeline', answer: 'dropped', times: 1 }] },
])("an old empty session isn't reused after a failed creation if existing ones are $earlier", async ({ faults }) => {
  const app = await open({ startsFresh: true, faults });
  // Created behind the wizard's back, so it looks just like a session whose creation response was
  // lost.
  const old = (await app.call(SESSIONS, { as: 'training', body: { purpose: 'initial_plan' } })).body;
  // This time the creation really failed. After the retry, the wizard must not mistake the old
  // session for its own.
  app.service.fail({ path: SESSIONS, method: 'POST', answer: 'dropped', times: 1 });
  await confirmMeasurements(app);
  await app.press('تلاش دوباره');
  await pickPhoto(app);
  // One `false` proves two things: there was a single upload, and it went to another session.
  expect(uploads(app).map(({ path }) => path.includes(old.id))).toEqual([false]);
});

test.each<{ reading: string; fault: Fault }>([
  { reading: 'fails', fault: { answer: { status: 500 } } },
  { reading: 'hangs', fault: { delay: 600_000 } },
])('a capture can be completed and analysed although every GET request $reading', async ({ fault }) => {
  const app = await open({ startsFresh: true });
  // Set only after the wizard has opened, since the measurements have to load first. Without a
  // path it matches every GET request.
  app.service.fail({ method: 'GET', ...fault });
  // A reply without a body: the wizard can't take the saved measurements from it, nor read them
  // again.
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: { status: 204 } });
  fireEvent.changeText(screen.getByLabelText('قد (سانتی‌متر)'), '179');
  await confirmMeasurements(app);
  for (let view = 0; view < 3; view++) {
    // Gives failing requests time to be retried or given up between the steps.
    await app.wait(5000);
    await pickPhoto(app);
    await app.wait(5000);
  }
  // The upload path contains the session's id, which can't be fetched while GET requests fail.
  const analysis = uploads(app)[0]!.path.replace('photos/front', 'analysis');
  // Each answer is used once: the first start reports a failed analysis, and the retry a queued
  // one.
  for (const status of ['failed', 'queued']) {
    const body = { session_id: 'a', status };
    app.service.fail({ path: analysis, method: 'POST', answer: { status: 200, body }, times: 1 });
  }
  fireEvent.press(screen.getAllByRole('switch')[0]!);
  await app.press(SUBMIT);
  screen.getByText('تحلیل ناموفق بود');
  await app.press('تلاش دوباره برای تحلیل');
  screen.getByText('تحلیل عکس در صف قرار گرفت');
});

// The service now holds 99, but the wizard knows neither that nor the current value, because its
// GET request fails as well. If it compared the field with the weight it first loaded, it would
// see no change, send nothing and leave 99 in place.
test('a weight changed back to its old value after a lost response is saved', async () => {
  const app = await open({ startsFresh: true });
  const weight = screen.getByLabelText('وزن فعلی (کیلوگرم)');
  // Read before the change, as this is the value to be restored.
  const { value } = weight.props;
  fireEvent.changeText(weight, '99');
  app.service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: 'lost', times: 1 });
  app.service.fail({ path: '/api/v1/profile', method: 'GET', answer: 'dropped', times: 1 });
  await confirmMeasurements(app);
  fireEvent.changeText(weight, value);
  await confirmMeasurements(app);
  expect((await app.call('/api/v1/profile', { as: 'training' })).body.current_weight_kg).toBe(Number(value));
});

test("a photo that the privacy line doesn't cross is rejected instead of uploaded", async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  // Changes the size that the drawing mock reports, from portrait to landscape. The picker still
  // claims 1280 × 1920, so the rejection must come from the former.
  Object.assign(pictureSize, { width: 4000, height: 3000 });
  await pickPhoto(app);
  expect(uploads(app)).toEqual([]);
  screen.getByText(/^خط حفظ حریم خصوصی از روی عکس رد نمی‌شود/);
});

test("a photo is cropped where it was dragged to, and the drag doesn't scroll the page", async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  await choosePhoto(app);
  const stage = screen.getByLabelText('ویرایشگر کادر عکس').props;
  // `pageX` is the same in every event, so the finger moves straight up and the centre's `x` has
  // to stay at 600.
  const touchAt = (pageY: number) => ({ nativeEvent: { touches: [{ pageX: 100, pageY }] } });
  act(() => {
    // In React Native, returning true here keeps native components such as a scroll view from
    // taking over the touch.
    expect(stage.onResponderGrant()).toBe(true);
    stage.onResponderStart(touchAt(300));
    // The finger moves up by 300 − 248 = 52 points on the screen, which correspond to 180 pixels
    // of the photo.
    stage.onResponderMove(touchAt(248));
    stage.onResponderRelease();
  });
  await app.press(CONFIRM);
  // In pixels: the photo's centre starts at 900, the finger moves it up by 180, and the crop removes the top 180 rows.
  expect(drawings.at(-1)!.center).toEqual({ x: 600, y: 900 - 180 - 180 });
});

test('the self-timer takes a photo after five seconds, unless Back stops it', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  // Advances in steps of one second, so that each tick of the countdown can be rendered before the
  // next.
  const seconds = async (count: number) => {
    for (let second = 0; second < count; second++) await app.wait(1000);
  };
  await app.press('استفاده از دوربین راهنما');
  await app.press('شروع شمارش ۵ ثانیه‌ای');
  await seconds(2);
  // Five seconds minus the two that have passed.
  screen.getByText('۳');
  await app.pressBack();
  // More than the three seconds that were left, so a countdown that was still running would have
  // taken the photo.
  await seconds(4);
  expect(screen.queryByText('تنظیم کادر عکس')).toBeNull();
  // Works without opening the camera again, so Back stopped the countdown but left the camera
  // open.
  await app.press('شروع شمارش ۵ ثانیه‌ای');
  await seconds(5);
  screen.getByText('تنظیم کادر عکس');
  // The first Back discards the photo, and only the next one leaves the wizard.
  await app.pressBack();
  expect(app.onExit).not.toHaveBeenCalled();
  await app.pressBack();
  expect(app.onExit).toHaveBeenCalledTimes(1);
});

test('the camera shows a live hint without blocking the self-timer, and drops it on an invalid result', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  await app.press('استفاده از دوربین راهنما');
  const frame = { width: 320, height: 480, timestamp: 0 };
  // `landmarks` is `unknown` so that the test can also send something that isn't a list.
  const see = (landmarks: unknown) =>
    act(() =>
      screen.getByTestId('camera').props.onFrame({ landmarks, mask: { width: 1, height: 1, values: [0] }, frame }),
    );
  // An empty list is a valid result without people. It is graded as `body_not_detected`, which
  // becomes the hint `person_missing`.
  see([]);
  screen.getByText('راهنمای زنده فعال است.');
  screen.getByText('بدن پیدا نشد');
  // The camera preview shows the same hint, hidden from screen readers.
  expect(screen.getAllByText('بدن پیدا نشد', { includeHiddenElements: true })).toHaveLength(2);
  // Hints are advice only, so a photo can be taken even when no body is found.
  expect(screen.getByRole('button', { name: 'شروع شمارش ۵ ثانیه‌ای' })).toBeEnabled();
  // Normalising this text throws. The guidance catches that and goes back to its loading state, so
  // no outdated hint stays on the screen.
  see('nothing that a model says');
  expect(screen.queryByText('بدن پیدا نشد')).toBeNull();
  screen.getByText('راهنمای زنده در حال آماده‌سازی است.');
});

test('a photo can be picked from the library if camera access is denied', async () => {
  // The permission can still be asked for, but asking ends in a refusal.
  camera.permission = { isGranted: false, canAsk: true, ask: jest.fn(async () => false) };
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  await app.press('استفاده از دوربین راهنما');
  await app.press('فعال‌کردن دوربین');
  screen.getByText('دسترسی به دوربین داده نشد. از انتخاب عکس استفاده کن.');
  // Set up by hand because `choosePhoto` returns a usable picture, while this one has a type that
  // the wizard refuses.
  jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture({ mimeType: 'image/heic', fileName: 'a.heic' }));
  const stage = within(screen.getByLabelText('مرحله ثبت عکس'));
  fireEvent.press(stage.getByRole('button', { name: 'بارگذاری عکس روبه‌رو' }));
  await app.wait();
  screen.getByText('این عکس قابل استفاده نیست. عکس دیگری انتخاب کن.');
  // The refusal must not block the step: a usable photo picked next is accepted.
  await pickPhoto(app);
  screen.getByText('عکس نیم‌رخ');
});

test("an invalid height can't be saved, and only changed measurements are sent", async () => {
  const app = await open({ startsFresh: true });
  const height = screen.getByLabelText('قد (سانتی‌متر)');
  // Persian digits for 175.5. The number lies between 120 and 230, so it is the fraction that
  // makes it invalid.
  fireEvent.changeText(height, '۱۷۵٫۵');
  screen.getByText('قد باید بین ۱۲۰ تا ۲۳۰ سانتی‌متر باشد.');
  fireEvent.press(screen.getByRole('switch'));
  // Disabled although the switch has been pressed, so the invalid height alone prevents saving.
  expect(screen.getByRole('button', { name: 'ذخیره و ادامه' })).toBeDisabled();
  fireEvent.changeText(height, '۱۷۹');
  await confirmMeasurements(app);
  // The Persian digits arrive as the number 179, and the untouched weight isn't sent.
  expect(app.requests.find(({ method }) => method === 'PATCH')?.body).toEqual({ height_cm: 179 });
});

// `tries` is the exact number of presses needed. A lost start response is recovered without
// another press, whereas a lost submit response and a reply of the wrong shape each need a second
// one.
test.each([
  { write: 'a lost submit response', path: 'submit', reply: 'lost', tries: 2 },
  { write: 'a lost start response', path: 'analysis', reply: 'lost', tries: 1 },
  { write: 'an invalid start reply', path: 'analysis', reply: { status: 200, body: { login: 'Wi-Fi' } }, tries: 2 },
] as const)('the analysis is queued on attempt $tries after $write', async ({ path, reply, tries }) => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  for (let view = 0; view < 3; view++) await pickPhoto(app);
  fireEvent.press(screen.getAllByRole('switch')[0]!);
  const { id } = (await app.call(SESSIONS, { as: 'training' })).body.items[0];
  app.service.fail({ path: `${SESSIONS}/${id}/${path}`, method: 'POST', answer: reply, times: 1 });
  for (let press = 0; press < tries; press++) {
    // Checked before every press, so the test also fails if the analysis is queued too early.
    expect(screen.queryByText('تحلیل عکس در صف قرار گرفت')).toBeNull();
    await app.press(SUBMIT);
  }
  screen.getByText('تحلیل عکس در صف قرار گرفت');
});

test('a failed analysis shows its reason on a scrollable page, and can be retried', async () => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  for (let view = 0; view < 3; view++) await pickPhoto(app);
  fireEvent.press(screen.getAllByRole('switch')[0]!);
  const { id } = (await app.call(SESSIONS, { as: 'training' })).body.items[0];
  // The message comes from the service and has to reach the screen unchanged.
  const failed = { status: 200, body: { session_id: id, status: 'failed', safe_error_message: 'عکس‌ها تار بودند.' } };
  // Lasts until it is cleared, so the analysis stays failed however often its state is read.
  app.service.fail({ path: `${SESSIONS}/${id}/analysis`, method: 'GET', answer: failed });
  await app.press(SUBMIT);
  screen.getByText('عکس‌ها تار بودند.');
  expect(screen.UNSAFE_queryAllByType(ScrollView)).not.toEqual([]);
  app.service.clearFaults();
  await app.press('تلاش دوباره برای تحلیل');
  screen.getByText('تحلیل عکس در صف قرار گرفت');
  // A failed analysis is restarted through its own retry request, and a single press sends it
  // once.
  expect(app.requests.filter(({ path }) => path.endsWith('/retry'))).toHaveLength(1);
});

// The first press submits the photos along with the training consent, but the analysis doesn't
// start. Withdrawing the consent now comes too late, as it is already recorded. If the wizard can
// read that from the session, it says so and waits for another press; if it can't, it goes on.
test.each<{ effect: string; faults: Fault[]; isStopped: boolean }>([
  { effect: 'stops the analysis until the next press', faults: [], isStopped: true },
  {
    effect: "doesn't stop the analysis if the session can't be read",
    faults: [{ path: SESSIONS, method: 'GET', answer: 'dropped' }],
    isStopped: false,
  },
])('a consent withdrawn after the photos were submitted $effect', async ({ faults, isStopped }) => {
  const app = await open({ startsFresh: true });
  await confirmMeasurements(app);
  for (let view = 0; view < 3; view++) await pickPhoto(app);
  const { id } = (await app.call(SESSIONS, { as: 'training' })).body.items[0];
  // Looked up anew each time, so the check below sees the switch as it is after the wizard has
  // turned it back on.
  const training = () => screen.getAllByRole('switch')[1]!;
  fireEvent.press(screen.getAllByRole('switch')[0]!);
  fireEvent.press(training());
  // Fails only the start of the analysis, which comes after the photos have been submitted.
  app.service.fail({ path: `${SESSIONS}/${id}/analysis`, method: 'POST', answer: { status: 500 }, times: 1 });
  await app.press(SUBMIT);

  fireEvent.press(training());
  // Added only now, because the session's id and the first press need a service that can be read.
  faults.forEach(app.service.fail);
  await app.press(SUBMIT);
  if (isStopped) {
    screen.getByText(/^رضایتت به آموزش مدل با ارسال قبلی ثبت شده است/);
    // The switch shows the recorded consent again rather than the attempted withdrawal.
    expect(training()).toBeChecked();
    await app.press(SUBMIT);
  }
  screen.getByText('تحلیل عکس در صف قرار گرفت');
});
