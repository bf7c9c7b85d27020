/*
 * Renders one entry of the log with the controls that fit it: half or nothing for a planned meal,
 * a weight field for a food with a weight, and deletion for all of them. Weights are saved through
 * the `weighing` object handed down by the list, while the planned meal and the deletion each have
 * a write of their own. Each control disables its buttons while its write is busy and shows the
 * failure next to them.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Dialog, Outcome, StateLabel, TextField } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { isAmount, numericValue } from '@/core/numericValue';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { trackingSourceLabel, wholeFigure } from './trackingLabels';
import { useDayWrite, useLogWrite } from './useLogWrite';

type TrackingEntryCardProps = { date: string; entry: TrackingEntry; weighing: Weighing };

/** One logged food or meal, and the ways to change it. */
export function TrackingEntryCard({ date, entry, weighing }: TrackingEntryCardProps) {
  // `planned_meal_id` is checked first, so a planned meal gets its own controls even if it has a
  // weight. An entry with neither can only be deleted.
  const { display_name, source, user_confirmed, quantity_grams, nutrients, planned_meal_id } = entry;
  return (
    <View style={styles.entry}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {withDirectionMark(display_name)}
          </Text>
          <Text style={textStyles.label}>{trackingSourceLabel(source)}</Text>
        </View>
        <StateLabel
          label={user_confirmed ? 'تأییدشده' : 'تخمینی'}
          small
          state={user_confirmed ? 'done' : 'attention'}
        />
      </View>
      <View style={styles.figures}>
        {quantity_grams !== null && <Text style={styles.figure}>{wholeFigure(quantity_grams, 'گرم')}</Text>}
        <Text style={styles.figure}>{wholeFigure(nutrients.energy_kcal ?? nutrients.calories, 'kcal')}</Text>
        <Text style={styles.figure}>{wholeFigure(nutrients.protein_g, 'g')} پروتئین</Text>
      </View>
      {planned_meal_id !== null ? (
        <PlannedMeal date={date} entry={entry} mealId={planned_meal_id} />
      ) : quantity_grams !== null ? (
        <EntryWeight date={date} entry={entry} grams={quantity_grams} weighing={weighing} />
      ) : (
        <View style={styles.controls}>
          <EntryDeletion entry={entry} />
        </View>
      )}
    </View>
  );
}

type Weighing = ReturnType<typeof useWeighing>;

/** Changes a logged food's weight. The list calls this hook, because a card may be gone when the error arrives. */
export function useWeighing() {
  const api = useNutritionTrackingApi();
  // The request needs only the id and the weight. The date is passed along because the list reads
  // it from `lastInput`, to tell whether an error belongs to the day on screen.
  return useLogWrite(({ id, typed }: { date: string; id: string; typed: string }) => {
    const grams = numericValue(typed);
    // The returned text is shown as the failure, and no request is sent.
    if (!isAmount(grams)) return 'مقدار باید بیشتر از صفر باشد.';
    return {
      // Sets the weight instead of adding to it, so sending it twice gives the same result as
      // sending it once. That is what allows `isRepeatable`.
      send: () => api.editEntry(id, { grams }),
      isRepeatable: true,
      // Announced because no success message appears next to the field.
      onDone: () => announce('ذخیره شد.'),
    };
  });
}

type EntryWeightProps = TrackingEntryCardProps & { grams: number };

/**
 * `weight` is null until something is typed; until then, the field shows the weight of the entry.
 * All cards share one `weighing`, so the id decides which card shows the progress and the failure.
 */
function EntryWeight({ date, entry, grams, weighing }: EntryWeightProps) {
  const { id, display_name } = entry;
  // Local state, so that typing re-renders nothing else.
  const [weight, setWeight] = useState<string | null>(null);
  // Remembers the weight of the last render, so that a change from outside is noticed.
  const [shownGrams, setShownGrams] = useState(grams);
  // If 59 was typed and the entry becomes 59, the typed text is dropped, and a later change to 71
  // shows in the field. If 240 is typed when the entry becomes 71, the 240 stays.
  if (grams !== shownGrams) {
    setShownGrams(grams);
    // Once the typed weight has been saved, the field follows the entry again.
    if (weight !== null && numericValue(weight) === grams) setWeight(null);
  }
  // `??` lets an empty text through, so clearing the field doesn't bring the old weight back.
  const typed = weight ?? String(grams);
  return (
    <>
      <View style={styles.controls}>
        <View style={styles.field}>
          <TextField
            accessibilityLabel={`ویرایش مقدار ${display_name}`}
            keyboardType="decimal-pad"
            label="ویرایش مقدار به گرم"
            onChangeText={setWeight}
            value={typed}
          />
        </View>
        <Button
          disabled={weighing.isBusy}
          label="ذخیره مقدار"
          loading={weighing.running?.id === id}
          onPress={() => weighing.run({ date, id, typed })}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <EntryDeletion entry={entry} />
      </View>
      {weighing.lastInput?.id === id && <Outcome compact {...weighing.failure} variant="danger" />}
    </>
  );
}

