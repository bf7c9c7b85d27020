/*
 * Puts the nutrition tab together. The daily tools stand outside QueryState and so don't depend on
 * the estimate, which decides everything below them: a record brings the targets and the plan, and
 * no record brings FirstEstimate. The timeline is read once here and handed down to the parts that
 * need it. PlanOfToday adds the plan queries and holds back what depends on them until they have
 * settled.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { TitledPage } from '@/shell/TitledPage';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { useProgramTimeline } from '@/workouts/timeline/useProgramTimeline';
import { NutritionPlanSection } from '../plans/NutritionPlanSection';
import { useActivePlan, useLatestBundle, useLatestPlan } from '../plans/planQueries';
import { NutritionScienceDetails } from '../targets/NutritionScienceDetails';
import { NutritionSummaryCard } from '../targets/NutritionSummaryCard';
import { type NutritionEstimate } from '../targets/nutritionTargetRecords';
import { NutritionWeightRateCard } from '../targets/NutritionWeightRateCard';
import { useNutritionEstimate } from '../targets/targetQueries';
import { FirstEstimate } from './FirstEstimate';
import { NutritionDailyTools } from './NutritionDailyTools';
import { NutritionDoctorSupervision } from './NutritionDoctorSupervision';
import { NutritionTodayMeals } from './NutritionTodayMeals';
import { supervisedPlan } from './supervisedPlan';

/**
 * The nutrition tab. Below the daily tools are the targets and the plan, or a button to calculate the targets if there
 * are none yet.
 */
export function NutritionFoundationScreen() {
  const router = useRouter();
  const estimate = useNutritionEstimate();
  // Undefined until the timeline has loaded; the page doesn't wait for it, so the parts below have
  // to cope without it.
  const timeline = useProgramTimeline().data?.nutrition;
  return (
    <TitledPage eyebrow="امروز" isRoot title="تغذیه">
      <NutritionDailyTools
        onOpenCatalogue={() => router.push('/member/food-catalogue')}
        onOpenTracking={() => router.push('/member/nutrition-tracking')}
      />
      <QueryState offlineMessage="برای دریافت برآورد تغذیه به اینترنت وصل شو." placeholder={252} query={estimate}>
        {(record) =>
          record ? (
            <View style={styles.parts}>
              <ProgressiveList headHeight={240} partHeight={320}>
                <NutritionSummaryCard estimate={record} timeline={timeline} />
                <NutritionWeightRateCard estimate={record} />
                <PlanOfToday estimate={record} timeline={timeline} />
                <NutritionPlanSection />
              </ProgressiveList>
            </View>
          ) : (
            <FirstEstimate />
          )
        }
      </QueryState>
    </TitledPage>
  );
}

type PlanOfTodayProps = { estimate: NutritionEstimate; timeline: ProgramTimelineNutrition | null | undefined };

/**
 * A component of its own, so that its plan queries are used only once there is an estimate.
 */
function PlanOfToday({ estimate, timeline }: PlanOfTodayProps) {
  const [latest, active, bundle] = [useLatestPlan(), useActivePlan(), useLatestBundle()];
  // A plan counts as unknown only during its first load since mounting. A failed query without
  // data is loading again on each refetch, and the second check then keeps the parts on screen
  // instead of hiding them. After a failure the data is simply missing, and the meals get null.
  const arePlansKnown = ![latest, active, bundle].some((plan) => plan.isLoading && !plan.isFetchedAfterMount);
  // The meals follow the active plan, while the physician's part follows the one that
  // supervisedPlan picks. The science details need only the estimate and so appear without
  // waiting.
  return (
    <>
      {arePlansKnown && <NutritionTodayMeals plan={active.data ?? null} timeline={timeline} />}
      <View style={styles.closed}>
        <NutritionScienceDetails estimate={estimate} />
        {arePlansKnown && (
          <NutritionDoctorSupervision plan={supervisedPlan({ latest: latest.data, bundle: bundle.data })} />
        )}
      </View>
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ parts: { gap: spacing[5] }, closed: { gap: spacing[3] } });
