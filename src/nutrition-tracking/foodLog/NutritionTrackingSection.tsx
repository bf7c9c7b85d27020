import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Notice } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { useDailyTracking } from '@/food-log/useDailyTracking';
import { useNutritionEstimate } from '@/nutrition-plans/targets/targetQueries';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { useLocalDate } from '@/shell/useLocalDate';
import { NutritionAdherenceSection } from '../adherence/NutritionAdherenceSection';
import { FoodPhotoCard } from '../photoEstimates/FoodPhotoCard';
import { type FoodPhotos, useFoodPhotos } from '../photoEstimates/useFoodPhotos';
import { DailyCheckIn } from './DailyCheckIn';
import { useKnownFoods } from './dailyLogQueries';
import { DayPanel } from './DayPanel';
import { type EntryMethod, EntryMethods } from './EntryMethods';
import { ManualEntryPanel } from './ManualEntryPanel';
import { TodayEntries } from './TodayEntries';
import { type DailyLog, useDailyLog } from './useDailyLog';

/** Today's food log. */
export function NutritionTrackingSection() {
  const date = useLocalDate();
  const day = useDailyTracking(date);
  const log = useDailyLog(date);
  const [method, setMethod] = useState<EntryMethod | null>(null);
  const photos = useFoodPhotos({ date, onPhotoReturned: () => setMethod('photo') });
  const [plannedCalories, setPlannedCalories] = useState<number | null>(null);
  const { data: record } = day;

  return (
    <>
      <QueryState
        context="nutrition"
        notRefreshedMessage="ثبت‌های امروز تازه‌سازی نشده است."
        offlineMessage="برای ثبت و مشاهده تغذیه امروز به اینترنت وصل شو."
        placeholder={720}
        query={day}
      />
      {/* Only hidden while another day loads after midnight: what was typed and opened is still there then. */}
      <View style={[styles.page, !record && styles.hidden]}>
        <EntryMethods onChange={setMethod} selected={method} />
        <EntryPanels log={log} method={method} photos={photos} />
        <TrackingNotices log={log} method={method} photos={photos} />
        {record && <DayPanel plannedCalories={plannedCalories} record={record} />}
        <TodayEntries entries={record?.entries ?? []} log={log} />
        <View testID="nutrition-adherence">
          <NutritionAdherenceSection onTodayPlannedCaloriesChange={setPlannedCalories} />
        </View>
        {record && <DailyCheckIn log={log} status={record.check_in_status ?? 'not_recorded'} />}
      </View>
    </>
  );
}

type EntryProps = { method: EntryMethod | null; log: DailyLog; photos: FoodPhotos };

/** A panel that was opened once keeps what is typed in it. */
function EntryPanels({ method, log, photos }: EntryProps) {
  const [wasManual, setWasManual] = useState(false);
  if (method === 'manual' && !wasManual) setWasManual(true);
  const foods = useKnownFoods().data?.items ?? [];
  return (
    <>
      {wasManual && (
        <View style={method !== 'manual' && styles.hidden}>
          <ManualEntryPanel log={log} />
        </View>
      )}
      {method === 'photo' && <FoodPhotoCard catalogueFoods={foods} photos={photos} />}
    </>
  );
}

/** How the last entry went, and what its form could not load. */
function TrackingNotices({ method, log, photos }: EntryProps) {
  const connectivityStatus = useConnectivityStatus();
  const catalogue = useKnownFoods();
  const estimate = getMobileViewState(useNutritionEstimate(), { connectivityStatus, context: 'nutrition' });
  const message = log.failureAt('form');
  return (
    <>
      {estimate.status === 'error' && estimate.data === undefined && (
        <Notice compact message={estimate.error.message} variant="warning" />
      )}
      {method === 'manual' && (
        <QueryState
          context="nutrition"
          notRefreshedMessage="فهرست مواد غذایی تازه‌سازی نشده است."
          offlineMessage="فهرست مواد غذایی تازه‌سازی نشده است."
          placeholder={<></>}
          query={catalogue}
        />
      )}
      {message && <Notice compact message={message} variant="danger" />}
      {photos.error && <Notice compact message={photos.error} variant="danger" />}
      {photos.success && <Notice compact message={photos.success} variant="success" />}
    </>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5] },
  hidden: { display: 'none' },
});
