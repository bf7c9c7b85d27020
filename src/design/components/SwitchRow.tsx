/*
 * Draws a labelled switch that holds no state of its own: a press reports the opposite of `value`,
 * and the thumb moves when the parent passes the new one. The same pressable serves both layouts.
 * It contains the text by default, or stands beside the `children` when there are some.
 */
import { type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { announcedState } from '../accessibility/announcedState';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';

type SwitchRowProps = {
  /**
   * Names the switch for screen readers in either layout, also when `text` or `children` show
   * something else.
   */
  label: string;
  /** The visible text; by default the label. */
  text?: string;
  value: boolean;
  /**
   * Gets the wanted value, not the current one: with `value` true, a press passes false.
   */
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  /** Replaces the visible text, for example with one that contains links. Only the switch itself is then pressable. */
  children?: ReactNode;
};

/** A switch whose whole row is pressable, unless `children` replace the text. */
export function SwitchRow({ label, text = label, value, onValueChange, disabled = false, children }: SwitchRowProps) {
  const row = getRowDirectionStyle(useDirection());
  const textDirection = useTextDirection();
  const control = (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="switch"
      {...announcedState({ checked: value, disabled })}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      style={({ pressed }) => [styles.row, row, pressed && styles.pressed, disabled && styles.disabled]}
    >
      {!children && <Text style={[styles.label, textDirection]}>{text}</Text>}
      <View style={[styles.track, row, value && styles.trackOn]}>
        <View style={[styles.thumb, value && styles.thumbOn]} />
      </View>
    </Pressable>
  );
  // The children stay outside the pressable, so that a press on a link in them doesn't also turn
  // the switch.
  if (!children) return control;
  return (
    <View style={[styles.row, row]}>
      <View style={styles.text}>{children}</View>
      {control}
    </View>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The track is 48 by 28. A border of 1 and padding of 3 on each side leave 40 by 20, so the square
 * thumb is 20 wide and travels 20 when `trackOn` moves it to the end. A change to one of these
 * numbers shifts the others.
 */
const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    borderRadius: radii.small,
    gap: spacing[3],
    minHeight: layout.minimumTouchTarget,
  },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.52 },
  label: {
    color: colors.ink,
    flex: 1,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    lineHeight: 24,
  },
  text: { flex: 1 },
  track: {
    backgroundColor: colors.progressTrack,
    borderColor: colors.muted,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: 28,
    padding: 3,
    width: 48,
  },
  trackOn: { backgroundColor: colors.aqua, borderColor: colors.aqua, justifyContent: 'flex-end' },
  thumb: { aspectRatio: 1, backgroundColor: colors.muted, borderRadius: radii.pill, height: '100%' },
  thumbOn: { backgroundColor: colors.petrol },
});
