/*
 * Checks which callbacks the two buttons of `Dialog` reach, with and without the optional
 * handlers.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Dialog } from './Dialog';

test('a dialog cancels by closing unless its owner does more', () => {
  const onClose = jest.fn();
  const onCancel = jest.fn();
  const onConfirm = jest.fn();
  const { rerender } = render(<Dialog message="مطمئنید؟" onClose={onClose} visible />);
  expect(screen.getAllByRole('button')).toHaveLength(1);
  fireEvent.press(screen.getByRole('button', { name: 'انصراف' }));
  expect(onClose).toHaveBeenCalledTimes(1);

  rerender(<Dialog message="مطمئنید؟" onCancel={onCancel} onClose={onClose} onConfirm={onConfirm} visible />);
  fireEvent.press(screen.getByRole('button', { name: 'انصراف' }));
  fireEvent.press(screen.getByRole('button', { name: 'تأیید' }));
  // The mocks are not reset between the renders, so the single `onClose` call is the earlier one:
  // with `onCancel` given, neither press closes the dialog by itself.
  expect([onCancel, onConfirm, onClose].map((action) => action.mock.calls.length)).toEqual([1, 1, 1]);
});
