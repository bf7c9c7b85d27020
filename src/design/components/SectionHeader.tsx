/*
 * Draws the heading of a section: an optional eyebrow over the title, then whatever the caller
 * puts at the row's end, then an optional text button. The title's style is chosen first, because
 * its font size also goes into the calculation of the room that the words need.
 */
import { type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { useWordRoom } from '../text/wordRoom';

type SectionHeaderProps = {
  title: string;
  eyebrow?: string;
  /** For subsections and the headings of cards. */
  small?: boolean;
  /** At the row's end: a badge, state, count, icon or button. */
  trailing?: ReactNode;
  /**
   * Needs `onAction` too: either one without the other renders no button.
   */
  actionLabel?: string;
  onAction?: () => void;
};

export function SectionHeader({ title, eyebrow, small = false, trailing, actionLabel, onAction }: SectionHeaderProps) {
  const textDirection = useTextDirection();
  const titleStyle = small ? textStyles.sectionTitle : textStyles.title;
  // Only the title is passed, so the eyebrow doesn't affect the result. It comes after
  // `styles.copy` in the style list and therefore wins where both set the same property.
  const wordRoom = useWordRoom({ texts: [title], fontSize: titleStyle.fontSize, inset: 0 });
  return (
    <View style={[styles.header, getRowDirectionStyle(useDirection())]}>
      <View style={[styles.copy, wordRoom]}>
        {eyebrow ? <Text style={[textStyles.eyebrow, textDirection]}>{eyebrow}</Text> : null}
        <Text accessibilityRole="header" aria-level={2} style={[titleStyle, textDirection]}>
          {title}
        </Text>
      </View>
      {trailing}
      {actionLabel && onAction ? (
        <Pressable
          accessibilityRole="button"
          onPress={onAction}
          style={({ pressed }) => [styles.action, pressed && styles.pressedAction]}
        >
          <Text style={[textStyles.eyebrow, textDirection]}>{actionLabel}</Text>
        </Pressable>
      ) : null}
    </View>
  );
}

const { layout, spacing } = korvantaTokens;

/**
 * A `flexBasis` of 0 keeps the full length of the title out of the decision where the row wraps,
 * so a long title breaks within its own column.
 */
const styles = StyleSheet.create({
  // A badge or button that doesn't fit beside the title wraps below it.
  header: {
    alignItems: 'center',
    columnGap: spacing[3],
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: spacing[1],
  },
  copy: { flexBasis: 0, flexGrow: 1, flexShrink: 1 },
  action: {
    alignItems: 'flex-end',
    justifyContent: 'center',
    maxWidth: '50%',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
  },
  pressedAction: { opacity: 0.7 },
});
