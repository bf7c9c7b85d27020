import { useState } from 'react';
import { Text } from 'react-native';
import { Button, Sheet, TextField } from '@/design';
import { type TextFieldProps } from '@/design/components/TextField';
import { textStyles } from '@/design/text/textStyles';
import { type CatalogueFoodInput } from '@/profile-onboarding/catalogue/catalogueRecords';
import { useOneAtATime } from '../useOneAtATime';
import { type AdminError, AdminNutritionErrorNotice, resolveAdminNutritionError } from './AdminNutritionErrorNotice';
import { type FoodForm, foodTexts, primaryNutrients, publishedFood } from './publishedFood';

const fields: Record<(typeof foodTexts)[number], TextFieldProps> = {
  slug: { label: 'شناسه انگلیسی', textDirection: 'ltr', autoCapitalize: 'none' },
  name_fa: { label: 'نام فارسی' },
  name_en: { label: 'نام انگلیسی', textDirection: 'ltr' },
  category: { label: 'گروه غذایی', textDirection: 'ltr', autoCapitalize: 'none' },
  source_name: { label: 'نام منبع' },
  source_reference: { label: 'لینک منبع', keyboardType: 'url', autoCapitalize: 'none' },
};

const emptyForm = Object.fromEntries(
  [...foodTexts, ...primaryNutrients.map(({ code }) => code)].map((name) => [name, '']),
) as FoodForm;

type AddFoodSheetProps = { onClose: () => void; onSave: (food: CatalogueFoodInput) => Promise<unknown> };

/** Publishes a verified food. */
export function AddFoodSheet({ onClose, onSave }: AddFoodSheetProps) {
  const [form, setForm] = useState(emptyForm);
  const [error, setError] = useState<AdminError | null>(null);
  const { isBusy, run } = useOneAtATime();
  const entry = (name: keyof FoodForm) => ({
    onChangeText: (text: string) => setForm((typed) => ({ ...typed, [name]: text })),
    required: true,
    value: form[name],
  });

  const save = () =>
    run(async () => {
      const food = publishedFood(form, new Date());
      setError(food ? null : 'مشخصات و پنج مقدار اصلی را کامل و معتبر وارد کن.');
      if (food) await onSave(food).catch((failure: unknown) => setError(resolveAdminNutritionError(failure)));
    });

  return (
    <Sheet onClose={onClose} title="ماده غذایی تأییدشده" visible>
      <Text style={textStyles.mutedText}>برای انتشار، مشخصات و پنج مقدار اصلی باید کامل باشند.</Text>
      {foodTexts.map((name) => (
        <TextField key={name} {...fields[name]} {...entry(name)} />
      ))}
      {primaryNutrients.map(({ code, label, unit }) => (
        <TextField key={code} {...entry(code)} keyboardType="decimal-pad" label={`${label} (${unit})`} />
      ))}
      {error && <AdminNutritionErrorNotice error={error} />}
      <Button label="افزودن به کاتالوگ" loading={isBusy} loadingAccessibilityLabel="در حال ذخیره…" onPress={save} />
    </Sheet>
  );
}
