/*
 * Checks what users and screen readers get from `Button` while it loads and when it has custom
 * content.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Button } from './Button';

test('a loading button shows a spinner instead of its label, is announced as busy and ignores presses', () => {
  const onPress = jest.fn();
  render(<Button accessibilityState={{ expanded: true }} label="ذخیره" loading onPress={onPress} />);
  // `expanded` comes from the caller, `busy` and `disabled` from `loading`: the button must merge
  // them.
  const button = screen.getByRole('button', { name: 'ذخیره', busy: true, disabled: true, expanded: true });
  fireEvent.press(button);
  expect(onPress).not.toHaveBeenCalled();
  // The label is still rendered to keep the size, but hidden, so the query skips it.
  expect(screen.queryByText('ذخیره')).toBeNull();
  expect(screen.getByLabelText('در حال بارگذاری')).toBeVisible();
});

test('custom content replaces the visible label, but not the accessible name', () => {
  const onPress = jest.fn();
  render(
    <Button accessibilityLabel="نام دیگر" label="ادامه" onPress={onPress}>
      گام بعد <Text>۲</Text>
    </Button>,
  );
  expect(screen.getByText(/گام بعد/)).toBeVisible();
  // With both names given, `label` wins over `accessibilityLabel`.
  fireEvent.press(screen.getByRole('button', { name: 'ادامه', busy: false, disabled: false }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
