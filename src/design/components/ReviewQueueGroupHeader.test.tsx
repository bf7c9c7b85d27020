/*
 * Checks that a week group starts closed, with its dates visible, and shows its children after a
 * press.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ReviewQueueGroupHeader } from './ReviewQueueGroupHeader';

test('a group shows its date range, and its cases once it is opened', () => {
  // The offset of 2 produces the button's name, and the two Gregorian dates appear as 10 and 16
  // Esfand 1404.
  const week = { kind: 'week', key: 'week-2', weekOffset: 2, startDate: '2026-03-01', endDate: '2026-03-07' } as const;
  render(
    <ReviewQueueGroupHeader group={{ ...week, items: [] }}>
      <Text>پرونده نگار</Text>
    </ReviewQueueGroupHeader>,
  );
  expect(screen.getByText('۱۰ اسفند ۱۴۰۴ تا ۱۶ اسفند ۱۴۰۴')).toBeOnTheScreen();
  expect(screen.queryByText('پرونده نگار')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: '۲ هفته قبل' }));
  expect(screen.getByText('پرونده نگار')).toBeOnTheScreen();
});
