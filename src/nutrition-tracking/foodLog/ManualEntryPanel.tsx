import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isAmount, numericValue } from '@/core/numericValue';
import { AppIcon, Button, Card, Notice, SectionHeader, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type RecentFood } from '@/food-log/dailyTrackingRecords';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { RemoteFoodSelector } from '../foodPicker/RemoteFoodSelector';
import { useKnownFoods, useRecentFoods } from './dailyLogQueries';
import { type DailyLog } from './useDailyLog';

const USUAL_GRAMS = 100;

/** Logs a food by its weight, or a meal by its calories alone. */
export function ManualEntryPanel({ log }: { log: DailyLog }) {
  const catalogue = useKnownFoods();
  const foods = catalogue.data?.items ?? [];
  const [chosenId, setChosenId] = useState<string | null>(null);
  const [picked, setPicked] = useState<CatalogueFood | null>(null);
  const [grams, setGrams] = useState(String(USUAL_GRAMS));
  const [calories, setCalories] = useState('');
  const selectedFoodId = chosenId ?? foods[0]?.id ?? null;

  function addChosenFood() {
    const food = [picked, ...foods].find((known) => known?.id === selectedFoodId);
    const amount = numericValue(grams);
    if (!food || !isAmount(amount)) log.refuse('form', 'یک ماده غذایی و مقدار معتبر انتخاب کن.');
    else void log.addFood(food.id, amount, () => setGrams(String(USUAL_GRAMS)));
  }

  function addRecentFood({ food_id, last_quantity_grams }: RecentFood) {
    const amount = last_quantity_grams ?? USUAL_GRAMS;
    setChosenId(food_id);
    setGrams(String(amount));
    void log.addFood(food_id, amount);
  }

  function addApproximation() {
    const amount = numericValue(calories);
    if (!isAmount(amount)) log.refuse('form', 'یک کالری معتبر وارد کن.');
    else void log.addApproximation(amount, () => setCalories(''));
  }

  return (
    <Card style={styles.panel}>
      <View>
        <SectionHeader eyebrow="ثبت دقیق یا سریع" small title="ثبت دستی غذا" />
        <Text style={textStyles.mutedText}>غذا را دقیق از کاتالوگ ثبت کن یا فقط یک برآورد سریع وارد کن.</Text>
      </View>
      <RecentFoods disabled={log.isBusy} onPress={addRecentFood} />
      <View style={[styles.part, styles.catalogue]}>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
          ثبت دقیق از کاتالوگ
        </Text>
        <RemoteFoodSelector
          foods={foods}
          onSelect={(foodId, food) => {
            setChosenId(foodId);
            setPicked(food);
          }}
          selectedFoodId={selectedFoodId}
          testID="manual-entry-food"
        />
        <TextField keyboardType="decimal-pad" label="مقدار به گرم" onChangeText={setGrams} value={grams} />
        <Button
          disabled={log.isBusy || selectedFoodId === null}
          label="ثبت از کاتالوگ"
          loading={log.isDoing('add', 'form')}
          onPress={addChosenFood}
        />
        {catalogue.isLoading && <Text style={textStyles.mutedText}>در حال دریافت فهرست غذا…</Text>}
      </View>
      <View style={[styles.part, styles.approximation]}>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
          ثبت تقریبی سریع
        </Text>
        <View style={styles.fieldWithButton}>
          <View style={styles.field}>
            <TextField keyboardType="decimal-pad" label="کالری تقریبی" onChangeText={setCalories} value={calories} />
          </View>
          <Button
            disabled={log.isBusy}
            label="ثبت تقریبی"
            loading={log.isDoing('approximate', 'form')}
            onPress={addApproximation}
          />
        </View>
      </View>
    </Card>
  );
}

type RecentFoodsProps = { disabled: boolean; onPress: (food: RecentFood) => void };

function RecentFoods({ disabled, onPress }: RecentFoodsProps) {
  const recent = useRecentFoods();
  const isOffline = useConnectivityStatus() === 'offline';
  if (!recent.data?.length) return null;
  return (
    <View style={styles.part}>
      <View style={styles.recentTitle}>
        <AppIcon color={colors.aqua} name="foodLog" size={korvantaTokens.iconSize.lg} />
        <View style={styles.field}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            غذاهای اخیر
          </Text>
          <Text style={textStyles.label}>برای ثبت سریع، یکی را انتخاب کن</Text>
        </View>
      </View>
      {(isOffline || recent.isError) && (
        <Notice compact message="غذاهای اخیر از آخرین نسخه ذخیره‌شده نمایش داده می‌شوند." variant="offline" />
      )}
      {recent.data.map((food) => (
        <Button
          key={food.food_id}
          disabled={disabled}
          label={dottedFacts([
            food.display_name,
            figureText(food.last_quantity_grams ?? USUAL_GRAMS, { unit: 'گرم', maximumFractionDigits: 2 }),
          ])}
          onPress={() => onPress(food)}
          quiet
          variant="ghost"
        />
      ))}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  panel: { gap: spacing[5] },
  part: { gap: spacing[3] },
  recentTitle: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  catalogue: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[5] },
  approximation: { backgroundColor: colors.infoSurface, borderRadius: radii.medium, padding: spacing[4] },
  fieldWithButton: { ...RTL_ROW, alignItems: 'flex-end', flexWrap: 'wrap', gap: spacing[3] },
  field: { flexBasis: 120, flexGrow: 1, flexShrink: 1 },
});
