/*
 * Draws the sections of the profile as a row of circles with icons, joined by a line, under a text
 * such as "step 2 of 3". It keeps no state: the parent says which section is open and learns of a
 * press through `onChange`. The roles and press handling come from `choice`, which treats the row
 * as a single choice, while the look is decided here.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { choice } from '@/design/components/choice';
import { RTL_ROW } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProfileSection } from './profileEdit';

/**
 * A new `ProfileSection` won't compile until it has a label and an icon here.
 */
const steps: Record<ProfileSection, { label: string; icon: AppIconName }> = {
  personal: { label: 'شخصی', icon: 'profile' },
  training: { label: 'تمرینی', icon: 'training' },
  nutrition: { label: 'تغذیه‌ای', icon: 'nutrition' },
};

type ProfileSectionProgressProps = {
  sections: readonly ProfileSection[];
  selected: ProfileSection;
  disabled: boolean;
  onChange: (section: ProfileSection) => void;
};

/** The sections as a stepper, highlighted up to the open one. */
export function ProfileSectionProgress({ sections, selected, disabled, onChange }: ProfileSectionProgressProps) {
  // Counts from 0, hence the + 1 in the text. `selected` must be one of `sections`; otherwise this
  // is -1, the text says step 0 and no circle is highlighted.
  const position = sections.indexOf(selected);
  const { group, option } = choice({
    accessibilityLabel: 'بخش ویرایش پروفایل',
    disabled,
    onChange,
    options: sections.map((value) => ({ value, label: steps[value].label })),
    selectedValue: selected,
  });
  // The steps share the width equally, so the centre of the first lies half a step from the edge.
  // The line's margin of 50 / count percent makes it run from the first centre to the last: 25% on
  // each side for two sections, about 16.7% for three. A single section has nothing to join and
  // gets no line.
  return (
    <View style={styles.progress}>
      <Text style={textStyles.mutedText}>
        {`مرحله ${formatPersianNumber(position + 1)} از ${formatPersianNumber(sections.length)}`}
      </Text>
      <View {...group} style={styles.steps}>
        {sections.length > 1 && <View style={[styles.line, { marginHorizontal: `${50 / sections.length}%` }]} />}
        {sections.map((section, index) => {
          const { label, icon } = steps[section];
          // With the second of three sections open, the circles at index 0 and 1 are highlighted
          // and the one at 2 stays muted. The label is highlighted for the open section alone.
          const isReached = index <= position;
          return (
            <Pressable
              key={section}
              {...option({ value: section, label })}
              aria-current={section === selected ? 'step' : undefined}
              style={({ pressed }) => [styles.step, pressed && styles.pressed, disabled && styles.disabled]}
            >
              <View style={[styles.circle, isReached && styles.reachedCircle]}>
                <AppIcon color={isReached ? colors.aqua : colors.muted} name={icon} size={iconSize.sm} />
              </View>
              <Text style={[textStyles.label, section === selected && styles.selectedLabel]}>{label}</Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Declared below the component, which is fine because the component reads them when it renders,
 * after the module has loaded.
 */
const { colors, iconSize, radii, spacing, typography } = korvantaTokens;

/**
 * Shared by the circles and the line: its top of CIRCLE / 2, here 20, puts it at mid-height of the
 * circles. They come later in the row and have a background, so they cover it where they meet.
 */
const CIRCLE = 40;

const styles = StyleSheet.create({
  progress: { gap: spacing[2] },
  steps: { ...RTL_ROW },
  line: { backgroundColor: colors.line, height: 1, left: 0, position: 'absolute', right: 0, top: CIRCLE / 2 },
  step: { alignItems: 'center', flexBasis: 0, flexGrow: 1, gap: spacing[1], minHeight: 64 },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.52 },
  circle: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: CIRCLE,
    justifyContent: 'center',
    width: CIRCLE,
  },
  reachedCircle: { backgroundColor: colors.teal, borderColor: colors.aqua },
  selectedLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
