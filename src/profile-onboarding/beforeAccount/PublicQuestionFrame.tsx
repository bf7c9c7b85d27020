/*
 * Lays out one question: a back button beside optional numbered steps, a progress bar, the title,
 * the answers and a footer. It keeps neither the answers nor the position. The parent passes both
 * in, and going back is left to `onBack`. Two effects follow the props: a new `question` hands the
 * page's root view to `showTop`, and a new `title` is announced to screen readers. Progress and
 * step markers are derived from zero-based indexes at each render.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { AppIcon } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { korvantaDirectionalIconName, TextIcon } from '@/design/components/AppIcon';
import { announcedProgress } from '@/design/accessibility/announcedState';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useShowTop } from '../questions/QuestionPage';

type PublicQuestionFrameProps = {
  title: string;
  description?: string;
  /** The answers. */
  children: ReactNode;
  /** At the bottom of the page, even if the answers don't fill it. */
  footer?: ReactNode;
  /** Zero-based. */
  question: number;
  /**
   * The last question has the index `totalQuestions - 1`, which fills the bar.
   */
  totalQuestions: number;
  /**
   * Used twice: as the visible text above the bar and as the spoken label of the bar itself.
   */
  progressLabel: string;
  /** The names of the questionnaire's parts, shown as numbered steps. A short questionnaire has none. */
  stages?: readonly string[];
  /**
   * Zero-based, like `question`. With the default of 0, the first step is marked as active.
   */
  activeStage?: number;
  stageLabel: string;
  onBack: () => void;
  testID: string;
};

/** One question on a page of its own. Android's back button does the same as the one on the page. */
export function PublicQuestionFrame({
  title,
  description,
  children,
  footer,
  question,
  totalQuestions,
  progressLabel,
  stages = [],
  activeStage = 0,
  stageLabel,
  onBack,
  testID,
}: PublicQuestionFrameProps) {
  // Follows rotation and window resizing, so the minimum height of the page is worked out again.
  const { height } = useWindowDimensions();
  const top = useRef<View>(null);
  const showTop = useShowTop();
  // Keyed on `question` and not on `title`, so two questions with the same wording still each
  // start at the top.
  useEffect(() => showTop(top), [question, showTop]);
  // Runs on mount and when the wording changes. Re-renders caused by selecting an answer don't
  // repeat the announcement.
  useEffect(() => announce(title), [title]);
  // The handler returns true after every press, so the press counts as handled even if `onBack`
  // decides to stay on the page.
  useAndroidBackHandler('wizard', () => {
    onBack();
    return true;
  });

  // Question 2 of 8 gives 3 / 8, so 37.5 percent. The cap keeps the bar at 100 when the index runs
  // past the end, and also for a total of 0, where the division gives Infinity.
  const percent = Math.min(1, (question + 1) / totalQuestions) * 100;
  // The minimum height gives the footer's automatic margin room to push it down. A window height
  // of 800 gives 640, and below 160 the result stays at 0 instead of turning negative.
  return (
    <View
      accessibilityLabel={stageLabel}
      ref={top}
      style={[styles.question, { minHeight: Math.max(0, height - 160) }]}
      testID={testID}
    >
      <View style={styles.head}>
        <View style={styles.line}>
          <Pressable
            accessibilityLabel="بازگشت"
            accessibilityRole="button"
            onPress={onBack}
            style={({ pressed }) => [styles.back, pressed && styles.pressed]}
          >
            <AppIcon name={korvantaDirectionalIconName('back')} size={24} />
          </Pressable>
          {stages.length > 0 && <StageTrack activeStage={activeStage} label={stageLabel} stages={stages} />}
        </View>
        <Text style={textStyles.label}>{progressLabel}</Text>
        <View {...announcedProgress(progressLabel, percent)} style={styles.track}>
          <View style={[styles.fill, { width: `${percent}%` }]} />
        </View>
      </View>
      <View>
        <Text accessibilityRole="header" aria-level={1} style={textStyles.largeTitle}>
          {title}
        </Text>
        {description ? <Text style={textStyles.mutedText}>{description}</Text> : null}
      </View>
      {children}
      {footer && <View style={styles.footer}>{footer}</View>}
    </View>
  );
}

type StageTrackProps = { stages: readonly string[]; activeStage: number; label: string };

/**
 * Marks the steps before `activeStage` as complete. With three stages and `activeStage` 1, the
 * markers show a check, 2 and 3. The stage name is also the React key, so names must be unique
 * within a questionnaire.
 */
function StageTrack({ stages, activeStage, label }: StageTrackProps) {
  return (
    <View accessibilityLabel={label} style={styles.stages}>
      {stages.map((stage, index) => {
        // At most one of the two is true, so the complete and active styles below never compete.
        // An `activeStage` equal to the number of stages marks them all as complete.
        const [isComplete, isActive] = [index < activeStage, index === activeStage];
        return (
          <View key={stage} style={styles.stage}>
            <View style={[styles.marker, isComplete && styles.completeMarker, isActive && styles.activeMarker]}>
              <Text
                allowFontScaling={false}
                style={[styles.number, isComplete && styles.completeText, isActive && styles.activeNumber]}
              >
                {isComplete ? <TextIcon name="check" /> : index + 1}
              </Text>
            </View>
            <Text
              numberOfLines={1}
              style={[textStyles.label, styles.name, isComplete && styles.completeText, isActive && styles.activeText]}
            >
              {stage}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Declared below the components, which works because they read these constants when they render,
 * after the whole module has run.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  question: { alignSelf: 'center', gap: spacing[5], maxWidth: 520, width: '100%' },
  head: { gap: spacing[2] },
  line: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  back: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
  pressed: { opacity: 0.7 },
  stages: { ...RTL_ROW, flex: 1, gap: spacing[2], justifyContent: 'space-between' },
  stage: { ...RTL_ROW, alignItems: 'center', flexShrink: 1, gap: spacing[2] },
  marker: {
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: 24,
    justifyContent: 'center',
    width: 24,
  },
  completeMarker: { backgroundColor: colors.teal, borderColor: colors.lineStrong },
  activeMarker: { backgroundColor: colors.aqua, borderColor: colors.aqua },
  number: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyEnglish,
    fontSize: typography.fontSize.xs,
    fontWeight: typography.fontWeight.bold,
  },
  activeNumber: { color: colors.petrol },
  name: { flexShrink: 1 },
  completeText: { color: colors.aqua },
  activeText: { color: colors.ink, fontWeight: typography.fontWeight.bold },
  track: { backgroundColor: colors.progressTrack, borderRadius: radii.pill, height: 4, overflow: 'hidden' },
  fill: { alignSelf: 'flex-start', backgroundColor: colors.aqua, borderRadius: radii.pill, height: '100%' },
  footer: { gap: spacing[3], marginTop: 'auto' },
});
