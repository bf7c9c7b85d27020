/*
 * Draws a nutrition plan as a Persian PDF by calling the pages object that persianPdf hands to its
 * callback. The calls run in reading order: a summary line, the physician's note if it has text,
 * then a heading and a meal table for each day. Nutrient totals are taken from the plan as stored,
 * not added up here.
 */
import { formatPersianDate, KORVANTA_WEEKDAY_LABELS_FA } from '@/core/calendar/tehranTime';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '@/nutrition-plans/plans/planMoney';
import { persianPdf } from '../persianPdf';

/**
 * The shares add up to 1. The row cells below follow this order by position, so both lists must
 * change together.
 */
const columns = [
  { label: 'وعده', share: 0.26 },
  { label: 'مواد غذایی', share: 0.37 },
  { label: 'انرژی', share: 0.09 },
  { label: 'پروتئین', share: 0.08 },
  { label: 'کربوهیدرات', share: 0.12 },
  { label: 'چربی', share: 0.08 },
];

/**
 * An undefined amount prints as zero, and fractions are rounded first, so 12.5 becomes ۱۳.
 */
const digits = (value = 0) => Math.round(value).toLocaleString('fa-IR');

export const nutritionPlanPdf = (plan: NutritionPlan, memberName: string) =>
  persianPdf('برنامه غذایی', (pages) => {
    const cost = formatNutritionPlanMoney(plan.weekly_cost_irr);
    pages.text(`${memberName} · نسخه ${digits(plan.revision)} · هزینه هفته ${cost}`);
    if (plan.physician_user_visible_notes) pages.text(`یادداشت پزشک: ${plan.physician_user_visible_notes}`);
    for (const { day_index, plan_date, nutrient_totals, meals } of plan.days) {
      const energy = digits(nutrient_totals.energy_kcal);
      const weekday = KORVANTA_WEEKDAY_LABELS_FA[day_index];
      pages.heading(`${weekday} ${formatPersianDate(plan_date)} (${energy} کیلوکالری)`);
      pages.table(
        columns,
        meals.map((meal) => [
          meal.name_fa ?? '—',
          meal.foods.map(({ name_fa, grams }) => `${name_fa} ${digits(grams)} گرم`).join('، '),
          digits(meal.nutrient_totals.energy_kcal),
          digits(meal.nutrient_totals.protein_g),
          digits(meal.nutrient_totals.carbohydrate_g),
          digits(meal.nutrient_totals.total_fat_g),
        ]),
      );
    }
  });
