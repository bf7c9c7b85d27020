/*
 * Draws the home page's card for today's nutrition. The target, the loading flag and the error
 * decide between a placeholder, a failure text, a hint to complete the profile and the figures,
 * which `Energy` draws. If a target is known, a failure appears below the figures instead of
 * replacing them. The card's background and the button shown without a target both open the
 * nutrition page.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, Card, MetricRing, MetricStrip, Tile } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, figureText, isolated, unbroken } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { FirstAnswer } from '@/shell/queries/QueryState';
import { CalorieMetric } from './CalorieMetric';
import { type HomeNutritionSummary } from './homeSummaries';
import { nutritionProgressTone } from './nutritionRatios';
import { type NutritionToday } from './useNutritionToday';

/**
 * Keyed by the timeline's `state`. A state without an entry here adds no line to the card.
 */
const waitingPlans = new Map([
  ['pending_review', 'برنامه تغذیه در انتظار بررسی است'],
  ['ready_to_start', 'برنامه تغذیه آماده شروع است'],
  ['scheduled_start', 'شروع برنامه تغذیه زمان‌بندی شده است'],
]);

/** Shows today's calorie target and what the member has logged so far. */
export function HomeNutritionSummaryCard({ summary, timeline, loading, error = false, errorMessage }: NutritionToday) {
  const router = useRouter();
  const openNutrition = () => router.push('/member/nutrition');
  const { targetCalories } = summary;
  // Needs both conditions: once a target is known, a reload keeps the figures on screen instead of
  // going back to the placeholder.
  if (loading && targetCalories === null) return <FirstAnswer />;

  // Becomes null only if the day is missing. The check below compares with null, so a day number
  // of 0 would still be shown.
  const dayNumber = timeline?.absolute_day_number ?? null;
  const waitingPlan = waitingPlans.get(timeline?.state ?? '');
  // `error` alone decides whether there is a failure; an `errorMessage` without it is ignored.
  const failure = error ? (errorMessage ?? 'بخشی از اطلاعات تغذیه به‌روز نشد.') : null;
  return (
    <Card style={styles.card}>
      <View style={styles.facts}>
        {/* The button lies behind the texts, not around them, so that screen readers read the texts one by one.
            Touches pass through the texts to the button. */}
        <Pressable
          accessibilityLabel="نمایش جزئیات تغذیه"
          accessibilityRole="button"
          onPress={openNutrition}
          style={({ pressed }) => [styles.ground, pressed && styles.pressed]}
        />
        <View style={styles.header}>
          <View style={styles.texts}>
            <Text style={textStyles.eyebrow}>سوخت امروز</Text>
            <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
              تغذیه روزانه
            </Text>
            {dayNumber !== null && (
              <Text style={textStyles.mutedText}>
                {dottedFacts(['امروز', unbroken(`روز ${figureText(dayNumber)} برنامه`)])}
              </Text>
            )}
            {waitingPlan && <Text style={textStyles.mutedText}>{waitingPlan}</Text>}
          </View>
          <Tile icon="nutrition" />
        </View>
        {targetCalories === null ? (
          <View style={styles.shown}>
            {failure ? (
              <Text style={[textStyles.text, styles.failure]}>{failure}</Text>
            ) : (
              <>
                <Text style={textStyles.name}>هدف غذایی هنوز آماده نیست</Text>
                <Text style={textStyles.mutedText}>پروفایل تغذیه‌ات را کامل کن تا هدف روزانه را ببینی.</Text>
              </>
            )}
          </View>
        ) : (
          <View style={styles.figures}>
            <Energy summary={summary} target={targetCalories} />
            {failure && <Text style={[textStyles.text, styles.failure]}>{failure}</Text>}
          </View>
        )}
      </View>
      {targetCalories === null && <Button label="رفتن به تغذیه" onPress={openNutrition} variant="secondary" />}
    </Card>
  );
}

