/*
 * Renders a member's profile for a reviewer: a head card with the main figures and warnings, then
 * sections that open and close. Most rows come from `summaryFacts` as labels with finished text,
 * and this code decides where they go. Foods, flags, conditions and medicines are lists, so the
 * two section components turn them into lines themselves. Limitations and cautions appear in the
 * head as well as in the training section, so they can be read while that section is closed.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { reviewDisclosureDefaultExpanded, reviewDisclosureKeys } from '@/core/reviews/reviewDisclosure';
import { AppIcon, Card, DisclosureCard, Facts, MetricStrip } from '@/design';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import {
  type ReviewMedicalSummary,
  type ReviewNutritionSummary,
  type ReviewProfileSummary,
} from '@/core/profile/reviewProfileSummaryRecords';
import {
  bodyAndTrainingFacts,
  detailedLine,
  humanize,
  humanizeList,
  MEDICAL_FLAG_LABELS,
  medicalAnswerFacts,
  NOT_RECORDED,
  nutritionIntakeFacts,
  structuredExerciseFacts,
  summaryNumber,
} from './summaryFacts';

/**
 * The loose comparison catches both null and undefined but lets 0 through. Without it,
 * `summaryNumber` would turn null into 0 and a missing weight would read as zero kilograms.
 */
const measure = (value: number | string | null, unit: string) =>
  value == null ? NOT_RECORDED : summaryNumber(value, unit);

/**
 * Gives only the state in which a section starts. Requiring a key of `reviewDisclosureKeys` makes
 * a misspelled section fail to compile.
 */
const isOpen = (key: keyof typeof reviewDisclosureKeys) => reviewDisclosureDefaultExpanded(reviewDisclosureKeys[key]);

/** The member's profile, to be read before any decision about their plan. */
export function ReviewProfileSummaryCard({ summary }: { summary: ReviewProfileSummary | null | undefined }) {
  if (!summary) return null;
  // Trimmed first, so text made only of spaces counts as no limitation. The empty string means
  // "nothing to show" in both places below.
  const limitations = summary.physical_limitations?.trim() ?? '';
  // The length is tested here because `humanizeList` returns the "not recorded" text for an empty
  // list. That text isn't empty, so it would open the warning box for a member without cautions.
  const cautions = summary.training_cautions?.length ? humanizeList(summary.training_cautions) : '';
  return (
    <View style={styles.sections}>
      <Card variant="hero" style={styles.head}>
        <View style={[styles.heading, getRowDirectionStyle()]}>
          <View style={styles.titles}>
            <Text style={textStyles.eyebrow}>اطلاعات جاری پرونده</Text>
            <Text accessibilityRole="header" style={textStyles.sectionTitle}>
              خلاصهٔ کاربر
            </Text>
          </View>
          <AppIcon color={colors.aqua} name="star" />
        </View>
        <MetricStrip
          items={[
            { label: 'قد', value: measure(summary.height_cm, 'سانتی‌متر') },
            { label: 'وزن فعلی', value: measure(summary.weight_kg, 'کیلوگرم') },
            { label: 'هدف', value: humanize(summary.fitness_goal) },
            { label: 'تمرین', value: measure(summary.training_days_per_week, 'روز') },
          ]}
        />
        {(limitations !== '' || cautions !== '') && (
          <View style={styles.limitations}>
            {limitations !== '' && <Warning name="محدودیت فعلی: " text={limitations} />}
            {cautions !== '' && <Warning name="احتیاط‌های تمرینی: " text={cautions} />}
          </View>
        )}
      </Card>

      <DisclosureCard
        defaultExpanded={isOpen('profileBodyTraining')}
        icon="profile"
        summary="مشخصات، هدف و سابقه تمرین"
        title="مشخصات بدنی و تمرین"
      >
        <Facts facts={bodyAndTrainingFacts(summary)} />
        {limitations !== '' && (
          <Text style={textStyles.text}>{withDirectionMark(`محدودیت‌های جسمی: ${limitations}`)}</Text>
        )}
        {cautions !== '' && <Text style={textStyles.text}>{`احتیاط‌های تمرینی: ${cautions}`}</Text>}
      </DisclosureCard>

      {summary.nutrition && (
        <DisclosureCard
          defaultExpanded={isOpen('profileNutrition')}
          icon="nutrition"
          summary="الگوی غذایی، غذاهای ترجیحی و آشپزی"
          title="تغذیه و ترجیحات غذایی"
        >
          <NutritionSection nutrition={summary.nutrition} />
        </DisclosureCard>
      )}
      {summary.medical && (
        <DisclosureCard
          defaultExpanded={isOpen('profileMedical')}
          icon="shield"
          summary="شرایط، داروها و هشدارهای ایمنی"
          title="اطلاعات پزشکی و ایمنی"
        >
          <MedicalSection medical={summary.medical} />
        </DisclosureCard>
      )}
    </View>
  );
}

