/*
 * Checks which callback each way of leaving a `Dialog` calls, in its normal, busy and failed
 * states. The dialog is controlled and `visible` stays true throughout, so it remains on screen
 * after each press and can be pressed again. The tests count calls instead of waiting for it to
 * disappear.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { Dialog } from './Dialog';

test('the cancel button calls onClose, or onCancel if there is one', () => {
  const onClose = jest.fn();
  const onCancel = jest.fn();
  const onConfirm = jest.fn();
  const { rerender } = render(<Dialog message="مطمئنید؟" onClose={onClose} visible />);
  // Without `onConfirm` there is no confirm button, and without `backdropLabel` no backdrop
  // button, so cancel is the only one.
  expect(screen.getAllByRole('button')).toHaveLength(1);
  fireEvent.press(screen.getByRole('button', { name: 'انصراف' }));
  expect(onClose).toHaveBeenCalledTimes(1);

  rerender(<Dialog message="مطمئنید؟" onCancel={onCancel} onClose={onClose} onConfirm={onConfirm} visible />);
  fireEvent.press(screen.getByRole('button', { name: 'انصراف' }));
  fireEvent.press(screen.getByRole('button', { name: 'تأیید' }));
  // The 1 for `onClose` is left from the first part: neither `onCancel` nor confirming calls it as
  // well.
  expect([onCancel, onConfirm, onClose].map((action) => action.mock.calls.length)).toEqual([1, 1, 1]);
});

test('a busy dialog can be neither confirmed nor closed, and a failed one can be confirmed again', () => {
  const onClose = jest.fn();
  const onConfirm = jest.fn();
  const dialog = { message: 'حذف شود؟', onClose, onConfirm, visible: true };
  const { rerender } = render(<Dialog {...dialog} busy />);
  for (const button of screen.getAllByRole('button')) fireEvent.press(button);
  // The system's own request to close, such as the back button on Android, doesn't go through a
  // button and needs its own check.
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect([onClose, onConfirm].map((action) => action.mock.calls.length)).toEqual([0, 0]);

  // Without `busy` the same dialog accepts presses again, and the error doesn't block the retry.
  rerender(<Dialog {...dialog} error="حذف نشد." />);
  expect(screen.getByText('حذف نشد.')).toBeVisible();
  fireEvent.press(screen.getByRole('button', { name: 'تأیید' }));
  expect(onConfirm).toHaveBeenCalledTimes(1);
});
