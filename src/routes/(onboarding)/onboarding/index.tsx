/*
 * Opens the onboarding screen and tells it whether the `source` parameter in the URL says the
 * visitor came from the questionnaire.
 */
import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';
import { isFromQuestionnaire } from '@/session/signIn/onboardingSource';

const OnboardingScreen = page('OnboardingScreen');

export default function OnboardingEntryScreen() {
  const { source } = useLocalSearchParams<{ source?: string | string[] }>();
  return <OnboardingScreen cameFromQuestionnaire={isFromQuestionnaire(source)} />;
}
