import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Button } from './Button';

test('a busy button shows only its spinner, says so and takes no presses', () => {
  const onPress = jest.fn();
  render(<Button accessibilityState={{ expanded: true }} label="ذخیره" loading onPress={onPress} />);
  const button = screen.getByRole('button', { name: 'ذخیره', busy: true, disabled: true, expanded: true });
  fireEvent.press(button);
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.queryByText('ذخیره')).toBeNull();
  expect(screen.getByLabelText('در حال بارگذاری')).toBeVisible();
});

test('what stands in the place of the label leaves the announced name alone', () => {
  const onPress = jest.fn();
  render(
    <Button accessibilityLabel="نام دیگر" label="ادامه" onPress={onPress}>
      گام بعد <Text>۲</Text>
    </Button>,
  );
  expect(screen.getByText(/گام بعد/)).toBeVisible();
  fireEvent.press(screen.getByRole('button', { name: 'ادامه', busy: false, disabled: false }));
  expect(onPress).toHaveBeenCalledTimes(1);
});
