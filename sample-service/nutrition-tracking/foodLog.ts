/*
 * Keeps what each member ate per day and compares it with the nutrition plan. `dayOf` fills a day
 * with sample entries on first access and stores it, and later edits change that same object.
 * Entries come from foods, quick estimates or planned meals, and only the last carry a
 * `planned_meal_id`. `skipped` and `assumed` remember which planned meals were turned down and
 * which a check-in added, so that a new check-in can respect the first and take back the second.
 */
import { randomUUID } from 'node:crypto';
import {
  type AdherenceDay,
  type DailyCheckInStatus,
  type DailyTrackingRecord,
  type TrackingEntry,
} from '@/food-log/dailyTrackingRecords';
import { dateAt, daysBetween } from '../days';
import { lifeOf } from '../lives/lives';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { openTargets } from '../nutrition-plans/targets';
import { conflict, notFound, Problem } from '../problem';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type Food, nutrientsOf, openFoods, sumOfNutrients } from '../foods/foods';

/**
 * `foodId` links an entry to the catalogue, so that it can be weighed again. It is null for
 * planned meals and quick entries, and `publicEntry` removes it.
 */
type Entry = TrackingEntry & { foodId: string | null };

type Day = {
  entries: Entry[];
  checkIn: DailyCheckInStatus;
  /** Ids of planned meals that were not eaten. */
  skipped: Set<string>;
  /** The planned meals that the check-in `on_plan` has logged. */
  assumed: Entry[];
};

const rounded = (nutrients: Record<string, number>) =>
  Object.fromEntries(Object.entries(nutrients).map(([code, amount]) => [code, Math.round(amount * 10) / 10]));

