/*
 * Opens a sheet and a dialog in turn as the screen's content, pushes another route over it and
 * goes back. The window has to be gone right after the push, with no wait for the delay that
 * `ShownScreen` applies to unsubscribing.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Dialog } from '@/design/components/Dialog';
import { Sheet } from '@/design/components/Sheet';
import { openScreen } from '@/testing/openScreen';

test.each([
  { what: 'sheet', window: <Sheet onClose={() => {}} title="حذف وعده" visible /> },
  { what: 'dialog', window: <Dialog message="حذف شود؟" onClose={() => {}} title="حذف وعده" visible /> },
])('an open $what is unmounted while another page covers it, and shows again afterwards', async ({ window }) => {
  const app = await openScreen(window, { as: 'training' });
  // `getByRole` throws if nothing matches, so this bare call asserts that the window is open at
  // first.
  screen.getByRole('header', { name: 'حذف وعده' });
  act(() => router.push('/inbox'));
  // The window must be unmounted, not only hidden: a native `Modal` would cover the new page.
  expect(screen.queryByText('حذف وعده', { includeHiddenElements: true })).toBeNull();
  await app.pressBack();
  screen.getByRole('header', { name: 'حذف وعده' });
});
