/*
 * Carries out what a member does with one day of the food log, and holds the busy state and the
 * last failure for the buttons. Every write goes through `perform`, which runs it under a label
 * and turns an error into a message at the place that was pressed. The writes other than a removal
 * also say how the day, read again, would prove that they arrived. Afterwards the day is either
 * refreshed, or replaced in the cache when the write itself gives back the whole record.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { untilGone, writeOnce } from '@/core/errors/lostAnswers';
import { announce } from '@/design/accessibility/announce';
import { type DailyCheckInStatus, type DailyTrackingRecord, type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { useOneAtATime } from '../useOneAtATime';
import { refreshDaily, refreshRanges } from './dailyLogQueries';

export const nutritionTrackingError = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'ثبت تغذیه انجام نشد؛ اتصال و وضعیت برنامه را بررسی کن.', {
    audience: 'member',
    context: 'nutrition',
  });

/** Where the member has pressed: the entry form, the check-in, or an entry by its id. */
export type LogPlace = 'form' | 'check-in' | (string & {});

/** One for each button. */
type LogDeed = 'add' | 'approximate' | 'weigh' | 'remove' | 'adjusted' | 'skipped' | 'check in';

/**
 * Derived from the hook, so a change to what it returns reaches the components that use this type.
 */
export type DailyLog = ReturnType<typeof useDailyLog>;

/** What a member does with the food log of one day, one thing at a time. */
export function useDailyLog(date: string) {
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();
  const { isBusy, running, run } = useOneAtATime();
  const [failure, setFailure] = useState<{ place: LogPlace; message: string } | null>(null);
  const queryKey = nutritionKeys.tracking(date);

  const refuse = (place: LogPlace, message: string) => setFailure({ place, message });

  // Errors from the action end here as a message, so callers need no catch of their own.
  const perform = (deed: LogDeed, place: LogPlace, action: () => Promise<void>) =>
    run(async () => {
      // Cleared before the action starts, so the message of an earlier try does not stand beside a
      // new one.
      setFailure(null);
      try {
        await action();
      } catch (error) {
        refuse(place, nutritionTrackingError(error));
      }
    }, `${deed} ${place}`);

  /** A failed try to add may have arrived all the same; the next one would then log the food twice. */
  async function add(write: () => Promise<unknown>, isWritten: (entry: TrackingEntry) => boolean) {
    // Taken before the write, since afterwards old and new entries could not be told apart. If the
    // cache holds the ids a and b, an equal entry a proves nothing, but an equal entry c does.
    const known = new Set(queryClient.getQueryData<DailyTrackingRecord>(queryKey)?.entries.map(({ id }) => id));
    await writeOnce(write, readDay, ({ entries }) => entries.some((entry) => !known.has(entry.id) && isWritten(entry)));
    announce('ثبت شد.');
  }

  // Reads under the key of the day, so what it finds also reaches the cache. `add` names this
  // constant above its declaration, which works because `add` is first called after the hook body
  // has run.
  const readDay = () => queryClient.fetchQuery({ queryKey, queryFn: () => api.getDailyTracking(date), retry: false });

  /** The answer is the day as it is now. */
  async function showDay(record: DailyTrackingRecord) {
    // A fetch under way may not know of it yet and would take it back.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, record);
    // Not awaited: the day is already in the cache, and the announcement need not wait for the
    // ranges.
    void refreshRanges(queryClient);
  }

  return {
    isBusy,
    // The text must be built exactly as in `perform`, for example "weigh e1" for the entry e1;
    // otherwise no button would show as running.
    isDoing: (deed: LogDeed, place: LogPlace) => running === `${deed} ${place}`,
    refuse,
    // Only one failure is kept, so a new one at another place takes the old message away.
    failureAt: (place: LogPlace) => (failure?.place === place ? failure.message : null),

    /** `onLogged` comes before the day is read again, while the member may type on. */
    addFood: (foodId: string, grams: number, onLogged?: () => void) =>
      perform('add', 'form', async () => {
        await add(
          () => api.addCatalogueFood({ entry_date: date, food_id: foodId, grams, note: null }),
          ({ source, quantity_grams }) => source === 'catalogue_manual' && quantity_grams === grams,
        );
        onLogged?.();
        await refreshDaily(queryClient, date);
      }),

    addApproximation: (calories: number, onLogged: () => void) =>
      perform('approximate', 'form', async () => {
        // The entry is recognised by its source and its energy, where `energy_kcal` goes before
        // `calories`. For 350 typed, an entry with a null `energy_kcal` and 350 `calories`
        // matches.
        await add(
          () =>
            api.addQuickApproximation({
              calories,
              display_name: 'وعده تقریبی',
              entry_date: date,
              protein_g: null,
            }),
          ({ source, nutrients }) =>
            source === 'quick_approximation' && (nutrients.energy_kcal ?? nutrients.calories) === calories,
        );
        onLogged();
        await refreshDaily(queryClient, date);
      }),

    weigh: (entryId: string, grams: number) =>
      perform('weigh', entryId, async () => {
        await writeOnce(
          () => api.editEntry(entryId, { grams }),
          readDay,
          ({ entries }) => entries.some(({ id, quantity_grams }) => id === entryId && quantity_grams === grams),
        );
        announce('ذخیره شد.');
        await refreshDaily(queryClient, date);
      }),

    remove: (entryId: string, onRemoved: () => void) =>
      perform('remove', entryId, async () => {
        // Takes the promise of a request already sent, not a function that could send it again. If
        // it rejects, `onRemoved` is not called and the message appears at the entry.
        await untilGone(api.removeEntry(entryId));
        onRemoved();
        announce('حذف شد.');
        await refreshDaily(queryClient, date);
      }),

    /** Half of a planned meal, or nothing of it. */
    adjustPlannedMeal: (entryId: string, plannedMealId: string, status: 'adjusted' | 'skipped') =>
      perform(status, entryId, async () => {
        // A skipped meal is told by its status, so its ratio is null and not 0.
        const adjustment = status === 'adjusted' ? { status, portion_ratio: 0.5 } : { status, portion_ratio: null };
        const record = await writeOnce(
          () => api.adjustPlannedMeal(plannedMealId, { entry_date: date, ...adjustment }),
          readDay,
          ({ entries }) => {
            // Looked up by the planned meal, not by the entry. A skip is proved when no entry for
            // that meal is left, an adjustment when its entry has the adjusted source.
            const entry = entries.find(({ planned_meal_id }) => planned_meal_id === plannedMealId);
            return status === 'skipped' ? !entry : entry?.source === 'planned_adjusted';
          },
        );
        await showDay(record);
        announce('ذخیره شد.');
      }),

    checkIn: (status: DailyCheckInStatus) =>
      perform('check in', 'check-in', async () => {
        const record = await writeOnce(
          () => api.saveDailyCheckIn({ entry_date: date, status }),
          readDay,
          ({ check_in_status }) => check_in_status === status,
        );
        // If the record comes without a status, the chosen one is filled in, so the press does not
        // seem lost. A status in the record wins over it.
        await showDay({ ...record, check_in_status: record.check_in_status ?? status });
        announce('ذخیره شد.');
      }),
  };
}
