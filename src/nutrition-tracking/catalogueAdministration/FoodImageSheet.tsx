import { useState } from 'react';
import { Text } from 'react-native';
import { Button, Sheet } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import {
  type CatalogueFoodImageMimeType,
  catalogueFoodImageExtension,
  catalogueFoodImageMimeTypeForAsset,
} from '@/profile-onboarding/catalogue/foodImageType';
import { useOneAtATime } from '../useOneAtATime';
import { type AdminError, AdminNutritionErrorNotice, resolveAdminNutritionError } from './AdminNutritionErrorNotice';

export type CatalogueFoodImageFile = { bytes: Uint8Array; filename: string; mimeType: CatalogueFoodImageMimeType };

type FoodImageSheetProps = {
  food: CatalogueFood;
  onClose: () => void;
  onSave: (image: CatalogueFoodImageFile) => Promise<unknown>;
};

/** Gives a food its picture. */
export function FoodImageSheet({ food, onClose, onSave }: FoodImageSheetProps) {
  const [image, setImage] = useState<CatalogueFoodImageFile | null>(null);
  const [error, setError] = useState<AdminError | null>(null);
  const { isBusy, run } = useOneAtATime();

  async function chooseImage() {
    setError(null);
    try {
      const picked = await picturePicker.pick();
      if (!picked) return;
      const mimeType = catalogueFoodImageMimeTypeForAsset(picked.mimeType, picked.uri);
      if (!mimeType) return setError('فرمت تصویر پشتیبانی نمی‌شود. JPEG، PNG، WebP یا GIF انتخاب کن.');
      const bytes = await readFile(picked.uri).catch(() => null);
      if (!bytes) return setError('تصویر انتخاب‌شده در دسترس نیست.');
      if (bytes.length === 0) return setError('تصویر انتخاب‌شده خالی است.');
      const filename = picked.fileName?.trim() || `food-image.${catalogueFoodImageExtension(mimeType)}`;
      setImage({ bytes, filename, mimeType });
    } catch {
      setError('انتخاب تصویر انجام نشد.');
    }
  }

  const save = () =>
    run(async () => {
      if (!image) return;
      setError(null);
      await onSave(image).catch((failure: unknown) => setError(resolveAdminNutritionError(failure)));
    });

  return (
    <Sheet onClose={onClose} title={food.image_url ? 'جایگزینی تصویر غذا' : 'بارگذاری تصویر غذا'} visible>
      <Text style={textStyles.mutedText}>فایل JPEG، PNG، WebP یا GIF انتخاب کنید.</Text>
      <Button label="انتخاب تصویر" onPress={chooseImage} variant="secondary" />
      {image && <Text style={textStyles.text}>{image.filename}</Text>}
      {error && <AdminNutritionErrorNotice error={error} />}
      <Button
        disabled={!image}
        label="ذخیره تصویر"
        loading={isBusy}
        loadingAccessibilityLabel="در حال ذخیره…"
        onPress={save}
      />
    </Sheet>
  );
}
