import { useLocalSearchParams } from 'expo-router';
import { OnboardingScreen } from '@/profile-onboarding/wizard/OnboardingScreen';
import { isFromQuestionnaire } from '@/session/signIn/onboardingSource';

export default function OnboardingEntryScreen() {
  const { source } = useLocalSearchParams<{ source?: string | string[] }>();
  return <OnboardingScreen cameFromQuestionnaire={isFromQuestionnaire(source)} />;
}
