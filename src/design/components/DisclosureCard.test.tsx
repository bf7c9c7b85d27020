/*
 * Checks how a `DisclosureCard` opens and closes: when its content mounts, who owns the open
 * state, and that a control in the header works apart from it. The header is found by its title,
 * and its accessibility state tells whether the card is open.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { Button } from './Button';
import { DisclosureCard } from './DisclosureCard';

/**
 * A function, so that each use looks the header up again after a render.
 */
const header = () => screen.getByRole('button', { name: 'یادداشت' });

test('the content mounts when the card is first opened, and stays mounted when it is closed', () => {
  render(
    <DisclosureCard title="یادداشت">
      <TextInput testID="note" />
    </DisclosureCard>,
  );
  // By default the query may skip elements that are hidden from accessibility. Including them
  // tells content that was never mounted from content that is only hidden.
  const note = (options?: { includeHiddenElements: boolean }) => screen.queryByTestId('note', options);
  expect(note({ includeHiddenElements: true })).toBeNull();

  fireEvent.press(header());
  const mounted = note();
  expect(mounted).toBeVisible();

  fireEvent.press(header());
  // `toBe` compares the instance itself: an input that was unmounted and mounted again would be
  // another one and would have lost its text.
  expect(note({ includeHiddenElements: true })).toBe(mounted);
  expect(mounted).not.toBeVisible();
  expect(header()).toBeCollapsed();
});

test('a controlled card reports presses, but opens and closes only through its prop', () => {
  const onExpandedChange = jest.fn();
  const { rerender } = render(<DisclosureCard expanded={false} onExpandedChange={onExpandedChange} title="یادداشت" />);
  fireEvent.press(header());
  expect(onExpandedChange).toHaveBeenLastCalledWith(true);
  // The card asked to open, but its prop is still false, so it must stay closed. After the
  // rerender the same holds the other way round.
  expect(header()).toBeCollapsed();

  rerender(<DisclosureCard expanded onExpandedChange={onExpandedChange} title="یادداشت" />);
  fireEvent.press(header());
  expect(onExpandedChange).toHaveBeenLastCalledWith(false);
  expect(header()).toBeExpanded();
});

test('a control in the header can be pressed without opening the card', () => {
  const pickDate = jest.fn();
  render(<DisclosureCard control={<Button label="از تاریخ" onPress={pickDate} />} title="یادداشت" />);
  fireEvent.press(screen.getByRole('button', { name: 'از تاریخ' }));
  expect(pickDate).toHaveBeenCalledTimes(1);
  // Pressing the control must not reach the header. The press on the header afterwards proves that
  // the card could have opened.
  expect(header()).toBeCollapsed();
  fireEvent.press(header());
  expect(header()).toBeExpanded();
});
