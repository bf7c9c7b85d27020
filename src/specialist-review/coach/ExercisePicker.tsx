/*
 * Shows the exercise options as rows in a sheet and hands the tapped option back to the caller. It
 * keeps no state of its own: `visible` opens and closes the sheet, and `chosenId` decides which
 * row is coloured and announced as chosen. A tap only calls `onSelect`, so the caller has to store
 * the choice and close the sheet itself.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { Sheet } from '@/design';
import { announcedChoice } from '@/design/accessibility/announcedState';
import { LTR_TEXT, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ReviewExerciseOption } from './coachReviewRecords';

type ExercisePickerProps = {
  options: readonly ReviewExerciseOption[];
  visible: boolean;
  /**
   * Undefined, or an id that isn't among the options, marks no row. It is also passed as the
   * list's `extraData`: the rows depend on it while `data` stays the same, so the list needs
   * another sign that they must be drawn again.
   */
  chosenId: string | undefined;
  onClose: () => void;
  onSelect: (option: ReviewExerciseOption) => void;
};

export function ExercisePicker({ options, visible, chosenId, onClose, onSelect }: ExercisePickerProps) {
  return (
    <Sheet<ReviewExerciseOption>
      closeLabel="بستن انتخاب حرکت"
      list={{
        data: options,
        extraData: chosenId,
        // Ids must be unique among the options, because two rows with one key would be mixed up.
        keyExtractor: ({ id }) => id,
        renderItem: ({ item }) => (
          <Pressable
            accessibilityLabel={item.name_fa}
            accessibilityRole="button"
            {...announcedChoice(item.id === chosenId)}
            onPress={() => onSelect(item)}
            style={({ pressed }) => [styles.option, item.id === chosenId && styles.chosen, pressed && styles.pressed]}
          >
            <Text style={textStyles.name}>{withDirectionMark(item.name_fa)}</Text>
            <Text style={[textStyles.label, styles.latin]}>{item.name_en}</Text>
          </Pressable>
        ),
      }}
      onClose={onClose}
      title="انتخاب حرکت"
      visible={visible}
    >
      <Text style={textStyles.mutedText}>حرکت جایگزین را از گزینه‌های مجاز انتخاب کن.</Text>
    </Sheet>
  );
}

const { colors, layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  option: {
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[3],
  },
  chosen: { backgroundColor: colors.teal },
  pressed: { opacity: 0.7 },
  latin: { ...LTR_TEXT, alignSelf: 'flex-start' },
});
