/*
 * Shows a pressable header that opens and closes the content below it. The open state lives either
 * in the card or, if `expanded` is given, with the caller; `toggle` serves both cases and is the
 * only handler for presses. The body is mounted at the first opening and from then on only hidden.
 * The same content is put either in a `Card` or, for nesting, in a plain view without rounded
 * corners.
 */
import { type ReactNode, useId, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { announcedState } from '../accessibility/announcedState';
import { type Direction, getRowDirectionStyle, withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { useWordRoom } from '../text/wordRoom';
import { Card } from './Card';
import { AppIcon, type AppIconName } from './AppIcon';

type DisclosureCardProps = {
  title: string;
  summary?: string;
  icon?: AppIconName;
  /** Replaces the icon. */
  leading?: ReactNode;
  /** Part of the pressable header, such as a badge. */
  trailing?: ReactNode;
  /** A separate field or button in the header; pressing it doesn't open the card. */
  control?: ReactNode;
  /** For use inside another card, usually in its `CardFooter`. */
  frameless?: boolean;
  /**
   * Not mounted before the first opening, so effects in it don't run until then. Afterwards they
   * keep running while the card is closed.
   */
  children?: ReactNode;
  /** Makes the card controlled. */
  expanded?: boolean;
  /**
   * Read only at the first render; later changes have no effect. Ignored while `expanded` is
   * given.
   */
  defaultExpanded?: boolean;
  direction?: Direction;
  /**
   * Called with the state that the press asks for, in controlled and uncontrolled cards alike. It
   * isn't called when the `expanded` prop changes.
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
  control,
  frameless = false,
  children,
  expanded,
  defaultExpanded = false,
  direction: ownDirection,
  onExpandedChange,
  style,
}: DisclosureCardProps) {
  const [isOpen, setIsOpen] = useState(defaultExpanded);
  // `??` and not `||`, because `expanded={false}` must keep the card closed even if `isOpen` is
  // true.
  const isExpanded = expanded ?? isOpen;
  // Once opened, the body stays mounted, so that typed text and scroll offsets survive closing.
  const [wasOpened, setWasOpened] = useState(isExpanded);
  // Setting state while rendering makes React render again at once, before anything is shown, so
  // the body appears together with the open header. It covers presses and a changed prop alike.
  // The check of `wasOpened` is what ends the repetition.
  if (isExpanded && !wasOpened) setWasOpened(true);

  // Links the header to its summary text. The id must differ between cards, since a page can show
  // many of them.
  const summaryID = useId();
  const direction = useDirection(ownDirection);
  const row = getRowDirectionStyle(direction);
  const textStyle = [useTextDirection(ownDirection), direction === 'ltr' && styles.latinText];
  // Made from the title alone and used twice: for the texts, and for the whole header when a
  // control stands beside it. In that row it lets the control wrap to the next line before a long
  // word of the title has to break.
  const wordRoom = useWordRoom({ texts: [title], fontSize: typography.fontSize.body, inset: 0 });
  // Shown in exactly one place: inside the header, or in its own pressable after the control.
  const arrow = <AppIcon color={colors.aqua} name={isExpanded ? 'chevronUp' : 'chevronDown'} />;

  // With `expanded={false}` a press leaves `isOpen` alone and reports `true`; the card opens only
  // when the caller passes the new value. Without `expanded`, it changes its own state first and
  // then reports the same value.
  function toggle() {
    if (expanded === undefined) setIsOpen(!isOpen);
    onExpandedChange?.(!isExpanded);
  }

  // The title alone is the button's accessible name, so a `trailing` badge or the summary doesn't
  // change it. The summary is given as hint and description instead.
  const header = (
    <Pressable
      accessibilityHint={summary}
      accessibilityLabel={title}
      accessibilityRole="button"
      {...announcedState({ expanded: isExpanded })}
      aria-describedby={summaryID}
      onPress={toggle}
      style={({ pressed }) => [
        styles.header,
        row,
        control ? [styles.headerBesideControl, wordRoom] : null,
        pressed && styles.pressed,
      ]}
    >
      {leading ?? (icon && <AppIcon color={colors.aqua} name={icon} />)}
      <View style={[styles.texts, wordRoom]}>
        <Text style={[textStyles.name, textStyle]}>{withDirectionMark(title, direction)}</Text>
        {summary ? (
          <Text nativeID={summaryID} style={[textStyles.label, textStyle]}>
            {withDirectionMark(summary, direction)}
          </Text>
        ) : null}
      </View>
      {trailing}
      {!control && arrow}
    </Pressable>
  );

  // The control is a sibling of the header and not its child, since a button inside a button would
  // confuse both presses and screen readers. The body is hidden with `display: 'none'`, which also
  // takes its fields out of the keyboard's reach.
  const content = (
    <>
      {control ? (
        <View style={[styles.headerWithControl, row]}>
          {header}
          {control}
          {/* For touch and mouse: screen readers and the keyboard use the title. */}
          <Pressable
            aria-hidden
            onPress={toggle}
            style={({ pressed }) => [styles.arrow, pressed && styles.pressed]}
            tabIndex={-1}
          >
            {arrow}
          </Pressable>
        </View>
      ) : (
        header
      )}
      {wasOpened && (
        <View aria-hidden={!isExpanded} style={[styles.body, !isExpanded && styles.hidden]}>
          {children}
        </View>
      )}
    </>
  );

  // The `Card` gets no `onPress`, so it stays a plain view and the header remains the button. It
  // resolves `ownDirection` itself, whereas the frameless view needs the resolved value.
  return frameless ? (
    <View style={[styles.frameless, { direction }, style]}>{content}</View>
  ) : (
    <Card direction={ownDirection} style={[styles.card, style]}>
      {content}
    </Card>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The card's own padding is set to 0, so that the header can be pressed right up to the edge and
 * the body's top line spans the full width. Header and body bring their own padding. Beside a
 * control, the surrounding row has the padding and the header has none, or it would count twice.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', padding: 0 },
  frameless: { backgroundColor: colors.surfaceSubtle, borderTopColor: colors.line, borderTopWidth: 1 },
  header: {
    alignItems: 'center',
    // Gives the focus ring the card's rounded corners. A square ring would be clipped by the card.
    borderRadius: radii.card,
    // At a large font scale a badge wraps below the title.
    flexWrap: 'wrap',
    gap: spacing[3],
    minHeight: layout.minimumTouchTarget,
    outlineOffset: -2,
    padding: spacing[3],
  },
  pressed: { opacity: 0.8 },
  headerWithControl: {
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: spacing[3],
    justifyContent: 'space-between',
    padding: spacing[3],
  },
  headerBesideControl: { flexBasis: 0, flexGrow: 1, flexShrink: 1, outlineOffset: 2, padding: 0 },
  arrow: {
    alignItems: 'flex-end',
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
  },
  texts: { flexBasis: 0, flexGrow: 1, flexShrink: 1, gap: spacing[1] },
  latinText: { fontFamily: typography.fontFamily.bodyEnglish },
  body: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], padding: spacing[4] },
  hidden: { display: 'none' },
});
