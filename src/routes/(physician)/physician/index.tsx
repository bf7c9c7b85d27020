import { TitledPage } from '@/shell/TitledPage';

export default function PhysicianEntryScreen() {
  return <TitledPage isRoot title="بررسی برنامه‌های غذایی" />;
}
