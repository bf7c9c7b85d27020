import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState, mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { TitledPage } from '@/shell/TitledPage';
import { NutritionPlanSection } from '../plans/NutritionPlanSection';
import { useActivePlan, useLatestBundle, useLatestPlan, useTodaysTimeline } from '../plans/planQueries';
import { NutritionScienceDetails } from '../targets/NutritionScienceDetails';
import { NutritionSummaryCard } from '../targets/NutritionSummaryCard';
import { canGenerateNutritionEstimate } from '../targets/nutritionTargetRules';
import { NutritionWeightRateCard } from '../targets/NutritionWeightRateCard';
import { useGenerateEstimate, useNutritionEstimate, useNutritionSafety } from '../targets/targetQueries';
import { NutritionDailyTools } from './NutritionDailyTools';
import { NutritionDoctorSupervision } from './NutritionDoctorSupervision';
import { NutritionEstimateState } from './NutritionEstimateState';
import { NutritionTodayMeals } from './NutritionTodayMeals';
import { shownPlan } from './shownPlan';

/** The nutrition tab: the day's tools, and from the first targets on all that follows from them. */
export function NutritionFoundationScreen() {
  const router = useRouter();
  const connectivityStatus = useConnectivityStatus();
  const safety = useNutritionSafety().data;
  const estimateQuery = useNutritionEstimate();
  const generation = useGenerateEstimate();
  const [latest, active, bundle] = [useLatestPlan(), useActivePlan(), useLatestBundle()];
  const timeline = useTodaysTimeline().data?.nutrition;

  const view = getMobileViewState(estimateQuery, { connectivityStatus, context: 'nutrition' });
  const estimate = view.data;
  const arePlansKnown = ![latest, active, bundle].some(({ isLoading }) => isLoading);
  const plan = shownPlan({ latest: latest.data, bundle: bundle.data });
  const refreshEstimate = () => void estimateQuery.refetch();
  return (
    <TitledPage eyebrow="امروز" isRoot title="تغذیه">
      <NutritionDailyTools
        onOpenCatalogue={() => router.push('/member/food-catalogue')}
        onOpenTracking={() => router.push('/member/nutrition-tracking')}
      />
      <NutritionEstimateState
        calculating={generation.isPending}
        canCalculate={canGenerateNutritionEstimate(safety) && connectivityStatus !== 'offline'}
        error={
          generation.error &&
          mobileRequestErrorMessage(generation.error, 'عملیات تغذیه انجام نشد؛ اتصال را بررسی کن و دوباره تلاش کن.')
        }
        onCalculate={() => generation.mutate()}
        onRetry={refreshEstimate}
        view={view}
      />
      <NutritionSummaryCard estimate={estimate} onRefresh={refreshEstimate} timeline={timeline} />
      {estimate && (
        <>
          <NutritionWeightRateCard estimate={estimate} />
          {arePlansKnown && <NutritionTodayMeals plan={active.data ?? null} timeline={timeline} />}
          <View style={styles.closed}>
            <NutritionScienceDetails estimate={estimate} />
            {arePlansKnown && <NutritionDoctorSupervision plan={plan} />}
          </View>
          <NutritionPlanSection safety={safety ?? null} />
        </>
      )}
    </TitledPage>
  );
}

const styles = StyleSheet.create({ closed: { gap: korvantaTokens.spacing[3] } });
