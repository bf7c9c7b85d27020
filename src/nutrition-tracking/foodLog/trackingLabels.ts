/*
 * Turns codes and figures of the food log into Persian text. Codes are looked up in fixed maps,
 * and figures are checked before they are rounded.
 */
import { figureText } from '@/design/text/figureText';
import { type DailyCheckInStatus } from '@/food-log/dailyTrackingRecords';

const checkInStatuses = new Map<string, string>([
  ['on_plan', 'مطابق برنامه'],
  ['mostly_on_plan', 'بیشتر مطابق برنامه'],
  ['off_plan', 'خارج از برنامه'],
  ['not_recorded', 'ثبت نشده'],
]);

const sources = new Map<string, string>([
  ['catalogue_manual', 'ثبت از فهرست غذا'],
  ['quick_approximation', 'برآورد سریع'],
  ['photo_estimated_confirmed', 'عکس تأییدشده'],
  ['photo_estimated_edited', 'عکس ویرایش‌شده'],
  ['planned_confirmed', 'وعده برنامه‌ریزی‌شده'],
  ['planned_adjusted', 'وعده تنظیم‌شده'],
  ['free_meal', 'وعده آزاد'],
  ['professional_entry', 'ثبت متخصص'],
]);

/**
 * Undefined for a code that is not in the map, so the caller must handle a missing label.
 */
export const checkInStatusLabel = (status: DailyCheckInStatus | (string & {})) => checkInStatuses.get(status);

export const trackingSourceLabel = (source: string) => sources.get(source);

/**
 * Any other status, even an unknown one, reads as not enough data.
 */
export const trackingDataStatusLabel = (status: string) =>
  status === 'sufficient' ? 'داده کافی است' : 'داده کافی نیست';

/**
 * NaN and infinite values count as unknown too.
 */
const isNumber = (value: number | null | undefined): value is number =>
  typeof value === 'number' && Number.isFinite(value);

/** A rounded number, or "—" if it is unknown, followed by the unit. */
export const wholeFigure = (value: number | null | undefined, unit?: string): string =>
  figureText(isNumber(value) ? Math.round(value) : '—', { unit });

/**
 * The check comes first so that an unknown value gives a bare dash without a percent sign; 82.4 is
 * shown as 82 with it.
 */
export const adherencePercentLabel = (value: number | null | undefined): string =>
  isNumber(value) ? wholeFigure(value, '٪') : '—';
