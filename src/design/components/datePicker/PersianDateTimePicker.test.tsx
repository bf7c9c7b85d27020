/*
 * Checks how the picker converts between UTC values and the Tehran time shown in its choices, and
 * which times it refuses on confirming. A refused time leaves the sheet open, so a test can choose
 * again.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { PersianDateTimePicker } from './PersianDateTimePicker';

const choose = (field: string, value: number) =>
  fireEvent.press(screen.getByTestId(`persian-datetime-picker-option-${field}-${value}`));
const confirm = () => fireEvent.press(screen.getByRole('button', { name: 'انتخاب' }));
const open = () => fireEvent.press(screen.getByTestId('persian-datetime-picker-trigger'));

beforeEach(() => void jest.useFakeTimers());

test('a time is shown and chosen in Tehran time, and reported in UTC', () => {
  const onChange = jest.fn();
  render(<PersianDateTimePicker value="2024-03-19T20:30:00Z" onChange={onChange} />);
  expect(screen.getByText('۱ فروردین ۱۴۰۳ · ۰۰:۰۰')).toBeOnTheScreen();
  open();
  choose('hour', 12);
  choose('minute', 5);
  confirm();
  // Tehran is 3:30 ahead of UTC here, so 12:05 becomes 08:35.
  expect(onChange.mock.calls).toEqual([['2024-03-20T08:35:00.000Z']]);
});

test('a time before the minimum is rejected, and the minimum itself is accepted', () => {
  const onChange = jest.fn();
  // The minimum is 10:00 in Tehran, and the sheet opens there. Choosing hour 9 gives 05:30 UTC, an
  // hour too early.
  render(<PersianDateTimePicker min="2024-03-20T06:30:00Z" onChange={onChange} />);
  open();
  choose('hour', 9);
  confirm();
  expect(screen.getAllByText('زمان انتخاب‌شده معتبر نیست.')).not.toHaveLength(0);
  choose('hour', 10);
  confirm();
  expect(onChange.mock.calls).toEqual([['2024-03-20T06:30:00.000Z']]);
});

test('an hour skipped by daylight saving time is rejected', () => {
  const onChange = jest.fn();
  // At this instant Tehran's clocks went from 00:00 to 01:00 on 22 March 2021, so hour 0 of that
  // day doesn't exist.
  render(<PersianDateTimePicker value="2021-03-21T20:30:00Z" onChange={onChange} />);
  open();
  choose('hour', 0);
  confirm();
  expect(onChange).not.toHaveBeenCalled();
});