/**
 * The keys are the inputs of `run`, and the values go into the request as they are.
 */
const shares = {
  adjusted: { status: 'adjusted', portion_ratio: 0.5 },
  skipped: { status: 'skipped', portion_ratio: null },
} as const;

/** For a planned meal, of which the member may have eaten only half or nothing. */
function PlannedMeal({ date, entry, mealId }: { date: string; entry: TrackingEntry; mealId: string }) {
  const api = useNutritionTrackingApi();
  // `running` holds the pressed share, so only that button shows as loading, while `isBusy`
  // disables both.
  const { failure, isBusy, run, running } = useDayWrite(date, (share: keyof typeof shares) =>
    api.adjustPlannedMeal(mealId, { entry_date: date, ...shares[share] }),
  );
  return (
    <>
      <View style={styles.controls}>
        <Button
          disabled={isBusy}
          label="نصف مقدار"
          loading={running === 'adjusted'}
          onPress={() => run('adjusted')}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <Button
          disabled={isBusy}
          label="نخوردم"
          loading={running === 'skipped'}
          onPress={() => run('skipped')}
          quiet
          style={styles.button}
          variant="ghost"
        />
        <EntryDeletion entry={entry} />
      </View>
      <Outcome compact {...failure} variant="danger" />
    </>
  );
}

/** Deletes an entry from the log, after a confirmation. */
function EntryDeletion({ entry: { id, display_name } }: { entry: TrackingEntry }) {
  const api = useNutritionTrackingApi();
  const [isAsking, setIsAsking] = useState(false);
  // Each entry has its own deletion write, so its failure stays with this card. `run` is called
  // only from the dialog's confirmation.
  const { failure, reset, isBusy, run } = useLogWrite(() => ({
    send: () => api.removeEntry(id),
    removes: true,
    // The dialog closes only once the deletion is done. After a failure it stays open and shows
    // the error.
    onDone() {
      setIsAsking(false);
      announce('حذف شد.');
    },
  }));
  return (
    <>
      <Button
        disabled={isBusy}
        label="حذف ثبت"
        onPress={() => {
          // Clears the error of an earlier attempt, which the dialog would otherwise show as soon
          // as it opens.
          reset();
          setIsAsking(true);
        }}
        quiet
        style={styles.button}
        variant="danger"
      />
      {isAsking ? (
        <Dialog
          busy={isBusy}
          confirmLabel="حذف ثبت"
          destructive
          error={failure.message}
          message={`ثبت «${display_name}» حذف شود؟`}
          onClose={() => setIsAsking(false)}
          onConfirm={() => run()}
          title="حذف ثبت تغذیه"
          visible
        />
      ) : (
        failure.message && (
          <View style={styles.line}>
            <Outcome compact {...failure} variant="danger" />
          </View>
        )
      )}
    </>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * Rows wrap on narrow screens: the weight field starts from a width of 112, and buttons that don't
 * fit beside it move to the next line. `line` takes the full width, so that the deletion error
 * gets a row of its own among the buttons.
 */
const styles = StyleSheet.create({
  entry: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], padding: spacing[4] },
  heading: { ...RTL_ROW, alignItems: 'flex-start', columnGap: spacing[3], flexWrap: 'wrap' },
  title: { flexBasis: 160, flexGrow: 1, flexShrink: 1 },
  figures: { ...RTL_ROW, columnGap: spacing[4], flexWrap: 'wrap' },
  figure: { ...textStyles.text, fontWeight: typography.fontWeight.bold },
  // Buttons may grow and wrap, but never shrink.
  controls: { ...RTL_ROW, alignItems: 'flex-end', flexWrap: 'wrap', gap: spacing[2] },
  field: { flexBasis: 112, flexGrow: 1, flexShrink: 1 },
  button: { flexGrow: 1 },
  line: { width: '100%' },
});
