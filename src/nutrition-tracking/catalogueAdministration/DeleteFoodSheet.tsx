import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Notice, Sheet } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import { useOneAtATime } from '../useOneAtATime';
import { type AdminError, AdminNutritionErrorNotice, resolveAdminNutritionError } from './AdminNutritionErrorNotice';

type DeleteFoodSheetProps = { food: CatalogueFood; onClose: () => void; onDelete: () => Promise<unknown> };

/** Takes a food out of the catalogue; what members have eaten of it stays. */
export function DeleteFoodSheet({ food, onClose, onDelete }: DeleteFoodSheetProps) {
  const [error, setError] = useState<AdminError | null>(null);
  const { isBusy, run } = useOneAtATime();

  const confirmDelete = () =>
    run(async () => {
      setError(null);
      await onDelete().catch((failure: unknown) => setError(resolveAdminNutritionError(failure)));
    });

  return (
    <Sheet onClose={onClose} title="حذف ماده غذایی؟" visible>
      <Text style={textStyles.text}>«{food.name_fa}» از کاتالوگ فعال حذف شود؟</Text>
      <Notice
        compact
        message="این ماده دیگر در کاتالوگ و برنامه‌های غذایی جدید استفاده نمی‌شود، اما اطلاعات و سوابق تاریخی آن حذف نخواهند شد."
        variant="danger"
      />
      {error && <AdminNutritionErrorNotice error={error} />}
      <View style={styles.buttons}>
        <Button disabled={isBusy} label="انصراف" onPress={onClose} style={styles.button} variant="ghost" />
        <Button
          label="حذف ماده غذایی"
          loading={isBusy}
          loadingAccessibilityLabel="در حال حذف…"
          onPress={confirmDelete}
          style={styles.button}
          variant="danger"
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: korvantaTokens.spacing[2] },
  button: { flexGrow: 1 },
});
