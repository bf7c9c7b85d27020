/*
 * Puts the member's plan on screen and lets them look at other versions, choose between two
 * variants, start a plan or generate a new one. Which version shows is decided by one shared
 * state, useShownPlan: picking an id opens that version, and picking null returns to the current
 * plan. Generating, choosing a variant and pressing a history card all go through it. The
 * service's date and the safety record flow down from here to the card, so that its parts work
 * with the same day and the same permission.
 */
import { useRouter } from 'expo-router';
import { use, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, EmptyState, Notice, Outcome } from '@/design';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { useCurrentOutcome } from '@/shell/queries/useCurrentOutcome';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { useProgramTimeline } from '@/workouts/timeline/useProgramTimeline';
import { canGenerateNutritionEstimate } from '../targets/nutritionSafety';
import { useNutritionSafety } from '../targets/targetQueries';
import { BundleChoice } from '../versions/BundleChoice';
import { classifyNutritionGenerationOutcome, generationMessage } from '../versions/generationMessages';
import { NutritionPlanHistory } from '../versions/NutritionPlanHistory';
import { useGeneratePlan } from '../versions/useGeneratePlan';
import { useShownPlan } from '../versions/useShownPlan';
import { NutritionPlanCard } from './NutritionPlanCard';
import { type NutritionPlan, type NutritionPlanGenerationResult } from './nutritionPlanRecords';
import { PlanFailure } from './PlanFailure';
import { usePlanStart } from './usePlanStart';

/** The member's plan: the version on screen, the choice between two versions, and the button for a new one. */
export function NutritionPlanSection() {
  const isOffline = useConnectivityStatus() === 'offline';
  const safety = useNutritionSafety();
  const shown = useShownPlan();
  const timeline = useProgramTimeline().data;
  // The service's date comes first, because the phone's clock may be wrong. The local date fills
  // in until the timeline has loaded.
  const today = timeline?.local_date ?? localIsoDate();
  const start = usePlanStart(today);
  // The callback drops a picked version, which would otherwise stay on screen in place of the new
  // plan.
  const generation = useGeneratePlan(() => shown.pick(null));
  // The text ties the outcome to a situation: the day, the active plan and the departures from the
  // page. When one of them changes, for instance because the plan was started, the message about
  // the generation no longer applies.
  const made = useCurrentOutcome(generation.outcome, `${today} ${shown.activeId} ${shown.departures}`);
  const section = useRef<View>(null);
  const scroller = use(PageScroller);

  /** Opens another version. The section takes the focus, because the pressed button unmounts with the old version. */
  function open(versionId: string | null) {
    handOverFocus(section);
    shown.pick(versionId);
    showInView(section, scroller);
  }

  // Runs after a variant is chosen. It clears the message of the last generation and leaves the
  // active plan if that was open, so that the chosen version shows.
  function showChosen() {
    generation.reset();
    shown.unpickActive();
  }

  const canGenerate = canGenerateNutritionEstimate(safety.data) && !isOffline;
  // Just undefined counts as idle. A check for truthiness would treat null as idle too, and null
  // is what generate passes to run.
  const isGenerating = generation.running !== undefined;
  const generate = () => generation.run(null);
  // The key mounts the query part anew with each turn, so nothing in it carries over from the
  // version shown before. The lower generate button stands outside that part and stays usable when
  // the plan fails to load. A historical version gets no timeline, and neither does a plan whose
  // id differs from the timeline's; a timeline without a plan id is taken to belong to the plan
  // shown.
  return (
    <View ref={section} style={styles.section}>
      {shown.pickedId !== null && (
        <Button
          label={shown.hasNewer ? 'بازگشت به نسخه جدید' : 'بازگشت به برنامه فعلی'}
          onPress={() => open(null)}
          variant="ghost"
        />
      )}
      <BundleChoice activePlanId={shown.activeId} onSelected={showChosen} />
      <QueryState
        key={shown.turn}
        canRefresh
        notRefreshedMessage={{
          failed: mobileRequestErrorMessage(shown.query.error, ''),
          offline: 'این برنامه از حافظه امن آفلاین خوانده شده است.',
        }}
        offlineMessage="برای دریافت برنامه غذایی به اینترنت وصل شو."
        placeholder={260}
        query={shown.query}
      >
        {(plan) =>
          plan ? (
            <NutritionPlanCard
              historical={shown.isHistorical}
              history={<NutritionPlanHistory markedPlanIds={[shown.activeId, plan.id]} onSelect={open} />}
              plan={plan}
              safety={safety.data}
              start={start(plan)}
              timeline={shown.isHistorical ? null : timelineOf(plan, timeline?.nutrition)}
              today={today}
            />
          ) : (
            <EmptyState
              actionLabel={canGenerate ? 'ساخت برنامه غذایی' : undefined}
              actionLoading={isGenerating}
              onAction={generate}
              title="هنوز برنامه غذایی نداری"
            >
              پس از تکمیل پروفایل و ارزیابی ایمنی، برنامه هفتگی از داده‌های تأییدشده ساخته می‌شود.
            </EmptyState>
          )
        }
      </QueryState>
      <Button
        disabled={!canGenerate || generation.isBusy}
        label={isGenerating ? 'در حال ساخت برنامه' : 'ساخت نسخه جدید'}
        loading={isGenerating}
        onPress={generate}
        variant="secondary"
      />
      {made?.isDone && <GenerationOutcome at={made.at} reply={made.reply} />}
      <PlanFailure of={[made]} />
      {isOffline ? (
        <Text style={textStyles.label}>برای ساخت نسخه جدید به اینترنت وصل شو.</Text>
      ) : (
        <QueryState offlineMessage={NO_SAFETY} placeholder={<></>} query={safety}>
          {(record) =>
            !canGenerateNutritionEstimate(record) && (
              <Notice
                compact
                message={record ? 'ساخت برنامه تا تأیید ادامه مسیر ایمن انجام نمی‌شود.' : NO_SAFETY}
                variant="warning"
              />
            )
          }
        </QueryState>
      )}
    </View>
  );
}

type GenerationOutcomeProps = { at: number; reply: NutritionPlanGenerationResult };

function GenerationOutcome({ at, reply }: GenerationOutcomeProps) {
  const router = useRouter();
  // If no plan fits the budget and preferences, links to the profile, where the member can change them.
  const toProfile = classifyNutritionGenerationOutcome(reply.outcome) === 'infeasible' && {
    actionLabel: 'اطلاعات پروفایل',
    onAction: () => router.push('/member/profile'),
  };
  // The link to the profile is spread last, so its action wins over one from the message. For
  // other outcomes toProfile is false, and spreading that adds nothing.
  return <Outcome attempt={at} {...generationMessage(reply)} {...toProfile} />;
}

/**
 * Used in two cases: the safety record can't be loaded for lack of a connection, or it was loaded
 * and is empty. A record that exists but doesn't permit generation gets a different sentence.
 */
const NO_SAFETY = 'ابتدا ارزیابی ایمنی تغذیه را کامل کن.';

/** Null if the timeline belongs to another plan. */
const timelineOf = ({ id }: NutritionPlan, nutrition: ProgramTimelineNutrition | null | undefined) =>
  nutrition && (nutrition.plan_id ?? id) === id ? nutrition : null;

const styles = StyleSheet.create({ section: { gap: korvantaTokens.spacing[3] } });
