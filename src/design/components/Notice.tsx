/*
 * Renders a coloured message box with an optional title, technical error details and an action
 * button. The variant picks the colours and also how urgently screen readers announce the box. The
 * details are built as plain lines from the error and appear only if the error itself allows it,
 * so callers can pass any resolved error.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type ResolvedAppError } from '@/core/errors/resolveError';
import { LTR_TEXT, withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { Button } from './Button';

export type NoticeProps = {
  message: string;
  /**
   * Besides the colours, `danger` makes the announcement assertive, so that it can interrupt
   * current speech; the others are polite and wait.
   */
  variant?: 'info' | 'success' | 'warning' | 'offline' | 'danger';
  title?: string;
  compact?: boolean;
  /**
   * Needs `onAction` too: with only one of the two, no button is rendered.
   */
  actionLabel?: string;
  onAction?: () => void;
  actionLoading?: boolean;
  /** Shown only if the error's `showTechnicalDetails` is true, which it is for administrators. */
  technicalDetails?: ResolvedAppError | null;
  /** Set it to false for a notice that receives the focus. Screen readers would otherwise read it twice. */
  announced?: boolean;
};

export function Notice({
  message,
  variant = 'info',
  title,
  compact = false,
  actionLabel,
  onAction,
  actionLoading,
  technicalDetails,
  announced = true,
}: NoticeProps) {
  const direction = useDirection();
  const textDirection = useTextDirection();
  // Later styles win: the variant adds the border colour that the base style leaves out, and the
  // compact style comes last to replace gap and padding.
  return (
    <View
      {...(announced && {
        accessibilityLiveRegion: variant === 'danger' ? 'assertive' : 'polite',
        accessibilityRole: 'alert',
      })}
      style={[styles.notice, { direction }, styles[variant], compact && styles.compactNotice]}
    >
      {title ? (
        <Text style={[noticeText.title, compact && noticeText.compactTitle, textDirection]}>{title}</Text>
      ) : null}
      <Text style={[noticeText.message, compact && noticeText.compactMessage, textDirection]}>
        {withDirectionMark(message, direction)}
      </Text>
      {technicalDetails?.showTechnicalDetails && <TechnicalDetails error={technicalDetails} />}
      {actionLabel && onAction ? (
        <Button label={actionLabel} loading={actionLoading} onPress={onAction} variant="secondary" />
      ) : null}
    </View>
  );
}

function TechnicalDetails({ error }: { error: ResolvedAppError }) {
  // `??` puts a dash only for null or undefined, so a status of 0 would still be shown.
  // `JSON.stringify` keeps the quotes of strings, which tells "5" from 5, and puts a nested object
  // on one line.
  const lines = [
    `کد خطا: ${error.code ?? '—'}`,
    `HTTP: ${error.status ?? '—'}`,
    `شناسه پیگیری: ${error.requestId ?? '—'}`,
    `قابل تلاش مجدد: ${error.retryable ? 'بله' : 'خیر'}`,
    ...Object.entries(error.meta).map(([key, value]) => `${key}: ${JSON.stringify(value)}`),
  ];
  return (
    <View style={styles.technicalDetails} testID="mobile-error-technical-details">
      {lines.map((line) => (
        <Text key={line} selectable style={styles.technicalLine}>
          {line}
        </Text>
      ))}
    </View>
  );
}

/**
 * Must stay above the style sheets, which read these tokens while the module loads. The components
 * above read the styles only when they render.
 */
const { colors, radii, spacing, typography } = korvantaTokens;

/** The text styles of a notice, shared with `EmptyState`. */
export const noticeText = StyleSheet.create({
  title: textStyles.name,
  compactTitle: { fontSize: typography.fontSize.sm, lineHeight: 21 },
  message: textStyles.mutedText,
  compactMessage: { fontSize: typography.fontSize.compact, lineHeight: 20 },
});

const styles = StyleSheet.create({
  notice: { borderRadius: radii.medium, borderWidth: 1, gap: spacing[2], padding: spacing[4] },
  compactNotice: { gap: spacing[1], padding: spacing[3] },
  info: { backgroundColor: colors.infoSurface, borderColor: colors.aqua },
  success: { backgroundColor: colors.successSurface, borderColor: colors.success },
  warning: { backgroundColor: colors.warningSurface, borderColor: colors.amber },
  offline: { backgroundColor: colors.warningSurface, borderColor: colors.amber },
  danger: { backgroundColor: colors.dangerSurface, borderColor: colors.danger },
  technicalDetails: {
    borderColor: colors.line,
    borderRadius: radii.small,
    borderWidth: 1,
    gap: spacing[1],
    padding: spacing[2],
  },
  technicalLine: {
    ...LTR_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyEnglish,
    fontSize: typography.fontSize.xs,
  },
});
