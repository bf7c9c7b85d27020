import { getMobileViewState } from '@/shell/connectivity/viewState';
import { Notice, Skeleton } from '@/design';
import { TitledPage } from '@/shell/TitledPage';
import { useNutritionSafety } from '../targets/targetQueries';
import { NutritionPlanSection } from './NutritionPlanSection';

/** The plan on a page of its own. */
export function NutritionPlanScreen() {
  const safety = useNutritionSafety();
  const view = getMobileViewState(safety, { context: 'nutrition' });
  return (
    <TitledPage
      eyebrow="تغذیه"
      supportingText="نسخه فعال، تاریخچه و تغییرهای مجاز برنامه غذایی را اینجا مدیریت کن."
      title="برنامه غذایی"
    >
      {view.status === 'loading' ? (
        <Skeleton height={180} />
      ) : view.status === 'error' && view.data === undefined ? (
        <Notice
          actionLabel="تلاش دوباره"
          message={view.error.message}
          onAction={() => void safety.refetch()}
          variant="danger"
        />
      ) : (
        <NutritionPlanSection safety={view.data ?? null} />
      )}
    </TitledPage>
  );
}
