/*
 * Lays out today's food log: the ways to log a meal, the state of the day's query, and then the
 * day's figures, entries, adherence and check-in. One local date feeds the query and the parts
 * that write, so they move to a new day together. The planned calories travel upwards from the
 * adherence section into state here, and from there down to the day's panel. `Entry` remembers
 * which panel is open and which have ever been opened.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { korvantaTokens } from '@/design/tokens';
import { useDailyTracking } from '@/food-log/useDailyTracking';
import { useNutritionEstimate } from '@/nutrition-plans/targets/targetQueries';
import { type PickedPicture } from '@/platform/picturePicker';
import { Collapsible } from '@/shell/queries/Collapsible';
import { AsideState, QueryState } from '@/shell/queries/QueryState';
import { useLocalDate } from '@/shell/useLocalDate';
import { NutritionAdherenceSection } from '../adherence/NutritionAdherenceSection';
import { FoodPhotoCard } from '../photoEstimates/FoodPhotoCard';
import { useReturnedPhoto } from '../photoEstimates/usePhotoUpload';
import { DailyCheckIn } from './DailyCheckIn';
import { DayPanel } from './DayPanel';
import { type EntryMethod, EntryMethods } from './EntryMethods';
import { ManualEntryPanel } from './ManualEntryPanel';
import { TodayEntries } from './TodayEntries';

const OFFLINE = 'برای ثبت و مشاهده تغذیه امروز به اینترنت وصل شو.';

/** Today's food log. */
export function NutritionTrackingSection() {
  const date = useLocalDate();
  const day = useDailyTracking(date);
  const estimate = useNutritionEstimate();
  // Stays null until the adherence section reports a number.
  const [plannedCalories, setPlannedCalories] = useState<number | null>(null);
  const { data: record } = day;
  // Hidden instead of unmounted while the new day loads after midnight, to keep typed input and open panels.
  const part = [styles.page, !record && styles.hidden];

  return (
    <>
      <View style={part}>
        <Entry date={date} />
      </View>
      {/* Above the day's figures, so that the member first sees whether they are stale. */}
      <QueryState
        canRefresh
        notRefreshedMessage="ثبت‌های امروز تازه‌سازی نشده است."
        offlineMessage={OFFLINE}
        placeholder={720}
        query={day}
      />
      <View style={part}>
        {!estimate.data && <AsideState query={estimate} />}
        {record && <DayPanel plannedCalories={plannedCalories} record={record} />}
        <TodayEntries date={date} entries={record?.entries ?? []} />
        <View testID="nutrition-adherence">
          <NutritionAdherenceSection onTodayPlannedCaloriesChange={setPlannedCalories} />
        </View>
        {record && <DailyCheckIn date={date} status={record.check_in_status ?? 'not_recorded'} />}
      </View>
    </>
  );
}

/** The ways to log a meal. A closed panel stays mounted, to keep its input and pending writes. */
function Entry({ date }: { date: string }) {
  const [method, setMethod] = useState<EntryMethod | null>(null);
  // A panel is mounted when first opened and then stays in this list, in order of first opening.
  const [opened, setOpened] = useState<readonly EntryMethod[]>([]);
  const [returnedPhoto, setReturnedPhoto] = useState<PickedPicture | null>(null);
  // Setting state during render makes React render again before showing anything. The `includes`
  // check ends the loop. Doing it here covers both a press and a returned photo.
  if (method && !opened.includes(method)) setOpened([...opened, method]);
  // Stores the photo and opens its panel together, even if that panel has never been open.
  useReturnedPhoto((photo) => {
    setReturnedPhoto(photo);
    setMethod('photo');
  });
  return (
    <>
      <EntryMethods onChange={setMethod} selected={method} />
      {opened.map((each) => (
        <Collapsible key={each} isOpen={method === each}>
          {each === 'manual' ? (
            <ManualEntryPanel date={date} />
          ) : (
            <FoodPhotoCard date={date} returnedPhoto={returnedPhoto} />
          )}
        </Collapsible>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5] },
  hidden: { display: 'none' },
});
