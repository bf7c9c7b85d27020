import { type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getRowDirectionStyle, withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { useWordRoom } from '../text/wordRoom';

type PageHeadingProps = {
  title: string;
  eyebrow?: string;
  supportingText?: string;
  /** At the row's end. It keeps its width, and the texts wrap. */
  action?: ReactNode;
  compact?: boolean;
  direction?: Direction;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export function PageHeading({
  title,
  eyebrow,
  supportingText,
  action,
  compact = true,
  direction: ownDirection,
  style,
  testID,
}: PageHeadingProps) {
  const direction = useDirection(ownDirection);
  const textDirection = useTextDirection(ownDirection);
  const titleStyle = compact ? textStyles.title : textStyles.largeTitle;
  const wordRoom = useWordRoom({ texts: [title], fontSize: titleStyle.fontSize, inset: 0 });
  return (
    <View style={[styles.heading, getRowDirectionStyle(direction), style]} testID={testID}>
      <View style={[wordRoom, styles.copy]}>
        {eyebrow ? (
          <Text style={[textStyles.eyebrow, textDirection, direction === 'ltr' && styles.spacedLetters]}>
            {eyebrow}
          </Text>
        ) : null}
        <Text accessibilityRole="header" style={[titleStyle, textDirection]}>
          {withDirectionMark(title, direction)}
        </Text>
        {supportingText ? <Text style={[textStyles.mutedText, textDirection]}>{supportingText}</Text> : null}
      </View>
      {action ? <View style={styles.action}>{action}</View> : null}
    </View>
  );
}

const { layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  heading: {
    alignItems: 'center',
    columnGap: spacing[3],
    flexWrap: 'wrap',
    minHeight: layout.minimumTouchTarget,
    rowGap: spacing[2],
    width: '100%',
  },
  // At a large font scale the action wraps below the title, so that no word of the title breaks.
  copy: { flexBasis: 180, flexGrow: 1, flexShrink: 1 },
  action: { flexShrink: 0, minWidth: layout.minimumTouchTarget },
  // Only for Latin text: on Android, `letterSpacing` breaks the joined letters of Persian apart.
  spacedLetters: { letterSpacing: 0.7 },
});
