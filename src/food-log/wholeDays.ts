/*
 * Repairs the food log's replies before they reach the screens. `wholeDay` and `wholeAdherence`
 * take an unknown reply and check it themselves, whereas the history and recent-food functions
 * expect records from a list that the caller has already checked. Entries of a single day and of
 * the history share `entriesOf`, so both get the same defaults.
 */
import { checkedReply, recordsOf } from '@/core/checkedReply';
import { numberIn, recordIn, textIn } from '@/core/partialRecords';
import {
  type AdherenceDay,
  type AdherenceRange,
  type DailyCheckInStatus,
  type DailyTrackingRecord,
  type RecentFood,
  type TrackingEntry,
  type TrackingHistoryDay,
} from './dailyTrackingRecords';

/** The `whole…` functions fill in fields that the service has left out, so that the screens can rely on them. */

const NOT_RECORDED: DailyCheckInStatus = 'not_recorded';

/**
 * An entry without an ID is named after its position, so the third becomes `entry 2`. Such an ID
 * isn't one from the service and can change with the list. Only a literal true counts as
 * confirmed.
 */
const wholeEntry = (entry: TrackingEntry, index: number): TrackingEntry => ({
  ...entry,
  id: textIn(entry.id) ?? `entry ${index}`,
  display_name: textIn(entry.display_name) ?? '',
  source: textIn(entry.source) ?? '',
  user_confirmed: entry.user_confirmed === true,
  quantity_grams: numberIn(entry.quantity_grams),
  nutrients: recordIn(entry.nutrients),
  planned_meal_id: textIn(entry.planned_meal_id),
});

const entriesOf = (list: unknown) => recordsOf<TrackingEntry>(list).map(wholeEntry);

export function wholeDay(reply: unknown): DailyTrackingRecord {
  // One of the two fields is enough, and `in` tests for presence, not for a value: a reply with
  // `entries: null` passes and gets its defaults below.
  const day = checkedReply<DailyTrackingRecord>(
    'daily tracking',
    reply,
    (record) => 'entries' in record || 'actual_totals' in record,
  );
  return {
    ...day,
    entries: entriesOf(day.entries),
    actual_totals: recordIn(day.actual_totals),
    data_status: textIn(day.data_status) ?? '',
  };
}

/**
 * `??` replaces only a null or missing status; another value passes through unchanged.
 */
export const wholeHistoryDay = (day: TrackingHistoryDay): TrackingHistoryDay => ({
  ...day,
  entry_date: textIn(day.entry_date) ?? '',
  check_in_status: day.check_in_status ?? NOT_RECORDED,
  entries: entriesOf(day.entries),
});

/**
 * The percentages and `status` aren't repaired here: they come from the spread.
 */
const wholeAdherenceDay = (day: AdherenceDay): AdherenceDay => ({
  ...day,
  date: textIn(day.date) ?? '',
  check_in_status: day.check_in_status ?? NOT_RECORDED,
  planned: recordIn(day.planned),
});

/**
 * Builds the result from two fields alone, so anything else in the reply is dropped, unlike in
 * `wholeDay`.
 */
export function wholeAdherence(reply: unknown): Required<AdherenceRange> {
  const range = checkedReply<AdherenceRange>(
    'adherence',
    reply,
    (record) => 'days' in record || 'weight_trend' in record,
  );
  return {
    days: recordsOf<AdherenceDay>(range.days).map(wholeAdherenceDay),
    weight_trend: recordsOf(range.weight_trend),
  };
}

/** Drops foods without an ID, because they can't be logged again. */
export const wholeRecentFoods = (foods: readonly RecentFood[]): Required<RecentFood>[] =>
  foods.flatMap(({ food_id, display_name, last_quantity_grams }) =>
    textIn(food_id)
      ? { food_id, display_name: textIn(display_name) ?? '', last_quantity_grams: numberIn(last_quantity_grams) }
      : [],
  );
