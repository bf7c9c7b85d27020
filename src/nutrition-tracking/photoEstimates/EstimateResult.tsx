import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, CardFooter, DisclosureCard, Facts, Figure, Notice, Outcome } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { wholeFigure } from '../foodLog/trackingLabels';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { photoEstimatePresentation } from './photoEstimatePresentation';
import { useUncacheEstimate, useCacheEstimate } from './photoEstimateQueries';
import { PhotoItemCard } from './PhotoItemCard';
import { usePhotoWrite } from './usePhotoWrite';

type EstimateResultProps = {
  estimate: FoodPhotoEstimate;
  /** The day for which the foods are logged. */
  date: string;
  onConfirmed: () => void;
  onCleared: () => void;
};

/** The foods recognized in a photo, which the member corrects and then logs. */
export function EstimateResult({ estimate, date, onConfirmed, onCleared }: EstimateResultProps) {
  const api = useNutritionTrackingApi();
  const keep = useCacheEstimate();
  const drop = useUncacheEstimate();
  const { id, items, macro_totals: totals, macro_totals_complete: isComplete } = estimate;
  /** The ids of items with a typed amount that hasn't been applied. */
  const unapplied = useRef(new Set<string>());
  const confirmation = usePhotoWrite(() => {
    const forgotten = items.find(({ item_id }) => unapplied.current.has(item_id));
    if (forgotten) return `مقدار تازهٔ «${forgotten.name_guess}» هنوز اعمال نشده است؛ اول «اعمال اصلاح» را بزن.`;
    return {
      send: () => api.confirmPhoto(id, { entry_date: date }),
      // If the response was lost: a confirmed estimate shows that the write has succeeded.
      async proof() {
        const latest = await api.getPhotoEstimate(id);
        return latest.status === 'confirmed' ? latest : null;
      },
      onDone() {
        keep({ ...estimate, status: 'confirmed', needs_user_confirmation: false });
        onConfirmed();
      },
    };
  });
  const clearing = usePhotoWrite(() => ({
    send: () => api.deletePhotoEstimate(id),
    removes: true,
    onDone() {
      drop(id);
      onCleared();
    },
  }));
  const canConfirm = isComplete && items.length > 0 && photoEstimatePresentation(estimate).canConfirm;
  return (
    <>
      <View style={styles.summary}>
        <View style={styles.energy}>
          <View>
            <Text style={textStyles.mutedText}>کالری تخمینی</Text>
            <Figure size="large" value={wholeFigure(totals.energy_kcal ?? totals.calories, 'kcal')} />
          </View>
          <Badge label="تخمینی" />
        </View>
        <Facts
          columns={3}
          facts={[
            { label: 'پروتئین', value: wholeFigure(totals.protein_g, 'g') },
            { label: 'کربوهیدرات', value: wholeFigure(totals.carbohydrate_g, 'g') },
            { label: 'چربی', value: wholeFigure(totals.fat_g, 'g') },
          ]}
        />
      </View>
      {!isComplete && <Notice compact message="برای تکمیل نتیجه، موارد نامشخص را اصلاح یا حذف کن." variant="warning" />}
      {items.length === 0 ? (
        <Notice compact message="چیزی برای ثبت نمانده است؛ نتیجه را پاک کن یا عکس دیگری بفرست." variant="warning" />
      ) : (
        <DisclosureCard
          icon="foodLog"
          summary="موارد شناسایی‌شده را بررسی کن"
          title={`جزئیات تشخیص · ${items.length} مورد`}
        >
          <CardFooter style={styles.items}>
            {items.map((item) => (
              <PhotoItemCard key={item.item_id} estimateId={id} item={item} unapplied={unapplied} />
            ))}
          </CardFooter>
        </DisclosureCard>
      )}
      <Button
        disabled={confirmation.isBusy || !canConfirm}
        label="تأیید و ثبت در امروز"
        loading={confirmation.isRunning}
        onPress={() => confirmation.run()}
      />
      <Outcome compact {...confirmation.failure} variant="danger" />
      <Button
        disabled={clearing.isBusy}
        label="پاک کردن نتیجه"
        loading={clearing.isRunning}
        onPress={() => clearing.run()}
        variant="ghost"
      />
      <Outcome compact {...clearing.failure} variant="danger" />
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  summary: { gap: spacing[3] },
  energy: { ...RTL_ROW, alignItems: 'flex-start', justifyContent: 'space-between' },
  items: { marginTop: -spacing[4] },
});
