import { useRouter } from 'expo-router';
import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { BrandMark, Outcome, StateSkeleton } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { onboardingRoute, PUBLIC_ONBOARDING_SOURCE } from '@/session/signIn/onboardingSource';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { type OnboardingState } from '../course/onboardingState';
import { profileFormValuesForOnboarding } from '../answers/profileForm';
import { QuestionPage } from '../questions/QuestionPage';
import { COMPACT_WIDTH } from './compactWidth';
import { GuidedSharedProfileQuestions } from './GuidedSharedProfileQuestions';
import { GuidedTrainingQuestions } from './GuidedTrainingQuestions';
import { ModeSelection } from './ModeSelection';
import { PublicAccountStep } from './PublicAccountStep';
import { PublicNutritionOnboardingFlow } from './PublicNutritionOnboardingFlow';
import { usePublicOnboarding } from './usePublicOnboarding';

/** The public questionnaire, for visitors without an account. Their answers stay on the phone until they sign in. */
export function PublicOnboardingScreen() {
  const router = useRouter();
  const isCompact = useWindowDimensions().width <= COMPACT_WIDTH;
  const questionnaire = usePublicOnboarding();
  const { state, message } = questionnaire;
  const isAtAccount = state?.step === 'review' || state?.step === 'nutrition_preferences';
  useAndroidBackHandler(
    'wizard',
    () => {
      questionnaire.goBack();
      return true;
    },
    isAtAccount,
  );

  if (!state) return <Opening />;
  const failure = <Outcome message={message} variant="danger" />;

  if (isAtAccount) {
    return (
      <Screen contentWidth="full" keyboardDismissMode="none" keyboardFocusAware>
        {failure}
        <PublicAccountStep
          onAuthenticated={() => router.replace(onboardingRoute(PUBLIC_ONBOARDING_SOURCE))}
          onEdit={questionnaire.edit}
        />
      </Screen>
    );
  }
  return (
    <QuestionPage style={styles.page} subject={state.step}>
      <View style={styles.head}>
        <BrandMark label="کروانتا" onPress={() => router.replace('/')} />
        {!isCompact && (
          <Text style={[textStyles.label, styles.note]}>اطلاعاتت تا زمان ساخت حساب فقط در همین تب نگهداری می‌شود.</Text>
        )}
      </View>
      {failure}
      <CurrentQuestions isCompact={isCompact} questionnaire={questionnaire} state={state} />
    </QuestionPage>
  );
}

type CurrentQuestionsProps = {
  questionnaire: ReturnType<typeof usePublicOnboarding>;
  state: OnboardingState;
  isCompact: boolean;
};

function CurrentQuestions({ questionnaire, state, isCompact }: CurrentQuestionsProps) {
  const { busy, goBack } = questionnaire;
  switch (state.step) {
    case 'product_mode':
      return <ModeSelection busy={busy} compactLayout={isCompact} onSelect={questionnaire.selectMode} />;
    case 'shared_profile':
      return (
        <GuidedSharedProfileQuestions
          initialValues={profileFormValuesForOnboarding(state.shared, null)}
          onBack={goBack}
          onComplete={questionnaire.saveShared}
        />
      );
    case 'training_profile':
      return (
        <GuidedTrainingQuestions
          initialValues={profileFormValuesForOnboarding(state.shared, state.training)}
          onBack={goBack}
          onComplete={questionnaire.saveTraining}
        />
      );
    default:
      return (
        <PublicNutritionOnboardingFlow
          mode={state.mode === 'both' ? 'both' : 'nutrition'}
          onBack={goBack}
          onComplete={questionnaire.saveNutrition}
          onRefusedTraining={questionnaire.refuseTraining}
          state={state}
        />
      );
  }
}

function Opening() {
  return (
    <Screen contentContainerStyle={styles.opening} contentWidth="reading">
      <StateSkeleton variant="hero" />
      <ActivityIndicator accessibilityLabel="در حال آماده‌سازی" color={colors.aqua} />
      <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>در حال آماده‌سازی مسیر شخصی تو…</Text>
    </Screen>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: spacing[3], paddingBottom: spacing[5], paddingTop: spacing[2] },
  head: { ...RTL_ROW, alignItems: 'center', gap: spacing[4], justifyContent: 'space-between' },
  note: { flexShrink: 1 },
  opening: { gap: spacing[4], justifyContent: 'center' },
});
