import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button, DisclosureCard, Sheet, TextField } from '@/design';
import { announcedChoice, announcedState } from '@/design/accessibility/announcedState';
import { LTR_TEXT, RTL_ROW } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type DraftNumberField, draftNumber } from './coachDraft';
import { type ReviewExerciseOption, type WorkoutReviewDraftExercise } from './coachReviewRecords';
import { NumberField } from './NumberField';

type ReviewExerciseEditorProps = {
  exercise: WorkoutReviewDraftExercise;
  options: readonly ReviewExerciseOption[];
  disabled: boolean;
  canMoveUp: boolean;
  canMoveDown: boolean;
  canRemove: boolean;
  onChange: (change: Partial<WorkoutReviewDraftExercise>) => void;
  onMove: (step: -1 | 1) => void;
  onRemove: () => void;
  onSelect: (option: ReviewExerciseOption) => void;
};

const numberLabels: Record<DraftNumberField, string> = {
  sets: 'ست',
  duration_min_seconds: 'حداقل ثانیه',
  duration_max_seconds: 'حداکثر ثانیه',
  reps_min: 'تکرار حداقل',
  reps_max: 'تکرار حداکثر',
  rir: 'RIR',
  rest_seconds: 'استراحت به ثانیه',
};

const timedFields = ['sets', 'duration_min_seconds', 'duration_max_seconds', 'rest_seconds'] as const;
const countedFields = ['sets', 'reps_min', 'reps_max', 'rir', 'rest_seconds'] as const;

export function ReviewExerciseEditor(props: ReviewExerciseEditorProps) {
  const { exercise, options, disabled, canMoveUp, canMoveDown, canRemove, onChange, onMove, onRemove } = props;
  const [isChoosing, setIsChoosing] = useState(false);
  const number = formatPersianNumber(exercise.order_index, { useGrouping: false });
  const chosen = options.find(({ id }) => id === exercise.exercise_id);
  const fields = exercise.prescription_mode === 'duration' ? timedFields : countedFields;
  return (
    <DisclosureCard
      frameless
      icon="training"
      summary={`${formatPersianNumber(exercise.sets)} ست`}
      title={[`حرکت ${number}`, chosen?.name_fa].filter(Boolean).join(' · ')}
    >
      <View style={styles.buttons}>
        <Button
          quiet
          disabled={disabled || !canMoveUp}
          label={`بالا بردن حرکت ${number}`}
          onPress={() => onMove(-1)}
          variant="ghost"
        />
        <Button
          quiet
          disabled={disabled || !canMoveDown}
          label={`پایین بردن حرکت ${number}`}
          onPress={() => onMove(1)}
          variant="ghost"
        />
        <Button
          quiet
          disabled={disabled || !canRemove}
          label={`حذف حرکت ${number}`}
          onPress={onRemove}
          variant="danger"
        />
      </View>
      <Pressable
        accessibilityLabel="انتخاب حرکت"
        accessibilityRole="button"
        accessibilityValue={{ text: chosen?.name_fa }}
        {...announcedState({ disabled })}
        disabled={disabled}
        onPress={() => setIsChoosing(true)}
        style={[styles.picker, disabled && styles.disabled]}
      >
        <View style={styles.pickerTexts}>
          <Text style={textStyles.label}>انتخاب حرکت</Text>
          <Text style={textStyles.text}>{chosen?.name_fa ?? 'حرکت انتخاب نشده'}</Text>
        </View>
        <AppIcon color={colors.aqua} name="chevronDown" />
      </Pressable>
      <View style={styles.numbers}>
        {fields.map((field) => (
          <View key={field} style={styles.number}>
            <NumberField
              editable={!disabled}
              label={numberLabels[field]}
              onChangeText={(text) => onChange({ [field]: draftNumber(field, text, exercise[field]) })}
              value={exercise[field]}
            />
          </View>
        ))}
      </View>
      <TextField
        multiline
        editable={!disabled}
        label="یادداشت فارسی حرکت"
        numberOfLines={3}
        onChangeText={(text) => onChange({ notes_fa: text || null })}
        value={exercise.notes_fa ?? ''}
      />
      <TextField
        multiline
        editable={!disabled}
        label="یادداشت انگلیسی حرکت"
        numberOfLines={3}
        onChangeText={(text) => onChange({ notes_en: text || null })}
        textDirection="ltr"
        value={exercise.notes_en ?? ''}
      />
      <Sheet
        closeLabel="بستن انتخاب حرکت"
        onClose={() => setIsChoosing(false)}
        title="انتخاب حرکت"
        visible={isChoosing}
      >
        <Text style={textStyles.mutedText}>حرکت جایگزین را از گزینه‌های مجاز انتخاب کن.</Text>
        {options.map((option) => (
          <Pressable
            key={option.id}
            accessibilityLabel={option.name_fa}
            accessibilityRole="button"
            {...announcedChoice(option === chosen)}
            onPress={() => {
              props.onSelect(option);
              setIsChoosing(false);
            }}
            style={({ pressed }) => [styles.option, option === chosen && styles.chosen, pressed && styles.pressed]}
          >
            <Text style={textStyles.name}>{option.name_fa}</Text>
            <Text style={[textStyles.label, styles.latin]}>{option.name_en}</Text>
          </Pressable>
        ))}
      </Sheet>
    </DisclosureCard>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  picker: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  pickerTexts: { flex: 1 },
  disabled: { opacity: 0.58 },
  numbers: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3] },
  // Two to a line; the odd one keeps its width.
  number: { flexBasis: '45%', flexGrow: 1, maxWidth: '100%' },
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
