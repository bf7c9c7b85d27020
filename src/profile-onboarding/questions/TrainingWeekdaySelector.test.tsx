/*
 * Tests the weekday selector through its labels, roles and Persian count line. The selector
 * doesn't keep the chosen weekdays itself, so `openSelector` wraps it in a component that does and
 * that records each call of `onChange`. A test can then compare the whole sequence of changes, or
 * change the number of days while the selector stays mounted.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TrainingWeekdaySelector } from './TrainingWeekdaySelector';

function openSelector(trainingDays: number, selectedWeekdays: number[] = []) {
  const changes: number[][] = [];
  // Created once for each call of `openSelector`, so `rerender` updates the mounted component and
  // its weekdays survive `setDays`.
  function Owner({ days }: { days: number }) {
    const [weekdays, setWeekdays] = useState(selectedWeekdays);
    const change = (chosen: number[]) => {
      changes.push(chosen);
      setWeekdays(chosen);
    };
    return <TrainingWeekdaySelector onChange={change} selectedWeekdays={weekdays} trainingDays={days} />;
  }
  const { rerender } = render(<Owner days={trainingDays} />);
  return { changes, setDays: (days: number) => rerender(<Owner days={days} />) };
}

const preset = (name: string) => screen.getByRole('radio', { name });
const day = (name: string) => screen.getByRole('checkbox', { name });
const press = (name: string) => fireEvent.press(screen.getByLabelText(name));
const OWN = 'روزهای تمرین را خودم انتخاب می‌کنم';

test('the recommended days appear selected, but onChange is called only when they are pressed', () => {
  const { changes } = openSelector(3);
  expect(changes).toEqual([]);
  screen.getByText('۳ از ۳ روز انتخاب شده');
  press('شنبه · دوشنبه · چهارشنبه');
  expect(changes).toEqual([[0, 2, 4]]);
});

test('suggested days in another order are still recognized as a suggestion', () => {
  openSelector(3, [4, 0, 2]);
  // No checkboxes means that the list of own days is closed, so [4, 0, 2] was matched with a
  // suggestion.
  expect(screen.queryByRole('checkbox')).toBeNull();
  expect(preset('شنبه · دوشنبه · چهارشنبه')).toBeOnTheScreen();
});

test('own days are limited to the number of training days, and reset when it changes', () => {
  const { changes, setDays } = openSelector(3, [0, 1, 2]);
  // [0, 1, 2] is no suggestion for three days, so the list of own days is open from the start. It
  // is also full, which disables Tuesday (3).
  expect(day('سه‌شنبه')).toBeDisabled();
  press('شنبه');
  screen.getByText('۲ از ۳ روز انتخاب شده');
  press('جمعه');
  press('یکشنبه');
  press('شنبه');
  // Taking out 0 leaves [1, 2], adding 6 gives [1, 2, 6], and taking out 1 leaves [2, 6]. Adding 0
  // gives [0, 2, 6], sorted although 0 was pressed last.
  expect(changes).toEqual([
    [1, 2],
    [1, 2, 6],
    [2, 6],
    [0, 2, 6],
  ]);
  setDays(4);
  expect(screen.queryByRole('checkbox')).toBeNull();
  press(OWN);
  // Opening the list doesn't call `onChange`, so the weekdays are still [0, 2, 6] and Saturday (0)
  // is checked.
  expect(day('شنبه')).toBeChecked();
  for (const days of [6, 1, NaN]) {
    setDays(days);
    expect(screen.toJSON()).toBeNull();
  }
});

test('suggestions for five training days name the rest days', () => {
  openSelector(5);
  screen.getByText('استراحت: سه‌شنبه · جمعه');
  screen.getByText('استراحت: دوشنبه · جمعه');
});
