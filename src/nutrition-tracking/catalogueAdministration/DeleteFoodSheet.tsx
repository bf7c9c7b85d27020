/*
 * Asks for confirmation and then deletes one food by its slug. The danger button starts the write.
 * On success the deletion is announced, the parent is told, and the sheet closes; a failure
 * appears below the buttons.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, Notice, Sheet } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { AdminNutritionErrorNotice } from './AdminNutritionErrorNotice';
import { useCatalogueWrite } from './useCatalogueWrite';

/**
 * `onClose` also serves the cancel button, so only `onDeleted` tells the parent that the food is
 * gone. `useCatalogueAdministration` uses it to react when a later page has lost its last food.
 */
type DeleteFoodSheetProps = { food: CatalogueFood; onClose: () => void; onDeleted: () => void };

/** Removes a food from the catalogue; entries in the members' food logs stay. */
export function DeleteFoodSheet({ food, onClose, onDeleted }: DeleteFoodSheetProps) {
  const api = useApi(createNutritionCatalogueApi);
  const { failure, isBusy, run } = useCatalogueWrite(() => ({
    send: () => api.deleteCatalogueFood(food.slug),
    removes: true,
    // The announcement and `onDeleted` come before the `isHere` check, because the food is gone
    // whether or not this sheet may still close itself. Moved behind the check, they could be
    // skipped after a successful deletion.
    onDone(_, caller) {
      announce('ماده غذایی حذف شد.');
      onDeleted();
      if (caller.isHere()) onClose();
    },
  }));
  return (
    <Sheet onClose={onClose} title="حذف ماده غذایی؟" visible>
      <Text style={textStyles.text}>«{food.name_fa}» از کاتالوگ فعال حذف شود؟</Text>
      <Notice
        compact
        message="این ماده دیگر در کاتالوگ و برنامه‌های غذایی جدید استفاده نمی‌شود، اما اطلاعات و سوابق تاریخی آن حذف نخواهند شد."
        variant="danger"
      />
      <View style={styles.buttons}>
        <Button disabled={isBusy} label="انصراف" onPress={onClose} style={styles.button} variant="ghost" />
        <Button
          label="حذف ماده غذایی"
          loading={isBusy}
          loadingAccessibilityLabel="در حال حذف…"
          onPress={() => run()}
          style={styles.button}
          variant="danger"
        />
      </View>
      <AdminNutritionErrorNotice failure={failure} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: korvantaTokens.spacing[2] },
  button: { flexGrow: 1 },
});
