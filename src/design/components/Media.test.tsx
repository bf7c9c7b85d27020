/*
 * Checks `Media` against a mocked video player that all tests share. They read the settings and
 * calls that a render leaves on it, and play the part of the real player by setting its status or
 * calling its listener.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { player } from '../__mocks__/expo-video';
import { Media } from './Media';

// `clearAllMocks` forgets calls but leaves plain fields alone, so the status needs its own reset.
beforeEach(() => {
  jest.clearAllMocks();
  player.status = 'loading';
});

test('a video is muted, paused and not looped, unless its props say otherwise', () => {
  render(<Media kind="video" source={{ uri: 'https://media.example/a.mp4' }} accessibilityLabel="نمایش حرکت" />);
  expect(player).toMatchObject({ loop: false, muted: true });
  expect(player.play).not.toHaveBeenCalled();
  render(<Media kind="video" source={{ uri: 'https://media.example/a.mp4' }} autoplay loop muted={false} />);
  expect(player).toMatchObject({ loop: true, muted: false });
  // The first render didn't call `play`, so this one call comes from the second.
  expect(player.play).toHaveBeenCalledTimes(1);
});

test('a video reports every player error, including one from before its listener was added', async () => {
  const onError = jest.fn();
  player.status = 'error';
  render(<Media kind="video" source={{ uri: 'https://media.example/gone.mp4' }} onError={onError} />);
  await act(async () => {});
  expect(onError).toHaveBeenCalledTimes(1);

  // The listener is the second argument of `addListener`. Calling it by hand adds one report for
  // `error` and none for `loading`, hence two in total.
  const [, reportStatus] = player.addListener.mock.lastCall ?? [];
  reportStatus?.({ status: 'loading' });
  reportStatus?.({ status: 'error' });
  expect(onError).toHaveBeenCalledTimes(2);
});

test('media without a kind is an image, which reports its own loading error', () => {
  const onError = jest.fn();
  render(<Media source={{ uri: 'https://media.example/a.jpg' }} accessibilityLabel="سالاد" onError={onError} />);
  fireEvent(screen.getByLabelText('سالاد'), 'error');
  expect(onError).toHaveBeenCalledTimes(1);
  expect(player.addListener).not.toHaveBeenCalled();
});
