/*
 * Renders sections of rows inside one bordered frame. Whether an item has an `onPress` decides if
 * its row is a button or a plain view; both show the same content. An optional `direction` is
 * passed down to every row, where it is resolved again, so rows and frame agree.
 */
import { type ReactNode, useId } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { announcedState } from '../accessibility/announcedState';
import { type Direction, getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { AppIcon, type AppIconName } from './AppIcon';

/**
 * `accessibilityLabel` and `accessibilityHint` are used only together with `onPress`. `disabled`
 * blocks presses on a button, but merely dims a row without an action.
 */
export type GroupedListItem = {
  label: string;
  subtitle?: string;
  icon?: AppIconName;
  /** At the row's end, such as an arrow. */
  trailing?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
};

/**
 * An empty title is treated like a missing one: no header is rendered.
 */
export type GroupedListSection = { title?: string; items: GroupedListItem[] };

type GroupedListProps = {
  sections: GroupedListSection[];
  direction?: Direction;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/**
 * Sections and rows have their index as key, so labels and titles may repeat. After a reordering,
 * React keeps the component at each position and gives it another item.
 */
export function GroupedList({ sections, direction, style, testID }: GroupedListProps) {
  const textDirection = useTextDirection(direction);
  return (
    <View style={[styles.list, { direction: useDirection(direction) }, style]} testID={testID}>
      {sections.map(({ title, items }, sectionIndex) => (
        <View key={sectionIndex}>
          {title ? (
            <Text accessibilityRole="header" aria-level={2} style={[textStyles.label, styles.title, textDirection]}>
              {title}
            </Text>
          ) : null}
          {items.map((item, index) => (
            <GroupedListRow key={index} direction={direction} isFirst={index === 0} item={item} />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * `isFirst` refers to the row's own section. The line between rows is the top border of the lower
 * one, so three rows have two lines and none lies under the title.
 */
function GroupedListRow({
  item,
  direction,
  isFirst,
}: {
  item: GroupedListItem;
  direction?: Direction;
  isFirst: boolean;
}) {
  const { label, subtitle, icon, trailing, onPress, disabled = false, accessibilityLabel, accessibilityHint } = item;
  // Links the button to its subtitle through `aria-describedby`; `useId` keeps it unique when
  // several lists are on one screen.
  const subtitleID = useId();
  const textDirection = useTextDirection(direction);
  // Shared by both kinds of row. The opacity of a disabled row also covers its icon and its
  // `trailing` element.
  const rowStyle = [
    styles.row,
    getRowDirectionStyle(useDirection(direction)),
    !isFirst && styles.dividedRow,
    disabled && styles.disabledRow,
  ];
  // The texts take all the width that is left, which pushes `trailing` to the row's end. On a
  // button, `trailing` lies inside the pressable area.
  const content = (
    <>
      {icon && <AppIcon color={colors.aqua} name={icon} />}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[textStyles.name, styles.label, textDirection]}>
          {label}
        </Text>
        {subtitle ? (
          <Text nativeID={subtitleID} numberOfLines={2} style={[textStyles.label, textDirection]}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      {trailing}
    </>
  );
  // A row such as a version number ends here, so it has no button role and can't be pressed.
  if (!onPress) return <View style={rowStyle}>{content}</View>;
  // The subtitle serves as the hint unless the item brings its own. Since `??` replaces only null
  // and undefined, an empty `accessibilityHint` keeps the subtitle out of the hint.
  return (
    <Pressable
      accessibilityHint={accessibilityHint ?? subtitle}
      accessibilityLabel={accessibilityLabel ?? label}
      accessibilityRole="button"
      {...announcedState({ disabled })}
      aria-describedby={subtitleID}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [rowStyle, styles.pressable, pressed && styles.pressedRow]}
    >
      {content}
    </Pressable>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  list: {
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.large,
    borderWidth: 1,
    overflow: 'hidden',
    width: '100%',
  },
  title: {
    fontWeight: typography.fontWeight.bold,
    paddingHorizontal: spacing[4],
    paddingTop: spacing[4],
  },
  row: {
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 68,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
    width: '100%',
  },
  dividedRow: { borderTopColor: colors.line, borderTopWidth: 1 },
  disabledRow: { opacity: 0.52 },
  // The list clips its overflow, so the focus ring lies inside the row.
  pressable: { outlineOffset: -2 },
  pressedRow: { backgroundColor: colors.surfaceInteractive },
  texts: { flex: 1, gap: spacing[1] },
  label: { fontWeight: typography.fontWeight.medium },
});
