import { type BodyPhotoSessionState, type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';

export const BODY_SESSION_STATE_LABELS_FA: Record<BodyPhotoSessionState, string> = {
  draft: 'پیش‌نویس',
  uploading: 'در حال بارگذاری',
  uploaded: 'تصاویر ثبت‌شده',
  awaiting_consent: 'در انتظار رضایت',
  validating: 'در حال بررسی کیفیت',
  queued: 'در صف تحلیل',
  analyzing: 'در حال تحلیل',
  review_pending: 'در انتظار بررسی تخصصی',
  completed: 'تکمیل‌شده',
  failed: 'ناموفق',
  deleted: 'حذف‌شده',
};

/** Not submitted for analysis yet, whatever its `state`. */
export const isUnfinished = ({ session }: BodyProgressTimelineItem): boolean => session.submitted_at === null;

/** Removes a deleted session. Sessions that were compared with it lose their comparison. */
export function withoutSession(items: readonly BodyProgressTimelineItem[], id: string): BodyProgressTimelineItem[] {
  return items
    .filter(({ session }) => session.id !== id)
    .map((item) => (item.comparison?.previous_session_id === id ? { ...item, comparison: null } : item));
}
