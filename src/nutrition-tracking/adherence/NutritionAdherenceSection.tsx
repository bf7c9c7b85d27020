/*
 * Shows how the member kept to the plan between a chosen start day and today, and tells the parent
 * today's planned calories. Two queries share the same range: the adherence query supplies the day
 * cards, the weight trend and the planned calories, and the history query supplies the list of
 * entries. The history is drawn inside the adherence result, so it appears once that result is
 * there. A new start day or a new today changes both query keys and so selects another range.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { DisclosureCard, EmptyState, PersianDatePicker } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type AdherenceRange, type TrackingHistoryDay } from '@/food-log/dailyTrackingRecords';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { useLocalDate } from '@/shell/useLocalDate';
import { checkInStatusLabel } from '../foodLog/trackingLabels';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { NutritionProgressReview } from '../progressReview/NutritionProgressReview';
import { AdherenceDayCard, formatAdherenceDate } from './AdherenceDayCard';
import { WeightTrend } from './WeightTrend';

const SHOWN_DAYS = 7;

/**
 * Counts today as one of the seven days, so it goes back six: on the 10th the range starts on the
 * 4th. setDate accepts zero and negative days and rolls into the month before, so on 3 March of a
 * common year, 3 - 6 = -3 gives 25 February.
 */
function firstShownDay(): string {
  const day = new Date();
  day.setDate(day.getDate() - (SHOWN_DAYS - 1));
  return localIsoDate(day);
}

type NutritionAdherenceSectionProps = {
  /** Called with today's planned calories; null while they are unknown. */
  onTodayPlannedCaloriesChange: (calories: number | null) => void;
};

/** How closely the member followed the plan, from a chosen day until today. */
export function NutritionAdherenceSection({ onTodayPlannedCaloriesChange }: NutritionAdherenceSectionProps) {
  const api = useNutritionTrackingApi();
  const today = useLocalDate();
  // The function itself is passed, so React calls it for the first render and not again. When the
  // date changes while the section is open, the start stays and the range grows by a day.
  const [start, setStart] = useState(firstShownDay);
  // If the member travels west, today's date can fall before the chosen start.
  const isValid = start <= today;
  // Both queries are disabled while the start lies after today, so no reversed range is requested.
  // The same flag swaps the content for a hint below.
  const adherence = useQuery({
    queryKey: nutritionKeys.adherence(start, today),
    queryFn: () => api.getAdherence(start, today),
    enabled: isValid,
  });
  const history = useQuery({
    queryKey: nutritionKeys.trackingHistory(start, today),
    queryFn: () => api.getTrackingHistory(start, today),
    enabled: isValid,
  });

  // Ends as null when the data hasn't loaded, when the range has no entry for today, or when that
  // entry has no calorie figure. A planned value of 0 is kept, since ?? replaces null and
  // undefined but not 0.
  const plannedCalories = adherence.data?.days.find(({ date }) => date === today)?.planned.energy_kcal ?? null;
  // Runs after the first render and again when the number or the callback changes. A parent that
  // passes a new function on each render is therefore called after each render, so the callback
  // should be stable.
  useEffect(() => onTodayPlannedCaloriesChange(plannedCalories), [onTodayPlannedCaloriesChange, plannedCalories]);

  // Each query has its own QueryState, so trouble with the history leaves the day cards in place.
  // The date picker sits outside both and stays usable when the range is invalid.
  return (
    <DisclosureCard
      control={
        <PersianDatePicker
          accessibilityLabel="شروع بازه پایبندی"
          label="از تاریخ"
          max={today}
          onChange={setStart}
          testID="nutrition-adherence-range-start"
          value={start}
        />
      }
      title="روند پایبندی"
    >
      {isValid ? (
        <QueryState
          notRefreshedMessage="آخرین روند ذخیره‌شده نمایش داده می‌شود."
          offlineMessage="برای مشاهده روند پایبندی به اینترنت وصل شو."
          placeholder={500}
          query={adherence}
        >
          {(range) => (
            <AdherenceBody range={range}>
              <QueryState
                offlineMessage="برای مشاهده تاریخچه ثبت‌ها به اینترنت وصل شو."
                placeholder={120}
                query={history}
              >
                {(days) => <TrackingHistory days={days} />}
              </QueryState>
            </AdherenceBody>
          )}
        </QueryState>
      ) : (
        <Text style={textStyles.mutedText}>تاریخ شروع باید معتبر باشد و پیش از امروز یا امروز انتخاب شود.</Text>
      )}
    </DisclosureCard>
  );
}

type AdherenceBodyProps = { range: AdherenceRange; children: React.ReactElement };

/**
 * An empty range replaces just the day cards with a hint; the progress review, the weight trend
 * and the history remain. The history comes in as children, which keeps its query state out of
 * this component.
 */
function AdherenceBody({ range, children }: AdherenceBodyProps) {
  return (
    <View style={styles.body}>
      <Text style={textStyles.mutedText}>دقت ثبت، وضعیت وعده‌ها و فاصله مصرف واقعی از برنامه را در یک بازه ببین.</Text>
      {range.days.length === 0 ? (
        <EmptyState title="روندی برای این بازه نیست">با ثبت وعده‌ها و وضعیت روز، روند پایبندی ساخته می‌شود.</EmptyState>
      ) : (
        <View>
          {range.days.map((day, index) => (
            <AdherenceDayCard key={day.date || index} day={day} />
          ))}
        </View>
      )}
      <NutritionProgressReview />
      <WeightTrend measurements={range.weight_trend} />
      <View style={styles.history}>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
          تاریخچه ثبت‌ها
        </Text>
        {children}
      </View>
    </View>
  );
}

/**
 * Rendered with loaded data, so an empty list here means that nothing was recorded and not that
 * the request failed. An empty entry_date falls back to the index as the row's key.
 */
function TrackingHistory({ days }: { days: readonly TrackingHistoryDay[] }) {
  if (days.length === 0) return <Text style={textStyles.mutedText}>در این بازه ثبتی وجود ندارد.</Text>;
  return days.map((day, index) => <HistoryRow key={day.entry_date || index} day={day} isFirst={index === 0} />);
}

/**
 * The line is drawn above a row, and the first row goes without it: three rows get two dividers.
 */
function HistoryRow({ day, isFirst }: { day: TrackingHistoryDay; isFirst: boolean }) {
  return (
    <View style={[styles.pastDay, !isFirst && styles.divided]}>
      <View style={styles.pastDayTexts}>
        <Text style={textStyles.name}>{formatAdherenceDate(day.entry_date)}</Text>
        <Text style={textStyles.label}>{checkInStatusLabel(day.check_in_status)}</Text>
      </View>
      <Text style={textStyles.mutedText}>{figureText(day.entries.length, { unit: 'مورد' })}</Text>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  body: { gap: spacing[5] },
  history: { gap: spacing[2] },
  pastDay: {
    ...RTL_ROW,
    alignItems: 'center',
    gap: spacing[3],
    justifyContent: 'space-between',
    paddingTop: spacing[3],
  },
  pastDayTexts: { flexShrink: 1 },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
});
