/*
 * Fetches the shopping list of one plan and shows it in a card that can be opened. The plan itself
 * decides on the physician notices, while the fetched record supplies the rows, the total and its
 * own warnings. `QueryState` stands between the two and hands the record to the content once there
 * is one. Prices depend on both sides: the list must be approved and the plan executable.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DisclosureCard, LabelValueRow, Notice } from '@/design';
import { getRowDirectionStyle, LTR_TEXT, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { knownSentences } from '../plans/knownSentences';
import {
  type NutritionPlan,
  type NutritionShoppingItem,
  type NutritionShoppingListRecord,
} from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { isNutritionPlanExecutable, isRejected, isReviewOpen } from '../plans/planStatus';
import { useNutritionPlanApi } from '../plans/planQueries';
import { approvedShoppingPriceVisibility, formatShoppingQuantity } from './shoppingListRules';

/** The shopping list for one week of the plan. */
export function NutritionShoppingList({ plan }: { plan: NutritionPlan }) {
  const api = useNutritionPlanApi();
  // The plan's id is part of the key, so each version has its own cache entry and a switch of plan
  // can't show the list of the one before.
  const list = useQuery({
    queryKey: nutritionKeys.shoppingList(plan.id),
    queryFn: () => api.getShoppingList(plan.id),
  });
  // Both notices stay outside `QueryState`, so they warn even while the list loads or can't be
  // fetched. A rejected plan never counts as under review, so at most one of them shows.
  return (
    <DisclosureCard title="لیست خرید دقیق">
      {isReviewOpen(plan) && <Notice compact message="تا تأیید پزشک، خرید نهایی را انجام نده." variant="warning" />}
      {isRejected(plan) && (
        <Notice compact message="پزشک این نسخه را رد کرده است؛ از روی آن خرید نکن." variant="warning" />
      )}
      <QueryState offlineMessage="لیست خرید در حالت آفلاین در دسترس نیست." placeholder={260} query={list}>
        {(record) => <ShoppingListContent isExecutable={isNutritionPlanExecutable(plan)} list={record} />}
      </QueryState>
    </DisclosureCard>
  );
}

/**
 * Sentences for the warning codes of a list, looked up by the exact code.
 */
const warnings = new Map([
  ['INSUFFICIENT_PRICE_COVERAGE', 'پوشش قیمت مرجع برای همه مواد غذایی کافی نیست.'],
  ['PHYSICIAN_REVIEW_REQUIRED', 'این نسخه تا بررسی پزشک برای خرید نهایی آماده نیست.'],
  ['PRICE_SNAPSHOT_STALE', 'قیمت‌های مرجع این نسخه ممکن است تازه نباشند.'],
]);

function ShoppingListContent({ list, isExecutable }: { list: NutritionShoppingListRecord; isExecutable: boolean }) {
  const warning = knownSentences(list.warning_codes, warnings);
  // One decision covers the rows and the total. For an approved list of a plan that is
  // `ready_to_start`, the visibility is `not_executable`: items and quantities show, but no cost
  // does.
  const showsPrices = approvedShoppingPriceVisibility(list, isExecutable) === 'approved';
  return (
    <>
      {warning && <Notice compact message={warning} title="وضعیت برنامه" />}
      {list.items.length === 0 ? (
        <Notice compact message="برای این نسخه ماده‌ای در لیست خرید ثبت نشده است." />
      ) : (
        <View>
          {list.items.map((item, index) => (
            <ShoppingRow key={item.food_id} divided={index > 0} item={item} showsPrice={showsPrices} />
          ))}
        </View>
      )}
      {showsPrices && (
        <LabelValueRow divided label="جمع هزینه مرجع تأییدشده" value={formatNutritionPlanMoney(list.total_cost_irr)} />
      )}
    </>
  );
}

/**
 * `divided` is false for the first row, so lines appear only between items.
 */
type ShoppingRowProps = { item: NutritionShoppingItem; showsPrice: boolean; divided: boolean };

function ShoppingRow({ item, showsPrice, divided }: ShoppingRowProps) {
  // The unit is printed as it came, whereas quantity and cost go through formatters: a missing
  // quantity, which is NaN by now, reads «—».
  const { name_fa, name_en, required_quantity, canonical_unit, cost_irr } = item;
  return (
    <View style={[styles.item, getRowDirectionStyle(), divided && styles.divided]}>
      <View style={styles.names}>
        <Text style={[textStyles.text, styles.name]}>{withDirectionMark(name_fa)}</Text>
        <Text style={[textStyles.label, styles.latinName]}>{name_en}</Text>
      </View>
      <View style={styles.amounts}>
        <Text style={textStyles.text}>
          {formatShoppingQuantity(required_quantity)} {canonical_unit}
        </Text>
        {showsPrice && <Text style={textStyles.label}>{formatNutritionPlanMoney(cost_irr)}</Text>}
      </View>
    </View>
  );
}

/**
 * Declared below the components, which is fine because they read the styles only when they render,
 * after the module has loaded.
 */
const { colors, spacing, typography } = korvantaTokens;

/**
 * The names may shrink and the amounts may not, so a long name wraps instead of pushing the
 * quantity out. The limit of half the row keeps a long amount from squeezing the names.
 */
const styles = StyleSheet.create({
  item: { gap: spacing[3], justifyContent: 'space-between', paddingVertical: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  names: { flexShrink: 1 },
  name: { fontWeight: typography.fontWeight.bold },
  latinName: { ...LTR_TEXT },
  amounts: { alignItems: 'flex-end', flexShrink: 0, maxWidth: '50%' },
});
