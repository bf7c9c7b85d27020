/*
 * Renders the More screen through a shared test harness that signs in as a given kind of member,
 * then reads the accessibility labels of its buttons or drives the sign-out button. The first two
 * tests check which links appear for whom. The last two check what sign-out sends and where the
 * router ends up, including when the reply arrives late.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { openScreen } from '@/testing/openScreen';
import { MoreScreen } from './MoreScreen';

/**
 * Labels come back in render order, which lets a test cut out one section by its neighbours.
 */
const rows = () => screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel as string);

test.each([
  ['training', ['کتابخانه حرکات', 'تحلیل بدن']],
  ['nutrition', ['تحلیل بدن', 'کاتالوگ مواد غذایی', 'کاتالوگ وعده‌های غذایی', 'ثبت تغذیه']],
] as const)('a %s member sees only the links of that product', async (as, products) => {
  const { wait } = await openScreen(<MoreScreen />, { as });
  await wait();
  const shown = rows();
  // Takes the labels strictly between the last support row and the first account row, so a
  // missing, extra or reordered product link fails the test.
  expect(shown.slice(shown.indexOf('ارسال درخواست') + 1, shown.indexOf('اطلاعات پروفایل'))).toEqual(products);
  expect(shown).not.toContain('فضای مربی');
});

test("a coach sees the coach's desk, and pressing sign-out twice sends one request", async () => {
  const { path, requests, wait } = await openScreen(<MoreScreen />, { as: 'coach' });
  await wait();
  expect(rows()).toContain('فضای مربی');
  expect(rows()).not.toContain('فضای پزشک');
  const signOut = screen.getByRole('button', { name: 'خروج از حساب' });
  fireEvent.press(signOut);
  // Pressed again with no wait in between, so the first sign-out hasn't been followed by any
  // waiting yet.
  fireEvent.press(signOut);
  await wait();
  expect(path()).toBe('/auth/sign-in');
  expect(requests.filter(({ path: sent }) => sent.endsWith('/logout'))).toHaveLength(1);
});

test("a late sign-out response doesn't navigate away from the registration page", async () => {
  const { path, press, service, wait } = await openScreen(<MoreScreen />, { as: 'training' });
  service.fail({ path: '/api/v1/auth/mobile/logout', replyDelay: 5000 });
  await press('خروج از حساب');
  // Leaves the screen while the reply is still 5000 ms away. The wait below then lets that reply
  // arrive on the other page.
  act(() => router.replace('/auth/register'));
  await wait(5000);
  expect(path()).toBe('/auth/register');
});
