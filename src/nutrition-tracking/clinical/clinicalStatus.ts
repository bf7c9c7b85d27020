import { type SupplementOrder } from './clinicalRecords';

const labReviewStatuses = new Map([
  ['uploaded', 'بارگذاری‌شده'],
  ['pending_review', 'در انتظار بررسی پزشک'],
  ['reviewed', 'بررسی‌شده'],
  ['requires_follow_up', 'نیازمند پیگیری'],
  ['cancelled', 'لغوشده'],
]);

const labRequestStatuses = new Map([
  ['requested', 'درخواست‌شده'],
  ['uploaded', 'بارگذاری‌شده'],
  ['reviewed', 'بررسی‌شده'],
  ['cancelled', 'لغوشده'],
]);

const supplementStatuses = new Map([
  ['draft', 'پیش‌نویس'],
  ['prescribed', 'تجویزشده'],
  ['active', 'فعال'],
  ['completed', 'تکمیل‌شده'],
  ['discontinued', 'متوقف‌شده'],
  ['cancelled', 'لغوشده'],
]);

export const labReviewStatusLabel = (status: string) => labReviewStatuses.get(status) ?? 'در حال بررسی';
export const labRequestStatusLabel = (status: string) => labRequestStatuses.get(status) ?? 'در انتظار بررسی';
export const supplementStatusLabel = (status: string) => supplementStatuses.get(status) ?? 'نیازمند بررسی';

/** The result of an order's safety check. An order without one counts as blocked. */
export function supplementSafetyPresentation(safety: SupplementOrder['combined_exposure_safety'] | null | undefined) {
  const blocks: unknown = safety?.hard_blocks;
  const isChecked = Array.isArray(blocks) && blocks.length === 0;
  return isChecked
    ? {
        blocked: false,
        title: 'بررسی ایمنی انجام شده است',
        message: 'هشدار مسدودکننده‌ای برای این سفارش ثبت نشده است.',
      }
    : {
        blocked: true,
        title: 'نیازمند بررسی ایمنی',
        message: 'این مکمل به‌دلیل هشدار ایمنی فعلاً قابل تأیید نیست.',
      };
}
