import { TitledPage } from '@/shell/TitledPage';

export default function CoachEntryScreen() {
  return <TitledPage title="بررسی برنامه‌های تمرین" />;
}
