/*
 * Checks through the accessible roles and states when a `SegmentedControl` calls `onChange`, and
 * what it shows while loading.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SegmentedControl } from './SegmentedControl';

const options = [
  { label: 'تمرین', value: 'training' },
  { label: 'تغذیه', value: 'nutrition' },
];

test('a press reports the option, unless it is already selected or the control is loading', () => {
  const onChange = jest.fn();
  const { rerender } = render(<SegmentedControl onChange={onChange} options={options} selectedValue="training" />);
  fireEvent.press(screen.getByRole('radio', { name: 'تمرین', selected: true }));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('radio', { name: 'تغذیه', selected: false }));
  expect(onChange.mock.calls).toEqual([['nutrition']]);

  rerender(<SegmentedControl loading onChange={onChange} options={options} selectedValue="training" />);
  // `getAllByRole` throws when nothing matches, so this loop can't pass without pressing anything.
  for (const option of screen.getAllByRole('radio', { busy: true, disabled: true })) fireEvent.press(option);
  // The mock is the same as before the rerender: the one call is the earlier 'nutrition', and the
  // presses while loading added none.
  expect(onChange).toHaveBeenCalledTimes(1);
  expect(screen.getAllByLabelText('در حال بارگذاری')).toHaveLength(1);
});
