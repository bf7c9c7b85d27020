/*
 * Gives each query behind the shown plan a loading, error or offline state, under a condition of
 * its own, so that several can appear together. The active plan's query comes first, and its retry
 * fetches the history again as well. The other three appear only while the data that they would
 * supply is missing.
 */
import { StyleSheet, View } from 'react-native';
import { Skeleton } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { type ShownPlan } from './useShownPlan';

const OFFLINE = 'برای دریافت برنامه تمرینی به اینترنت وصل شو.';

/** The loading, error and offline states of the plan queries, and a notice if the plan shown is stale. */
export function PlanState({ shown }: { shown: ShownPlan }) {
  // For `active.data`, undefined and null differ. Undefined means no answer yet, and the first
  // block is then left out if there is a `current` plan. Null is an answer without an active plan,
  // and only then does the state of the history matter. A selected version hides the state of the
  // pending plan.
  const { active, current, history, isPendingShown, pending, pendingId, plan, selected, selectedId } = shown;
  return (
    <>
      {(active.data !== undefined || !current) && (
        <QueryState
          failureMessage={pendingId === null ? undefined : 'برنامهٔ فعال دریافت نشد.'}
          notRefreshedMessage={{
            failed: 'به‌روزرسانی برنامه انجام نشد؛ نسخهٔ ذخیره‌شده نمایش داده می‌شود.',
            offline: plan ? 'اتصال اینترنت برقرار نیست؛ آخرین برنامهٔ ذخیره‌شده نمایش داده می‌شود.' : undefined,
          }}
          offlineMessage={OFFLINE}
          onRetry={() => Promise.all([active.refetch(), history.refetch()])}
          placeholder={<PlanSkeleton />}
          query={active}
        />
      )}
      {active.data === null && !history.data && (
        <QueryState offlineMessage={OFFLINE} placeholder={<PlanSkeleton />} query={history} />
      )}
      {isPendingShown && selectedId === null && !pending.data && (
        <QueryState
          offlineMessage="یک برنامه در انتظار تأیید مربی است؛ جزئیات آن فعلاً در دسترس نیست."
          placeholder={<PlanSkeleton />}
          query={pending}
        />
      )}
      {selectedId !== null && !selected.data && (
        <QueryState offlineMessage={OFFLINE} placeholder={300} query={selected} />
      )}
    </>
  );
}

const PlanSkeleton = () => (
  <View style={styles.skeleton}>
    {[150, 110, 110].map((height, index) => (
      <Skeleton key={index} height={height} radius={radii.card} />
    ))}
  </View>
);

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({ skeleton: { gap: spacing[3] } });
