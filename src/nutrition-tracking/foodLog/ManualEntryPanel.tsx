/*
 * Logs food by hand in three ways: pressing a recent food, choosing a catalogue food and a weight,
 * or entering calories alone. The panel owns the chosen food and weight, so a press on a recent
 * food also fills the catalogue form below it. Each part gives `useEntryWrite` a function that
 * builds the write with `newEntry`; the two typed forms return an error message instead when their
 * input is invalid. A write carries its request, a test that tells whether a logged entry equals
 * it, and in the typed forms a callback that clears the input.
 */
import { useQueryClient } from '@tanstack/react-query';
import { type Dispatch, Fragment, memo, type SetStateAction, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ApiError } from '@/core/errors/apiError';
import { AppIcon, Button, Card, Outcome, SectionHeader, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type RecentFood } from '@/food-log/dailyTrackingRecords';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { isAmount, numericValue } from '@/core/numericValue';
import { RemoteFoodSelector } from '../foodPicker/RemoteFoodSelector';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { useKnownFoods, useRecentFoods } from './dailyLogQueries';
import { newEntry, useEntryWrite } from './useLogWrite';

/**
 * Serves as the starting weight, as the amount for a recent food without a last quantity, and as
 * the value the field returns to after logging.
 */
const USUAL_GRAMS = 100;

/** The food and weight entered in the form. While `foodId` is null, the catalogue's first food is selected. */
type FoodChoice = { foodId: string | null; grams: string };

/** Logs a food by its weight, or a meal by its calories alone. */
export function ManualEntryPanel({ date }: { date: string }) {
  // The weight stays text, so that the field shows exactly what was typed. It is turned into a
  // number only on a press.
  const [choice, setChoice] = useState<FoodChoice>({ foodId: null, grams: String(USUAL_GRAMS) });
  return (
    <Card style={styles.panel}>
      <View>
        <SectionHeader eyebrow="ثبت دقیق یا سریع" small title="ثبت دستی غذا" />
        <Text style={textStyles.mutedText}>غذا را دقیق از کاتالوگ ثبت کن یا فقط یک برآورد سریع وارد کن.</Text>
      </View>
      <RecentFoods date={date} onChoice={setChoice} />
      <CatalogueEntry choice={choice} date={date} onChange={setChoice} />
      <Approximation date={date} />
    </Card>
  );
}

/** Returns a function that creates the write for logging a food of the catalogue. */
function useFoodEntry(date: string) {
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();

  // If the food was deleted, resets the food lists. They never become stale, so they would keep offering it.
  function offerNoMore(error: unknown): never {
    // Other failures, such as a lost connection, leave the lists as they are.
    const isGone = error instanceof ApiError && error.code === 'FOOD_NOT_FOUND';
    // Not awaited, so that the error reaches the caller without waiting for the lists to load
    // again.
    if (isGone) void queryClient.resetQueries({ queryKey: nutritionKeys.everyFoodCatalogue() });
    // Rethrown because the write has still failed. Without this, `catch` would turn the rejection
    // into a success.
    throw error;
  }

  return (food: { id: string; name: string }, grams: number, onLogged?: () => void) =>
    newEntry(api, date, {
      name: food.name,
      send: () => api.addCatalogueFood({ entry_date: date, food_id: food.id, grams, note: null }).catch(offerNoMore),
      // The name stands for the food here, so `name` must equal the `display_name` in the log. The
      // weight must match exactly: 80 g of a food is not the same entry as 70 g of it.
      isSame: ({ display_name, quantity_grams, source }) =>
        source === 'catalogue_manual' && display_name === food.name && quantity_grams === grams,
      onLogged,
    });
}

/**
 * Derived from the hook, so that the rest of its result can be spread straight into the component.
 */
type EntryOutcomeProps = Pick<ReturnType<typeof useEntryWrite>, 'failure' | 'success'>;

/**
 * A failure message takes precedence. Without one, the success outcome is rendered, even before
 * anything has been logged.
 */
