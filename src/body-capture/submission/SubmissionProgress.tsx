/*
 * Shows that something is being sent: either the photos, with a count and the current view, or the
 * repeated request for an analysis. It has no state or timer, so it moves on when the caller
 * passes new progress.
 */
import { StyleSheet, Text } from 'react-native';
import { Button, PageHeading, Skeleton } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyPhotoCopy } from '../bodyPhotoCopy';
import { type BodyPhotoView } from '../session/bodyPhotoRecords';

type SubmissionProgressProps = {
  /** Null while a failed analysis is being retried. */
  progress: { activeView: BodyPhotoView | null; completed: number; total: number } | null;
  onExit: () => void;
};

export function SubmissionProgress({ progress, onExit }: SubmissionProgressProps) {
  // Title and text are chosen as a pair, so that the wording for photos can't be mixed with that
  // for a retry.
  const [title, text] = progress
    ? ['تصاویرت در حال ارسال است', 'فقط نسخه‌های برش‌خورده و رمزگذاری‌شده برای نشست تحلیل ارسال می‌شوند.']
    : ['درخواست تحلیل دوباره در حال ارسال است', 'وضعیت آخرین نشست دوباره بررسی می‌شود.'];
  // The two lines on progress are independent. The count needs a total above 0, so 1 of 3 is shown
  // but 0 of 0 isn't; the other line disappears while no view is active.
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <PageHeading eyebrow="ارسال امن تحلیل بدن" supportingText={text} title={title} />
      <Skeleton accessibilityLabel="در حال ارسال تصاویر تحلیل بدن" />
      {progress && progress.total > 0 && (
        <Text style={textStyles.text}>{`نمایش ${progress.completed} از ${progress.total} آماده شد.`}</Text>
      )}
      {progress?.activeView && (
        <Text style={textStyles.text}>{`در حال ارسال نمای ${bodyPhotoCopy.views[progress.activeView]}…`}</Text>
      )}
      <Button label="بازگشت" onPress={onExit} variant="ghost" />
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[4], paddingVertical: spacing[5] } });
