/*
 * Opens the home tab through `openScreen` as members with different products and checks what it
 * shows when requests succeed, fail, hang or can't be sent. Faults passed to `openScreen` apply
 * from the start; those set later, through `service.fail` or `goOffline`, meet a screen that has
 * already loaded, so they show how it treats data it already has.
 */
import { screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { MemberHomeScreen } from './MemberHomeScreen';

const FAILED = { status: 500, body: {} };

test("a member of both products sees today's calories and can open the workout plan", async () => {
  const { path, press, wait } = await openScreen(<MemberHomeScreen />, { as: 'both' });
  await wait();
  expect(screen.getByText('تغذیه روزانه')).toBeOnTheScreen();
  expect(screen.getByRole('progressbar', { name: /^پیشرفت کالری امروز/ })).toBeOnTheScreen();
  await press('مشاهده برنامه');
  expect(path()).toBe('/member/workouts');
});

test('the greeting uses the e-mail address if the name fails to load, and the name after a refetch', async () => {
  const profile = '/api/v1/profile/shared';
  const { service, wait, returnToFront } = await openScreen(<MemberHomeScreen />, {
    as: 'training',
    faults: [{ path: profile, delay: 5000, answer: FAILED }],
  });
  // The profile request is still in its delay of 5 seconds, so the greeting uses the general word.
  // `getByText` throws if nothing matches, so it needs no `expect`.
  screen.getByText('سلام، دوست');
  // Must outlast the delay: the e-mail address appears only once the profile query has stopped
  // loading.
  await wait(30_000);
  screen.getByText('سلام، training');
  service.clearFaults();
  await returnToFront();
  screen.getByText('سلام، آرش محمدی');
});

test('a nutrition member sees no workout card, and no workout plan is requested', async () => {
  const { requests, wait } = await openScreen(<MemberHomeScreen />, { as: 'nutrition' });
  await wait();
  expect(screen.queryByTestId('workout-today')).toBeNull();
  expect(requests.filter(({ path }) => path.includes('/workout-plans'))).toEqual([]);
});

test('failed requests show an error instead of a missing plan or calorie target', async () => {
  const { wait } = await openScreen(<MemberHomeScreen />, {
    as: 'both',
    faults: ['/api/v1/nutrition', '/api/v1/workout-plans', '/api/v1/program-timeline'].map((path) => ({
      path,
      answer: FAILED,
    })),
  });
  await wait(60_000);
  expect(screen.getByText('تغذیه روزانه')).toBeOnTheScreen();
  expect(screen.queryByText('هدف غذایی هنوز آماده نیست')).toBeNull();
  expect(screen.queryByText('بدون برنامه')).toBeNull();
  expect(screen.getByText('خطا')).toBeOnTheScreen();
  expect(screen.getByText('برای تلاش دوباره، بخش تمرین را باز کن.')).toBeOnTheScreen();
});

test.each([
  { timeline: 'fails', fault: { answer: FAILED } },
  { timeline: 'hangs', fault: { delay: 170_000 } },
  { timeline: 'is out of reach', fault: null },
])("yesterday's program day is no longer labelled as today's if the timeline $timeline", async ({ fault }) => {
  const app = await openScreen(<MemberHomeScreen />, { as: 'both' });
  await app.wait();
  const dayOfProgram = () => screen.queryByText(/^امروز · روز .+ برنامه$/);
  // Without this check, the last expectation would also pass if the label had never appeared.
  expect(dayOfProgram()).not.toBeNull();
  // A null fault stands for the row in which the phone itself goes offline.
  if (fault) app.service.fail({ path: '/api/v1/program-timeline', ...fault });
  else await app.goOffline();
  await app.passMidnight();
  expect(dayOfProgram()).toBeNull();
});
