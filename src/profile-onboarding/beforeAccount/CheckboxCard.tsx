/*
 * Draws a checkbox and its label as one card that can be tapped anywhere. The card holds no state:
 * the parent passes `selected` and has to change it in `onPress`, otherwise a tap has no visible
 * effect.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { announcedState } from '@/design/accessibility/announcedState';
import { CheckBox } from '@/design/components/CheckBox';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type CheckboxCardProps = { label: string; selected: boolean; onPress: () => void };

/**
 * The label is both announced for the whole card and drawn as text, and `selected` reaches the
 * screen reader as the checked state. In the style array, later entries win, so a pressed card
 * keeps its selected colours and only fades.
 */
export function CheckboxCard({ label, selected, onPress }: CheckboxCardProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="checkbox"
      {...announcedState({ checked: selected })}
      onPress={onPress}
      style={({ pressed }) => [styles.card, selected && styles.selectedCard, pressed && styles.pressedCard]}
    >
      <CheckBox isChecked={selected} />
      <Text style={[textStyles.text, styles.label]}>{label}</Text>
    </Pressable>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[3],
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  selectedCard: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressedCard: { opacity: 0.8 },
  label: { flex: 1 },
});
