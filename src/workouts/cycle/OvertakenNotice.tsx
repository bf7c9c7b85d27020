import { Notice } from '@/design';

/** Two phones have answered the same questions; which answers hold is the member's to say. */
export const OvertakenNotice = ({ onShowSaved }: { onShowSaved: () => void }) => (
  <Notice
    compact
    actionLabel="نمایش پاسخ‌های ثبت‌شده"
    message="در این میان پاسخ‌های دیگری ثبت شده است. با ثبت دوباره، پاسخ‌های این فرم جای آن‌ها را می‌گیرد."
    onAction={onShowSaved}
    variant="warning"
  />
);