export function openFoodLog(context: ServiceContext) {
  const { now } = context;
  const foods = context.shared(openFoods);
  const plans = context.shared(openNutritionPlans);
  const targets = context.shared(openTargets);
  const days = new Map<string, Day>();
  // Fixed when the log opens and not read per request, so that days that come later get no sample
  // entries.
  const openedAt = now();

  const foodEntry = (id: string, food: Food, grams: number, source = 'catalogue_manual'): Entry => ({
    id,
    display_name: food.name_fa,
    source,
    user_confirmed: true,
    quantity_grams: grams,
    nutrients: rounded(nutrientsOf(food, grams)),
    planned_meal_id: null,
    foodId: food.id,
  });

  /** The entries for a day's planned meals. `shareOf` tells how much of each was eaten: 1 as planned, 0 nothing. */
  function plannedEntries(memberId: string, date: string, shareOf: (index: number) => number): Entry[] {
    const meals = plans.dayOn(memberId, date)?.meals ?? [];
    return meals.flatMap((meal, index) => {
      const share = shareOf(index);
      if (share === 0) return [];
      // A share other than 1 scales all nutrients and marks the entry as adjusted: 0.5 of a meal
      // with 600 kcal logs 300.
      return {
        id: sampleId('planned entry', memberId, date, meal.id),
        display_name: meal.name_fa ?? '',
        source: share === 1 ? 'planned_confirmed' : 'planned_adjusted',
        user_confirmed: true,
        quantity_grams: null,
        nutrients: rounded(sumOfNutrients([scaled(meal.nutrient_totals, share)])),
        planned_meal_id: meal.id,
        foodId: null,
      };
    });
  }

  const scaled = (nutrients: Record<string, number>, share: number) =>
    Object.fromEntries(Object.entries(nutrients).map(([code, amount]) => [code, amount * share]));

  /** A day's sample entries: mostly as planned, sometimes plus a snack. Days after the service's start are empty. */
  function livedDay(memberId: string, date: string): Day {
    // Built anew on each call, so that days don't share the sets and arrays that are changed
    // later.
    const empty: Day = { entries: [], checkIn: 'not_recorded', skipped: new Set(), assumed: [] };
    const daysAgo = daysBetween(date, dateAt(openedAt));
    const logged = lifeOf(memberId)?.foodLoggedDays ?? 0;
    // Sample days reach back `foodLoggedDays` days, today included, with a gap every ninth day: 8,
    // 17 and 26 days ago are empty.
    if (daysAgo < 0 || daysAgo >= logged || daysAgo % 9 === 8) return empty;
    const isToday = daysAgo === 0;
    const entries = plannedEntries(memberId, date, (index) => {
      if (isToday) return index === 0 ? 1 : 0;
      // A fixed pattern halves some meals: yesterday's third meal gives (3 + 2) % 11 = 5 and so
      // counts half.
      return (daysAgo * 3 + index) % 11 === 5 ? 0.5 : 1;
    });
    const snack = foods.bySlug(['banana', 'medjool-dates', 'walnut-kernels', 'apple'][daysAgo % 4]!)!;
    // Today and every third day get a snack. A food without portions is logged with 50 g.
    if (isToday || daysAgo % 3 === 0) {
      entries.push(foodEntry(sampleId('entry', memberId, date), snack, Number(snack.portions[0]?.grams ?? 50)));
    }
    const isWhole = entries.every(({ source }) => source !== 'planned_adjusted');
    return { ...empty, entries, checkIn: isToday ? 'not_recorded' : isWhole ? 'on_plan' : 'mostly_on_plan' };
  }

  // Reading a day also stores it, which keeps edits and lets `find` see its entries. The sample
  // entries use the plan as it is at that moment and don't follow later changes.
  function dayOf(memberId: string, date: string): Day {
    const key = `${memberId}/${date}`;
    const day = days.get(key) ?? livedDay(memberId, date);
    days.set(key, day);
    return day;
  }

  /** Added to each sum, so that a day without entries gets totals of 0 rather than an empty object. */
  const nothing = { energy_kcal: 0, protein_g: 0, carbohydrate_g: 0, total_fat_g: 0 };
  const totalsOf = ({ entries }: Day) =>
    rounded(sumOfNutrients([nothing, ...entries.map(({ nutrients }) => nutrients as Record<string, number>)]));

  const publicEntry = ({ foodId, ...entry }: Entry): TrackingEntry => entry;

  function record(memberId: string, date: string): DailyTrackingRecord {
    const day = dayOf(memberId, date);
    const totals = totalsOf(day);
    // 2000 is used when there is no target. Data is sufficient from 40% of the target, so exactly
    // 800 of 2000 kcal is enough.
    const target = targets.current(memberId)?.targets.goal_calories?.preferred ?? 2000;
    return {
      entries: day.entries.map(publicEntry),
      actual_totals: totals,
      data_status: (totals.energy_kcal ?? 0) >= target * 0.4 ? 'sufficient' : 'insufficient_data',
      check_in_status: day.checkIn,
    };
  }

  function find(memberId: string, entryId: string): { day: Day; entry: Entry } {
    // Searches only days that `dayOf` has stored. The slash in the prefix keeps member `m1` from
    // matching `m10`.
    for (const [key, day] of days) {
      const entry = key.startsWith(`${memberId}/`) && day.entries.find(({ id }) => id === entryId);
      if (entry) return { day, entry };
    }
    throw notFound('The entry', 'CONSUMPTION_ENTRY_NOT_FOUND');
  }

  // Falls equally for too much and too little: 1500 and 2500 of 2000 both give 75, and 4000 or
  // more gives 0. If the planned amount is missing or 0, the result is null.
  const closeness = (eaten: number | undefined, planned: number | undefined) =>
    planned ? Math.max(0, Math.round(100 - (Math.abs((eaten ?? 0) - planned) / planned) * 100)) : null;

  return {
    record,
    totals: (memberId: string, date: string) => totalsOf(dayOf(memberId, date)),
    checkInOf: (memberId: string, date: string) => dayOf(memberId, date).checkIn,

    addFood(memberId: string, date: string, food: Food, grams: number, source?: string) {
      dayOf(memberId, date).entries.push(foodEntry(randomUUID(), food, grams, source));
    },

    addQuick(memberId: string, date: string, display_name: string, energy_kcal: number, protein_g: number | null) {
      // An unknown protein amount is left out of the entry instead of being logged as 0. Since
      // `foodId` is null, `weigh` refuses such an entry.
      dayOf(memberId, date).entries.push({
        id: randomUUID(),
        display_name,
        source: 'quick_approximation',
        user_confirmed: true,
        quantity_grams: null,
        nutrients: { energy_kcal, ...(protein_g !== null && { protein_g }) },
        planned_meal_id: null,
        foodId: null,
      });
    },

    weigh(memberId: string, entryId: string, grams: number) {
      const { day, entry } = find(memberId, entryId);
      if (entry.planned_meal_id) throw conflict('Adjust the planned meal instead.', 'USE_PLANNED_MEAL_ADJUSTMENT');
      const food = entry.foodId && foods.byId(entry.foodId);
      if (!food) throw new Problem(422, 'ENTRY_GRAMS_REQUIRED', 'This entry has no weight.');
      // Recalculates from the catalogue rather than scaling the old, rounded values. Id, source
      // and position stay the same.
      day.entries[day.entries.indexOf(entry)] = { ...foodEntry(entry.id, food, grams), source: entry.source };
    },

    remove(memberId: string, entryId: string) {
      const { day, entry } = find(memberId, entryId);
      // Without this, a later `on_plan` check-in could log the removed meal again.
      if (entry.planned_meal_id) day.skipped.add(entry.planned_meal_id);
      day.entries.splice(day.entries.indexOf(entry), 1);
    },

    /** Records how much of a planned meal was eaten, 0 for nothing. */
    adjustPlanned(memberId: string, date: string, mealId: string, share: number) {
      const day = dayOf(memberId, date);
      const meals = plans.dayOn(memberId, date)?.meals ?? [];
      const index = meals.findIndex(({ id }) => id === mealId);
      const earlier = day.entries.findIndex(({ planned_meal_id }) => planned_meal_id === mealId);
      // The plan may have replaced this meal since it was logged.
      const isPlanned = earlier < 0 || day.entries[earlier]!.display_name === meals[index]?.name_fa;
      if (index < 0 || !isPlanned) throw notFound('The planned meal', 'ACTIVE_PLAN_MEAL_NOT_FOUND');
      // All other meals get share 0 and drop out, so at most one entry is left, and none if
      // `share` is 0.
      const [entry] = plannedEntries(memberId, date, (asked) => (asked === index ? share : 0));
      if (earlier >= 0) day.entries.splice(earlier, 1, ...(entry ? [entry] : []));
      else if (entry) day.entries.push(entry);
      if (entry) day.skipped.delete(mealId);
      else day.skipped.add(mealId);
    },

    /**
     * Unless the day's data is already sufficient, the status `on_plan` also logs all planned meals, except those
     * already logged or skipped. If `off_plan` or `not_recorded` follows, they are removed again.
     */
    checkIn(memberId: string, date: string, status: DailyCheckInStatus) {
      const day = dayOf(memberId, date);
      if (day.checkIn === 'on_plan' && ['off_plan', 'not_recorded'].includes(status)) {
        // Compares objects, not ids. An assumed meal that `adjustPlanned` has since replaced is a
        // new object and therefore stays.
        day.entries = day.entries.filter((entry) => !day.assumed.includes(entry));
      }
      day.checkIn = status;
      // The status is already set, so it is kept even when no meals are added.
      if (status !== 'on_plan' || record(memberId, date).data_status === 'sufficient') return;
      const known = new Set(day.entries.map(({ planned_meal_id }) => planned_meal_id));
      const eaten = plannedEntries(memberId, date, () => 1);
      const assumed = eaten.filter(({ planned_meal_id: id }) => !known.has(id) && !day.skipped.has(id!));
      // The same objects go into both lists; the filter above depends on that.
      day.assumed.push(...assumed);
      day.entries.push(...assumed);
    },

    adherence(memberId: string, date: string): AdherenceDay {
      const day = dayOf(memberId, date);
      const eaten = totalsOf(day);
      const plan = plans.dayOn(memberId, date);
      const planned = plan?.nutrient_totals ?? {};
      // Counts entries, not shares, so a half-eaten meal counts in full: 2 of 3 meals give 67.
      const mealsEaten = day.entries.filter(({ planned_meal_id }) => planned_meal_id).length;
      // Without entries or a plan the adherence values are null, which keeps unknown apart from 0.
      const isKnown = day.entries.length > 0 && plan !== null;
      // Completeness is capped at 100, so 2500 of 2000 kcal gives 100 there but 75 as calorie
      // adherence.
      return {
        date,
        check_in_status: day.checkIn,
        status: isKnown ? record(memberId, date).data_status : 'insufficient_data',
        calorie_adherence: isKnown ? closeness(eaten.energy_kcal, planned.energy_kcal) : null,
        protein_adherence: isKnown ? closeness(eaten.protein_g, planned.protein_g) : null,
        meal_adherence: isKnown ? Math.round((mealsEaten / plan.meals.length) * 100) : null,
        tracking_completeness: planned.energy_kcal
          ? Math.min(100, Math.round(((eaten.energy_kcal ?? 0) / planned.energy_kcal) * 100))
          : 0,
        planned: { energy_kcal: planned.energy_kcal ?? null },
      };
    },

    recentFoods(memberId: string, limit: number) {
      // ISO dates sort as text, so comparing the keys of one member puts the newest day first.
      // Quick and planned entries have no `foodId` and drop out.
      const entries = [...days]
        .filter(([key]) => key.startsWith(`${memberId}/`))
        .toSorted(([one], [other]) => other.localeCompare(one))
        .flatMap(([, day]) => day.entries.toReversed())
        .filter(({ foodId }) => foodId);
      // A map keeps one value per key, and the newest entry of a food is written last, so
      // `last_quantity_grams` comes from it.
      const latest = new Map(entries.toReversed().map((entry) => [entry.foodId!, entry]));
      return [...latest.values()]
        .toReversed()
        .slice(0, limit)
        .map(({ foodId, display_name, quantity_grams }) => ({
          food_id: foodId!,
          display_name,
          last_quantity_grams: quantity_grams,
        }));
    },
  };
}
