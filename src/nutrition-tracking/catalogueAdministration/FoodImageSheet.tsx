/*
 * Lets an administrator choose a picture for a food and upload it, in two separate steps.
 * `chooseImage` checks the type, reads the bytes and keeps them in `image`; the save button then
 * hands that file to the write. Problems with the choice go to `choiceError` and upload failures
 * to `failure`, each with its own place in the sheet.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { Button, Outcome, Sheet } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { textStyles } from '@/design/text/textStyles';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import {
  type CatalogueFoodImageMimeType,
  catalogueFoodImageExtension,
  catalogueFoodImageMimeTypeForAsset,
} from '@/food-catalogue/foodImageType';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { AdminNutritionErrorNotice } from './AdminNutritionErrorNotice';
import { useCatalogueWrite } from './useCatalogueWrite';

/**
 * Holds the bytes themselves, so the upload doesn't depend on the picked file still being
 * readable.
 */
type CatalogueFoodImageFile = { bytes: Uint8Array; filename: string; mimeType: CatalogueFoodImageMimeType };

export function FoodImageSheet({ food, onClose }: { food: CatalogueFood; onClose: () => void }) {
  const api = useApi(createNutritionCatalogueApi);
  // Set only by a complete choice. After a cancelled or refused one the earlier picture stays, can
  // still be saved, and is named in the sheet.
  const [image, setImage] = useState<CatalogueFoodImageFile | null>(null);
  const [choiceError, setChoiceError] = useState<string | null>(null);
  const { failure, reset, isBusy, run } = useCatalogueWrite((file: CatalogueFoodImageFile) => ({
    send: () => api.uploadCatalogueFoodImage(food.slug, file),
    isRepeatable: true,
    onDone(_, caller) {
      announce('تصویر ذخیره شد.');
      if (caller.isHere()) onClose();
    },
  }));

  async function chooseImage() {
    reset();
    // Cleared before the picker opens, so the old message goes away even if the picker is then
    // cancelled.
    setChoiceError(null);
    try {
      const picked = await picturePicker.pick();
      if (!picked) return;
      const mimeType = catalogueFoodImageMimeTypeForAsset(picked.mimeType, picked.uri);
      // Checked before reading, so a file of an unsupported type is never loaded into memory.
      if (!mimeType) return setChoiceError('فرمت تصویر پشتیبانی نمی‌شود. JPEG، PNG، WebP یا GIF انتخاب کن.');
      // The inner catch turns a read error into null, which gives it a more exact message than the
      // outer catch would.
      const bytes = await readFile(picked.uri).catch(() => null);
      if (!bytes) return setChoiceError('تصویر انتخاب‌شده در دسترس نیست.');
      if (bytes.length === 0) return setChoiceError('تصویر انتخاب‌شده خالی است.');
      // `||` and not `??`, because a name of blanks trims to an empty text and needs the fallback
      // as well. The extension then comes from the detected type.
      const filename = picked.fileName?.trim() || `food-image.${catalogueFoodImageExtension(mimeType)}`;
      setImage({ bytes, filename, mimeType });
    } catch {
      setChoiceError('انتخاب تصویر انجام نشد.');
    }
  }

  return (
    <Sheet onClose={onClose} title={food.image_url ? 'جایگزینی تصویر غذا' : 'بارگذاری تصویر غذا'} visible>
      <Text style={textStyles.mutedText}>فایل JPEG، PNG، WebP یا GIF انتخاب کنید.</Text>
      <Button label="انتخاب تصویر" onPress={chooseImage} variant="secondary" />
      <Outcome compact message={choiceError} variant="danger" />
      {image && <Text style={textStyles.text}>{image.filename}</Text>}
      <Button
        disabled={!image}
        label="ذخیره تصویر"
        loading={isBusy}
        loadingAccessibilityLabel="در حال ذخیره…"
        onPress={() => image && run(image)}
      />
      <AdminNutritionErrorNotice failure={failure} />
    </Sheet>
  );
}
