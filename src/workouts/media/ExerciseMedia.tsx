/*
 * Shows the picture or clip of an exercise in a frame, with a poster or a message when the media
 * itself can't be shown. `ExerciseMedia` draws the frame and passes the rest to `Demonstration`,
 * whose key joins type and path, so other media starts with fresh state. `Demonstration` then
 * tries in order: the message for an unusable path, the media, the poster, and finally the message
 * or nothing.
 */
import { useIsFocused } from 'expo-router';
import { useMemo, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Media } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { exerciseVideoPosterPath, isExerciseMediaRenderable } from './exerciseMediaItems';
import { exerciseMediaUrl } from './exerciseMediaUrl';
import { MediaFallback } from './MediaFallback';

type ExerciseMediaProps = {
  path: string;
  mediaType: string;
  name: string;
  accessibilityLabel?: string;
  autoplay?: boolean;
  /** Without a minimum height: the caller sizes the frame. */
  compact?: boolean;
  /** Shows the poster until `videoActive`, so that a list of clips loads none of them. */
  deferVideo?: boolean;
  /**
   * Has an effect only together with `deferVideo`; otherwise a clip loads as soon as its screen
   * has the focus.
   */
  videoActive?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The demonstration of an exercise in lists and cards. */
export function ExerciseMedia({ accessibilityLabel, compact = false, style, ...media }: ExerciseMediaProps) {
  // With a label, the whole frame is one accessible element. Without one, the labels of the media
  // inside are read instead.
  return (
    <View
      {...(accessibilityLabel && { accessible: true, accessibilityLabel, accessibilityRole: 'image' })}
      style={[styles.frame, !compact && styles.full, style]}
    >
      <Demonstration key={`${media.mediaType} ${media.path}`} {...media} />
    </View>
  );
}

type DemonstrationProps = Omit<ExerciseMediaProps, 'accessibilityLabel' | 'compact' | 'style'>;

function Demonstration({ path, mediaType, name, autoplay, deferVideo, videoActive = false }: DemonstrationProps) {
  const isFocused = useIsFocused();
  const [hasFailed, setHasFailed] = useState(false);
  const [hasPosterFailed, setHasPosterFailed] = useState(false);
  // Starts as true, so the veil covers a clip until its first frame is rendered.
  const [isLoading, setIsLoading] = useState(true);
  const [wasFocused, setWasFocused] = useState(isFocused);
  // Compares during render rather than in an effect, so React renders again with the cleared flags
  // before anything stale is shown. `wasFocused` has to be updated on each change, or this
  // condition would stay true and the render would loop.
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused);
    // Media that failed to load is retried when its screen gets the focus again.
    if (isFocused) {
      setHasFailed(false);
      setHasPosterFailed(false);
    }
  }

  const isVideo = mediaType === 'video';
  const isUsable = isExerciseMediaRenderable(path, mediaType);
  const isDeferred = isUsable && isVideo && deferVideo;
  // Only a deferred clip gets a poster. When any other clip fails, the message replaces it.
  const posterPath = isDeferred ? exerciseVideoPosterPath(path) : null;
  const { url, posterUrl } = useMemo(
    () => ({ url: exerciseMediaUrl(path), posterUrl: posterPath && exerciseMediaUrl(posterPath) }),
    [path, posterPath],
  );
  const isWaiting = isDeferred && !videoActive;

  // A renderable path can still have no URL, for example one that points to another host.
  if (!isUsable || !url) return <MediaFallback message={UNAVAILABLE} />;
  // A clip is mounted only while its screen has the focus, so leaving the screen removes its
  // player. A picture stays.
  if (!hasFailed && !isWaiting && (!isVideo || isFocused)) {
    const fail = () => {
      setHasFailed(true);
      setIsLoading(false);
    };
    return (
      <>
        {isVideo ? (
          <Media
            kind="video"
            accessibilityLabel={`ویدئوی حرکت ${name}`}
            autoplay={autoplay}
            loop
            onError={fail}
            onFirstFrameRender={() => setIsLoading(false)}
            source={{ uri: url }}
            style={styles.media}
          />
        ) : (
          <Media
            accessibilityLabel={`تصویر حرکت ${name}`}
            onError={fail}
            onLoad={() => setIsLoading(false)}
            onLoadStart={() => setIsLoading(true)}
            source={{ uri: url }}
            style={styles.media}
          />
        )}
        {isLoading && (
          <View style={styles.veil}>
            <ActivityIndicator accessibilityLabel="در حال بارگذاری رسانه حرکت" color={colors.aqua} />
          </View>
        )}
      </>
    );
  }
  // The poster serves a clip that waits for `videoActive` and one that failed.
  if (posterUrl && !hasPosterFailed && (isWaiting || hasFailed)) {
    return (
      <Media
        accessibilityLabel={`پوستر حرکت ${name}`}
        onError={() => setHasPosterFailed(true)}
        source={{ uri: posterUrl }}
        style={styles.media}
      />
    );
  }
  // Null is left for two cases without a failure: an active deferred clip on a screen without
  // focus, and a waiting clip that has no poster, such as a `.mov` file.
  return hasFailed || hasPosterFailed ? <MediaFallback message={UNAVAILABLE} /> : null;
}

const UNAVAILABLE = 'نمایش حرکت آماده نیست';

const { colors, radii } = korvantaTokens;

const styles = StyleSheet.create({
  frame: { backgroundColor: colors.surfaceRaised, borderRadius: radii.medium, overflow: 'hidden' },
  full: { minHeight: 160 },
  // Resets the radius of `Media`, since the frame already has rounded corners.
  media: { ...StyleSheet.absoluteFill, borderRadius: 0, minHeight: 0 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.mediaOverlay,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
