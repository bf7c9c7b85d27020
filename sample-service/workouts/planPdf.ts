/*
 * Lays out a workout plan as a Persian PDF: a line about the member and the plan, the optional
 * explanation and coach's note, then a heading and a table for each day.
 */
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { formatPrescriptionTarget } from '@/core/workouts/prescriptionTarget';
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import { dateAt } from '../days';
import { persianPdf } from '../persianPdf';

/**
 * The shares add up to 1, and the cells of each row below must keep this order.
 */
const columns = [
  { label: 'حرکت', share: 0.4 },
  { label: 'ست', share: 0.1 },
  { label: 'تکرار یا زمان', share: 0.24 },
  { label: 'استراحت', share: 0.16 },
  { label: 'RIR', share: 0.1 },
];

/**
 * Only a missing value becomes a dash; 0 is printed as `۰`.
 */
const digits = (value?: number | null) => value?.toLocaleString('fa-IR') ?? '—';

export const workoutPlanPdf = (plan: WorkoutPlan, memberName: string) =>
  persianPdf('برنامهٔ تمرینی', (pages) => {
    const created = formatPersianDate(dateAt(Date.parse(plan.created_at)));
    pages.text(`${memberName} · ${digits(plan.plan_duration_weeks)} هفته · ساخته‌شده در ${created}`);
    if (plan.ai_coach_program_explanation_fa) pages.text(plan.ai_coach_program_explanation_fa);
    if (plan.coach_review?.coach_note) pages.text(`یادداشت مربی: ${plan.coach_review.coach_note}`);
    for (const day of plan.days) {
      pages.heading(`روز ${digits(day.day_number)}: ${day.title_fa} (${digits(day.estimated_duration_minutes)} دقیقه)`);
      // A rest of 0 seconds is shown as a dash, just like a missing one, whereas an RIR of 0 is
      // printed as a number.
      pages.table(
        columns,
        day.exercises.map((planned) => [
          planned.exercise.name_fa,
          digits(planned.sets),
          formatPrescriptionTarget(planned, 'fa').replace('–', ' تا '),
          planned.rest_seconds ? `${digits(planned.rest_seconds)} ثانیه` : '—',
          digits(planned.rir),
        ]),
      );
    }
  });
