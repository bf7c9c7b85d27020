import { Notice } from '@/design';

/** Shown if other answers were saved while the member filled in this form. The member can load or overwrite them. */
export const OutdatedNotice = ({ onShowSaved }: { onShowSaved: () => void }) => (
  <Notice
    compact
    actionLabel="نمایش پاسخ‌های ثبت‌شده"
    message="در این میان پاسخ‌های دیگری ثبت شده است. با ثبت دوباره، پاسخ‌های این فرم جای آن‌ها را می‌گیرد."
    onAction={onShowSaved}
    variant="warning"
  />
);
