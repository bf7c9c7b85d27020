/*
 * Shows one item of an exercise's media and lets a horizontal swipe ask for another. The parent
 * owns the index: a swipe calls `onIndexChange`, and the picture changes once a new
 * `selectedIndex` arrives. The pan handlers are made once and read the newest props through
 * `follow`, which runs after each render. Every item is mounted under its own key, so a load
 * failure belongs to that item alone.
 */
import { useEffect, useState } from 'react';
import { type GestureResponderEvent, type LayoutChangeEvent, PanResponder, StyleSheet, View } from 'react-native';
import { Badge, Media } from '@/design';
import { resetDoublePress } from '@/design/doublePress';
import { LTR_LAYOUT } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { type PublicMediaOptions } from '@/session/publicMediaUrl';
import { type ExerciseMediaItem, isExerciseMediaRenderable } from './exerciseMediaItems';
import { exerciseMediaUrl } from './exerciseMediaUrl';
import { MediaFallback } from './MediaFallback';
import { clampMediaIndex, isMediaSwipe, resolveMediaSwipeIndex } from './mediaSwipe';

/** Touches that start within this many points of the bottom belong to the player's native controls. */
const CONTROL_ZONE = 64;

type ExerciseMediaCarouselProps = PublicMediaOptions & {
  items: readonly ExerciseMediaItem[];
  selectedIndex: number;
  /**
   * Called only when a swipe leads to a different index.
   */
  onIndexChange: (index: number) => void;
  language: 'fa' | 'en';
  name: string;
};

/** The demonstrations of an exercise, one at a time. Controlled by `selectedIndex`. */
export function ExerciseMediaCarousel(props: ExerciseMediaCarouselProps) {
  const { items, selectedIndex, language, name, apiBaseUrl, publicMediaBaseUrl } = props;
  // An index past the end shows the last item. For an empty list it is 0, `item` is undefined and
  // the message appears.
  const index = clampMediaIndex(selectedIndex, items.length);
  const item = items[index];
  const { panHandlers, onLayout } = useMediaSwipe({ index, count: items.length, onIndexChange: props.onIndexChange });

  return (
    <View {...panHandlers} onLayout={onLayout} style={styles.surface} testID="exercise-media-surface">
      {item && isExerciseMediaRenderable(item.mediaPath, item.mediaType) ? (
        <NativeExerciseMedia
          key={item.key}
          isVideo={item.mediaType === 'video'}
          language={language}
          name={name}
          url={exerciseMediaUrl(item.mediaPath, { apiBaseUrl, publicMediaBaseUrl })}
        />
      ) : (
        <Unavailable language={language} />
      )}
      {items.length > 1 && (
        <View style={styles.position}>
          <Badge label={`${index + 1}/${items.length}`} tone="picture" />
        </View>
      )}
    </View>
  );
}

type Swipes = { index: number; count: number; onIndexChange: (index: number) => void };

function useMediaSwipe(shown: Swipes) {
  // The initializer runs on the first render only, so a gesture in progress keeps its handlers and
  // its variables when the carousel renders again.
  const [swipe] = useState(() => createMediaSwipe(shown));
  // Has no dependency list on purpose: it must run after every render, or a swipe would count from
  // an old index.
  useEffect(() => swipe.follow(shown));
  return swipe;
}

/** Created once per carousel; `follow` passes it the latest props. */
function createMediaSwipe(shown: Swipes) {
  let latest = shown;
  // Stays 0 until the first layout; until then no touch counts as one in the controls.
  let height = 0;
  let isInControls = false;

  // Only records where the touch began. Returning false leaves the touch to the player, so taps
  // still work. It is registered for the capture phase too, which runs before a child can claim
  // the touch. With a height of 300, a start at 236 or lower down is in the controls.
  const noteStart = ({ nativeEvent }: GestureResponderEvent) => {
    isInControls = height > 0 && nativeEvent.locationY >= height - CONTROL_ZONE;
    return false;
  };
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: noteStart,
    onStartShouldSetPanResponderCapture: noteStart,
    // Claims the gesture once it has moved far enough to be a swipe. With a single item the media
    // keeps all its touches.
    onMoveShouldSetPanResponder: (_, { dx, dy }) => !isInControls && latest.count > 1 && isMediaSwipe(dx, dy),
    onPanResponderRelease: (_, { dx, dy }) => {
      const { index, count, onIndexChange } = latest;
      // A drag to the left leads to the next item. At either end, or for a touch that began in the
      // controls, the result equals `index` and nothing is reported.
      const next = resolveMediaSwipeIndex(index, dx, dy, count, isInControls);
      isInControls = false;
      resetDoublePress();
      if (next !== index) onIndexChange(next);
    },
    // Another responder took over the gesture, so the index stays as it is.
    onPanResponderTerminate: () => {
      isInControls = false;
    },
  });
  return {
    panHandlers,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      height = nativeEvent.layout.height;
    },
    follow: (current: Swipes) => {
      latest = current;
    },
  };
}

type NativeExerciseMediaProps = { url: string | null; isVideo: boolean; language: 'fa' | 'en'; name: string };

function NativeExerciseMedia({ url, isVideo, language, name }: NativeExerciseMediaProps) {
  const [hasFailed, setHasFailed] = useState(false);
  // The failure lasts as long as this item is mounted. Swiping away and back mounts it anew and
  // tries again.
  if (!url || hasFailed) return <Unavailable language={language} />;
  const media = {
    accessibilityLabel: language === 'en' ? `Exercise demonstration: ${name}` : `نمایش حرکت ${name}`,
    onError: () => setHasFailed(true),
    source: { uri: url },
    style: styles.media,
  };
  // The native controls of a clip are the reason for `CONTROL_ZONE`. `contain` keeps the whole
  // clip visible in the 4:3 surface.
  return isVideo ? <Media {...media} kind="video" contentFit="contain" nativeControls /> : <Media {...media} />;
}

const Unavailable = ({ language }: { language: 'fa' | 'en' }) =>
  language === 'en' ? (
    <MediaFallback direction="ltr" message="Exercise media is unavailable." />
  ) : (
    <MediaFallback message="رسانهٔ این حرکت در دسترس نیست." />
  );

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  surface: {
    aspectRatio: 4 / 3,
    backgroundColor: colors.surfaceRaised,
    overflow: 'hidden',
    width: '100%',
  },
  // Resets the radius of `Media`, since the card around it already has rounded corners.
  media: { ...StyleSheet.absoluteFill, borderRadius: 0, minHeight: 0 },
  // In the top right corner in both languages.
  position: {
    ...LTR_LAYOUT,
    alignItems: 'flex-end',
    end: 0,
    padding: spacing[2],
    pointerEvents: 'none',
    position: 'absolute',
    start: 0,
    top: 0,
  },
});
