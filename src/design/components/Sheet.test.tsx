/*
 * Checks that `Sheet` passes each way of closing it on to `onClose`.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { Sheet } from './Sheet';

test('the close button, a tap beside the sheet and the back action each ask once to close it', () => {
  const onClose = jest.fn();
  render(<Sheet onClose={onClose} visible />);
  const closers = screen.getAllByRole('button', { name: 'بستن' });
  expect(closers).toHaveLength(2);
  for (const closer of closers) fireEvent.press(closer);
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  // Two presses and one request make three. `visible` stays true throughout, so the sheet remains
  // mounted between them.
  expect(onClose).toHaveBeenCalledTimes(3);
});