/**
 * Takes `target` apart from the summary, because the caller has already ruled out null there and
 * the sums below need a number.
 */
function Energy({ summary, target }: { summary: HomeNutritionSummary; target: number }) {
  // Null means unknown here, not zero. A null expenditure leaves out its metric, and a null
  // consumption replaces the line of facts, whereas a consumption of 0 is shown as a figure.
  const { estimatedDailyExpenditureCalories: expenditure, consumedCalories: consumed, progress } = summary;
  // The remaining and excess amounts are cut off at 0, so at most one is positive: for a target of
  // 2000, 1500 logged gives 500 and 0, and 2300 gives 0 and 300. Each figure is rounded on its own
  // after the subtraction, so they needn't add up exactly: 1499.5 logged shows as 1500, with 501
  // remaining.
  return (
    <>
      <View style={styles.energy}>
        <View style={styles.metrics}>
          <CalorieMetric label="هدف کالری روزانه" value={target} />
          {expenditure !== null && <CalorieMetric withDivider label="مصرف تقریبی روزانه" value={expenditure} />}
        </View>
        <MetricRing
          animateOnFocus
          color={toneColors[nutritionProgressTone(progress)]}
          label="پیشرفت کالری امروز"
          progress={progress}
        />
      </View>
      <Text style={textStyles.mutedText}>
        {consumed === null
          ? 'مصرف امروز ثبت نشده'
          : dottedFacts([
              unbroken(`ثبت‌شده: ${wholeFigure(consumed)}`),
              unbroken(`باقی‌مانده: ${wholeFigure(Math.max(0, target - consumed))}`),
              unbroken(`بالاتر از هدف: ${wholeFigure(Math.max(0, consumed - target))} کالری`),
            ])}
      </Text>
      <MetricStrip
        items={[
          { label: 'پروتئین', value: grams(summary.protein), accent: colors.aqua },
          { label: 'کربوهیدرات', value: grams(summary.carbohydrate), accent: colors.blue },
          { label: 'چربی', value: grams(summary.fat), accent: colors.amber },
        ]}
      />
    </>
  );
}

const wholeFigure = (value: number) => figureText(Math.round(value));
/**
 * A dash marks an unknown amount, so that it can't be taken for a logged zero.
 */
const grams = (value: number | null) => (value === null ? '—' : isolated(`${formatPersianNumber(Math.round(value))}g`));

const { colors, radii, spacing } = korvantaTokens;

/**
 * Looked up by the result of `nutritionProgressTone` without a fallback, so a tone added there
 * needs a colour here.
 */
const toneColors = { green: colors.success, blue: colors.blue, red: colors.danger };

/**
 * Lets touches fall through a block and its children to the button behind. A block laid over that
 * button needs this, or its area no longer opens the nutrition page. The secondary button stands
 * outside `facts` and stays pressable.
 */
const throughToGround = { pointerEvents: 'none' } as const;

/**
 * The negative inset of `ground` has to match the padding of `Card`. `facts` grows to fill the
 * card's minimum height, and the ground grows with it. `energy` and `metrics` may wrap, so on a
 * narrow screen the ring can move below the metrics.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[5], minHeight: 220 },
  facts: { flexGrow: 1, gap: spacing[5] },
  // Covers the card's padding too.
  ground: { borderRadius: radii.card, inset: -spacing[4], position: 'absolute' },
  pressed: { backgroundColor: colors.surfaceInteractive },
  header: { ...RTL_ROW, ...throughToGround, alignItems: 'flex-start', gap: spacing[3] },
  texts: { flex: 1 },
  shown: { ...throughToGround, gap: spacing[1] },
  figures: { ...throughToGround, gap: spacing[4] },
  energy: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3], justifyContent: 'space-between' },
  metrics: { ...RTL_ROW, flexBasis: 190, flexGrow: 1, flexShrink: 1, flexWrap: 'wrap', gap: spacing[3] },
  failure: { color: colors.danger },
});
