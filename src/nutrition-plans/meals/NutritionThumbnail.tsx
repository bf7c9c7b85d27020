/*
 * Shows a picture at a fixed size, with a spinner while it loads and a placeholder if there is no
 * usable URL or the loading fails. The outer component resolves the URL and builds the frame and
 * the placeholder; the inner one only tracks the loading. Both outcomes share the same frame, so a
 * failed picture doesn't shift the layout around it.
 */
import { type ReactElement, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { AppIcon, Media } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { publicMediaUrl } from '@/session/publicMediaUrl';

type NutritionThumbnailProps = {
  /** The record's `image_url`: a path or a URL. */
  imageUrl: string | null | undefined;
  name: string;
  shape?: 'rounded' | 'circle';
  size?: number;
  style?: StyleProp<ViewStyle>;
};

/** The smallest size at which the placeholder has room for its text. Below it, only the icon shows. */
const ROOM_FOR_WORDS = 64;

/** The picture of a food or meal, or a placeholder if there is none. */
export function NutritionThumbnail({ imageUrl, name, shape = 'rounded', size = 88, style }: NutritionThumbnailProps) {
  // Null, undefined and blank URLs all end up falsy: '   ' is trimmed to '', which goes straight
  // to the placeholder.
  const path = imageUrl?.trim();
  const url = path ? publicMediaUrl(path) : null;
  // Later styles win: the circle's radius replaces the one in the frame, and the caller's style
  // can override even the size.
  const frame = [styles.frame, { height: size, width: size }, shape === 'circle' && styles.circle, style];
  const placeholder = <Placeholder frame={frame} name={name} size={size} />;
  // Remounts for another URL, which resets the loading state.
  return url ? <Picture key={url} frame={frame} name={name} placeholder={placeholder} url={url} /> : placeholder;
}

type Frame = { frame: StyleProp<ViewStyle>; name: string };

function Picture({ frame, name, placeholder, url }: Frame & { placeholder: ReactElement; url: string }) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  // Only events of the image change the state. Since a failure removes the image, the placeholder
  // stays until another URL remounts this component.
  if (state === 'failed') return placeholder;
  return (
    <View style={frame}>
      <Media
        accessibilityLabel={`تصویر ${name}`}
        accessibilityRole="image"
        accessible
        onError={() => setState('failed')}
        onLoad={() => setState('loaded')}
        source={{ uri: url }}
        style={styles.picture}
      />
      {state === 'loading' && (
        <View style={styles.loading}>
          <ActivityIndicator accessibilityLabel="در حال بارگذاری تصویر" color={colors.aqua} size="small" />
        </View>
      )}
    </View>
  );
}

function Placeholder({ frame, name, size }: Frame & { size: number }) {
  // At the default size of 88 the words show under an icon of about 29. At 56 the icon is alone
  // and measures 28.
  const hasWords = size >= ROOM_FOR_WORDS;
  return (
    <View accessibilityLabel={`تصویر ${name} موجود نیست`} accessibilityRole="image" accessible style={frame}>
      <AppIcon color={colors.aqua} name="nutrition" size={hasWords ? size / 3 : size / 2} />
      {hasWords && (
        // The frame has a fixed size, so its text doesn't scale.
        <Text allowFontScaling={false} style={styles.words}>
          تصویر موجود نیست
        </Text>
      )}
    </View>
  );
}

/**
 * Has to come before the styles, which read it while the module loads. The components above read
 * it only when they render.
 */
const { colors, radii, typography } = korvantaTokens;

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    backgroundColor: colors.surfaceRaised,
    borderRadius: radii.medium,
    flexShrink: 0,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  circle: { borderRadius: radii.pill },
  picture: { borderRadius: 0, height: '100%', width: '100%' },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.mediaOverlay,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  words: {
    ...RTL_CENTER_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 10,
    lineHeight: 14,
    paddingHorizontal: 4,
  },
});
