/*
 * Shows a food's price for the week in a small box, or the state of its research. An accepted
 * price becomes an amount in toman, and that amount, `isResearching` and `failure` together choose
 * the border and the text. Unit, source and date follow only when there is an amount, and a
 * failure message comes last.
 */
import { StyleSheet, Text, View } from 'react-native';
import { dottedFacts, figureText, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFoodPrice } from '@/food-catalogue/catalogueRecords';
import { type OutcomeMessage } from '@/shell/queries/useCheckedWrite';
import { formatCatalogueDisplayNumber } from '../catalogue/foodValues';
import { AdminNutritionErrorNotice } from './AdminNutritionErrorNotice';
import { foodPriceDate, priceUnitCaption, tomanAmount } from './foodPrice';

type FoodPriceTicketProps = {
  price: CatalogueFoodPrice | null | undefined;
  isResearching: boolean;
  /** The message if the last price research failed or found no price. */
  failure: OutcomeMessage;
};

export function FoodPriceTicket({ price, isResearching, failure }: FoodPriceTicketProps) {
  // A price with another status counts as no price, even if it has an amount.
  const amount = price?.status === 'accepted' ? tomanAmount(price) : null;
  // The order sets the priority: running research covers an earlier failure, and a failure covers
  // an accepted price. If none applies, `tone` is false, which React Native ignores in a style
  // array.
  const tone = isResearching
    ? styles.researching
    : failure.message
      ? styles.failed
      : amount !== null && styles.accepted;
  // Compares with null, so an amount of 0 is shown as a price and not as "not found".
  const found = amount === null ? 'یافت نشد' : figureText(formatCatalogueDisplayNumber(amount, 0), { unit: 'تومان' });
  // During research only the heading and the figure change; the unit, source and date of the
  // earlier price stay visible. The live region lets a screen reader on Android report the new
  // text.
  return (
    <View accessibilityLiveRegion="polite" style={[styles.ticket, tone]}>
      <Text style={textStyles.label}>{isResearching ? 'وضعیت استعلام' : 'قیمت این هفته'}</Text>
      <Text style={textStyles.smallFigure}>{isResearching ? 'در حال استعلام…' : found}</Text>
      {price && amount !== null && (
        <>
          {price.reference_unit && <Text style={textStyles.label}>{priceUnitCaption(price.reference_unit)}</Text>}
          <Text style={textStyles.label}>
            {dottedFacts([
              price.source === 'manual_override' ? 'جایگزین موقت ادمین' : 'به‌روزرسانی خودکار بازار',
              unbroken(foodPriceDate(price.observed_at)),
            ])}
          </Text>
        </>
      )}
      <AdminNutritionErrorNotice failure={failure} />
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  ticket: {
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    padding: spacing[3],
  },
  accepted: { backgroundColor: colors.warningSurface, borderColor: colors.amber },
  researching: { borderColor: colors.amber },
  failed: { borderColor: colors.danger },
});
