import { Notice } from '@/design';
import { QueryState } from '@/shell/queries/QueryState';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { useEstimateProgress } from './photoEstimateQueries';
import { isPhotoEstimateRunning, photoErrorMessage, photoEstimatePresentation } from './photoEstimatePresentation';

const noticeVariants = new Map<string, 'danger' | 'warning'>([
  ['failed', 'danger'],
  ['expired', 'warning'],
  ['deleted', 'warning'],
]);

/** An estimate without a result: still pending, or failed, expired or deleted. */
export function EstimateState({ estimate }: { estimate: FoodPhotoEstimate }) {
  const { title, message } = photoEstimatePresentation(estimate);
  const progress = useEstimateProgress(estimate);
  const failure = photoErrorMessage(progress.error);
  return (
    <>
      <Notice compact message={message} title={title} variant={noticeVariants.get(estimate.status) ?? 'info'} />
      {isPhotoEstimateRunning(estimate) && (
        <QueryState
          failureMessage={failure}
          notRefreshedMessage={{ failed: failure }}
          offlineMessage="برای دیدن نتیجهٔ عکس به اینترنت وصل شو."
          placeholder={<></>}
          query={progress}
        />
      )}
    </>
  );
}
