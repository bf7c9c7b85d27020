import { TitledPage } from '@/shell/TitledPage';

export default function OnboardingEntryScreen() {
  return <TitledPage title="شروع برنامه" />;
}
