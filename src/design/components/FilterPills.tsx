/*
 * Draws one pressable pill for each option and takes everything about choosing from `choice`: the
 * props of the group, those of an option, and whether a value is selected. Each pill is a smaller
 * view inside a higher touch area, and the styles below balance these two heights against each
 * other.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { choice, type ChoiceProps } from './choice';

/** Filters a list; the pills are as wide as their labels and wrap. For answers to a question use `ChoiceCells`. */
export function FilterPills<Value extends string | number>(props: ChoiceProps<Value>) {
  // An option's `value` is also its React key, so no two options may share one.
  const { options, disabled = false, style } = props;
  const { group, option, isSelected } = choice(props);
  const textDirection = useTextDirection(undefined, 'center');
  // Later styles win: a pill that is both pressed and disabled has the opacity 0.52, not 0.8.
  return (
    <View {...group} style={[styles.pills, getRowDirectionStyle(useDirection()), style]}>
      {options.map((each) => (
        <Pressable key={each.value} {...option(each)} style={styles.touch}>
          {({ pressed }) => (
            <View
              style={[
                styles.pill,
                isSelected(each.value) && styles.selectedPill,
                pressed && styles.pressedPill,
                disabled && styles.disabledPill,
              ]}
            >
              <Text style={[textStyles.mutedText, textDirection, isSelected(each.value) && styles.selectedLabel]}>
                {each.label}
              </Text>
            </View>
          )}
        </Pressable>
      ))}
    </View>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * Must not exceed the minimum touch target, or the padding below would become negative. With a
 * target of 48, for example, each touch area gets 4 points above and below its pill, and the
 * group's margin is -4. Wrapped rows then lie 8 points apart, which is why there is only a
 * `columnGap`.
 */
const PILL_HEIGHT = 40;

/**
 * An unselected pill has a transparent border, so that the border of a selected one adds no size.
 */
const styles = StyleSheet.create({
  // The touch targets are higher than the pills. The negative margin removes this extra space at the top and bottom.
  pills: {
    columnGap: spacing[2],
    flexWrap: 'wrap',
    marginVertical: (PILL_HEIGHT - layout.minimumTouchTarget) / 2,
  },
  touch: {
    borderRadius: radii.pill,
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    paddingVertical: (layout.minimumTouchTarget - PILL_HEIGHT) / 2,
  },
  pill: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderColor: 'transparent',
    borderRadius: radii.pill,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: PILL_HEIGHT,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
  },
  selectedPill: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressedPill: { opacity: 0.8 },
  disabledPill: { opacity: 0.52 },
  selectedLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
