import { TitledPage } from '@/shell/TitledPage';

export default function CoachEntryScreen() {
  return <TitledPage isRoot title="بررسی برنامه‌های تمرین" />;
}
