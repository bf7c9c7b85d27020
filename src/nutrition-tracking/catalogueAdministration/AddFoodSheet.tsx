/*
 * Shows the form with which an administrator adds a food to the catalogue, and sends that food.
 * The caller keeps the typed text in `form` and receives edits through `onChange`, so the text
 * doesn't depend on this sheet staying mounted. A press turns the text into a record with
 * `publishedFood`; an incomplete form gives a message instead of a write. Otherwise the write
 * lists similar foods, sends the new one, and can look for it in the catalogue as proof. A failure
 * passes through `refusalOf` before it's shown.
 */
import { type Dispatch, type SetStateAction } from 'react';
import { Text } from 'react-native';
import { Button, Sheet, TextField } from '@/design';
import { type TextFieldProps } from '@/design/components/TextField';
import { textStyles } from '@/design/text/textStyles';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type OutcomeMessage } from '@/shell/queries/useCheckedWrite';
import { foodCatalogueBasisLabel } from '../catalogue/foodValues';
import { AdminNutritionErrorNotice } from './AdminNutritionErrorNotice';
import { type FoodForm, foodTexts, primaryNutrients, publishedFood } from './publishedFood';
import { useCatalogueWrite } from './useCatalogueWrite';

/**
 * Keyed by `foodTexts`, so a name added there doesn't compile until it has its label here. The
 * labels serve the inputs and also the message of `refusalOf`.
 */
const fields: Record<(typeof foodTexts)[number], TextFieldProps> = {
  slug: { label: 'شناسه انگلیسی', textDirection: 'ltr', autoCapitalize: 'none' },
  name_fa: { label: 'نام فارسی' },
  name_en: { label: 'نام انگلیسی', textDirection: 'ltr' },
  category: { label: 'گروه غذایی', textDirection: 'ltr', autoCapitalize: 'none' },
  source_name: { label: 'نام منبع' },
  source_reference: { label: 'لینک منبع', keyboardType: 'url', autoCapitalize: 'none' },
};

/**
 * `Object.fromEntries` loses the key names, hence the cast. It holds because the keys come from
 * the same two lists as `FoodForm`.
 */
export const emptyForm = Object.fromEntries(
  [...foodTexts, ...primaryNutrients.map(({ code }) => code)].map((name) => [name, '']),
) as FoodForm;

const TAKEN = 'این شناسه انگلیسی قبلاً به کار رفته است. اگر همین ماده در کاتالوگ نیست، شناسه دیگری وارد کن.';

/** Names the fields that the service rejected, because the error catalogue has only one text for all of them. */
function refusalOf(failure: OutcomeMessage): OutcomeMessage {
  // The details can be absent; the failure is then returned as it came.
  const { status, fieldErrors = [] } = failure.technicalDetails ?? {};
  // Comes before the field check, so a conflict shows this text even if the reply also names
  // fields.
  if (status === 409) return { ...failure, message: TAKEN };
  // Filtering `foodTexts` gives the labels in form order, each once, and leaves out fields without
  // a label here, such as nutrients. Errors for `category`, `slug` and `slug` again name the slug
  // and then the category.
  const refused = foodTexts.filter((name) => fieldErrors.some(({ field }) => field === name));
  if (refused.length === 0) return failure;
  return { ...failure, message: `این مقدارها پذیرفته نشد: ${refused.map((name) => fields[name].label).join('، ')}` };
}

type AddFoodSheetProps = {
  form: FoodForm;
  onChange: Dispatch<SetStateAction<FoodForm>>;
  onAdded: (name: string) => void;
  onClose: () => void;
};

export function AddFoodSheet({ form, onChange, onAdded, onClose }: AddFoodSheetProps) {
  const api = useApi(createNutritionCatalogueApi);
  const entry = (name: keyof FoodForm) => ({
    // Builds on the latest state and not on `form`, so two edits before one render don't undo each
    // other.
    onChangeText: (text: string) => onChange((typed) => ({ ...typed, [name]: text })),
    required: true,
    value: form[name],
  });

  const { failure, isBusy, run } = useCatalogueWrite(() => {
    // `send`, `proof` and `onDone` below share this one trimmed record, so typing during the
    // request can't change what is compared or reported.
    const food = publishedFood(form, new Date());
    if (!food) return 'مشخصات و پنج مقدار اصلی را کامل و معتبر وارد کن.';
    const namesakes = async () => (await api.getAdminFoodCatalogue({ query: food.name_en })).items;
    return {
      // Only `proof` needs this list, so the new food is sent even without it.
      before: () => ifSoon(namesakes()),
      send: () => api.saveCatalogueFood(food),
      // Ignores the foods in `known`, even one with the same slug and name: they existed before the request.
      proof: async (known) =>
        known &&
        (await namesakes()).find(
          ({ id, slug, name_fa }) =>
            known.every((old) => old.id !== id) && slug === food.slug && name_fa === food.name_fa,
        ),
      onDone(_, caller) {
        onAdded(food.name_fa);
        // Clears the form, unless it was edited since the press.
        onChange((typed) => (typed === form ? emptyForm : typed));
        // Only the closing depends on this check; the caller is told about the new food in either
        // case.
        if (caller.isHere()) onClose();
      },
    };
  });

  return (
    <Sheet onClose={onClose} title="ماده غذایی تأییدشده" visible>
      <Text style={textStyles.mutedText}>برای انتشار، مشخصات و پنج مقدار اصلی باید کامل باشند.</Text>
      {foodTexts.map((name) => (
        <TextField key={name} {...fields[name]} {...entry(name)} />
      ))}
      <Text style={textStyles.name}>{foodCatalogueBasisLabel(null)}</Text>
      {primaryNutrients.map(({ code, label, unit }) => (
        <TextField key={code} {...entry(code)} keyboardType="decimal-pad" label={`${label} (${unit})`} />
      ))}
      <Button
        label="افزودن به کاتالوگ"
        loading={isBusy}
        loadingAccessibilityLabel="در حال ذخیره…"
        onPress={() => run()}
      />
      <AdminNutritionErrorNotice failure={refusalOf(failure)} />
    </Sheet>
  );
}
