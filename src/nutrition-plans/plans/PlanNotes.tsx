/*
 * Holds the short texts around a plan: the remark on versions that are just for viewing, the
 * physician's note and changes, and the warnings. The first three share one box style, while
 * warnings use the design's own notice. The parts keep no state and leave it to the caller to
 * decide when they appear, except that warnings without a known sentence render nothing.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Notice } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { knownSentences } from './knownSentences';
import { type NutritionPlan } from './nutritionPlanRecords';

export function ReferencePlanNotice() {
  return (
    <View style={styles.note}>
      <Text style={textStyles.text}>این نسخه فقط برای مشاهده تاریخچه است و برنامه فعال تو نیست.</Text>
    </View>
  );
}

export const PhysicianNotes = ({ notes }: { notes: string }) => (
  <PlanNotice title="یادداشت پزشک">
    <Text style={textStyles.mutedText}>{withDirectionMark(notes)}</Text>
  </PlanNotice>
);

function PlanNotice({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.note}>
      <Text style={textStyles.name}>{title}</Text>
      {children}
    </View>
  );
}

/**
 * Excludes null, so a caller has to check that a summary exists before showing it.
 */
type PlanChanges = NonNullable<NutritionPlan['physician_change_summary']>;

/**
 * An entry is named by its operation, else by its action, else by a general text. The position
 * serves as the key, as the entries offer no id here.
 */
export function PlanChangeSummary({ changes }: { changes: PlanChanges }) {
  return (
    <PlanNotice title="خلاصه تغییرات پزشک">
      {changes.map(({ operation, action }, index) => (
        <Text key={index} style={textStyles.mutedText}>
          • {operation ?? action ?? 'تغییر برنامه'}
        </Text>
      ))}
    </PlanNotice>
  );
}

const PLAN_WARNING_MESSAGES = new Map([
  ['INSUFFICIENT_PRICE_COVERAGE', 'پوشش قیمت مرجع برای همه مواد غذایی کافی نیست.'],
  ['PHYSICIAN_REVIEW_REQUIRED', 'این نسخه تا بررسی پزشک برای تصمیم نهایی آماده نیست.'],
  ['PRICE_SNAPSHOT_STALE', 'قیمت‌های مرجع این نسخه ممکن است تازه نباشند.'],
  ['SAFETY_REVIEW_REQUIRED', 'این نسخه به بررسی ایمنی تغذیه نیاز دارد.'],
]);

export function PlanWarnings({ codes }: { codes: readonly string[] }) {
  // Codes become sentences through the map above. If that yields no text, for example for an empty
  // list, the whole notice is left out and no bare title remains.
  const message = knownSentences(codes, PLAN_WARNING_MESSAGES);
  return message ? <Notice compact message={message} title="هشدارهای برنامه" variant="warning" /> : null;
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  note: { backgroundColor: colors.infoSurface, borderRadius: radii.card, gap: spacing[1], padding: spacing[4] },
});
