/*
 * Opens the notifications page against a sample service that can drop, delay or lose answers, and
 * checks what the user then sees. Each test opens its own page, then presses, types or waits. The
 * order of the faults and waits matters, because it decides which reply arrives first. The checks
 * read the Persian text on screen, the field values and the requests that the app has sent.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { NotificationsScreen } from './NotificationsScreen';

const INBOX = '/api/v1/notifications/inbox';
const PREFERENCES = '/api/v1/notifications/preferences';
/**
 * Has to match `POLL_INTERVAL` in `notificationQueries.ts`. With a shorter wait, the tests would
 * look at the page before the next poll has run.
 */
const POLL = 15_000;

/**
 * Faults passed here already apply to the page's first load. Faults for a later step are added
 * with `app.service.fail`.
 */
const open = (faults?: Fault[]) => openScreen(<NotificationsScreen />, { as: 'training', faults });

type App = Awaited<ReturnType<typeof open>>;

const field = (label: string) => screen.getByLabelText(label);
const savedPreferences = ({ requests }: App) =>
  requests.filter(({ method, path }) => method === 'PUT' && path === PREFERENCES).map(({ body }) => body);

test('the unread count drops only once reading is saved, and an older poll does not raise it again', async () => {
  const app = await open();
  screen.getByText('اعلان‌ها و یادآوری‌ها (5)');
  // The write is repeatable, so a single dropped answer could be made good by a second attempt.
  // Two drops make the whole write fail, and the count must stay at 5.
  app.service.fail({ path: INBOX, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press(/^خواندم/);
  screen.getByText('ثبت خواندن اعلان ناموفق بود.');
  screen.getByText('اعلان‌ها و یادآوری‌ها (5)');

  // The poll starts after 15 s, but its reply takes 5 s more. The item is marked as read in
  // between, so the count is already 4 when the older reply arrives, and that reply must not bring
  // back the 5.
  app.service.fail({ path: INBOX, method: 'GET', replyDelay: 5000, times: 1 });
  await app.wait(POLL);
  await app.press(/^خواندم/);
  screen.getByText('اعلان‌ها و یادآوری‌ها (4)');
  await app.wait(5000);
  screen.getByText('اعلان‌ها و یادآوری‌ها (4)');
  expect(screen.queryByText('ثبت خواندن اعلان ناموفق بود.')).toBeNull();
});

test('an item opens its screen without waiting for the service', async () => {
  const app = await open();
  // The answer to the write takes 15 s, so the new path can only come from a navigation that
  // doesn't wait for it.
  app.service.fail({ path: INBOX, method: 'PUT', delay: POLL });
  await app.press(/^مشاهده/);
  expect(app.path()).toBe('/member/workouts');
  expect(app.requests.at(-1)).toMatchObject({ method: 'PUT', path: expect.stringMatching(/\/read$/) });
});

test('a failed load shows an error and can be retried', async () => {
  // The path covers both the inbox and the preferences, so two drops fail the first load of each.
  // `getByText` accepts just one match, which also proves that the error isn't shown twice.
  const app = await open([{ path: '/api/v1/notifications', answer: 'dropped', times: 2 }]);
  screen.getByText('دریافت اعلان‌ها ناموفق بود.');
  await app.press('تلاش دوباره');
  screen.getByText('اعلان‌ها و یادآوری‌ها (5)');
  screen.getByText('تنظیمات یادآوری');
  expect(screen.queryByText('دریافت اعلان‌ها ناموفق بود.')).toBeNull();
});

test('the inbox says that it is offline, with or without loaded notifications', async () => {
  // Nothing is loaded at first, so the page can only ask for a connection. Once the poll has
  // brought the 5 unread items, going offline keeps them and shows the other message.
  const app = await open([{ path: '/api/v1/notifications', answer: 'dropped', times: 2 }]);
  await app.goOffline();
  screen.getByText('برای دیدن اعلان‌ها به اینترنت وصل شو.');
  await app.goOnline();
  await app.wait(POLL);
  screen.getByText('اعلان‌ها و یادآوری‌ها (5)');
  await app.goOffline();
  screen.getByText('اتصال اینترنت برقرار نیست؛ اعلان‌های تازه را نمی‌بینی.');
});

test('a hanging request does not block the next poll', async () => {
  // The first request takes 600 s, or 40 poll intervals. Only a second request can bring the list
  // after 15 s.
  const app = await open([{ path: INBOX, delay: 600_000, times: 1 }]);
  screen.getByText('در حال دریافت…');
  await app.wait(POLL);
  screen.getByText('اعلان‌ها و یادآوری‌ها (5)');
});

test('a reminder time can be typed in Persian digits or left empty, and survives a failed save', async () => {
  const app = await open();
  expect([field('ساعت تمرین').props.value, field('ساعت تغذیه').props.value]).toEqual(['18:00', '09:00']);
  fireEvent.changeText(field('ساعت تمرین'), '');
  fireEvent.changeText(field('ساعت تغذیه'), '۷:۳۰');
  app.service.fail({ path: PREFERENCES, answer: { status: 503, body: {} }, times: 2 });
  await app.press('ذخیره تنظیمات');
  screen.getByText(/^ذخیره تنظیمات ناموفق بود/);
  // A failed save leaves the text as it was typed, with its Persian digits.
  expect([field('ساعت تمرین').props.value, field('ساعت تغذیه').props.value]).toEqual(['', '۷:۳۰']);

  await app.press('ذخیره تنظیمات');
  screen.getByText('تنظیمات ذخیره شد.');
  expect(savedPreferences(app).at(-1)).toMatchObject({ training_time: null, nutrition_time: '07:30' });
  // The empty time is saved as null, yet the field stays empty. Without the kept edit, a null
  // would be shown as 09:00.
  expect([field('ساعت تمرین').props.value, field('ساعت تغذیه').props.value]).toEqual(['', '07:30']);
});

test('settings with a lost response are shown as saved or unknown, not as failed', async () => {
  const app = await open();
  // Only the first answer is lost, so the repeated write can confirm the save. Further down, the
  // answer to each PUT is lost, and the page can't know the result.
  app.service.fail({ path: PREFERENCES, answer: 'lost', times: 1 });
  await app.press('ذخیره تنظیمات');
  screen.getByText('تنظیمات ذخیره شد.');
  app.service.fail({ path: PREFERENCES, method: 'PUT', answer: 'lost' });
  await app.press('ذخیره تنظیمات');
  screen.getByText(/معلوم نیست/);
});

test('a setting changed during a save keeps its new value, and is not shown as saved', async () => {
  const app = await open();
  app.service.fail({ path: PREFERENCES, delay: 5000 });
  fireEvent(field('یادآوری روزانه تغذیه'), 'valueChange', true);
  await app.press('ذخیره تنظیمات');
  expect(screen.getByRole('button', { name: 'ذخیره تنظیمات' })).toBeBusy();
  fireEvent.changeText(field('ساعت تمرین'), '07:15');
  // The first save is still running, so this press must not send a second request.
  await app.press('ذخیره تنظیمات');
  await app.wait(5000);
  expect(savedPreferences(app)).toHaveLength(1);
  expect(field('ساعت تمرین').props.value).toBe('07:15');
  expect(screen.queryByText('تنظیمات ذخیره شد.')).toBeNull();
});

test('a saved setting is replaced by a later change on another phone, and an unsaved one is kept', async () => {
  const app = await open();
  fireEvent.changeText(field('ساعت تغذیه'), '07:30');
  app.service.fail({ path: PREFERENCES, method: 'PUT', delay: 2000, times: 1 });
  await app.press('ذخیره تنظیمات');
  fireEvent.changeText(field('ساعت تمرین'), '06:00');
  await app.wait(3000);
  // Starts from the last saved body, so that the other phone changes nothing but the nutrition
  // time.
  const body = { ...(savedPreferences(app).at(-1) as object), nutrition_time: '08:00' };
  expect(await app.call(PREFERENCES, { as: 'training', method: 'PUT', body })).toMatchObject({ status: 200 });
  await app.returnToFront();
  // The save took 2 s and ended the edit of 07:30, so the field follows the service to 08:00. The
  // training time was typed during that save, so 06:00 is still an unsaved edit and goes out with
  // the next one.
  expect(field('ساعت تغذیه').props.value).toBe('08:00');
  await app.press('ذخیره تنظیمات');
  expect(savedPreferences(app).at(-1)).toMatchObject({ nutrition_time: '08:00', training_time: '06:00' });
});
