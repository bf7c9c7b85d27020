/*
 * Tests the preview used in lists and the carousel, mostly by accessibility label. The failures
 * are simulated: the mocked video player reports an error, or an `error` event is fired at a
 * picture. Many `getBy…` calls stand without `expect`, because they throw when nothing matches and
 * so act as assertions.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { type ComponentProps, useState } from 'react';
import { Button } from '@/design';
import { player } from '@/design/__mocks__/expo-video';
import { PRODUCTION_API_BASE_URL } from '@/session/runtimeConfig';
import { openScreen } from '@/testing/openScreen';
import { ExerciseMedia } from './ExerciseMedia';
import { ExerciseMediaCarousel } from './ExerciseMediaCarousel';
import { type ExerciseMediaItem } from './exerciseMediaItems';

/**
 * Lies under `/media/exercises/` and ends in `.mp4`, so `exerciseVideoPosterPath` finds a poster
 * for it.
 */
const CLIP = '/media/exercises/squat.mp4';
const fallback = 'نمایش حرکت آماده نیست';

type Preview = Partial<ComponentProps<typeof ExerciseMedia>>;

const preview = (props: Preview) => <ExerciseMedia mediaType="video" name="اسکوات" path={CLIP} {...props} />;

/**
 * Keeps `videoActive` in state, so that a test can start the deferred clip by a press, as a list
 * would.
 */
function ToggledPreview() {
  const [isActive, setIsActive] = useState(false);
  return (
    <>
      {preview({ deferVideo: true, videoActive: isActive })}
      <Button label="پخش" onPress={() => setIsActive(!isActive)} />
    </>
  );
}

test('a deferred clip plays on demand, falls back to its poster and is retried on the next visit', async () => {
  const app = await openScreen(<ToggledPreview />);
  expect(screen.getByLabelText('پوستر حرکت اسکوات').props.source.uri).toBe(
    `${PRODUCTION_API_BASE_URL}/media/exercises/squat.poster.webp`,
  );
  await app.press('پخش');
  screen.getByLabelText('ویدئوی حرکت اسکوات');
  // Calls the listener that was registered last with an error status. It needs `act` because the
  // listener sets state.
  act(() => player.addListener.mock.lastCall?.[1]({ status: 'error' }));
  // With the clip and now its poster failed, only the message is left.
  fireEvent(screen.getByLabelText('پوستر حرکت اسکوات'), 'error');
  screen.getByText(fallback);

  // Leaving and returning clears both failures. `isActive` is still true, so the clip comes back
  // rather than the poster.
  act(() => router.push('/elsewhere'));
  await app.pressBack();
  screen.getByLabelText('ویدئوی حرکت اسکوات');
});

test.each([
  ['media from another host', { path: 'https://elsewhere.example/media/exercises/squat.mp4' }],
  ['a placeholder', { mediaType: 'placeholder' }],
  ['a path with ".."', { path: '/media/../secret.mp4' }],
])('%s is never loaded', async (_, props) => {
  await openScreen(preview(props));
  screen.getByText(fallback);
  expect(screen.queryByLabelText('ویدئوی حرکت اسکوات')).toBeNull();
});

test('the carousel shows its position, and a message when an item cannot be loaded', async () => {
  const item = (mediaPath: string): ExerciseMediaItem => ({
    key: mediaPath,
    mediaPath,
    mediaType: 'image',
    presentation: null,
    sortOrder: null,
    mediaAttribution: null,
  });
  const onIndexChange = jest.fn();
  await openScreen(
    <ExerciseMediaCarousel
      apiBaseUrl={PRODUCTION_API_BASE_URL}
      items={[item('/media/a.webp'), item('/media/b.webp')]}
      language="fa"
      name="اسکوات"
      onIndexChange={onIndexChange}
      publicMediaBaseUrl={null}
      selectedIndex={7}
    />,
  );
  // Index 7 is clamped to 1, the last of two items, and the badge counts from 1.
  screen.getByText('2/2');
  fireEvent(screen.getByLabelText('نمایش حرکت اسکوات'), 'error');
  screen.getByText('رسانهٔ این حرکت در دسترس نیست.');
});
