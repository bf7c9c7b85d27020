/*
 * Lists a plan's nutrients in a disclosure card, one row for each entry of `plan.nutrients`. A row
 * shows the planned amount with its unit, a status label, the source of the target and, where
 * known, the distance from the preferred amount. Labels and status props come from the two lookup
 * modules beside this one, which fall back to the raw code for values they don't know.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DisclosureCard, StateLabel } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlan, type NutritionPlanNutrient } from '../plans/nutritionPlanRecords';
import { nutritionNutrientLabel } from './nutrientLabel';
import { nutrientStatus } from './nutrientStatus';

/** Compares each planned nutrient with its target. */
export function NutritionNutrientDisclosure({ plan }: { plan: NutritionPlan }) {
  // Rows follow the order of the entries in `plan.nutrients`. The divider is a top border, so the
  // row at index 0 goes without it.
  return (
    <DisclosureCard title="هدف در برابر مقدار برنامه">
      {Object.values(plan.nutrients).map((nutrient, index) => (
        <NutrientRow key={nutrient.nutrient_code} divided={index > 0} nutrient={nutrient} />
      ))}
    </DisclosureCard>
  );
}

/**
 * Optional facts drop out separately: without `reference_kind` a general reference text stands in,
 * and without `data_confidence` that part has no text.
 */
function NutrientRow({ nutrient, divided }: { nutrient: NutritionPlanNutrient; divided: boolean }) {
  const { nutrient_code, planned, unit, status, reference_kind, data_confidence, difference_from_preferred } = nutrient;
  // Turns undefined into null, so that one check covers both. A difference of 0 still gets its
  // line; a plain truthiness check would hide it and leave a bare 0 outside a `Text`.
  const difference = difference_from_preferred ?? null;
  return (
    <View style={[styles.nutrient, divided && styles.divided]}>
      <View style={[styles.line, getRowDirectionStyle()]}>
        <Text style={[textStyles.name, styles.name]}>{nutritionNutrientLabel(nutrient_code)}</Text>
        <Text style={textStyles.smallFigure}>{figureText(planned, { maximumFractionDigits: 2, unit })}</Text>
      </View>
      <StateLabel {...nutrientStatus(status)} small />
      <Text style={textStyles.label}>
        {dottedFacts([
          reference_kind ? `مرجع: ${reference_kind}` : 'مرجع هدف برنامه',
          data_confidence && `اطمینان: ${data_confidence}`,
        ])}
      </Text>
      {difference !== null && (
        <Text style={textStyles.label}>
          اختلاف با مقدار ترجیحی: {figureText(difference, { maximumFractionDigits: 2 })}
        </Text>
      )}
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  nutrient: { alignItems: 'flex-start', gap: spacing[1] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[3] },
  line: { alignItems: 'baseline', flexWrap: 'wrap', gap: spacing[3], justifyContent: 'space-between', width: '100%' },
  name: { flexShrink: 1 },
});
