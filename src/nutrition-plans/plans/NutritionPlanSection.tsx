import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, EmptyState, Notice } from '@/design';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { canGenerateNutritionEstimate } from '../targets/nutritionTargetRules';
import { BundleChoice } from './BundleChoice';
import { generationMessage } from './generationMessages';
import { NutritionPlanCard } from './NutritionPlanCard';
import { NutritionPlanHistory } from './NutritionPlanHistory';
import { type NutritionPlan, type NutritionPlanGenerationResult, type NutritionPlanRole } from './nutritionPlanRecords';
import { nutritionPlanErrorMessage } from './nutritionPlanRules';
import {
  useGeneratePlan,
  useKeepEditedPlan,
  useLatestBundle,
  usePlanHistory,
  useSelectBundle,
  useTodaysTimeline,
} from './planQueries';
import { usePlanStart } from './usePlanStart';
import { useShownPlan } from './useShownPlan';

/** The version that concerns the member now, the way to a new one, and the look back at older ones. */
export function NutritionPlanSection({ safety }: { safety: NutritionSafetyRecord | null }) {
  const connectivityStatus = useConnectivityStatus();
  const shown = useShownPlan();
  const bundle = useLatestBundle();
  const history = usePlanHistory();
  const timeline = useTodaysTimeline().data;
  const start = usePlanStart(timeline?.local_date);
  const keepEditedPlan = useKeepEditedPlan();
  const making = usePlanMaking({ onGenerated: () => shown.pick(null) });

  const viewOptions = { connectivityStatus, context: 'nutrition' } as const;
  const latest = getMobileViewState(shown.latest, viewOptions);
  const plan = shown.query.data;
  const isOffline = connectivityStatus === 'offline';
  const canGenerate = canGenerateNutritionEstimate(safety) && !isOffline;

  function retry() {
    for (const query of [shown.query, bundle, history]) void query.refetch();
  }

  const historyList = (
    <NutritionPlanHistory
      markedPlanIds={[shown.activeId, plan?.id]}
      onRetry={() => void history.refetch()}
      onSelect={({ id }) => shown.pick(id)}
      view={getMobileViewState(history, viewOptions)}
    />
  );

  const bundleChoice = (
    <BundleChoice
      bundle={bundle.data}
      isSelecting={making.isSelecting}
      onSelect={(role) => making.select(bundle.data?.bundle_id, role)}
      selectedPlanId={shown.activeId}
    />
  );

  return (
    <View style={styles.section}>
      {shown.pickedId !== null && (
        <Button label="بازگشت به برنامه فعلی" onPress={() => shown.pick(null)} variant="ghost" />
      )}
      <QueryState
        key={shown.turn}
        context="nutrition"
        notRefreshedMessage={{ offline: 'این برنامه از حافظه امن آفلاین خوانده شده است.' }}
        offlineMessage="برای دریافت برنامه غذایی به اینترنت وصل شو."
        onRetry={retry}
        placeholder={260}
        query={shown.query}
      >
        {(shownPlan) => (
          <>
            {bundleChoice}
            {shownPlan ? (
              <NutritionPlanCard
                historical={shown.isHistorical}
                history={historyList}
                onPlanEdited={(edited, editedPlanId) => {
                  keepEditedPlan(edited, editedPlanId);
                  shown.follow(editedPlanId, edited);
                }}
                plan={shownPlan}
                safety={safety}
                start={start(shownPlan)}
                timeline={shown.isHistorical ? null : timelineOf(shownPlan, timeline?.nutrition)}
                today={timeline?.local_date ?? localIsoDate()}
              />
            ) : (
              <EmptyState
                actionLabel={canGenerate ? 'ساخت برنامه غذایی' : undefined}
                onAction={making.generate}
                title="هنوز برنامه غذایی نداری"
              >
                پس از تکمیل پروفایل و ارزیابی ایمنی، برنامه هفتگی از داده‌های تأییدشده ساخته می‌شود.
              </EmptyState>
            )}
          </>
        )}
      </QueryState>
      {plan === undefined && bundleChoice}
      {plan && latest.status === 'error' && <Notice compact message={latest.error.message} variant="warning" />}
      {making.result && <GenerationNotice result={making.result} />}
      {making.message && <Notice message={making.message} variant="danger" />}
      <Button
        disabled={!canGenerate}
        label={making.isGenerating ? 'در حال ساخت برنامه' : 'ساخت نسخه جدید'}
        loading={making.isGenerating}
        onPress={making.generate}
        variant="secondary"
      />
      {isOffline && <Text style={textStyles.label}>برای ساخت نسخه جدید به اینترنت وصل شو.</Text>}
      {!canGenerateNutritionEstimate(safety) && (
        <Notice
          compact
          message={
            safety ? 'ساخت برنامه تا تأیید ادامه مسیر ایمن انجام نمی‌شود.' : 'ابتدا ارزیابی ایمنی تغذیه را کامل کن.'
          }
          variant="warning"
        />
      )}
    </View>
  );
}

/** The day's place in the plan, when the timeline speaks of this plan. */
const timelineOf = ({ id }: NutritionPlan, nutrition: ProgramTimelineNutrition | null | undefined) =>
  nutrition && (nutrition.plan_id ?? id) === id ? nutrition : null;

/** Making a new plan and choosing between its versions, and what came of it. */
function usePlanMaking({ onGenerated }: { onGenerated: () => void }) {
  const [message, setMessage] = useState<string | null>(null);
  const [result, setResult] = useState<NutritionPlanGenerationResult | null>(null);
  const generation = useGeneratePlan((reply) => {
    setMessage(null);
    setResult(reply);
    onGenerated();
  });
  const selection = useSelectBundle(() => {
    setMessage(null);
    setResult(null);
  });
  const onError = (error: unknown) => setMessage(nutritionPlanErrorMessage(error));
  return {
    message,
    result,
    isGenerating: generation.isPending,
    isSelecting: selection.isPending,
    generate() {
      if (generation.isPending) return;
      setMessage(null);
      setResult(null);
      generation.mutate(undefined, { onError });
    },
    select(bundleId: string | null | undefined, role: NutritionPlanRole) {
      if (!bundleId) return;
      setMessage(null);
      selection.mutate({ bundleId, role }, { onError });
    },
  };
}

function GenerationNotice({ result }: { result: NutritionPlanGenerationResult }) {
  const { isSuccess, message } = generationMessage(result);
  return <Notice message={message} variant={isSuccess ? 'success' : 'warning'} />;
}

const styles = StyleSheet.create({ section: { gap: korvantaTokens.spacing[3] } });
