import { useRouter } from 'expo-router';
import { useMemo } from 'react';
import { Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, Notice, SectionHeader } from '@/design';
import { type AppIconName } from '@/design/AppIcon';
import { announcedState } from '@/design/announcedState';
import { LTR_CENTER_TEXT, RTL_CENTER_TEXT, RTL_ROW } from '@/design/direction';
import { textStyles } from '@/design/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { CompletionFeedbackDetails } from '../cycle/CompletionFeedbackDetails';
import {
  type CompletionFeedbackController,
  useCompletionFeedbackController,
} from '../cycle/useCompletionFeedbackController';
import { useWorkoutPlanApi } from '../plans/workoutPlanQueries';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { usePlanPdf } from './usePlanPdf';
import { WorkoutPlanPdfStore } from './WorkoutPlanPdfStore';

/** What else can be done with a plan: its PDF, the feedback at its end, and the analyses of the body. */
export function WorkoutPlanTools({ plan }: { plan: WorkoutPlan }) {
  const router = useRouter();
  const feedback = useCompletionFeedbackController(plan);
  const api = useWorkoutPlanApi();
  const userId = useMobileAuth().user?.id ?? '';
  const store = useMemo(() => new WorkoutPlanPdfStore(userId), [userId]);
  const pdf = usePlanPdf({ planId: plan.id, store, download: api.downloadPdf });

  return (
    <View style={styles.tools} testID="workout-plan-tools">
      <SectionHeader small title="ابزارهای برنامه" />
      <Card style={styles.frame}>
        <View style={styles.row} testID="workout-plan-tools-row">
          <ToolCell
            accessibilityLabel="دانلود PDF"
            {...announcedState({ busy: pdf.isPending, disabled: pdf.isPending })}
            disabled={pdf.isPending}
            icon="document"
            note={pdf.isPending ? 'در حال آماده‌سازی PDF…' : 'دریافت نسخه فارسی برنامه'}
            onPress={() => pdf.mutate()}
            testID="workout-plan-pdf-tool"
            title="دانلود PDF"
          />
          <CompletionFeedbackToolCell controller={feedback} />
          <ToolCell
            accessibilityLabel="Body Analysis"
            icon="progress"
            isLatin
            onPress={() => router.push('/member/body-analysis-history')}
            style={styles.followingCell}
            testID="workout-plan-body-analysis-tool"
            title="Body Analysis"
          />
        </View>
        <CompletionFeedbackDetails controller={feedback} />
      </Card>
      {pdf.isError && (
        <Notice
          compact
          message={mobileRequestErrorMessage(pdf.error, 'دانلود PDF انجام نشد. دوباره تلاش کن.', {
            audience: 'member',
            context: 'workout',
          })}
          variant="danger"
        />
      )}
    </View>
  );
}

function CompletionFeedbackToolCell({ controller }: { controller: CompletionFeedbackController }) {
  const isLocked = controller.state === 'hidden';
  return (
    <ToolCell
      accessibilityLabel="بازخورد پایان دوره"
      {...(isLocked && announcedState({ expanded: controller.lockedInfoOpen }))}
      eyebrow="پایان دوره"
      icon="feedback"
      isLocked={isLocked}
      onPress={isLocked ? controller.toggleLockedInfo : undefined}
      style={styles.followingCell}
      testID="workout-plan-feedback-tool"
      title="بازخورد پایان دوره"
    />
  );
}

type ToolCellProps = Omit<PressableProps, 'children' | 'style'> & {
  icon: AppIconName;
  title: string;
  eyebrow?: string;
  note?: string;
  isLatin?: boolean;
  isLocked?: boolean;
  style?: object;
};

function ToolCell({ icon, title, eyebrow, note, isLatin, isLocked = false, style, ...pressable }: ToolCellProps) {
  const centred = isLatin ? LTR_CENTER_TEXT : RTL_CENTER_TEXT;
  return (
    <Pressable
      accessibilityRole="button"
      {...pressable}
      style={({ pressed }) => [styles.cell, style, (pressed || pressable.disabled) && styles.dimmed]}
    >
      <View>
        <AppIcon color={isLocked ? colors.muted : colors.aqua} name={icon} />
        {isLocked && (
          <View style={styles.lock} testID="workout-plan-feedback-lock">
            <AppIcon color={colors.muted} name="lock" size={12} />
          </View>
        )}
      </View>
      {eyebrow && <Text style={[textStyles.label, centred]}>{eyebrow}</Text>}
      <Text numberOfLines={2} style={[textStyles.text, styles.title, centred]}>
        {title}
      </Text>
      {note && (
        <Text numberOfLines={2} style={[textStyles.label, centred]}>
          {note}
        </Text>
      )}
    </Pressable>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  tools: { gap: spacing[3] },
  frame: { overflow: 'hidden', padding: 0 },
  row: { ...RTL_ROW },
  cell: {
    alignItems: 'center',
    flexBasis: 0,
    flexGrow: 1,
    flexShrink: 1,
    gap: spacing[1],
    minHeight: 104,
    outlineOffset: -2,
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[4],
  },
  followingCell: { borderColor: colors.line, borderStartWidth: 1 },
  dimmed: { opacity: 0.6 },
  title: { fontWeight: typography.fontWeight.bold },
  lock: { backgroundColor: colors.surface, bottom: -4, borderRadius: 8, end: -6, padding: 1, position: 'absolute' },
});
