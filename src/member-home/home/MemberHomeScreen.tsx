/*
 * Builds the home tab from parts that fetch their own data, and uses the product mode to decide
 * which of them are mounted. The greeting comes from the shared profile, the workout card and the
 * advice at the bottom from `useWorkoutToday`, and the nutrition card from `useNutritionToday`. As
 * the hooks for workout plans are called inside the workout parts, leaving those parts out also
 * leaves out their requests.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { PersonCircle } from '@/profile-onboarding/profilePage/PersonCircle';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { AsideState } from '@/shell/queries/QueryState';
import { supportsProductCapability } from '@/shell/routing/routeDecision';
import { useMobileRouteSnapshot } from '@/shell/routing/RouteStateProvider';
import { MemberTabPage } from '../MemberTabPage';
import { useSharedProfile } from '../useSharedProfile';
import { greetingName } from './greeting';
import { getQuickActionColumns } from './homeLayout';
import { HomeNutritionSummaryCard } from './HomeNutritionSummaryCard';
import { QuickActionCard } from './QuickActionCard';
import { useNutritionToday } from './useNutritionToday';
import { useWorkoutToday } from './useWorkoutToday';
import { WorkoutTodayCard } from './WorkoutTodayCard';

/**
 * A `require` with a fixed path lets the bundler include the picture in the app.
 */
const bodyPicture = require('../../../assets/home/home-body.webp');

/** The home tab: today's workout and nutrition, and quick actions. */
export function MemberHomeScreen() {
  const router = useRouter();
  const { user } = useMobileAuth();
  const { productMode } = useMobileRouteSnapshot().profile;
  // A window 350 wide gets two columns, one of 349 a single column.
  const isPaired = getQuickActionColumns(useWindowDimensions().width) === 2;
  const profile = useSharedProfile();

  // Doesn't show the e-mail address while the name is still loading.
  const name = greetingName(profile.data, profile.isLoading ? null : user?.email);
  // Assumes training while `productMode` is unknown.
  const offersTraining = productMode !== 'nutrition';
  // Independent of `offersTraining`: a member of both products gets both parts.
  const offersNutrition = supportsProductCapability(productMode, 'nutrition');
  return (
    <MemberTabPage
      supportingText="برای امروز آماده‌ای؟"
      title={`سلام، ${name}`}
      action={
        <Pressable
          accessibilityLabel="باز کردن پروفایل"
          accessibilityRole="button"
          onPress={() => router.push('/member/profile')}
        >
          <PersonCircle name={name} />
        </Pressable>
      }
    >
      {/* For members with training, `WorkoutAdvice` below shows the offline message. */}
      <AsideState offlineMessage={offersTraining ? undefined : OFFLINE} query={profile} />
      {offersTraining && <WorkoutPart />}
      {offersNutrition && <NutritionPart />}
      <View style={[styles.actions, isPaired && styles.pair]}>
        <QuickActionCard
          icon="bodyAnalysis"
          image={bodyPicture}
          onPress={() => router.push({ pathname: '/member/body-analysis-capture', params: { fresh: '1' } })}
          subtitle="پیشرفت بدنت را بهتر بشناس"
          title="تحلیل بدن"
        />
        {offersNutrition && (
          <QuickActionCard
            icon="foodLog"
            onPress={() => router.push('/member/nutrition-tracking')}
            subtitle="وعده امروزت را ثبت کن"
            title="ثبت غذا"
          />
        )}
      </View>
      {offersTraining && <WorkoutAdvice />}
    </MemberTabPage>
  );
}

/**
 * A component of its own because a hook can't be called conditionally in `MemberHomeScreen`.
 * Moving the call up there would request workout plans for nutrition members too.
 */
const WorkoutPart = () => <WorkoutTodayCard {...useWorkoutToday()} />;
const NutritionPart = () => <HomeNutritionSummaryCard {...useNutritionToday()} />;

/**
 * Calls `useWorkoutToday` again, so that the advice can stand below the quick actions, away from
 * the card.
 */
function WorkoutAdvice() {
  // States without an entry, such as 'ready' or 'stale', give undefined, and then nothing is
  // rendered.
  const advice = advices.get(useWorkoutToday().state);
  return advice && <Text style={textStyles.mutedText}>{advice}</Text>;
}

/**
 * Must stand above `advices`, which reads it while the module loads. `MemberHomeScreen` reads it
 * only when it renders.
 */
const OFFLINE = 'اتصال اینترنت برقرار نیست؛ داده‌های ذخیره‌شده را می‌بینی.';

/**
 * The keys are values of `WorkoutTodayCardState`, but the compiler sees plain strings, so it won't
 * report a key that no longer matches a state.
 */
const advices = new Map([
  ['error', 'برای تلاش دوباره، بخش تمرین را باز کن.'],
  ['offline', OFFLINE],
]);

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  actions: { gap: spacing[3] },
  pair: { ...RTL_ROW },
});
