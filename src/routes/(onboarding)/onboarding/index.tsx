import { TitledPage } from '@/shell/TitledPage';

export default function OnboardingEntryScreen() {
  return <TitledPage isRoot title="شروع برنامه" />;
}
