import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Slot, usePathname } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { type ProductMode } from '@/core/profile/profileRecords';
import { Screen } from '@/design/components/Screen';
import { Sheet } from '@/design/components/Sheet';
import { MobileRouteStateProvider } from '../routing/RouteStateProvider';
import { MemberTabsLayout } from './MemberTabsLayout';

const user = { id: 'member', email: null, phone_number: null, is_admin: false, profile_photo_url: null };

/**
 * Read at each render of `ProgressPage`, so a test can break the page and mend it without mounting
 * the app again.
 */
let isProgressBroken = false;

function ProgressPage() {
  const pathname = usePathname();
  if (isProgressBroken) throw new Error('broken');
  return <Text>{pathname}</Text>;
}

const PageWithSheet = () => (
  <Screen>
    <Text>page</Text>
    <Sheet onClose={() => {}} title="sheet" visible />
  </Screen>
);

/** As on a phone with three-button navigation. */
const insets = { top: 24, right: 0, bottom: 48, left: 0 };

function open(initialUrl: string, productMode: ProductMode = 'both') {
  const snapshot = {
    session: { status: 'signed_in', user },
    profile: { status: 'resolved', completionState: 'both_ready', productMode },
    specialistAccess: { coach: 'denied', physician: 'denied' },
  } as const;
  // Shows its own path, so a test can find out by text which page is open.
  const Page = () => <Text>{usePathname()}</Text>;
  return renderRouter(
    {
      // The nearest provider wins, so the tabs and pages below get these fixed insets.
      _layout: () => (
        <MobileRouteStateProvider snapshot={snapshot}>
          <SafeAreaInsetsContext value={insets}>
            <Slot />
          </SafeAreaInsetsContext>
        </MobileRouteStateProvider>
      ),
      'member/_layout': MemberTabsLayout,
      'member/index': Page,
      'member/workouts': Page,
      'member/nutrition': Page,
      'member/progress': ProgressPage,
      'member/body-analysis': Page,
      'member/more': PageWithSheet,
      notifications: PageWithSheet,
    },
    { initialUrl },
  );
}

/**
 * Reads all the buttons on the screen, so it suits only pages without buttons of their own. It
 * gives an empty list, not an error, when the bar is hidden.
 */
const tabs = () => screen.queryAllByRole('button').map((tab) => tab.props.accessibilityLabel as string);
/**
 * `getByRole` throws unless exactly one button matches, so this also checks that no two tabs are
 * selected at once.
 */
const selectedTab = () => screen.getByRole('button', { selected: true }).props.accessibilityLabel as string;

test.each([
  { productMode: 'training' as const, offered: ['امروز', 'تمرین', 'پیشرفت', 'بیشتر'] },
  { productMode: 'nutrition' as const, offered: ['امروز', 'تغذیه', 'پیشرفت', 'بیشتر'] },
  { productMode: 'both' as const, offered: ['امروز', 'تمرین', 'تغذیه', 'پیشرفت', 'بیشتر'] },
])('the tabs match the product mode "$productMode"', ({ productMode, offered }) => {
  open('/member', productMode);
  expect(tabs()).toEqual(offered);
});

test('a pressed tab opens, and the body analysis page keeps the progress tab selected', () => {
  const app = open('/member');
  expect(selectedTab()).toBe('امروز');
  fireEvent.press(screen.getByRole('button', { name: 'تمرین' }));
  expect([app.getPathname(), selectedTab()]).toEqual(['/member/workouts', 'تمرین']);

  act(() => router.push('/member/body-analysis'));
  expect(selectedTab()).toBe('پیشرفت');
  // The progress tab already counts as selected here, so the press must not leave the body
  // analysis page.
  fireEvent.press(screen.getByRole('button', { name: 'پیشرفت' }));
  expect(app.getPathname()).toBe('/member/body-analysis');
});

test('a tab that crashes leaves the others usable, and can be retried', () => {
  // React logs errors that a boundary catches, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const app = open('/member');
  isProgressBroken = true;
  fireEvent.press(screen.getByRole('button', { name: 'پیشرفت' }));
  expect(screen.getByText('این صفحه باز نشد')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'تمرین' }));
  expect(screen.getByText('/member/workouts')).toBeOnTheScreen();

  fireEvent.press(screen.getByRole('button', { name: 'پیشرفت' }));
  // Mended only after the return to the tab, so it must be the retry button that brings the page
  // back.
  isProgressBroken = false;
  fireEvent.press(screen.getByRole('button', { name: 'دوباره تلاش کن' }));
  expect(app.getPathname()).toBe('/member/progress');
  expect(screen.getByText('/member/progress')).toBeOnTheScreen();
});

test('the tab bar is hidden while the keyboard is open', () => {
  // Set up before `open`, so that it records the listeners that the bar adds at mount. The spy
  // still calls the real method.
  const addListener = jest.spyOn(Keyboard, 'addListener');
  open('/member');
  // Calls the recorded listeners of one event by hand, as a test has no real keyboard. `act`
  // applies the state changes before the next check.
  const tell = (event: string) =>
    act(() =>
      addListener.mock.calls.filter(([name]) => name === event).forEach(([, listener]) => listener({} as never)),
    );
  tell('keyboardDidShow');
  expect(tabs()).toEqual([]);
  tell('keyboardDidHide');
  expect(tabs()).toHaveLength(5);
});

test('the bottom inset is applied only once: by the tab bar, a page without tabs, or a sheet', () => {
  // Walks up from the text to the nearest view with a numeric `paddingBottom`. Only host elements
  // count, those with a string as their type, because a component may carry the same style as a
  // prop without being a view itself. The search includes text that is hidden from accessibility.
  const roomAround = (text: string) => {
    for (let view = screen.getByText(text, { includeHiddenElements: true }).parent; view; view = view.parent) {
      const room = typeof view.type === 'string' && StyleSheet.flatten(view.props.style)?.paddingBottom;
      if (typeof room === 'number') return room;
    }
  };
  open('/member/more');
  // The bar below the page already takes the 48, so the page itself must add 0. The sheet needs
  // its own 48.
  expect(['page', 'بیشتر', 'sheet'].map(roomAround)).toEqual([0, 48, 48]);
  act(() => router.replace('/notifications'));
  // No tab bar here, so the page has to keep the 48 free itself.
  expect(['page', 'sheet'].map(roomAround)).toEqual([48, 48]);
});
