import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';

const statusLabels = new Map([
  ['pending', 'در انتظار بررسی'],
  ['in_review', 'در حال بررسی'],
  ['awaiting_lab_information', 'در انتظار آزمایش'],
  ['changes_requested', 'نیازمند اصلاح'],
  ['approved', 'تأییدشده'],
  ['rejected', 'ردشده'],
  ['invalidated_by_revision', 'نسخه منقضی‌شده'],
]);

export const physicianReviewStatusLabel = (status: string | null | undefined): string =>
  statusLabels.get(status ?? '') ?? 'نیازمند بررسی';

const closedStatuses = new Set(['approved', 'rejected', 'invalidated_by_revision']);

export const isPhysicianPlanReadOnly = (status: string, isOffline: boolean): boolean =>
  isOffline || closedStatuses.has(status);

type PlanState = Pick<NutritionPlan, 'id' | 'revision' | 'review_status'>;

/** Whether the plan on screen is still the one that the service has. */
export const samePhysicianPlanRevision = (shown: PlanState, fresh: PlanState): boolean =>
  shown.id === fresh.id && shown.revision === fresh.revision && shown.review_status === fresh.review_status;

export const hasRequiredPhysicianDecisionNotes = (notes: string): boolean => notes.trim() !== '';
