import { StyleSheet, Text, View } from 'react-native';
import { Button, StateLabel, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import { adherencePercentLabel } from '../foodLog/trackingLabels';
import { RemoteFoodSelector } from '../foodPicker/RemoteFoodSelector';
import { type FoodPhotoEstimateItem } from './foodPhotoRecords';
import { type FoodPhotos } from './useFoodPhotos';

type PhotoItemCardProps = {
  item: FoodPhotoEstimateItem;
  catalogueFoods: readonly CatalogueFood[];
  photos: FoodPhotos;
};

/** One food that the service has seen in the photo. */
export function PhotoItemCard({ item, catalogueFoods, photos }: PhotoItemCardProps) {
  const { item_id, name_guess, mapping_status, confidence, estimated_amount, unit } = item;
  const { amount, foodId } = photos.correctionOf(item_id);
  const isResolved = mapping_status === 'resolved';
  return (
    <View style={styles.item}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {name_guess}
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
          foods={catalogueFoods}
          onSelect={(id) => photos.changeCorrection(item_id, { foodId: id })}
          selectedFoodId={foodId ?? null}
          testID={`photo-item-food-${item_id}`}
        />
      )}
      <TextField
        accessibilityLabel={`مقدار ${name_guess}`}
        keyboardType="decimal-pad"
        label={`مقدار به ${unit === 'g' ? 'گرم' : unit}`}
        onChangeText={(typed) => photos.changeCorrection(item_id, { amount: typed })}
        value={amount ?? String(estimated_amount)}
      />
      <View style={styles.controls}>
        <Button
          disabled={photos.isBusy}
          label="اعمال اصلاح"
          loading={photos.isDoing(`correct ${item_id}`)}
          onPress={() => photos.correct(item)}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <Button
          disabled={photos.isBusy}
          label="حذف مورد"
          loading={photos.isDoing(`remove ${item_id}`)}
          onPress={() => photos.removeItem(item_id)}
          quiet
          style={styles.button}
          variant="danger"
        />
      </View>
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