/**
 * Foods and structured exercise have their own blocks because they are nested records, not single
 * values. A food with a name is shown as its kind, a colon and the name, and one without a name as
 * its kind alone. Details follow after a dot if there are any. A missing food list becomes an
 * empty one, for which `Lines` renders nothing.
 */
function NutritionSection({ nutrition }: { nutrition: ReviewNutritionSummary }) {
  const { food_items: foods, structured_exercise: exercise } = nutrition;
  return (
    <>
      <Facts facts={nutritionIntakeFacts(nutrition)} />
      <Lines
        title="غذاهای ثبت‌شده"
        lines={(foods ?? []).map(({ kind, name, details }) =>
          detailedLine(name ? `${humanize(kind)}: ${name}` : humanize(kind), details),
        )}
      />
      {exercise && (
        <Titled title="تمرین ساختاریافته">
          <Facts facts={structuredExerciseFacts(exercise)} />
        </Titled>
      )}
    </>
  );
}

function MedicalSection({ medical }: { medical: ReviewMedicalSummary }) {
  // Keeps the names of the flags that are set. With `{ pregnant: true, breastfeeding: false }`
  // only the first is listed, so a false flag and an absent one look the same to the reader.
  const flags = Object.entries(medical.flags ?? {}).filter(([, isSet]) => isSet);
  // These codes are shown exactly as the service sends them, without `humanize`, unlike the codes
  // of conditions.
  const codes = medical.safety_reason_codes ?? [];
  return (
    <>
      <Facts facts={medicalAnswerFacts(medical)} />
      <Lines
        isWarning
        title="هشدارهای فعال"
        lines={flags.map(([flag]) => MEDICAL_FLAG_LABELS[flag] ?? humanize(flag))}
      />
      <Lines
        title="شرایط پزشکی"
        lines={(medical.conditions ?? []).map(({ code, details }) => detailedLine(humanize(code), details))}
      />
      <Lines
        title="داروها"
        lines={(medical.medications ?? []).map(({ name, dosage, notes }) => detailedLine(name, dosage, notes))}
      />
      {codes.length > 0 && <Text style={[textStyles.text, styles.warning]}>{`کدهای ایمنی: ${codes.join('، ')}`}</Text>}
    </>
  );
}

/**
 * Name and text are nested in one `Text`, so they wrap as a single paragraph. The name has to
 * bring its own colon and space, and only the text after it gets a direction mark.
 */
function Warning({ name, text }: { name: string; text: string }) {
  return (
    <Text style={textStyles.text}>
      <Text style={[styles.warning, styles.bold]}>{name}</Text>
      {withDirectionMark(text)}
    </Text>
  );
}

/**
 * Gives the exercise facts and the lists of `Lines` the same heading and spacing.
 */
function Titled({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.titled}>
      <Text style={textStyles.name}>{title}</Text>
      {children}
    </View>
  );
}

type LinesProps = { title: string; lines: readonly string[]; isWarning?: boolean };

/**
 * The index serves as key because the lines have no id and two of them may be equal. That is
 * enough here, since a line holds no state that could move to another one.
 */
function Lines({ title, lines, isWarning }: LinesProps) {
  // Returns before the heading is rendered, so callers can pass an empty list without leaving a
  // title that has nothing below it.
  if (lines.length === 0) return null;
  return (
    <Titled title={title}>
      {lines.map((line, index) => (
        <Text key={index} style={[textStyles.text, isWarning && styles.warning]}>
          {withDirectionMark(line)}
        </Text>
      ))}
    </Titled>
  );
}

/**
 * The components above read `colors` and `styles` only when they render, after the module has
 * loaded, so both can be declared down here. Rendering one of them while the module loads would
 * throw. This line has to stay above `styles`, which uses its values immediately.
 */
const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * `heading` sets no row direction, because the component adds it with `getRowDirectionStyle`.
 * `limitations` colours the box behind the warnings, while `warning` colours only text and is
 * shared with the medical section.
 */
const styles = StyleSheet.create({
  sections: { gap: spacing[3] },
  head: { gap: spacing[4] },
  heading: { alignItems: 'center', justifyContent: 'space-between' },
  titles: { flexShrink: 1, gap: spacing[1] },
  limitations: {
    backgroundColor: colors.warningSurface,
    borderRadius: radii.medium,
    gap: spacing[1],
    padding: spacing[3],
  },
  titled: { gap: spacing[1] },
  warning: { color: colors.amber },
  bold: { fontWeight: typography.fontWeight.bold },
});
