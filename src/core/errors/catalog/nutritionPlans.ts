import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Errors of nutrition plans: profile, estimate, generation, choice, start, and changes to days and meals. */
export const nutritionPlanErrors = {
  NUTRITION_PROFILE_INCOMPLETE: {
    title: { fa: 'پروفایل تغذیه کامل نیست', en: 'Nutrition profile is incomplete' },
    message: {
      fa: 'چند سؤال درباره غذا و عادت‌های شما بی‌جواب مانده است. پروفایل تغذیه را تکمیل کنید.',
      en: 'A few questions about your food and habits are still open. Complete your nutrition profile.',
    },
  },
  NUTRITION_PROFILE_NOT_FOUND: {
    title: { fa: 'پروفایل تغذیه پیدا نشد', en: 'Nutrition profile not found' },
    message: {
      fa: 'هنوز پروفایل تغذیه نساخته‌اید. به چند سؤال درباره غذا و عادت‌هایتان پاسخ دهید تا ساخته شود.',
      en: 'You do not have a nutrition profile yet. Answer a few questions about your food and habits to create one.',
    },
  },
  NUTRITION_PROFILE_REQUIRED: {
    title: { fa: 'اول پروفایل تغذیه', en: 'Nutrition profile comes first' },
    message: {
      fa: 'برنامه غذایی از روی سلیقه، حساسیت‌ها و بودجه شما ساخته می‌شود. ابتدا پروفایل تغذیه را پر کنید.',
      en: 'A nutrition plan is built from your tastes, allergies and budget. Fill in your nutrition profile first.',
    },
  },
  NUTRITION_PRODUCT_MODE_REQUIRED: {
    title: { fa: 'تغذیه در مسیر شما نیست', en: 'Nutrition is not in your path' },
    message: {
      fa: 'مسیری که انتخاب کرده‌اید شامل برنامه غذایی نیست. در پروفایل، تغذیه را به آن اضافه کنید.',
      en: 'The path you chose does not include nutrition plans. Add nutrition to it in your profile.',
    },
  },
  SHARED_PROFILE_REQUIRED: {
    title: { fa: 'مشخصات پایه لازم است', en: 'Basic details are needed' },
    message: {
      fa: 'قد، وزن و تاریخ تولد پایه هر محاسبه‌ای است. ابتدا این مشخصات را ثبت کنید.',
      en: 'Height, weight and date of birth are behind every calculation. Enter these details first.',
    },
  },
  STRUCTURED_EXERCISE_NOT_FOUND: {
    title: { fa: 'تمرین منظمی ثبت نشده است', en: 'No regular exercise on record' },
    message: {
      fa: 'پروفایل تغذیه شما هنوز تمرینی ندارد. اگر مرتب تمرین می‌کنید، آن را به پروفایل اضافه کنید.',
      en: 'Your nutrition profile does not mention any exercise yet. If you train regularly, add it there.',
    },
  },
  NUTRITION_PLAN_NOT_SELECTED: {
    title: { fa: 'یکی از برنامه‌ها را انتخاب کنید', en: 'Choose one of the plans' },
    message: {
      fa: 'دو نسخه از برنامه غذایی شما آماده است. نسخه‌ای را که بیشتر می‌پسندید انتخاب کنید.',
      en: 'Two versions of your nutrition plan are ready. Choose the one you prefer.',
    },
  },
  NUTRITION_PLAN_NOT_READY: {
    title: { fa: 'برنامه غذایی هنوز آماده نیست', en: 'Nutrition plan is not ready' },
    message: {
      fa: 'کار روی این برنامه غذایی هنوز تمام نشده است. وقتی آماده شد، می‌توانید آن را از همین صفحه شروع کنید.',
      en: 'This nutrition plan is still being worked on. You can start it on this page as soon as it is ready.',
    },
  },
  NUTRITION_PLAN_MEDICAL_CONTEXT_CHANGED: {
    title: { fa: 'اطلاعات پزشکی شما تغییر کرده است', en: 'Your medical details have changed' },
    message: {
      fa: 'این برنامه غذایی با اطلاعات پزشکی قبلی شما ساخته شده است. برای سلامتی خودتان، برنامه تازه‌ای بسازید.',
      en: 'This nutrition plan was made for your earlier medical details. For your own safety, build a new one.',
    },
  },
  NUTRITION_PLAN_ALREADY_STARTED: {
    title: { fa: 'برنامه غذایی شروع شده است', en: 'Nutrition plan already started' },
    message: {
      fa: 'این برنامه را پیش‌تر شروع کرده‌اید. وعده‌های امروز را در بخش تغذیه ببینید.',
      en: "You have already started this plan. See today's meals in the nutrition section.",
    },
  },
  NUTRITION_REFERENCE_PLAN_NOT_STARTABLE: {
    title: { fa: 'این نسخه فقط برای مقایسه است', en: 'This version is for comparison only' },
    message: {
      fa: 'نسخه ایده‌آل این بار فقط معیار مقایسه است و شروع نمی‌شود. نسخه اقتصادی را شروع کنید.',
      en: 'This time the ideal version is only there to compare with and cannot be started. Start the budget version.',
    },
  },
  TARGET_INFEASIBLE: {
    title: { fa: 'هدف شما شدنی نیست', en: 'Your target is out of reach' },
    message: {
      fa: 'با مشخصات فعلی نمی‌توان به شکلی سالم به این هدف رسید. هدف ملایم‌تری انتخاب کنید.',
      en: 'This target cannot be reached in a healthy way with your current details. Choose a gentler one.',
    },
  },
  NUTRITION_ESTIMATE_NOT_FOUND: {
    title: { fa: 'برآورد تغذیه پیدا نشد', en: 'Nutrition estimate not found' },
    message: {
      fa: 'هنوز کالری و مواد مغذی روزانه شما برآورد نشده است. از بخش تغذیه اولین برآورد را بگیرید.',
      en: 'Your daily calories and nutrients have not been estimated yet. Get your first estimate in the nutrition section.',
    },
  },
  NUTRITION_ONBOARDING_BLOCKED: {
    title: { fa: 'ادامه مسیر تغذیه متوقف است', en: 'Nutrition setup is on hold' },
    message: {
      fa: 'بر اساس پاسخ‌های شما، ادامه این مسیر به نظر پزشک نیاز دارد. پاسخ‌هایتان محفوظ است و پس از بررسی می‌توانید ادامه دهید.',
      en: "Your answers call for a physician's opinion before you go on. They are saved, and you can continue after the review.",
    },
  },
  DIETARY_PATTERN_NOT_SUPPORTED_V1: {
    title: { fa: 'این الگوی غذایی را هنوز نداریم', en: 'Diet not supported yet' },
    message: {
      fa: 'هنوز نمی‌توانیم با این الگوی غذایی برنامه بسازیم. نزدیک‌ترین الگو به خودتان را انتخاب کنید.',
      en: 'We cannot build plans for this diet yet. Choose the one that comes closest to yours.',
    },
  },
  PROGRAM_NOT_FOUND: {
    title: { fa: 'برنامه پیدا نشد', en: 'Program not found' },
    message: {
      fa: 'یک صفحه برگردید و دوباره امتحان کنید؛ برنامه‌ای که باید اینجا باشد پیدا نشد.',
      en: 'Go back a page and try again; the program that belongs here was not found.',
    },
  },
  NUTRITION_PLAN_NOT_FOUND: {
    title: { fa: 'برنامه غذایی پیدا نشد', en: 'Nutrition plan not found' },
    message: {
      fa: 'شاید برنامه تازه‌تری در بخش تغذیه منتظر شما باشد؛ این یکی پیدا نشد.',
      en: 'A newer plan may be waiting for you in the nutrition section; this one was not found.',
    },
  },
  ACTIVE_NUTRITION_PLAN_NOT_FOUND: {
    title: { fa: 'برنامه غذایی فعالی ندارید', en: 'No active nutrition plan' },
    message: {
      fa: 'فعلاً برنامه غذایی‌ای در جریان نیست. در بخش تغذیه یک برنامه بسازید و شروعش کنید.',
      en: 'You are not following a nutrition plan at the moment. Build one in the nutrition section and start it.',
    },
  },
  ACTIVE_PLAN_REQUIRED: {
    title: { fa: 'اول برنامه‌ای را شروع کنید', en: 'Start a plan first' },
    message: {
      fa: 'این کار فقط وقتی ممکن است که یک برنامه غذایی در جریان باشد. برنامه خود را شروع کنید و برگردید.',
      en: 'This works only while a nutrition plan is under way. Start your plan and come back.',
    },
  },
  ACTIVE_PLAN_DAY_NOT_FOUND: {
    title: { fa: 'این روز در برنامه نیست', en: 'Day is not in the plan' },
    message: {
      fa: 'برنامه غذایی فعال شما این تاریخ را در بر نمی‌گیرد. روز دیگری را انتخاب کنید.',
      en: 'Your active nutrition plan does not cover this date. Choose another day.',
    },
  },
  ACTIVE_PLAN_MEAL_NOT_FOUND: {
    title: { fa: 'وعده در برنامه امروز نیست', en: 'Meal is not in your plan' },
    message: {
      fa: 'اگر این وعده را عوض کرده‌اید، وعده تازه را در برنامه ببینید؛ وعده قبلی پیدا نشد.',
      en: 'If you have replaced this meal, look for the new one in your plan; the earlier one was not found.',
    },
  },
  ACTIVE_FREE_MEAL_NOT_FOUND: {
    title: { fa: 'وعده آزادی نمانده است', en: 'No free meal here' },
    message: {
      fa: 'برای این روز وعده آزادی پیدا نشد. روزهای دیگر برنامه را هم ببینید.',
      en: 'No free meal was found for this day. Look at the other days of the plan too.',
    },
  },
  PLAN_BUNDLE_NOT_FOUND: {
    title: { fa: 'نسخه‌های برنامه پیدا نشد', en: 'Plan versions not found' },
    message: {
      fa: 'نسخه‌هایی که باید میانشان انتخاب می‌کردید دیگر در دسترس نیست. یک بار دیگر برنامه بسازید.',
      en: 'The versions you were to choose between are no longer available. Build the plan once more.',
    },
  },
  PLAN_SELECTION_INVALID: {
    title: { fa: 'این نسخه قابل انتخاب نیست', en: 'This version cannot be chosen' },
    message: {
      fa: 'نسخه انتخاب‌شده جزو گزینه‌های فعلی شما نیست. صفحه را دوباره باز کنید و یکی از نسخه‌های موجود را انتخاب کنید.',
      en: 'The version you picked is not among your current options. Open the page again and choose from those shown.',
    },
  },
  NUTRITION_INPUT_INVALID: {
    title: { fa: 'پاسخ‌های تغذیه ایراد دارد', en: 'Nutrition answers need a look' },
    message: {
      fa: 'یکی از پاسخ‌های شما درباره تغذیه با بقیه نمی‌خواند. آن‌ها را مرور کنید و دوباره بفرستید.',
      en: 'One of your nutrition answers does not agree with the others. Go through them and send them again.',
    },
  },
  REQUEST_FAILED: {
    title: { fa: 'درخواست انجام نشد', en: 'Request was not completed' },
    message: {
      fa: 'این کار ناتمام ماند. صفحه را دوباره باز کنید و یک بار دیگر امتحان کنید.',
      en: 'This was left unfinished. Open the page again and give it another try.',
    },
  },
  NUTRITION_PLAN_GENERATED: {
    title: { fa: 'برنامه غذایی شما آماده است', en: 'Your nutrition plan is ready' },
    message: {
      fa: 'ساخت برنامه غذایی با موفقیت تمام شد. آن را در بخش تغذیه ببینید.',
      en: 'Your nutrition plan has been built. See it in the nutrition section.',
    },
  },
  NUTRITION_PLAN_GENERATION_FAILED: {
    title: { fa: 'برنامه غذایی ساخته نشد', en: 'Nutrition plan was not built' },
    message: {
      fa: 'ساخت برنامه غذایی نیمه‌کاره ماند، اما پاسخ‌هایتان ذخیره شده است. کمی بعد دوباره امتحان کنید.',
      en: 'Building the nutrition plan stopped halfway. Your answers are kept; try again later.',
    },
  },
  NUTRITION_PLAN_SAFETY_BLOCKED: {
    title: { fa: 'ساخت خودکار برنامه امن نیست', en: 'Automatic plan would not be safe' },
    message: {
      fa: 'با توجه به ارزیابی ایمنی، برنامه غذایی شما را باید پزشک تنظیم کند. از بخش پشتیبانی راهنمایی بگیرید.',
      en: 'Given your safety assessment, a physician should set up your nutrition plan. Ask support how to proceed.',
    },
  },
  NUTRITION_PLAN_INFEASIBLE: {
    title: { fa: 'برنامه سازگاری پیدا نشد', en: 'No plan fits all your wishes' },
    message: {
      fa: 'هیچ برنامه غذایی همه خواسته‌های شما را با هم برآورده نمی‌کند. یکی از محدودیت‌ها را کمی بازتر بگذارید.',
      en: 'No nutrition plan can meet all your wishes at once. Loosen one of the limits a little.',
    },
  },
  NUTRITION_TARGET_INFEASIBLE: {
    title: { fa: 'هدف تغذیه دست‌یافتنی نیست', en: 'Nutrition target cannot be met' },
    message: {
      fa: 'با غذاهای انتخابی شما نمی‌توان به کالری و پروتئین هدف رسید. غذاهای بیشتری را مجاز یا هدف را سبک‌تر کنید.',
      en: 'The foods you allow cannot reach your calorie and protein target. Allow more foods or ease the target.',
    },
  },
  NUTRITION_PRICE_COVERAGE_UNAVAILABLE: {
    title: { fa: 'قیمت‌ها هنوز کامل نیست', en: 'Prices are not complete yet' },
    message: {
      fa: 'قیمت تأییدشده بعضی غذاها را نداریم و هزینه برنامه حساب نمی‌شود. چند روز دیگر دوباره برنامه بسازید.',
      en: 'Some foods have no confirmed price, so the cost of the plan is unknown. Build it again in a few days.',
    },
  },
  PLAN_REVIEW_IN_PROGRESS: {
    title: { fa: 'برنامه در دست بررسی است', en: 'Plan is under review' },
    message: {
      fa: 'متخصص در حال بررسی این برنامه است و تا پایان آن تغییری پذیرفته نمی‌شود. نتیجه را به شما خبر می‌دهیم.',
      en: 'A specialist is reviewing this plan and it cannot be changed until they finish. We will tell you the result.',
    },
  },
  STALE_PLAN_REVISION: {
    title: { fa: 'نسخه برنامه تغییر کرده است', en: 'Plan revision changed' },
    message: {
      fa: 'نسخه برنامه تغییر کرده است. صفحه را به‌روزرسانی کنید و دوباره تلاش کنید.',
      en: 'The plan revision changed. Refresh the page and try again.',
    },
  },
  MEAL_NOT_FOUND: {
    title: { fa: 'وعده پیدا نشد', en: 'Meal not found' },
    message: {
      fa: 'یک بار دیگر وعده را از برنامه باز کنید؛ این بار پیدا نشد.',
      en: 'Open the meal from the plan once more; this time it was not found.',
    },
  },
  MEAL_LOCKED: {
    title: { fa: 'این وعده قفل است', en: 'This meal is locked' },
    message: {
      fa: 'وعده قفل‌شده تغییر نمی‌کند تا همان‌طور که دوست دارید بماند. برای تغییر، اول قفلش را باز کنید.',
      en: 'A locked meal stays just as you like it. Unlock it first if you want to change it.',
    },
  },
  INCOMPATIBLE_MEAL_REPLACEMENT: {
    title: { fa: 'این وعده جایگزین مناسبی نیست', en: 'Meal is not a good swap' },
    message: {
      fa: 'وعده انتخاب‌شده با کالری یا محدودیت‌های غذایی این روز جور نیست. یکی از وعده‌های پیشنهادی را انتخاب کنید.',
      en: 'The chosen meal does not suit the calories or food limits of this day. Choose one of the suggested meals.',
    },
  },
  FOOD_REPLACEMENT_NOT_FOUND: {
    title: { fa: 'جایگزینی برای این غذا نیست', en: 'No replacement for this food' },
    message: {
      fa: 'غذایی که بتواند جای این یکی را بگیرد نداریم. اگر دوستش ندارید، کل وعده را عوض کنید.',
      en: 'We have no food that could take the place of this one. If you do not like it, swap the whole meal.',
    },
  },
  PLAN_GENERATION_NOT_FOUND: {
    title: { fa: 'ساخت برنامه پیدا نشد', en: 'Plan build not found' },
    message: {
      fa: 'نتیجه درخواست قبلی شما پیدا نشد. یک بار دیگر برنامه بسازید.',
      en: 'The result of your earlier request was not found. Build the plan once more.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
