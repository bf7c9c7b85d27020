/*
 * Lets an administrator set a food's price, unit and reason by hand, with an optional online
 * research first. Research copies its candidate into the fields and lists the shop quotes, but the
 * price is stored only when the save button runs the second write. Both writes pass the same
 * `subject`, which ties them together. The fields stay editable during research and are locked
 * while saving.
 */
import { useId, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button, ChoiceCells, SectionHeader, Sheet, TextField } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { withDirectionMark } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood, type PriceResearchResult } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { isAmount, numericValue, plainNumberText } from '@/core/numericValue';
import { formatCatalogueDisplayNumber } from '../catalogue/foodValues';
import { isWebLink, openWebLink } from '../catalogue/openWebLink';
import { AdminNutritionErrorNotice } from './AdminNutritionErrorNotice';
import { canonicalUnitForOverride, type TomanUnit, tomanAmount } from './foodPrice';
import { useCatalogueWrite } from './useCatalogueWrite';

/**
 * Counted after trimming, so blanks don't help: "  abc " has 3 characters and is refused.
 */
const SHORTEST_REASON = 5;

/**
 * These are the three codes that `canonicalUnitForOverride` can return, so the selected unit has a
 * cell here.
 */
const units: { value: TomanUnit; label: string }[] = [
  { value: 'TOMAN_PER_KG', label: 'تومان/کیلوگرم' },
  { value: 'TOMAN_PER_LITER', label: 'تومان/لیتر' },
  { value: 'TOMAN_PER_UNIT', label: 'تومان/عدد' },
];

type PriceOverrideSheetProps = { food: CatalogueFood; onClose: () => void };

/** Sets a food's price by hand; the service can look one up first. */
export function PriceOverrideSheet({ food, onClose }: PriceOverrideSheetProps) {
  const api = useApi(createNutritionCatalogueApi);
  // Starts from the current price as text. A food with only 125000 rial starts with "12500", one
  // without a price with an empty field; `??` keeps a price of 0.
  const [price, setPrice] = useState(String(tomanAmount(food.price) ?? ''));
  // A missing or unknown unit starts as TOMAN_PER_KG.
  const [unit, setUnit] = useState(canonicalUnitForOverride(food.price?.canonical_unit));
  const [reason, setReason] = useState('');
  // Lets only one of the two writes below run at a time.
  const subject = useId();

  const research = useCatalogueWrite(
    () => ({
      // Research saves nothing, so it runs in `before`: in `send`, a lost response would count as a possible save.
      before: () => api.researchFoodPrice(food.slug),
      // Hands the result of `before` on, so that `onDone` and `research.reply` receive it.
      send: async (found: PriceResearchResult) => found,
      onDone({ status, candidate_reference_price_toman, canonical_unit }) {
        // Without a usable candidate the three fields keep what was typed.
        if (status !== 'success' || !candidate_reference_price_toman) return;
        // Replaces the price even if it was edited during the research.
        setPrice(candidate_reference_price_toman);
        // A reply without a unit keeps the chosen one, while a unit that isn't recognized selects
        // TOMAN_PER_KG.
        if (canonical_unit) setUnit(canonicalUnitForOverride(canonical_unit));
        // The updater sees the reason as it is now, so one typed while the research ran isn't
        // overwritten.
        setReason((typed) => typed || 'استعلام خودکار از فروشگاه‌های آنلاین توسط ایجنت');
      },
    }),
    subject,
  );
  const found = research.reply;
  // A research that ran but found nothing is a reply and not a failure of the write, so its
  // message is made here. Before the first reply this is undefined and `research.failure` is
  // shown. `||` also replaces an empty message from the service.
  const noPrice = found && found.status !== 'success' ? found.message || 'قیمتی در فروشگاه‌ها یافت نشد.' : undefined;

  const saving = useCatalogueWrite(() => {
    // `numericValue` serves only this check; the price is sent as text, in the form that
    // `plainNumberText` gives it.
    const isValid = isAmount(numericValue(price)) && reason.trim().length >= SHORTEST_REASON;
    if (!isValid) return 'قیمت و دلیل ویرایش را معتبر وارد کن.';
    // Taken at the press. The reason is trimmed here as in the check, so the text sent is the text
    // whose length was tested.
    const override = { canonical_unit: unit, reason: reason.trim(), reference_price_toman: plainNumberText(price) };
    return {
      send: () => api.saveFoodPriceOverride(food.slug, override),
      isRepeatable: true,
      onDone(_, caller) {
        announce('قیمت ذخیره شد.');
        // The announcement above doesn't depend on this, so a finished save is reported even if
        // the sheet stays as it is.
        if (caller.isHere()) onClose();
      },
    };
  }, subject);

  return (
    <Sheet onClose={onClose} title="ویرایش قیمت" visible>
      <View>
        <SectionHeader small title="قیمت و استعلام هوشمند" />
        <Text style={textStyles.mutedText}>این قیمت با اجرای موفق بعدی بازار منقضی می‌شود.</Text>
      </View>
      <Button
        disabled={research.isBusy}
        label={
          research.isRunning
            ? 'در حال جستجوی آنلاین قیمت… (ممکن است ۱ تا ۲ دقیقه طول بکشد)'
            : 'استعلام هوشمند قیمت با ایجنت'
        }
        leadingIcon={!research.isRunning && <AppIcon name="flash" size={20} />}
        onPress={() => research.run()}
        variant="secondary"
      />
      <AdminNutritionErrorNotice failure={noPrice ? { message: noPrice } : research.failure} />
      {found && <Quotes research={found} />}
      <TextField
        accessibilityLabel="قیمت"
        editable={!saving.isRunning}
        keyboardType="decimal-pad"
        label="قیمت (تومان)"
        onChangeText={setPrice}
        required
        selectTextOnFocus
        value={price}
      />
      <View style={styles.question}>
        <Text style={textStyles.text}>واحد</Text>
        <ChoiceCells
          accessibilityLabel="واحد"
          disabled={saving.isRunning}
          onChange={setUnit}
          options={units}
          selectedValue={unit}
        />
      </View>
      <TextField
        accessibilityLabel="دلیل"
        editable={!saving.isRunning}
        label="دلیل ویرایش"
        multiline
        numberOfLines={3}
        onChangeText={setReason}
        required
        value={reason}
      />
      <Button
        disabled={research.isRunning}
        label="ذخیره قیمت"
        loading={saving.isRunning}
        loadingAccessibilityLabel="در حال ذخیره…"
        onPress={() => saving.run()}
      />
      <AdminNutritionErrorNotice failure={saving.failure} />
    </Sheet>
  );
}

/**
 * Shared by the quotes and the candidate, so both amounts are written alike and can be compared.
 */
const toman = (value: string | number) => figureText(formatCatalogueDisplayNumber(value, 0), { unit: 'تومان' });

/** The prices found in online shops. */
function Quotes({
  research: { quotes = [], candidate_reference_price_toman: candidate },
}: {
  /**
   * The quotes can be absent from a reply, so they default to an empty list.
   */
  research: PriceResearchResult;
}) {
  // Hides the whole block, the candidate line included. A successful candidate without quotes is
  // still visible in the price field, where `onDone` put it.
  if (quotes.length === 0) return null;
  return (
    <View style={styles.quotes}>
      <Text style={textStyles.name}>قیمت‌های کشف‌شده در فروشگاه‌ها:</Text>
      {quotes.map((quote) => (
        <View key={quote.source_url} style={styles.quote}>
          <Text style={textStyles.text}>
            {withDirectionMark(quote.source_name)} ({quote.source_domain}): {toman(quote.normal_price_toman)} (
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