const EntryOutcome = ({ failure, success }: EntryOutcomeProps) =>
  failure.message ? (
    <Outcome compact {...failure} variant="danger" />
  ) : (
    <Outcome compact {...success} variant="success" />
  );

/**
 * `onChoice` must keep its identity between renders, or the memo has no effect. The panel passes
 * its state setter, which React keeps stable.
 */
type RecentFoodsProps = { date: string; onChoice: (choice: FoodChoice) => void };

/** Logs a recent food again, with its last amount. Memoized, so that typing in the fields doesn't re-render it. */
const RecentFoods = memo(function RecentFoods({ date, onChoice }: RecentFoodsProps) {
  const recent = useRecentFoods();
  const foodEntry = useFoodEntry(date);
  // `running` marks the one button that shows as loading, while `isBusy` disables them all.
  // `lastInput` places the outcome under the food it belongs to.
  const { isBusy, lastInput, run, running, ...ending } = useEntryWrite(
    ({ food_id, display_name, last_quantity_grams }: RecentFood) => {
      const grams = last_quantity_grams ?? USUAL_GRAMS;
      // Runs before the write is returned, so the form below shows this food and amount even if
      // logging fails.
      onChoice({ foodId: food_id, grams: String(grams) });
      // Without an `onLogged` callback, the repeated amount stays in the form afterwards.
      return foodEntry({ id: food_id, name: display_name }, grams);
    },
  );
  return (
    <QueryState
      notRefreshedMessage="غذاهای اخیر از آخرین نسخه ذخیره‌شده نمایش داده می‌شوند."
      offlineMessage="برای دیدن غذاهای اخیر به اینترنت وصل شو."
      placeholder={120}
      query={recent}
    >
      {(foods) =>
        foods.length > 0 && (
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
            {foods.map((food) => (
              <Fragment key={food.food_id}>
                <Button
                  disabled={isBusy}
                  label={dottedFacts([
                    food.display_name,
                    figureText(food.last_quantity_grams ?? USUAL_GRAMS, { unit: 'گرم', maximumFractionDigits: 2 }),
                  ])}
                  loading={running?.food_id === food.food_id}
                  onPress={() => run(food)}
                  quiet
                  variant="ghost"
                />
                {lastInput?.food_id === food.food_id && <EntryOutcome {...ending} />}
              </Fragment>
            ))}
          </View>
        )
      }
    </QueryState>
  );
});

/**
 * `onChange` also takes an updater function. The form relies on this to build on the current
 * choice instead of the one it last rendered.
 */
type CatalogueEntryProps = { date: string; choice: FoodChoice; onChange: Dispatch<SetStateAction<FoodChoice>> };

