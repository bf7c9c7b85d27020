import { Notice } from '@/design';

/** For answers that were also given on another phone: the member decides which ones to keep. */
export const OutdatedNotice = ({ onShowSaved }: { onShowSaved: () => void }) => (
  <Notice
    compact
    actionLabel="نمایش پاسخ‌های ثبت‌شده"
    message="در این میان پاسخ‌های دیگری ثبت شده است. با ثبت دوباره، پاسخ‌های این فرم جای آن‌ها را می‌گیرد."
    onAction={onShowSaved}
    variant="warning"
  />
);
