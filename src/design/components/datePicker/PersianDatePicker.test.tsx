/*
 * Works the date picker as a user does: opens the sheet, presses choices by their Jalali numbers,
 * then a button by its label. The mocked `onChange` feeds nothing back, so `value` stays as
 * rendered until a test renders again.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { PersianDatePicker } from './PersianDatePicker';

const choose = (field: string, value: number) =>
  fireEvent.press(screen.getByTestId(`persian-date-picker-option-${field}-${value}`));
const press = (label: string) => fireEvent.press(screen.getByRole('button', { name: label }));
const open = () => fireEvent.press(screen.getByTestId('persian-date-picker-trigger'));

// Jest accepts only a promise or nothing from a hook, and `useFakeTimers` returns an object, hence
// `void`.
beforeEach(() => void jest.useFakeTimers());

test('a date is reported only once it is confirmed, and a cancelled one is discarded', () => {
  const onChange = jest.fn();
  render(<PersianDatePicker value="2025-03-20" onChange={onChange} label="شروع برنامه" />);
  open();
  expect(screen.getByRole('radio', { name: 'اسفند', selected: true })).toBeOnTheScreen();
  choose('year', 1404);
  press('انصراف');
  expect(onChange).not.toHaveBeenCalled();

  // Opening again starts from `value`, so the year chosen before cancelling is gone.
  open();
  expect(screen.getByRole('radio', { name: '۱۴۰۳', selected: true })).toBeOnTheScreen();
  choose('year', 1404);
  press('انتخاب');
  // The value is 30 Esfand 1403, a leap year. Esfand 1404 has 29 days, so the day drops to 29,
  // which is 2026-03-20.
  expect(onChange.mock.calls).toEqual([['2026-03-20']]);
  expect(screen.queryByRole('radio')).toBeNull();
});

test('the screen reader returns to the field when the sheet closes', () => {
  const focus = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockClear();
  render(<PersianDatePicker onChange={jest.fn()} />);
  open();
  act(() => jest.runAllTimers());
  expect(focus).not.toHaveBeenCalled();
  press('انصراف');
  act(() => jest.runAllTimers());
  expect(focus.mock.calls).toEqual([[expect.anything(), 'focus']]);
});

test('options beyond the limits are disabled, and a date beyond them is rejected with an error', () => {
  const onChange = jest.fn();
  // Without a value the sheet opens at `min`, 11 Dey 1378. Day 10 and month 9 would both lead to
  // dates before it.
  const limits = { min: '2000-01-01', max: '2024-03-20', maxError: 'باید دست‌کم ۱۸ سال داشته باشی.' };
  const { rerender } = render(<PersianDatePicker {...limits} onChange={onChange} />);
  open();
  expect(screen.getByTestId('persian-date-picker-option-day-10')).toBeDisabled();
  expect(screen.getByTestId('persian-date-picker-option-month-9')).toBeDisabled();
  expect(screen.getByTestId('persian-date-picker-option-day-12')).toBeEnabled();
  press('انصراف');

  // One day after `max`: the sheet keeps such a value as it is, and confirming it gives the error.
  rerender(<PersianDatePicker {...limits} value="2024-03-21" onChange={onChange} />);
  open();
  press('انتخاب');
  expect(screen.getAllByText(limits.maxError)).not.toHaveLength(0);
  expect(onChange).not.toHaveBeenCalled();
});

test('a chosen date can be cleared where the form allows it', () => {
  const onChange = jest.fn();
  render(<PersianDatePicker value="2024-03-20" onChange={onChange} allowClear />);
  open();
  press('پاک کردن');
  // Clearing reports at once, without a press on the confirm button.
  expect(onChange.mock.calls).toEqual([['']]);
});