function CatalogueEntry({ date, choice, onChange }: CatalogueEntryProps) {
  const catalogue = useKnownFoods();
  const foods = catalogue.data?.items ?? [];
  // Holds the whole food, not just its id, so that a picked food missing from `foods` can still be
  // logged.
  const [picked, setPicked] = useState<CatalogueFood | null>(null);
  // Derived on each render, so the default follows the list: if the first food disappears, the
  // next one is selected. It is null while nothing is chosen and the list is empty, which disables
  // the button.
  const foodId = choice.foodId ?? foods[0]?.id ?? null;
  const foodEntry = useFoodEntry(date);
  const { isBusy, isRunning, run, ...ending } = useEntryWrite(() => {
    // `picked` counts only while its id is still the selected one. After a press on a recent food,
    // an older pick is passed over.
    const food = [picked, ...foods].find((known) => known?.id === foodId);
    const grams = numericValue(choice.grams);
    // The returned text becomes the failure message, and nothing is sent.
    if (!food || !isAmount(grams)) return 'یک ماده غذایی و مقدار معتبر انتخاب کن.';
    // The callback remembers the weight of the press. If 80 was logged and the field still reads
    // 80, it returns to 100; if it was changed to 90 meanwhile, 90 stays.
    return foodEntry({ id: food.id, name: food.name_fa }, grams, () =>
      // Resets the amount, unless it was edited since the press.
      onChange((now) => (now.grams === choice.grams ? { ...now, grams: String(USUAL_GRAMS) } : now)),
    );
  });
  return (
    <View style={[styles.part, styles.catalogue]}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        ثبت دقیق از کاتالوگ
      </Text>
      <QueryState
        notRefreshedMessage="فهرست مواد غذایی تازه‌سازی نشده است."
        offlineMessage="فهرست مواد غذایی تازه‌سازی نشده است."
        placeholder={<Text style={textStyles.mutedText}>در حال دریافت فهرست غذا…</Text>}
        query={catalogue}
      />
      <RemoteFoodSelector
        foods={foods}
        onSelect={(id, food) => {
          // The updater changes only the food and keeps the typed weight.
          onChange((now) => ({ ...now, foodId: id }));
          setPicked(food);
        }}
        selectedFoodId={foodId}
        testID="manual-entry-food"
      />
      <TextField
        keyboardType="decimal-pad"
        label="مقدار به گرم"
        onChangeText={(grams) => onChange((now) => ({ ...now, grams }))}
        selectTextOnFocus
        value={choice.grams}
      />
      <Button disabled={isBusy || foodId === null} label="ثبت از کاتالوگ" loading={isRunning} onPress={() => run()} />
      <EntryOutcome {...ending} />
    </View>
  );
}

/**
 * Sent as the entry's name and compared again in `isSame`, so both must use this constant.
 */
const APPROXIMATION = 'وعده تقریبی';

function Approximation({ date }: { date: string }) {
  const api = useNutritionTrackingApi();
  const [typed, setTyped] = useState('');
  const { isBusy, isRunning, run, ...ending } = useEntryWrite(() => {
    const calories = numericValue(typed);
    if (!isAmount(calories)) return 'یک کالری معتبر وارد کن.';
    return newEntry(api, date, {
      name: APPROXIMATION,
      send: () =>
        api.addQuickApproximation({ calories, display_name: APPROXIMATION, entry_date: date, protein_g: null }),
      // Every quick entry has the same name, so the calories alone tell two of them apart.
      // `energy_kcal` comes first, as in the figure on the entry's card.
      isSame: ({ display_name, nutrients, source }) =>
        source === 'quick_approximation' &&
        display_name === APPROXIMATION &&
        (nutrients.energy_kcal ?? nutrients.calories) === calories,
      // Clears the field only if it still holds the logged text. A number typed while the write
      // was pending is kept.
      onLogged: () => setTyped((now) => (now === typed ? '' : now)),
    });
  });
  return (
    <View style={[styles.part, styles.approximation]}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        ثبت تقریبی سریع
      </Text>
      <View style={styles.fieldWithButton}>
        <View style={styles.field}>
          <TextField keyboardType="decimal-pad" label="کالری تقریبی" onChangeText={setTyped} value={typed} />
        </View>
        <Button disabled={isBusy} label="ثبت تقریبی" loading={isRunning} onPress={() => run()} />
      </View>
      <EntryOutcome {...ending} />
    </View>
  );
}

/**
 * Components above may use these constants because they render only after the whole module has
 * been evaluated.
 */
const { colors, radii, spacing } = korvantaTokens;

/**
 * `fieldWithButton` may wrap: the field starts from a width of 120, and the button moves to the
 * next line when both don't fit.
 */
const styles = StyleSheet.create({
  panel: { gap: spacing[5] },
  part: { gap: spacing[3] },
  recentTitle: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  catalogue: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[5] },
  approximation: { backgroundColor: colors.infoSurface, borderRadius: radii.medium, padding: spacing[4] },
  fieldWithButton: { ...RTL_ROW, alignItems: 'flex-end', flexWrap: 'wrap', gap: spacing[3] },
  field: { flexBasis: 120, flexGrow: 1, flexShrink: 1 },
});
