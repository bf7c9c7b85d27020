import { TitledPage } from '@/shell/TitledPage';

export default function PhysicianEntryScreen() {
  return <TitledPage title="بررسی برنامه‌های غذایی" />;
}
