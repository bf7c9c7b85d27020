import { StyleSheet, Text, View } from 'react-native';
import { isAmount, numericValue } from '@/core/numericValue';
import { Button, Notice, StateLabel, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { trackingSourceLabel, wholeFigure } from './trackingLabels';
import { type DailyLog } from './useDailyLog';

type TrackingEntryCardProps = {
  entry: TrackingEntry;
  /** As typed; the logged weight until then. */
  amount: string | undefined;
  onAmountChange: (amount: string) => void;
  onDelete: () => void;
  log: DailyLog;
};

/** One logged food or meal, with what can be changed about it. */
export function TrackingEntryCard({ entry, amount, onAmountChange, onDelete, log }: TrackingEntryCardProps) {
  const { id, display_name, source, user_confirmed, quantity_grams, nutrients, planned_meal_id } = entry;
  const weight = amount ?? String(quantity_grams ?? '');
  const message = log.failureAt(id);

  function saveWeight() {
    const grams = numericValue(weight);
    if (isAmount(grams)) void log.weigh(id, grams);
    else log.refuse(id, 'مقدار باید بیشتر از صفر باشد.');
  }

  const deletion = (
    <Button disabled={log.isBusy} label="حذف ثبت" onPress={onDelete} quiet style={styles.button} variant="danger" />
  );

  return (
    <View style={styles.entry}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {display_name}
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
        <View style={styles.controls}>
          <Button
            disabled={log.isBusy}
            label="نصف مقدار"
            loading={log.isDoing('adjusted', id)}
            onPress={() => log.adjustPlannedMeal(id, planned_meal_id, 'adjusted')}
            quiet
            style={styles.button}
            variant="secondary"
          />
          <Button
            disabled={log.isBusy}
            label="نخوردم"
            loading={log.isDoing('skipped', id)}
            onPress={() => log.adjustPlannedMeal(id, planned_meal_id, 'skipped')}
            quiet
            style={styles.button}
            variant="ghost"
          />
          {deletion}
        </View>
      ) : (
        <View style={styles.controls}>
          {quantity_grams !== null && (
            <>
              <View style={styles.field}>
                <TextField
                  accessibilityLabel={`ویرایش مقدار ${display_name}`}
                  keyboardType="decimal-pad"
                  label="ویرایش مقدار به گرم"
                  onChangeText={onAmountChange}
                  value={weight}
                />
              </View>
              <Button
                disabled={log.isBusy}
                label="ذخیره مقدار"
                loading={log.isDoing('weigh', id)}
                onPress={saveWeight}
                quiet
                style={styles.button}
                variant="secondary"
              />
            </>
          )}
          {deletion}
        </View>
      )}
      {message && <Notice compact message={message} variant="danger" />}
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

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
});
