import { Fragment } from 'react';
import { Image, type ImageSourcePropType, type ImageStyle, StyleSheet } from 'react-native';

const pictures = {
  '📋': require('../../../assets/emoji/clipboard.webp'),
  '🏷️': require('../../../assets/emoji/label.webp'),
  '🍽️': require('../../../assets/emoji/fork-and-knife-with-plate.webp'),
  '👛': require('../../../assets/emoji/purse.webp'),
  '✅': require('../../../assets/emoji/check-mark-button.webp'),
  '📊': require('../../../assets/emoji/bar-chart.webp'),
  '⚠️': require('../../../assets/emoji/warning.webp'),
  '🧑‍⚕️': require('../../../assets/emoji/health-worker.webp'),
  '🔒': require('../../../assets/emoji/locked.webp'),
  '📐': require('../../../assets/emoji/triangular-ruler.webp'),
  '🔻': require('../../../assets/emoji/red-triangle-pointed-down.webp'),
  '🔺️': require('../../../assets/emoji/red-triangle-pointed-up.webp'),
  '🔥': require('../../../assets/emoji/fire.webp'),
  '💪': require('../../../assets/emoji/flexed-biceps.webp'),
} as const satisfies Record<string, ImageSourcePropType>;

export type EmojiName = keyof typeof pictures;

type EmojiProps = { name: EmojiName; size?: number; style?: ImageStyle };

/** Hidden from screen readers: the text beside it says the same. */
export function Emoji({ name, size = 20, style }: EmojiProps) {
  return (
    <Image
      accessible={false}
      alt=""
      aria-hidden
      source={pictures[name]}
      style={[{ height: size, width: size }, style]}
    />
  );
}

const known = new RegExp(`(${Object.keys(pictures).join('|')})`);

/** Replaces the emoji in a text with pictures. The result belongs inside a `Text`. */
export const withEmoji = (text: string) =>
  text
    .split(known)
    .map((part, index) => (
      <Fragment key={index}>
        {part in pictures ? <Emoji name={part as EmojiName} style={styles.inText} /> : part}
      </Fragment>
    ));

const styles = StyleSheet.create({
  // Centres the image on the line, since images in a text are placed on its baseline.
  inText: { transform: [{ translateY: 4 }] },
});
