/*
 * Chooses the macronutrient texts: the amounts eaten once the day has intake, the targets before
 * that. `hasIntake` decides for the whole day, and `macroTexts` applies the decision to each entry
 * of `macros`. Where there is no amount to show, `macroTargetText` words the target.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { type NutritionEstimate, type NutritionTargetRange } from './nutritionTargetRecords';
import { firstNumericTarget, formatTargetQuantity, UNSET_TARGET } from './targetQuantity';

/** Whether the member has logged anything that day. */
export function hasIntake(day: DailyTrackingRecord | undefined): day is DailyTrackingRecord {
  // Without totals a day has no intake, even if it has entries.
  if (!day?.actual_totals) return false;
  // One sign is enough: an entry whose totals are all 0 still counts, while null totals become 0
  // and don't.
  const { actual_totals, data_status, entries } = day;
  return (
    data_status === 'sufficient' ||
    entries.length > 0 ||
    Object.values(actual_totals).some((total) => Number(total) > 0)
  );
}

type Targets = NutritionEstimate['targets'];

const macros = [
  { code: 'protein_g', label: 'پروتئین', targetOf: ({ protein }: Targets) => protein },
  {
    code: 'carbohydrate_g',
    label: 'کربوهیدرات',
    // The first code wins if both are present.
    targetOf: ({ carbohydrate, carbohydrates }: Targets) => carbohydrate ?? carbohydrates,
  },
  { code: 'total_fat_g', label: 'چربی', targetOf: ({ total_fat, fat }: Targets) => total_fat ?? fat },
] as const;

/** The intake of the three macronutrients, or their targets while nothing is logged. */
export const macroTexts = ({ targets }: Pick<NutritionEstimate, 'targets'>, day: DailyTrackingRecord | undefined) =>
  macros.map(({ code, label, targetOf }) => {
    // Null is shown as 0, but a total missing from the record falls back to the target.
    const eaten = hasIntake(day) ? day.actual_totals[code] : undefined;
    return {
      label,
      value: eaten === undefined ? macroTargetText(targetOf(targets)) : formatTargetQuantity(eaten ?? 0, 'g/day'),
    };
  });

/**
 * A preferred value wins. Otherwise both bounds are needed: 90 and 130 give a range, 90 alone
 * reads as not set.
 */
function macroTargetText(range: NutritionTargetRange | undefined): string {
  const preferred = firstNumericTarget(range, 'preferred');
  if (preferred !== null) return formatTargetQuantity(preferred, range?.unit);
  const bounds = [range?.minimum, range?.maximum];
  if (bounds.some((bound) => bound === undefined || bound === null)) return UNSET_TARGET;
  const texts = bounds.map((bound) => formatPersianNumber(bound!, { maximumFractionDigits: 1 }));
  return formatTargetQuantity(texts.join('–'), range?.unit);
}
