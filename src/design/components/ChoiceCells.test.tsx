/*
 * Checks how `ChoiceCells` reports presses in its two modes, with the same three options. Single
 * choice gives radios and reports a value; multiple choice gives checkboxes and reports the whole
 * new list. The selection is a fixed prop here, so a press changes only what the mock records.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ChoiceCells } from './ChoiceCells';

const options = [
  { value: 'dumbbell', label: 'دمبل' },
  { value: 'band', label: 'کش' },
  { value: 'bench', label: 'نیمکت' },
];

test('a single choice can be changed, but not deselected', () => {
  const onChange = jest.fn();
  render(<ChoiceCells accessibilityLabel="امکانات" options={options} selectedValue="band" onChange={onChange} />);
  // Pressing the selected radio must not call `onChange`, so the list below holds only the second
  // press.
  fireEvent.press(screen.getByRole('radio', { name: 'کش', selected: true }));
  fireEvent.press(screen.getByRole('radio', { name: 'نیمکت', selected: false }));
  expect(onChange.mock.calls).toEqual([['bench']]);
});

test('a press selects or deselects one of several choices, unless they are disabled', () => {
  const onChange = jest.fn();
  const cells = { accessibilityLabel: 'امکانات', multiple: true, options, selectedValues: ['band'], onChange } as const;
  const { rerender } = render(<ChoiceCells {...cells} />);
  fireEvent.press(screen.getByRole('checkbox', { name: 'کش', checked: true }));
  fireEvent.press(screen.getByRole('checkbox', { name: 'نیمکت', checked: false }));
  // Both presses start from `['band']`, because the prop is never updated: the first removes it
  // and leaves an empty list, the second adds `bench` behind it.
  expect(onChange.mock.calls).toEqual([[[]], [['band', 'bench']]]);

  rerender(<ChoiceCells {...cells} disabled />);
  fireEvent.press(screen.getByRole('checkbox', { name: 'دمبل', disabled: true }));
  // Still the two calls from before, so the disabled press added none.
  expect(onChange).toHaveBeenCalledTimes(2);
});
