/*
 * Drives the exercise catalogue and the exercise page through `openScreen`, pressing controls by
 * their Persian labels and checking the visible text, the recorded requests and the current path.
 * The failure tests put faults into the simulated service, either when the screen opens or once it
 * is already showing an exercise.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { ExerciseCatalogScreen } from './catalog/ExerciseCatalogScreen';
import { ExerciseDetailScreen } from './detail/ExerciseDetailScreen';

const choose = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));

/**
 * The question mark keeps the list requests only; a path such as `/api/v1/exercises/bench-press`
 * doesn't match.
 */
const listRequests = (requests: readonly { path: string }[]) =>
  requests.filter(({ path }) => path.startsWith('/api/v1/exercises?'));

test('exercises are listed after choosing a region and a muscle, and can be paged', async () => {
  const { press, requests, wait } = await openScreen(<ExerciseCatalogScreen />, { as: 'training' });
  await wait();
  expect(screen.getByText(/^برای شروع، بالاتنه/)).toBeOnTheScreen();
  choose('بالاتنه');
  expect(screen.getByText('حالا عضله هدفت را انتخاب کن.')).toBeOnTheScreen();
  // A region alone must not load a list: the first request waits for the muscle.
  expect(listRequests(requests)).toEqual([]);

  choose('سینه');
  await wait();
  expect(screen.getByText(/نتیجه$/)).toBeOnTheScreen();
  expect(screen.queryByText('در حال به‌روزرسانی فهرست…')).toBeNull();
  await press('صفحه بعد');
  await wait();
  // The pattern is anchored at its end, so it also fixes the order of the parameters.
  expect(listRequests(requests).at(-1)?.path).toMatch(/primary_muscle=chest&page=2&page_size=12$/);

  await press('حذف فیلتر: ناحیه بدن: بالاتنه');
  // Removing the region brings back the opening prompt, although a muscle was chosen as well.
  expect(screen.getByText(/^برای شروع، بالاتنه/)).toBeOnTheScreen();
});

test('a failed exercise list can be retried', async () => {
  const { press, service, wait } = await openScreen(<ExerciseCatalogScreen />, {
    as: 'training',
    faults: [{ path: '/api/v1/exercises', answer: { status: 422, body: {} }, times: 1 }],
  });
  // This choice lists exercises without a region or a muscle, and its request meets the single
  // fault set above.
  choose('همه حرکات');
  await wait();
  await press('تلاش دوباره');
  await wait();
  expect(screen.getByText(/نتیجه$/)).toBeOnTheScreen();
  service.clearFaults();
});

test('the exercise page switches the demonstrator, shows the details and leads back to the library', async () => {
  const { path, press, requests, wait } = await openScreen(<ExerciseDetailScreen slug="bench-press" />, {
    as: 'training',
  });
  await wait();
  expect(screen.getByTestId('exercise-media-card-title')).toHaveTextContent('پرس سینه با هالتر');
  choose('ویدیوی زن');
  await wait();
  // Switching the demonstrator sends a new request for the same exercise.
  expect(requests.at(-1)?.path).toBe('/api/v1/exercises/bench-press?presentation=female');

  await press(/^مشخصات حرکت/);
  expect(screen.getByText('هالتر، نیمکت')).toBeOnTheScreen();
  await press('بازگشت');
  expect(path()).toBe('/member/exercises');
});

test('an unknown exercise is reported as not found', async () => {
  const { wait } = await openScreen(<ExerciseDetailScreen slug="no-such-exercise" />, { as: 'training' });
  await wait();
  expect(screen.getByText('این حرکت پیدا نشد.')).toBeOnTheScreen();
});

test('the exercise stays visible while the other demonstrator loads and after it fails to load', async () => {
  const app = await openScreen(<ExerciseDetailScreen slug="bench-press" />, { as: 'training' });
  await app.press(/^مشخصات حرکت/);
  const path = '/api/v1/exercises/bench-press';
  // The fault is set once the details are open, so it hits the switch and not the first load. The
  // delay of 5000 ms leaves time to check the page while the request is pending.
  app.service.fail({ path, delay: 5000, answer: { status: 422, body: {} }, times: 1 });
  choose('ویدیوی زن');
  await app.wait();
  expect(screen.getByText('هالتر، نیمکت')).toBeOnTheScreen();
  await app.wait(5000);
  expect(screen.getByText('هالتر، نیمکت')).toBeOnTheScreen();
  // After the failure the selection is back on the demonstrator whose media is still loaded.
  expect(screen.getByRole('radio', { name: 'ویدیوی مرد' })).toBeSelected();
  await app.press('تلاش دوباره');
  // The fault applied once, so the retry succeeds, and it repeats the failed choice rather than
  // reloading the old one.
  expect(screen.getByRole('radio', { name: 'ویدیوی زن' })).toBeSelected();
});
