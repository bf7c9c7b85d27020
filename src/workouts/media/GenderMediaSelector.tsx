/*
 * Draws a row of icon buttons that act as a radio group for the demonstrator of an exercise. It
 * keeps no state: `selected` comes from the parent, and a press only reports the wanted
 * demonstrator through `onChange`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { AppIcon } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { radioGroupKeys, radioKeys } from '@/design/accessibility/radioKeys';
import { korvantaTokens } from '@/design/tokens';
import { type MediaPresentation } from './exerciseMediaItems';

type GenderMediaSelectorProps = {
  /**
   * The buttons appear in this order.
   */
  available: readonly MediaPresentation[];
  /**
   * May be missing from `available`; then no button is marked as selected.
   */
  selected: MediaPresentation;
  language: 'fa' | 'en';
  /**
   * Also called when the button that is already selected is pressed.
   */
  onChange: (presentation: MediaPresentation) => void;
};

/** Chooses who demonstrates the exercise. */
export function GenderMediaSelector({ available, selected, language, onChange }: GenderMediaSelectorProps) {
  if (available.length === 0) return null;
  // Taking out `hint` leaves exactly the labels that can be looked up by presentation.
  const { hint, ...labels } = copy[language];
  return (
    <View accessibilityRole="radiogroup" style={styles.row} testID="exercise-media-gender-selector" {...radioGroupKeys}>
      {available.map((presentation) => {
        // The second argument of `radioKeys` below is true for the selected button, or for every
        // button when `selected` isn't available. With only 'female' available and 'male'
        // selected, the one button gets false and true.
        const isSelected = presentation === selected;
        return (
          <Pressable
            key={presentation}
            accessibilityHint={hint}
            accessibilityLabel={labels[presentation]}
            accessibilityRole="radio"
            hitSlop={6}
            onPress={() => onChange(presentation)}
            style={({ pressed }) => [styles.button, isSelected && styles.selected, pressed && styles.pressed]}
            testID={`exercise-media-gender-${presentation}`}
            {...radioKeys(isSelected, isSelected || !available.includes(selected))}
          >
            <AppIcon
              color={isSelected ? colors.petrol : colors.aqua}
              name={presentation === 'male' ? 'genderMale' : 'genderFemale'}
              size={19}
            />
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Both languages need a label for each `MediaPresentation`, since the buttons have no visible
 * text.
 */
const copy = {
  fa: { male: 'ویدیوی مرد', female: 'ویدیوی زن', hint: 'تغییر ویدیوی حرکت' },
  en: { male: 'Male video', female: 'Female video', hint: 'Change exercise video' },
};

const { colors, layout, radii, spacing } = korvantaTokens;

/**
 * In the button's style list `selected` and `pressed` come after `button`, so their values win.
 */
const styles = StyleSheet.create({
  row: { ...RTL_ROW, gap: spacing[3], justifyContent: 'center' },
  button: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
  selected: { backgroundColor: colors.aqua, borderColor: colors.aqua },
  pressed: { opacity: 0.76 },
});
