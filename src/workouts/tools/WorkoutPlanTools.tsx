/*
 * Shows a card with three tool cells and handles what they start. The PDF cell runs a write that
 * opens the stored file or downloads it first, and its outcome appears below the card. The
 * feedback cell and the details under the cells share one controller, so a press on the locked
 * cell can change what the details show. The analysis cell just opens another route.
 */
import { useRouter } from 'expo-router';
import { useMemo } from 'react';
import { Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, SectionHeader } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { announcedState } from '@/design/accessibility/announcedState';
import { CellRows } from '@/design/components/CellRows';
import { LTR_CENTER_TEXT, RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { CompletionFeedbackDetails } from '../cycle/CompletionFeedbackDetails';
import {
  type CompletionFeedbackController,
  useCompletionFeedbackController,
} from '../cycle/useCompletionFeedbackController';
import { useWorkoutPlanApi } from '../plans/workoutPlanQueries';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { usePlanPdf } from './usePlanPdf';
import { WorkoutPlanPdfStore } from './WorkoutPlanPdfStore';

/** The tools for a plan: its PDF, the feedback at the end of its cycle, and the body analyses. */
export function WorkoutPlanTools({ plan }: { plan: WorkoutPlan }) {
  const router = useRouter();
  // Created here and not in the cell, because `CompletionFeedbackDetails` needs the same instance.
  const feedback = useCompletionFeedbackController(plan);
  const api = useWorkoutPlanApi();
  const userId = useMobileAuth().user?.id ?? '';
  // Keeps one store across renders and replaces it when another user signs in, since the store is
  // built for one user ID.
  const store = useMemo(() => new WorkoutPlanPdfStore(userId), [userId]);
  // The key that `usePlanPdf` asks for has to be set where `WorkoutPlanTools` is rendered, because
  // the hook runs in this component.
  const pdf = usePlanPdf({ planId: plan.id, store, download: api.downloadPdf });

  // `texts` repeats the titles of `cells` in the same order, so a change to a title or to the
  // order has to be made in both. The gap of 1 lets the background of `lines` show between the
  // cells.
  return (
    <View style={styles.tools} testID="workout-plan-tools">
      <SectionHeader small title="ابزارهای برنامه" />
      <Card style={styles.frame}>
        <View style={styles.lines} testID="workout-plan-tools-row">
          <CellRows
            columns={3}
            fontSize={textStyles.text.fontSize}
            gap={1}
            inset={spacing[2]}
            texts={['دانلود PDF', 'بازخورد پایان دوره', 'Body Analysis']}
            cells={[
              <ToolCell
                key="pdf"
                accessibilityLabel="دانلود PDF"
                {...announcedState({ busy: pdf.isBusy, disabled: pdf.isBusy })}
                disabled={pdf.isBusy}
                icon="document"
                note={pdf.isBusy ? 'در حال آماده‌سازی PDF…' : 'دریافت نسخه فارسی برنامه'}
                onPress={() => pdf.run()}
                testID="workout-plan-pdf-tool"
                title="دانلود PDF"
              />,
              <CompletionFeedbackToolCell key="feedback" controller={feedback} />,
              <ToolCell
                key="analysis"
                accessibilityLabel="Body Analysis"
                icon="progress"
                isLatin
                onPress={() => router.push('/member/body-analysis-history')}
                testID="workout-plan-body-analysis-tool"
                title="Body Analysis"
              />,
            ]}
          />
        </View>
        <CompletionFeedbackDetails controller={feedback} />
      </Card>
      <WriteFailure compact fallback="دانلود PDF انجام نشد. دوباره تلاش کن." outcome={pdf.outcome} />
    </View>
  );
}

/**
 * While locked, the cell stays pressable, because a press toggles the explanation of the lock. It
 * therefore announces whether that explanation is expanded and isn't marked as disabled.
 */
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
      testID="workout-plan-feedback-tool"
      title="بازخورد پایان دوره"
    />
  );
}

/**
 * `children` and `style` are left out because `ToolCell` sets both itself.
 */
type ToolCellProps = Omit<PressableProps, 'children' | 'style'> & {
  icon: AppIconName;
  title: string;
  eyebrow?: string;
  note?: string;
  isLatin?: boolean;
  /**
   * Mutes the icon and adds the lock badge, but doesn't disable the press.
   */
  isLocked?: boolean;
};

/**
 * The remaining props go to `Pressable`. `disabled` is among them and is also read for the style,
 * so a busy PDF cell is dimmed as if it were held down.
 */
function ToolCell({ icon, title, eyebrow, note, isLatin, isLocked = false, ...pressable }: ToolCellProps) {
  const centred = isLatin ? LTR_CENTER_TEXT : RTL_CENTER_TEXT;
  return (
    <Pressable
      accessibilityRole="button"
      {...pressable}
      style={({ pressed }) => [styles.cell, (pressed || pressable.disabled) && styles.dimmed]}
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
      <Text style={[textStyles.text, styles.title, centred]}>{title}</Text>
      {note && <Text style={[textStyles.label, centred]}>{note}</Text>}
    </Pressable>
  );
}

/**
 * The components above can use these constants because they read them at render time, after the
 * module has loaded. `styles` reads them while the module loads, so this line has to come before
 * it.
 */
const { colors, spacing, typography } = korvantaTokens;

/**
 * `frame` clips whatever leaves the card, so the cells' negative `outlineOffset` draws their
 * outline inside their edges. `lock` uses `end` and not a fixed side, so the badge follows the
 * layout direction.
 */
const styles = StyleSheet.create({
  tools: { gap: spacing[3] },
  frame: { overflow: 'hidden', padding: 0 },
  // This colour is visible in the gaps between the cells and looks like border lines.
  lines: { backgroundColor: colors.line },
  cell: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    flexGrow: 1,
    gap: spacing[1],
    minHeight: 104,
    outlineOffset: -2,
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[4],
  },
  dimmed: { opacity: 0.6 },
  title: { fontWeight: typography.fontWeight.bold },
  lock: { backgroundColor: colors.surface, bottom: -4, borderRadius: 8, end: -6, padding: 1, position: 'absolute' },
});
