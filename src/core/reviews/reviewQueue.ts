import { toPersianDigits } from '../calendar/persianDigits';
import { IRAN_TIME_ZONE, localIsoDate, parseInstant } from '../calendar/tehranTime';

const DAY = 86_400_000;

/** The cases of today, or of a later day if the device's clock is behind. `date` is an ISO date in Tehran. */
type ReviewDayGroup<Item> = { kind: 'day'; key: string; date: string; items: Item[] };
/** Older cases, in weeks counted back from today; `startDate` and `endDate` are inclusive. */
type ReviewWeekGroup<Item> = {
  kind: 'week';
  key: string;
  weekOffset: number;
  startDate: string;
  endDate: string;
  items: Item[];
};
export type ReviewQueueGroup<Item> = ReviewDayGroup<Item> | ReviewWeekGroup<Item>;

type WorkoutReviewItem = { id: string; created_at: string; approved_at?: string | null };

/** Sorts the queue newest first and groups it by age, in calendar days in Tehran. */
export function groupReviewQueueByRecency<Item>(
  items: readonly Item[],
  instantOf: (item: Item) => string,
  now: string = new Date().toISOString(),
  tieBreakOf?: (item: Item) => string,
): ReviewQueueGroup<Item>[] {
  const today = tehranDate(parseInstant(now));
  const groups = new Map<string, ReviewQueueGroup<Item>>();
  for (const { item, instant } of newestFirst(items, instantOf, tieBreakOf)) {
    const empty = groupOf<Item>(tehranDate(instant), today);
    const group = groups.get(empty.key) ?? empty;
    group.items.push(item);
    groups.set(group.key, group);
  }
  return [...groups.values()];
}

export function groupWorkoutReviewQueue<Item extends WorkoutReviewItem>(
  items: readonly Item[],
  now?: string,
  basis: 'created_at' | 'approved_at' = 'created_at',
): ReviewQueueGroup<Item>[] {
  return groupReviewQueueByRecency(
    items,
    (item) => item[basis] ?? item.created_at,
    now,
    (item) => item.id,
  );
}

export function reviewQueueWeekLabel(weekOffset: number, language: string): string {
  if (language === 'fa') return weekOffset === 0 ? 'این هفته' : `${toPersianDigits(weekOffset)} هفته قبل`;
  if (weekOffset === 0) return 'This week';
  return `${weekOffset} ${weekOffset === 1 ? 'week' : 'weeks'} ago`;
}

function newestFirst<Item>(
  items: readonly Item[],
  instantOf: (item: Item) => string,
  tieBreakOf: (item: Item) => string = () => '',
) {
  return items
    .map((item) => ({ item, instant: parseInstant(instantOf(item)) }))
    .sort((a, b) => b.instant.getTime() - a.instant.getTime() || tieBreakOf(b.item).localeCompare(tieBreakOf(a.item)));
}

function groupOf<Item>(date: string, today: string): ReviewQueueGroup<Item> {
  const age = (Date.parse(today) - Date.parse(date)) / DAY;
  if (age <= 0) return { kind: 'day', key: date, date, items: [] };
  const weekOffset = Math.floor(age / 7);
  return {
    kind: 'week',
    key: `week-${weekOffset}`,
    weekOffset,
    startDate: daysBefore(today, 7 * weekOffset + 6),
    // Today has its own group, so the first week is a day shorter.
    endDate: daysBefore(today, Math.max(7 * weekOffset, 1)),
    items: [],
  };
}

function daysBefore(date: string, days: number): string {
  return new Date(Date.parse(date) - days * DAY).toISOString().slice(0, 10);
}

function tehranDate(instant: Date): string {
  return localIsoDate(instant, IRAN_TIME_ZONE);
}
