/*
 * Checks what `TextField` passes to its input and to screen readers: the writing direction for
 * each kind of entry, the choice between hint and error, and the link between the visible label
 * and the field.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet, TextInput } from 'react-native';
import { TextField, type TextFieldProps } from './TextField';

// Covers `keyboardType` and `inputMode`, since either can mark an entry as left-to-right. The last
// two rows show that an explicit `textDirection` wins over the keyboard.
test.each<{ entry: string; props: TextFieldProps; direction: string }>([
  { entry: 'plain text', props: {}, direction: 'rtl' },
  { entry: 'a password', props: { secureTextEntry: true }, direction: 'ltr' },
  { entry: 'an e-mail address', props: { keyboardType: 'email-address' }, direction: 'ltr' },
  { entry: 'a phone number', props: { inputMode: 'tel' }, direction: 'ltr' },
  { entry: 'numbers and punctuation', props: { keyboardType: 'numbers-and-punctuation' }, direction: 'rtl' },
  { entry: 'a number', props: { keyboardType: 'number-pad' }, direction: 'ltr' },
  {
    entry: 'a number with its own textDirection',
    props: { keyboardType: 'number-pad', textDirection: 'rtl' },
    direction: 'rtl',
  },
  { entry: 'text in either language', props: { textDirection: 'auto' }, direction: 'auto' },
])('the writing direction of $entry is $direction', ({ props, direction }) => {
  render(<TextField label="فیلد" {...props} />);
  // Flattening merges the style list as React Native does, so the last `writingDirection` counts.
  expect(StyleSheet.flatten(screen.getByLabelText('فیلد').props.style)).toMatchObject({ writingDirection: direction });
});

test('an error replaces the hint, both on screen and for screen readers', () => {
  const { rerender } = render(<TextField hint="مانند سارا" label="نام" />);
  expect(screen.getByText('مانند سارا')).toBeVisible();

  // The hint is still passed, so its absence below comes from the error.
  rerender(<TextField error="نام خالی است." hint="مانند سارا" label="نام" />);
  expect(screen.queryByText('مانند سارا')).toBeNull();
  expect(screen.getByText('نام خالی است.')).toBeVisible();
  expect(screen.getByLabelText('نام').props.accessibilityHint).toBe('نام خالی است.');
});

test('the visible label is hidden from screen readers, and a press on it focuses the field', () => {
  render(<TextField label="نام" />);
  expect(screen.queryByText('نام')).toBeNull();
  const focus = jest.spyOn(screen.UNSAFE_getByType(TextInput).instance, 'focus');
  // Needs `includeHiddenElements`, because the query above doesn't find the label.
  fireEvent.press(screen.getByText('نام', { includeHiddenElements: true }));
  expect(focus).toHaveBeenCalled();
});
