/*
 * Renders the wizard for a signed-in member: a waiting page until the onboarding has been opened,
 * then a page with links, progress, an error area and the current stage. `OnboardingScreen`
 * settles who the user is, so `useOnboarding` runs only in `OnboardingRun`, where a user id
 * exists. That hook owns the state and the actions; the components here render what it returns and
 * hand button presses back to it.
 */
import { type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { BrandMark, Outcome, ProgressBar, TextLink } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { QueryState } from '@/shell/queries/QueryState';
import { getOnboardingStageProgress } from '../course/onboardingProgress';
import { type OnboardingState } from '../course/onboardingState';
import { QuestionPage } from '../questions/QuestionPage';
import { CurrentStage } from './CurrentStage';
import { useOnboarding } from './useOnboarding';

type OnboardingScreenProps = {
  /** The member has just signed in at the end of the public questionnaire. */
  cameFromQuestionnaire?: boolean;
};

/** The onboarding wizard: takes a new member through the questions of their product mode. */
export function OnboardingScreen({ cameFromQuestionnaire = false }: OnboardingScreenProps) {
  const { user } = useMobileAuth();
  if (!user) return <Opening />;
  // The key remounts the run when the user id changes, so the hook and form state of one member
  // never carries over to the next.
  return <OnboardingRun cameFromQuestionnaire={cameFromQuestionnaire} key={user.id} userId={user.id} />;
}

function OnboardingRun(run: { userId: string; cameFromQuestionnaire: boolean }) {
  const wizard = useOnboarding(run);
  const { onboarding, message, busy } = wizard;
  // The `start` query decides what shows while there is no onboarding yet. Below this block
  // `onboarding` is known to be non-null.
  if (!onboarding) {
    return (
      <Opening>
        <QueryState
          offlineMessage="برای ادامه مسیر شخصی‌سازی به اینترنت وصل شو."
          placeholder={<Preparing />}
          query={wizard.start}
        />
      </Opening>
    );
  }

  // Before the last step, the error area gets a retry label only if there are `unsent` answers.
  // Without them its message comes with no label.
  const { state, unsent } = onboarding;
  const isFinished = state.step === 'complete';
  // A stage with questions shows its error itself.
  const hasQuestions = !['product_mode', 'review', 'complete'].includes(state.step);
  // The step `complete` changes two things: the back link goes away, and the action of the error
  // area calls `leave` instead of `tryAgain`. While `busy`, both header links are disabled.
  return (
    <QuestionPage style={styles.page} subject={state.step}>
      <View>
        <View style={styles.head}>
          <BrandMark compact label="KORVANTA" />
          <View style={styles.links}>
            {state.step !== 'product_mode' && !isFinished && (
              <TextLink disabled={busy} label="بازگشت" onPress={wizard.goBack} textStyle={styles.quiet} />
            )}
            <TextLink disabled={busy} label="خروج" onPress={wizard.signOut} textStyle={styles.quiet} />
          </View>
        </View>
        <Progress state={state} />
      </View>
      <Outcome
        actionLabel={isFinished || unsent ? 'تلاش دوباره' : undefined}
        message={!hasQuestions && message}
        onAction={isFinished ? wizard.leave : wizard.tryAgain}
        variant="danger"
      />
      <CurrentStage onboarding={onboarding} wizard={wizard} />
    </QuestionPage>
  );
}

function Progress({ state }: { state: OnboardingState }) {
  // While no mode is chosen the counts are left out and an opening text stands in their place; the
  // bar gets its `progress` either way.
  const { completed, progress, total } = getOnboardingStageProgress(state.mode, state.step);
  return (
    <View style={styles.progress}>
      <Text style={textStyles.label}>
        {state.mode ? `پاسخ‌های ثبت‌شده ${completed} از ${total}` : 'شروع شخصی‌سازی'}
      </Text>
      <ProgressBar color={colors.muted} label="پیشرفت مسیر شخصی‌سازی" progress={progress} thin />
    </View>
  );
}

/**
 * Gives both waiting cases the same page. With no user there are no children, so `Preparing`
 * shows; `OnboardingRun` passes its `QueryState` instead.
 */
function Opening({ children }: { children?: ReactNode }) {
  return (
    <Screen contentContainerStyle={styles.opening} contentWidth="reading">
      {children || <Preparing />}
    </Screen>
  );
}

const Preparing = () => (
  <View style={styles.preparing}>
    <ActivityIndicator accessibilityLabel="در حال آماده‌سازی" color={colors.aqua} size="large" />
    <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>در حال آماده‌سازی مسیر شخصی تو…</Text>
  </View>
);

/**
 * The components above read these constants when they render, which is after the module has been
 * evaluated, so they can be declared down here.
 */
const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingBottom: spacing[5], paddingTop: spacing[2] },
  head: { ...RTL_ROW, alignItems: 'center', columnGap: spacing[2], flexWrap: 'wrap', justifyContent: 'space-between' },
  links: { ...RTL_ROW, gap: spacing[4] },
  quiet: { color: colors.muted, fontWeight: typography.fontWeight.regular },
  progress: { gap: spacing[2] },
  opening: { justifyContent: 'center', paddingVertical: spacing[5] },
  preparing: { gap: spacing[4] },
});
