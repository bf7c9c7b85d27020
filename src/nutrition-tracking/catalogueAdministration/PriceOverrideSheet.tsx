import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isAmount, numericValue, plainNumberText } from '@/core/numericValue';
import { Button, ChoiceCells, SectionHeader, Sheet, TextField } from '@/design';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import {
  type CatalogueFood,
  type FoodPriceOverrideInput,
  type PriceResearchResult,
} from '@/profile-onboarding/catalogue/catalogueRecords';
import { formatCatalogueDisplayNumber } from '../catalogue/foodValues';
import { isWebLink, openWebLink } from '../catalogue/openWebLink';
import { useOneAtATime } from '../useOneAtATime';
import { type AdminError, AdminNutritionErrorNotice, resolveAdminNutritionError } from './AdminNutritionErrorNotice';
import { canonicalUnitForOverride, type TomanUnit, tomanAmount } from './foodPrice';

const SHORTEST_REASON = 5;

const units: { value: TomanUnit; label: string }[] = [
  { value: 'TOMAN_PER_KG', label: 'تومان/کیلوگرم' },
  { value: 'TOMAN_PER_LITER', label: 'تومان/لیتر' },
  { value: 'TOMAN_PER_UNIT', label: 'تومان/عدد' },
];

type PriceOverrideSheetProps = {
  food: CatalogueFood;
  onClose: () => void;
  onResearch: () => Promise<PriceResearchResult>;
  onSave: (price: FoodPriceOverrideInput) => Promise<unknown>;
};

/** Sets a food's price by hand; the service can look one up first. */
export function PriceOverrideSheet({ food, onClose, onResearch, onSave }: PriceOverrideSheetProps) {
  const [price, setPrice] = useState(String(tomanAmount(food.price) ?? ''));
  const [unit, setUnit] = useState(canonicalUnitForOverride(food.price?.canonical_unit));
  const [reason, setReason] = useState('');
  const [research, setResearch] = useState<PriceResearchResult | null>(null);
  const [researchError, setResearchError] = useState<AdminError | null>(null);
  const [saveError, setSaveError] = useState<AdminError | null>(null);
  const [task, setTask] = useState<'researching' | 'saving' | null>(null);
  const { run } = useOneAtATime();

  const perform = (name: 'researching' | 'saving', action: () => Promise<void>) =>
    run(async () => {
      setTask(name);
      await action();
      setTask(null);
    });

  const lookUp = () =>
    perform('researching', async () => {
      setResearchError(null);
      try {
        const found = await onResearch();
        setResearch(found);
        if (found.status === 'success' && found.candidate_reference_price_toman) {
          setPrice(found.candidate_reference_price_toman);
          if (found.canonical_unit) setUnit(canonicalUnitForOverride(found.canonical_unit));
          setReason((typed) => typed || 'استعلام خودکار از فروشگاه‌های آنلاین توسط ایجنت');
        } else if (found.status !== 'success') {
          setResearchError(found.message || 'قیمتی در فروشگاه‌ها یافت نشد.');
        }
      } catch (failure) {
        setResearchError(resolveAdminNutritionError(failure));
      }
    });

  const save = () =>
    perform('saving', async () => {
      const isValid = isAmount(numericValue(price)) && reason.trim().length >= SHORTEST_REASON;
      setSaveError(isValid ? null : 'قیمت و دلیل ویرایش را معتبر وارد کن.');
      if (!isValid) return;
      const override = { canonical_unit: unit, reason: reason.trim(), reference_price_toman: plainNumberText(price) };
      await onSave(override).catch((failure: unknown) => setSaveError(resolveAdminNutritionError(failure)));
    });

  return (
    <Sheet onClose={onClose} title="ویرایش قیمت" visible>
      <View>
        <SectionHeader small title="قیمت و استعلام هوشمند" />
        <Text style={textStyles.mutedText}>این قیمت با اجرای موفق بعدی بازار منقضی می‌شود.</Text>
      </View>
      <Button
        disabled={task !== null}
        label={
          task === 'researching'
            ? 'در حال جستجوی آنلاین قیمت… (ممکن است ۱ تا ۲ دقیقه طول بکشد)'
            : '⚡ استعلام هوشمند قیمت با ایجنت'
        }
        onPress={lookUp}
        variant="secondary"
      />
      {researchError && <AdminNutritionErrorNotice error={researchError} />}
      {research && <Quotes research={research} />}
      <TextField
        accessibilityLabel="قیمت"
        keyboardType="decimal-pad"
        label="قیمت (تومان)"
        onChangeText={setPrice}
        required
        value={price}
      />
      <View style={styles.question}>
        <Text style={textStyles.text}>واحد</Text>
        <ChoiceCells accessibilityLabel="واحد" onChange={setUnit} options={units} selectedValue={unit} />
      </View>
      <TextField
        accessibilityLabel="دلیل"
        label="دلیل ویرایش"
        multiline
        numberOfLines={3}
        onChangeText={setReason}
        required
        value={reason}
      />
      {saveError && <AdminNutritionErrorNotice error={saveError} />}
      <Button
        disabled={task === 'researching'}
        label="ذخیره قیمت"
        loading={task === 'saving'}
        loadingAccessibilityLabel="در حال ذخیره…"
        onPress={save}
      />
    </Sheet>
  );
}

const toman = (value: string | number) => figureText(formatCatalogueDisplayNumber(value, 0), { unit: 'تومان' });

/** What shops ask for it. */
function Quotes({
  research: { quotes = [], candidate_reference_price_toman: candidate },
}: {
  research: PriceResearchResult;
}) {
  if (quotes.length === 0) return null;
  return (
    <View style={styles.quotes}>
      <Text style={textStyles.name}>قیمت‌های کشف‌شده در فروشگاه‌ها:</Text>
      {quotes.map((quote) => (
        <View key={quote.source_url} style={styles.quote}>
          <Text style={textStyles.text}>
            {quote.source_name} ({quote.source_domain}): {toman(quote.normal_price_toman)} (
            {figureText(formatCatalogueDisplayNumber(quote.package_quantity), { unit: quote.package_unit })})
          </Text>
          {isWebLink(quote.source_url) && (
            <Button label="مشاهده منبع" onPress={() => openWebLink(quote.source_url)} quiet variant="ghost" />
          )}
        </View>
      ))}
      {candidate && <Text style={textStyles.text}>قیمت پیشنهادی بازار: {toman(candidate)}</Text>}
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  question: { gap: spacing[2] },
  quotes: { gap: spacing[3] },
  quote: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[2], paddingTop: spacing[3] },
});
