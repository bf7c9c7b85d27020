/*
 * Chooses the wording of the workout card from the result of `useWorkoutToday`. With a summary,
 * the day's state selects fixed texts from `dayTexts`, and the sessions add titles, numbers and
 * dates; without one, `planPills` and the plan's day take over. Missing values are replaced by a
 * general text or a dash, so `line` is the only text that can be undefined.
 */
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { wholeNumber } from '@/workouts/plans/wholeNumber';
import { type ProgramTimelineSession } from '@/workouts/timeline/programTimelineRecords';
import { formatWorkoutDate } from '@/workouts/timeline/workoutDate';
import { type HomeWorkoutSummary } from './homeSummaries';
import { type WorkoutToday } from './useWorkoutToday';

/**
 * `title` is used only if the focused session has none, and `line` only if `sessionLine` returns
 * nothing. Without a `panel`, the card uses `NO_SESSION_YET`.
 */
type DayTexts = { pill: string; title: string; panel?: string; line?: string };

const TODAY = 'تمرین امروز';
const NO_SESSION_YET = 'جلسه بعدی پس از آماده‌شدن برنامه اینجا دیده می‌شود.';

/**
 * `Record` requires an entry for each state, so a new state doesn't compile until it has its
 * texts.
 */
const dayTexts: Record<HomeWorkoutSummary['state'], DayTexts> = {
  none: { pill: 'بدون برنامه', title: TODAY },
  ready: {
    pill: 'آماده شروع',
    title: 'برنامه آماده شروع است',
    panel: 'برنامه آماده است؛ تاریخ شروع را انتخاب کن.',
    line: 'تاریخ شروع را از بخش تمرین انتخاب کن.',
  },
  scheduled: {
    pill: 'شروع زمان‌بندی‌شده',
    title: 'شروع برنامه زمان‌بندی شده است',
    line: 'با رسیدن تاریخ شروع، جلسه‌های برنامه نمایش داده می‌شوند.',
  },
  today: { pill: TODAY, title: TODAY },
  overdue: { pill: 'جلسه عقب‌افتاده', title: TODAY },
  rest: { pill: 'روز استراحت', title: 'روز استراحت', panel: 'امروز روز استراحت است.' },
  completed: { pill: 'کامل‌شده امروز', title: 'تمرین امروز کامل شد' },
  legacy: {
    pill: 'برنامه فعال',
    title: 'برنامه تمرینی',
    panel: 'جزئیات دقیق جلسه‌های این برنامه قدیمی در دسترس نیست.',
    line: 'اطلاعات دقیق جلسه‌های روزانه برای این برنامه قدیمی در دسترس نیست.',
  },
};

const planPills: Record<WorkoutToday['state'], string> = {
  pending: 'در انتظار تأیید',
  offline: 'آفلاین',
  stale: 'ذخیره‌شده',
  error: 'خطا',
  loading: 'برنامه فعال',
  ready: 'برنامه فعال',
  empty: 'بدون برنامه',
};

/** The card's texts. While `summary` is null, they show the plan's state instead of the day's. */
export function workoutTodayTexts({ state, summary, day, errorMessage }: WorkoutToday) {
  if (!summary) {
    // Used only in the 'error' state; in other states a message from the hook isn't shown.
    const failure = errorMessage ?? 'دریافت برنامه انجام نشد؛ از بخش تمرین دوباره تلاش کن.';
    return {
      pill: planPills[state],
      title: day?.title_fa || day?.title_en || TODAY,
      panel: NO_SESSION_YET,
      number: paddedNumber(day?.day_number),
      fact: durationText(day) ?? NOTHING,
      line: state === 'error' ? failure : undefined,
      action: day && state === 'ready' ? 'شروع تمرین' : 'مشاهده برنامه',
    };
  }
  const { focusedSession, nextSession } = summary;
  const texts = dayTexts[summary.state];
  // `||` in the title also skips an empty Persian title and tries the English one. For `fact`, a
  // focused session gives its number and week; otherwise the duration of the day comes first, then
  // the date of the next session, then a dash.
  return {
    pill: texts.pill,
    title: focusedSession?.title_fa || focusedSession?.title_en || texts.title,
    panel: texts.panel ?? NO_SESSION_YET,
    number: paddedNumber(focusedSession?.session_number ?? day?.day_number),
    fact: focusedSession
      ? dottedFacts([sessionText(focusedSession), unbroken(`هفته ${wholeNumber(focusedSession.week_number)}`)])
      : (durationText(day) ?? (nextSession ? nextText(nextSession) : NOTHING)),
    line: sessionLine(summary) ?? texts.line,
    action: summary.state === 'ready' ? 'شروع برنامه' : 'مشاهده برنامه',
  };
}

const NOTHING = '—';

/**
 * Builds a line from the sessions for an overdue, rest or completed day. In other states, or if an
 * overdue or rest day lacks its session, it returns undefined and the fixed `line` applies.
 */
function sessionLine({ state, focusedSession, nextSession }: HomeWorkoutSummary): string | undefined {
  if (state === 'overdue' && focusedSession) {
    return dottedFacts([
      `${sessionText(focusedSession)} عقب افتاده است`,
      `برنامه‌ریزی‌شده برای ${dateText(focusedSession)}`,
    ]);
  }
  if (state === 'rest' && nextSession) return dottedFacts([nextText(nextSession), sessionText(nextSession)]);
  if (state !== 'completed') return undefined;
  // A completed day has a line even without a next session; the date is added only if there is
  // one.
  return dottedFacts(['تمرین امروز کامل شد', nextSession && `بعدی: ${dateText(nextSession)}`]);
}

/**
 * The substitute text keeps the sentences built from this whole if the date can't be formatted.
 */
const dateText = ({ scheduled_date }: ProgramTimelineSession) => formatWorkoutDate(scheduled_date) ?? 'تاریخ نامعتبر';
const nextText = (session: ProgramTimelineSession) => `تمرین بعدی: ${dateText(session)}`;
const sessionText = ({ session_number }: ProgramTimelineSession) => unbroken(`جلسه ${wholeNumber(session_number)}`);
/**
 * Null instead of a dash, so that the caller can try the next session first. A duration of 0 is
 * still a number and is shown.
 */
const durationText = (day: WorkoutToday['day']) =>
  typeof day?.estimated_duration_minutes === 'number'
    ? unbroken(`${formatPersianNumber(day.estimated_duration_minutes, { maximumFractionDigits: 0 })} دقیقه`)
    : null;

/**
 * Pads to two digits, so 7 is shown as 07 in Persian digits. Only undefined gives the dash; 0 is
 * formatted like other numbers.
 */
const paddedNumber = (value: number | undefined) =>
  value === undefined
    ? NOTHING
    : formatPersianNumber(value, { maximumFractionDigits: 0, minimumIntegerDigits: 2, useGrouping: false });
