/*
 * Renders one section with an active, a disabled and a plain row, and checks their roles and what
 * a press on them calls.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { GroupedList } from './GroupedList';

test('only a row with an action is a button, and a disabled one ignores presses', () => {
  const open = jest.fn();
  const openLocked = jest.fn();
  render(
    <GroupedList
      sections={[
        {
          title: 'حساب',
          items: [
            { label: 'پروفایل', onPress: open },
            { label: 'قفل‌شده', onPress: openLocked, disabled: true },
            { label: 'نسخه', subtitle: '۱' },
          ],
        },
      ]}
    />,
  );
  expect(screen.getByRole('header', { name: 'حساب' })).toBeVisible();
  // The disabled row still counts as a button, so that screen readers can announce it; the row
  // without `onPress` doesn't.
  expect(screen.getAllByRole('button')).toHaveLength(2);
  fireEvent.press(screen.getByRole('button', { name: 'پروفایل', disabled: false }));
  fireEvent.press(screen.getByRole('button', { name: 'قفل‌شده', disabled: true }));
  expect(open).toHaveBeenCalledTimes(1);
  expect(openLocked).not.toHaveBeenCalled();
});
