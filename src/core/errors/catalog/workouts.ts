import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Generating a workout plan, following its cycle and sessions, and giving feedback on it. */
export const workoutErrors = {
  WORKOUT_GENERATION_IN_PROGRESS: {
    title: { fa: 'برنامه در حال ساخت است', en: 'Your plan is being built' },
    message: {
      fa: 'برنامه تمرینی شما همین حالا در حال آماده شدن است. چند دقیقه دیگر سر بزنید.',
      en: 'Your workout plan is being prepared right now. Come back in a few minutes.',
    },
  },
  WORKOUT_GENERATION_COOLDOWN: {
    title: { fa: 'کمی تا برنامه بعدی مانده است', en: 'A little early for a new plan' },
    message: {
      fa: 'از ساخت برنامه قبلی زمان زیادی نگذشته است. فعلاً با همان پیش بروید و بعداً برنامه تازه‌ای بسازید.',
      en: 'Your last plan was built only a short while ago. Keep going with it and build a new one later.',
    },
  },
  WORKOUT_GENERATION_UNSUPPORTED: {
    title: { fa: 'با این انتخاب‌ها برنامه‌ای ساخته نشد', en: 'No plan for these choices' },
    message: {
      fa: 'برای ترکیب هدف، سطح و وسایلی که انتخاب کرده‌اید هنوز برنامه نداریم. یکی از آن‌ها را تغییر دهید.',
      en: 'There is no plan yet for this mix of goal, level and equipment. Change one of them.',
    },
  },
  WORKOUT_PLAN_NOT_FOUND: {
    title: { fa: 'برنامه تمرینی پیدا نشد', en: 'Workout plan not found' },
    message: {
      fa: 'برنامه‌های خود را در بخش تمرین می‌بینید؛ برنامه‌ای که دنبالش بودید پیدا نشد.',
      en: 'Your plans are in the training section; the one you were looking for was not found.',
    },
  },
  WORKOUT_ACTIVE_PLAN_NOT_FOUND: {
    title: { fa: 'برنامه تمرینی فعالی ندارید', en: 'No active workout plan' },
    message: {
      fa: 'هنوز برنامه تمرینی خود را شروع نکرده‌اید. در بخش تمرین یک برنامه بسازید یا برنامه آماده را شروع کنید.',
      en: 'You are not following a workout plan yet. Build one in the training section, or start one that is ready.',
    },
  },
  WORKOUT_PLAN_NOT_EXECUTABLE: {
    title: { fa: 'برنامه هنوز آماده شروع نیست', en: 'Plan is not ready to start' },
    message: {
      fa: 'مربی هنوز این برنامه را بررسی می‌کند. وقتی کارش تمام شد، می‌توانید شروع کنید.',
      en: 'The coach is still reviewing this plan. You can start it once the review is finished.',
    },
  },
  WORKOUT_GENERATION_FAILED: {
    title: { fa: 'برنامه تمرینی ساخته نشد', en: 'Workout plan was not built' },
    message: {
      fa: 'این بار ساخت برنامه تمرینی به نتیجه نرسید. پاسخ‌های شما محفوظ است؛ کمی بعد دوباره تلاش کنید.',
      en: 'Building the workout plan did not succeed this time. Your answers are safe; try again later.',
    },
  },
  BODYWEIGHT_ONLY_LEVEL_NOT_SUPPORTED: {
    title: { fa: 'تمرین با وزن بدن برای این سطح نداریم', en: 'No bodyweight plan for this level' },
    message: {
      fa: 'برنامه‌ای که فقط با وزن بدن انجام شود برای سطح شما آماده نیست. سطح دیگری انتخاب یا یک وسیله اضافه کنید.',
      en: 'There is no bodyweight-only plan for your level. Choose another level or add a piece of equipment.',
    },
  },
  BODYWEIGHT_TEMPLATE_DAYS_NOT_SUPPORTED: {
    title: { fa: 'تعداد روزها با تمرین وزن بدن جور نیست', en: 'Days do not fit a bodyweight plan' },
    message: {
      fa: 'تمرین با وزن بدن برای این تعداد روز در هفته طراحی نشده است. تعداد روزها را تغییر دهید.',
      en: 'Bodyweight training is not designed for this many days a week. Change the number of days.',
    },
  },
  BODYWEIGHT_PULL_UP_BAR_REQUIRED: {
    title: { fa: 'میله بارفیکس لازم است', en: 'A pull-up bar is needed' },
    message: {
      fa: 'حرکت‌های کششی این برنامه بدون بارفیکس انجام نمی‌شود. اگر میله دارید، آن را به وسایل خود اضافه کنید.',
      en: 'The pulling exercises of this plan need a pull-up bar. If you have one, add it to your equipment.',
    },
  },
  BODYWEIGHT_TEMPLATE_EXERCISE_UNAVAILABLE: {
    title: { fa: 'یک حرکت این برنامه آماده نیست', en: 'An exercise is unavailable' },
    message: {
      fa: 'یکی از حرکت‌های لازم برای تمرین با وزن بدن فعلاً در دسترس نیست. بعداً دوباره برنامه بسازید.',
      en: 'One of the exercises that the bodyweight plan needs is unavailable for now. Build the plan again later.',
    },
  },
  WORKOUT_SESSION_ACTION_FAILED: {
    title: { fa: 'وضعیت جلسه ذخیره نشد', en: 'Session was not updated' },
    message: {
      fa: 'تغییری که در این جلسه تمرین دادید ذخیره نشد. دوباره تلاش کنید.',
      en: 'Your change to this workout session was not saved. Try again.',
    },
  },
  WORKOUT_REPLACEMENT_NOT_ALLOWED: {
    title: { fa: 'این جایگزین مناسب نیست', en: 'This replacement does not fit' },
    message: {
      fa: 'این حرکت نمی‌تواند جای حرکت برنامه شما را بگیرد. از جایگزین‌های پیشنهادی یکی را انتخاب کنید.',
      en: 'This exercise cannot take the place of the one in your plan. Choose one of the suggested replacements.',
    },
  },
  WORKOUT_CHECKIN_INVALID: {
    title: { fa: 'چک‌این کامل نیست', en: 'Check-in is incomplete' },
    message: {
      fa: 'بعضی پاسخ‌های چک‌این خالی یا خارج از محدوده است. آن‌ها را درست کنید و دوباره بفرستید.',
      en: 'Some check-in answers are empty or out of range. Correct them and send the check-in again.',
    },
  },
  WORKOUT_PLAN_DELETE_FAILED: {
    title: { fa: 'برنامه حذف نشد', en: 'Plan was not deleted' },
    message: {
      fa: 'برنامه تمرینی هنوز سر جایش است، چون حذف آن انجام نشد. کمی بعد دوباره تلاش کنید.',
      en: 'The workout plan is still there because deleting it did not succeed. Try again later.',
    },
  },
  WORKOUT_CYCLE_ALREADY_STARTED: {
    title: { fa: 'این چرخه شروع شده است', en: 'Cycle already started' },
    message: {
      fa: 'چرخه تمرین این برنامه از قبل شروع شده است. از صفحه تمرین ادامه‌اش دهید.',
      en: 'The training cycle of this plan has already begun. Carry on from the training page.',
    },
  },
  WORKOUT_CYCLE_INPUT_INVALID: {
    title: { fa: 'تاریخ یا روزهای چرخه درست نیست', en: 'Cycle dates or days are wrong' },
    message: {
      fa: 'با این تاریخ شروع و روزهای تمرین نمی‌توان چرخه را چید. آن‌ها را بازبینی و دوباره شروع کنید.',
      en: 'A cycle cannot be laid out with this start date and these training days. Review them and start again.',
    },
  },
  WORKOUT_CYCLE_FEEDBACK_NOT_FOUND: {
    title: { fa: 'بازخوردی ثبت نشده است', en: 'No feedback yet' },
    message: {
      fa: 'هنوز نگفته‌اید این چرخه چطور گذشت. به چند پرسش کوتاه پاسخ دهید تا برنامه بعدی بهتر شود.',
      en: 'You have not told us how this cycle went. Answer a few short questions to make the next plan better.',
    },
  },
  WORKOUT_WEEKLY_CHECKIN_NOT_FOUND: {
    title: { fa: 'چک‌این این هفته پیدا نشد', en: 'Weekly check-in not found' },
    message: {
      fa: 'چک‌این این هفته هنوز ثبت نشده است. یکی دو دقیقه وقت بگذارید و آن را پر کنید.',
      en: "This week's check-in has not been recorded yet. Take a minute or two to fill it in.",
    },
  },
  WORKOUT_SESSION_DATE_CONFLICT: {
    title: { fa: 'این روز پر است', en: 'That day is taken' },
    message: {
      fa: 'برای این روز جلسه تمرین دیگری دارید. روز آزادی انتخاب کنید.',
      en: 'You already have another workout session on that day. Choose a free day.',
    },
  },
  WORKOUT_PDF_UNAVAILABLE: {
    title: { fa: 'فایل برنامه آماده نیست', en: 'Plan file is not ready' },
    message: {
      fa: 'نسخه PDF برنامه تمرینی هنوز آماده نشده است. برنامه را از همین‌جا دنبال کنید و بعداً برای فایل برگردید.',
      en: 'The PDF of the workout plan is not ready yet. Follow the plan here and come back for the file later.',
    },
  },
  WORKOUT_ACTIVE_CYCLE_NOT_FOUND: {
    title: { fa: 'چرخه فعالی ندارید', en: 'No active cycle' },
    message: {
      fa: 'در حال حاضر هیچ چرخه تمرینی در جریان نیست. برای برنامه خود یک تاریخ شروع انتخاب کنید.',
      en: 'No training cycle is under way at the moment. Choose a start date for your plan.',
    },
  },
  WORKOUT_CYCLE_NOT_FOUND: {
    title: { fa: 'چرخه تمرین پیدا نشد', en: 'Training cycle not found' },
    message: {
      fa: 'چرخه فعلی را از صفحه تمرین ادامه دهید؛ این چرخه در سابقه شما پیدا نشد.',
      en: 'Carry on with your current cycle on the training page; this one was not found.',
    },
  },
  WORKOUT_CYCLE_NOT_COMPLETE: {
    title: { fa: 'چرخه هنوز تمام نشده است', en: 'Cycle is not finished' },
    message: {
      fa: 'چند جلسه تا پایان این چرخه مانده است. پس از آخرین جلسه برگردید.',
      en: 'A few sessions of this cycle are still ahead. Come back after the last one.',
    },
  },
  WORKOUT_SESSION_NOT_FOUND: {
    title: { fa: 'جلسه تمرین پیدا نشد', en: 'Workout session not found' },
    message: {
      fa: 'اگر تمرین‌ها را جابه‌جا کرده‌اید، صفحه تمرین را دوباره باز کنید؛ این جلسه پیدا نشد.',
      en: 'If you have moved your sessions, open the training page again; this one was not found.',
    },
  },
  WORKOUT_SESSION_ALREADY_FINISHED: {
    title: { fa: 'این جلسه را تمام کرده‌اید', en: 'Session already finished' },
    message: {
      fa: 'این جلسه پیش‌تر ثبت و بسته شده است. سراغ جلسه بعدی بروید.',
      en: 'This session has already been recorded and closed. Move on to the next one.',
    },
  },
  WORKOUT_SESSION_NOT_ACTIONABLE: {
    title: { fa: 'این جلسه فعلاً باز نیست', en: 'Session is not open now' },
    message: {
      fa: 'الان نمی‌توان این جلسه را شروع، جابه‌جا یا تمام کرد. صفحه تمرین را دوباره باز کنید تا جلسه بعدی را ببینید.',
      en: 'This session cannot be started, moved or finished now. Open the training page again to see which one is next.',
    },
  },
  WORKOUT_CYCLE_EXERCISE_NOT_FOUND: {
    title: { fa: 'حرکت در این چرخه نیست', en: 'Exercise is not in this cycle' },
    message: {
      fa: 'شاید حرکت دیگری جای آن را گرفته باشد. جلسه را دوباره باز کنید تا حرکت تازه را ببینید.',
      en: 'Another exercise may have taken its place. Open the session again to see it.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
