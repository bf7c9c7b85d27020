/*
 * A card whose header opens and closes the body below it. Either the card keeps the open state
 * itself or the owner does through `expanded`; both paths meet in `isExpanded`, which drives the
 * chevron, the announced state and the body's visibility. The body is first mounted when the card
 * first opens and is merely hidden after that.
 */
import { type ReactNode, useId, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { announcedState } from './announcedState';
import { AppIcon, type AppIconName } from './AppIcon';
import { Card } from './Card';
import { type Direction, getRowDirectionStyle, getTextDirectionStyle } from './direction';
import { korvantaTokens } from './tokens';

type DisclosureCardProps = {
  title: string;
  /**
   * Stands under the title and also serves screen readers as the header's hint and description.
   */
  summary?: string;
  icon?: AppIconName;
  /** Takes the icon's place. */
  leading?: ReactNode;
  trailing?: ReactNode;
  children?: ReactNode;
  /** Given, the owner opens and closes the card. */
  expanded?: boolean;
  /**
   * Read at the first render only; later changes have no effect, nor does it count while
   * `expanded` is given.
   */
  defaultExpanded?: boolean;
  direction?: Direction;
  /**
   * Gets the state a press asks for, whether or not the owner controls the card.
   */
  onExpandedChange?: (expanded: boolean) => void;
  style?: StyleProp<ViewStyle>;
};

export function DisclosureCard({
  title,
  summary,
  icon,
  leading,
  trailing,
  children,
  expanded,
  defaultExpanded = false,
  direction = 'rtl',
  onExpandedChange,
  style,
}: DisclosureCardProps) {
  const [isOpen, setIsOpen] = useState(defaultExpanded);
  // `??` lets an owner's `false` count as a decision; only a missing value falls back to the
  // card's own state.
  const isExpanded = expanded ?? isOpen;
  // Once opened, the body stays mounted: what was typed or scrolled in it is still there at the next opening.
  const [wasOpened, setWasOpened] = useState(isExpanded);
  // Setting state while rendering makes React render again at once, before the children. The test
  // on `wasOpened` ends this after one round, and since nothing sets it back, an opening by the
  // owner is caught just like one by a press.
  if (isExpanded && !wasOpened) setWasOpened(true);

  const summaryID = useId();

  // With `expanded={false}` from the owner, a press leaves `isOpen` alone and reports `true`; the
  // card stays closed until the owner passes that value back.
  function toggle() {
    if (expanded === undefined) setIsOpen(!isOpen);
    onExpandedChange?.(!isExpanded);
  }

  // Stands after the title's and summary's own styles, so that the Latin font replaces the Persian
  // one.
  const textStyle = [getTextDirectionStyle(direction), direction === 'ltr' && styles.latinText];
  return (
    <Card direction={direction} style={[styles.card, style]}>
      <Pressable
        accessibilityHint={summary}
        accessibilityLabel={title}
        accessibilityRole="button"
        {...announcedState({ expanded: isExpanded })}
        aria-describedby={summaryID}
        onPress={toggle}
        style={({ pressed }) => [styles.header, getRowDirectionStyle(direction), pressed && styles.pressedHeader]}
      >
        {leading ?? (icon && <AppIcon color={colors.aqua} name={icon} />)}
        <View style={styles.texts}>
          <Text style={[styles.title, textStyle]}>{title}</Text>
          {summary ? (
            <Text nativeID={summaryID} style={[styles.summary, textStyle]}>
              {summary}
            </Text>
          ) : null}
        </View>
        {trailing}
        <AppIcon color={colors.aqua} name={isExpanded ? 'chevronUp' : 'chevronDown'} />
      </Pressable>
      {wasOpened && (
        <View aria-hidden={!isExpanded} style={[styles.body, !isExpanded && styles.hidden]}>
          {children}
        </View>
      )}
    </Card>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The card has no padding of its own, so the header can be pressed up to the edge and the body's
 * top line runs the full width.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', padding: 0 },
  header: {
    alignItems: 'center',
    // The card clips what reaches over its corners, the focus ring too.
    borderRadius: radii.card,
    gap: spacing[3],
    minHeight: layout.minimumTouchTarget,
    outlineOffset: -2,
    padding: spacing[3],
  },
  pressedHeader: { opacity: 0.8 },
  texts: { flex: 1, gap: spacing[1] },
  title: {
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    fontWeight: typography.fontWeight.bold,
  },
  summary: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.xs,
  },
  latinText: { fontFamily: typography.fontFamily.bodyEnglish },
  body: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], padding: spacing[4] },
  hidden: { display: 'none' },
});
