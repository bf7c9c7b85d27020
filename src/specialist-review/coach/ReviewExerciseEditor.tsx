/*
 * Edits one exercise of a day in the coach's draft. The exercise comes in through props and is
 * never copied into state: each change goes to `edit` as a function that builds the next draft
 * with a helper from `coachDraft`, and the result returns as a new `exercise`. Moving and choosing
 * go through the parent's callbacks instead. The prescription mode decides which number fields
 * appear, and `draftNumber` limits what is typed in them before it reaches the draft.
 */
import { memo, useRef } from 'react';
import { Keyboard, Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button, DisclosureCard, TextField } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { updateExercise, type DraftNumberField, draftNumber, removeExercise } from './coachDraft';
import { type ReviewExerciseOption, type WorkoutReviewDraftExercise } from './coachReviewRecords';
import { NumberField } from './NumberField';
import { type CoachDesk } from './useCoachDesk';

type ReviewExerciseEditorProps = {
  exercise: WorkoutReviewDraftExercise;
  /** The day's index and the exercise's index in it, both from 0. */
  day: number;
  index: number;
  /** The number of exercises in the day. */
  count: number;
  /**
   * Used here only to look up the name of the current exercise.
   */
  options: readonly ReviewExerciseOption[];
  disabled: boolean;
  /**
   * Takes a function from a draft to the next one, so an edit builds on the draft it is given and
   * not on one remembered from an earlier render.
   */
  edit: CoachDesk['edit'];
  /**
   * Gets no day, unlike `choose`, so the parent must pass a function that already knows its day.
   * The function should also stay the same between renders, because `memo` compares props by
   * identity.
   */
  move: (index: number, step: -1 | 1) => void;
  /** Opens the picker for this exercise. */
  choose: (day: number, index: number) => void;
};

/**
 * The `Record` type makes a field that is added to the bounds in `coachDraft` a type error here
 * until it has a label.
 */
const numberLabels: Record<DraftNumberField, string> = {
  sets: 'ست',
  duration_min_seconds: 'حداقل ثانیه',
  duration_max_seconds: 'حداکثر ثانیه',
  reps_min: 'تکرار حداقل',
  reps_max: 'تکرار حداکثر',
  rir: 'RIR',
  rest_seconds: 'استراحت به ثانیه',
};

/**
 * The order here is the order on screen. `as const` keeps the literal names, which lets
 * `exercise[field]` be typed as a number or null.
 */
const timedFields = ['sets', 'duration_min_seconds', 'duration_max_seconds', 'rest_seconds'] as const;
const countedFields = ['sets', 'reps_min', 'reps_max', 'rir', 'rest_seconds'] as const;

/** Memoized, so that typing in another exercise doesn't re-render this one. */
export const ReviewExerciseEditor = memo(function ReviewExerciseEditor(props: ReviewExerciseEditorProps) {
  const { exercise, day, index, count, options, disabled, edit, move, choose } = props;
  // Merges the given fields into the exercise and leaves its others alone. The note fields pass
  // null for an emptied text, so a cleared note is stored as null and not as an empty string.
  const change = (fields: Partial<WorkoutReviewDraftExercise>) =>
    edit((draft) => updateExercise(draft, day, index, fields));
  // Removal goes by index, so a repeated press could hit the next exercise: once index 1 of three
  // is gone, the former third one sits at index 1. `count` changes with each removal.
  const remove = useSinglePress(count, () => edit((draft) => removeExercise(draft, day, index)));
  const buttons = useRef<View>(null);
  const { hold } = useScrollAnchor(buttons);
  function moveAlong(step: -1 | 1) {
    // Closes the keyboard first, because moving the editor briefly detaches the native view of the focused field.
    Keyboard.dismiss();
    // Has to run before `move`, while the buttons are still in their old place.
    hold();
    move(index, step);
  }
  // The visible number is `order_index`, which counts from 1, while the edits use `index`, which
  // counts from 0.
  const number = formatPersianNumber(exercise.order_index, { useGrouping: false });
  // Undefined if the exercise isn't among the options. The title then shows only the number, and
  // the picker says that no exercise is chosen.
  const chosen = options.find(({ id }) => id === exercise.exercise_id);
  // Every mode other than `duration` gets the repetition fields.
  const fields = exercise.prescription_mode === 'duration' ? timedFields : countedFields;
  return (
    <DisclosureCard
      frameless
      icon="training"
      summary={`${formatPersianNumber(exercise.sets)} ست`}
      title={[`حرکت ${number}`, chosen?.name_fa].filter(Boolean).join(' · ')}
    >
      <View ref={buttons} style={styles.buttons}>
        <Button
          quiet
          disabled={disabled || index === 0}
          label={`بالا بردن حرکت ${number}`}
          onPress={() => moveAlong(-1)}
          variant="ghost"
        />
        <Button
          quiet
          disabled={disabled || index === count - 1}
          label={`پایین بردن حرکت ${number}`}
          onPress={() => moveAlong(1)}
          variant="ghost"
        />
        <Button
          quiet
          disabled={disabled || count === 1}
          label={`حذف حرکت ${number}`}
          onPress={remove}
          variant="danger"
        />
      </View>
      <Pressable
        accessibilityLabel="انتخاب حرکت"
        accessibilityRole="button"
        accessibilityValue={{ text: chosen?.name_fa }}
        {...announcedState({ disabled })}
        disabled={disabled}
        onPress={() => choose(day, index)}
        style={[styles.picker, disabled && styles.disabled]}
      >
        <View style={styles.pickerTexts}>
          <Text style={textStyles.label}>انتخاب حرکت</Text>
          <Text style={textStyles.text}>{withDirectionMark(chosen?.name_fa ?? 'حرکت انتخاب نشده')}</Text>
        </View>
        <AppIcon color={colors.aqua} name="chevronDown" />
      </Pressable>
      <View style={styles.numbers}>
        {fields.map((field) => (
          <View key={field} style={styles.number}>
            <NumberField
              editable={!disabled}
              label={numberLabels[field]}
              onChange={(value) => change({ [field]: value })}
              read={(text) => draftNumber(field, text, exercise[field])}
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
        onChangeText={(text) => change({ notes_fa: text || null })}
        value={exercise.notes_fa ?? ''}
      />
      <TextField
        multiline
        editable={!disabled}
        label="یادداشت انگلیسی حرکت"
        numberOfLines={3}
        onChangeText={(text) => change({ notes_en: text || null })}
        textDirection="ltr"
        value={exercise.notes_en ?? ''}
      />
    </DisclosureCard>
  );
});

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
  // Two per row; a single one in the last row takes its full width.
  number: { flexBasis: '45%', flexGrow: 1, maxWidth: '100%' },
});
