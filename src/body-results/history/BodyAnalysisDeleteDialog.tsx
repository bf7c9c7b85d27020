/*
 * Asks for confirmation before a session is deleted for good, and shows its date and state. It
 * keeps no state: the parent decides which item is shown, performs the deletion and reports
 * progress and errors through the props.
 */
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { Dialog, Facts } from '@/design';
import { sessionDate } from '../sessionDate';
import { BODY_SESSION_STATE_LABELS_FA, isUnfinished } from './bodySessionStates';

type BodyAnalysisDeleteDialogProps = {
  /** Null hides the dialog. */
  item: BodyProgressTimelineItem | null;
  /**
   * True while the deletion runs; it also changes the label of the confirm button.
   */
  busy: boolean;
  error: string | null;
  onConfirm: () => void;
  onClose: () => void;
};

export function BodyAnalysisDeleteDialog({ item, busy, error, onConfirm, onClose }: BodyAnalysisDeleteDialogProps) {
  // Has to come before the session is read, as there is none while the dialog is hidden.
  if (!item) return null;
  const { created_at, state } = item.session;
  // Chosen anew on each render, so if the parent passes a newer item that has been submitted
  // meanwhile, the open dialog changes its question.
  const [question, consequence] = isUnfinished(item)
    ? ['بارگذاری ناتمام حذف شود؟', 'عکس‌های ذخیره‌شده و این جلسه بارگذاری برای همیشه حذف می‌شوند.']
    : ['تحلیل ثبت‌شده حذف شود؟', 'عکس‌های ذخیره‌شده و این جلسه تحلیل برای همیشه حذف می‌شوند.'];
  return (
    <Dialog
      destructive
      visible
      busy={busy}
      cancelLabel="نگه‌داشتن جلسه"
      confirmLabel={busy ? 'در حال حذف…' : 'حذف دائمی'}
      error={error}
      eyebrow="حذف از Body Analysis"
      backdropLabel="بستن پنجره حذف"
      icon="delete"
      message={consequence}
      onClose={onClose}
      onConfirm={onConfirm}
      title={question}
    >
      <Facts
        facts={[
          { label: 'تاریخ جلسه', value: sessionDate(created_at) },
          { label: 'وضعیت فعلی', value: BODY_SESSION_STATE_LABELS_FA[state] ?? '' },
        ]}
      />
    </Dialog>
  );
}
