import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Outcome, StateLabel, TextField } from '@/design';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { isAmount, numericValue } from '@/core/numericValue';
import { useKnownFoods } from '../foodLog/dailyLogQueries';
import { adherencePercentLabel } from '../foodLog/trackingLabels';
import { RemoteFoodSelector } from '../foodPicker/RemoteFoodSelector';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { type FoodPhotoEstimate, type FoodPhotoEstimateItem } from './foodPhotoRecords';
import { useCacheEstimate } from './photoEstimateQueries';
import { usePhotoWrite } from './usePhotoWrite';

type PhotoItemCardProps = {
  estimateId: string;
  item: FoodPhotoEstimateItem;
  /** The ids of all items whose typed amount hasn't been applied yet. */
  unapplied: RefObject<Set<string>>;
};

/** One food that was recognized in the photo. */
export function PhotoItemCard({ estimateId, item, unapplied }: PhotoItemCardProps) {
  const { item_id, name_guess, mapping_status, confidence, estimated_amount, unit } = item;
  const api = useNutritionTrackingApi();
  const keep = useCacheEstimate();
  const foods = useKnownFoods().data?.items ?? [];
  const [typed, setTyped] = useState<string | null>(null);
  const [foodId, setFoodId] = useState<string | null>(null);
  const amount = typed ?? String(estimated_amount);
  const isResolved = mapping_status === 'resolved';
  const controls = useRef<View>(null);
  const { hold } = useScrollAnchor(controls);

  const correction = usePhotoWrite(() => {
    const grams = numericValue(amount);
    if (!isAmount(grams)) return 'مقدار عکس باید بیشتر از صفر باشد.';
    if (mapping_status === 'unresolved' && !foodId) return 'برای مورد نامشخص، یک ماده غذایی انتخاب کن.';
    const corrected = { estimated_amount: grams, ...(foodId && { food_id: foodId }), remove: false } as const;
    return {
      send: () => api.correctPhotoItem(estimateId, item_id, corrected),
      isRepeatable: true,
      onDone(estimate: FoodPhotoEstimate) {
        // Keeps the buttons in place on screen when the food selector and the warning above them disappear.
        hold();
        keep(estimate);
        unapplied.current.delete(item_id);
      },
    };
  });
  const removal = usePhotoWrite(() => ({
    send: () => api.correctPhotoItem(estimateId, item_id, { remove: true }),
    removes: true,
    // `estimate` is undefined if the item was already gone.
    onDone: (estimate?: FoodPhotoEstimate) => estimate && keep(estimate),
  }));

  function changeAmount(text: string) {
    setTyped(text);
    if (numericValue(text) === estimated_amount) unapplied.current.delete(item_id);
    else unapplied.current.add(item_id);
  }

  return (
    <View style={styles.item}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {withDirectionMark(name_guess)}
          </Text>
          <StateLabel
            label={isResolved ? 'تطبیق‌یافته' : 'نیاز به بررسی'}
            small
            state={isResolved ? 'done' : 'attention'}
          />
        </View>
        <Text style={textStyles.label}>اعتماد: {adherencePercentLabel(confidence)}</Text>
      </View>
      {mapping_status === 'unresolved' && (
        <RemoteFoodSelector
          foods={foods}
          onSelect={setFoodId}
          selectedFoodId={foodId}
          testID={`photo-item-food-${item_id}`}
        />
      )}
      <TextField
        accessibilityLabel={`مقدار ${name_guess}`}
        keyboardType="decimal-pad"
        label={`مقدار به ${unit === 'g' ? 'گرم' : unit}`}
        onChangeText={changeAmount}
        value={amount}
      />
      <View ref={controls} style={styles.controls}>
        <Button
          disabled={correction.isBusy}
          label="اعمال اصلاح"
          loading={correction.isRunning}
          onPress={() => correction.run()}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <Button
          disabled={removal.isBusy}
          label="حذف مورد"
          loading={removal.isRunning}
          onPress={() => removal.run()}
          quiet
          style={styles.button}
          variant="danger"
        />
      </View>
      <Outcome compact {...correction.failure} variant="danger" />
      <Outcome compact {...removal.failure} variant="danger" />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  item: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], padding: spacing[4] },
  heading: { ...RTL_ROW, alignItems: 'flex-start', gap: spacing[3], justifyContent: 'space-between' },
  title: { flexShrink: 1 },
  controls: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
