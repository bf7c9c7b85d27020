/**
 * Holds the help texts in Persian and English together with the topics they are filed under. The
 * topic list is the single source of the category type, which both the label table and the
 * articles are checked against, so a new topic doesn't compile until it has a label in each
 * language. `searchHelp` in helpCentre.ts filters the article array by topic and by the words of
 * one language's text, and returns the matches in array order. Nothing forces a topic to have an
 * article; one without any simply gives an empty result.
 */
export const helpCategories = [
  'getting-started',
  'account',
  'workout',
  'nutrition',
  'body-analysis',
  'technical',
  'privacy',
] as const;
/**
 * These values differ from the ticket categories in supportApi.ts: 'body-analysis' has a hyphen
 * here and an underscore there, and 'getting-started' and 'privacy' have no counterpart. Map one
 * to the other explicitly when a help topic leads to a ticket.
 */
export type HelpCategory = (typeof helpCategories)[number];

/**
 * Look up the language first, then the topic: `helpCategoryLabels.en.workout` is 'Training'. The
 * labels are for display only; `searchHelp` doesn't read them, so a word that occurs just in a
 * label finds nothing until an article's own text or keywords contain it.
 */
export const helpCategoryLabels: Readonly<Record<'fa' | 'en', Readonly<Record<HelpCategory, string>>>> = {
  fa: {
    'getting-started': 'شروع کار با کروانتا',
    account: 'حساب و ورود',
    workout: 'برنامه تمرینی',
    nutrition: 'تغذیه',
    'body-analysis': 'تحلیل بدن',
    technical: 'مشکلات فنی',
    privacy: 'حریم خصوصی و حذف حساب',
  },
  en: {
    'getting-started': 'Getting started',
    account: 'Account & sign-in',
    workout: 'Training',
    nutrition: 'Nutrition',
    'body-analysis': 'Body Analysis',
    technical: 'Technical issues',
    privacy: 'Privacy & account deletion',
  },
};

/**
 * The search joins title, keywords and paragraphs into one text, and each word of the query may
 * match in a different field. Matching is by substring, so "photo" also finds "photos". In
 * English, "login" finds the account article through its keywords alone, as its title and
 * paragraphs speak of signing in.
 */
type HelpText = {
  /**
   * Searched along with the rest, but a match here carries no extra weight: results aren't ranked,
   * so an article with the word in its title can come after one that merely mentions it.
   */
  readonly title: string;
  /** Search terms that find the article even if its text doesn't contain them. */
  readonly keywords: readonly string[];
  /**
   * The search joins the entries with spaces, so words at their edges don't run together, and a
   * query may span them: "google support" finds the account article, with one word in each
   * paragraph. Persian texts can keep their zero-width non-joiners, because the search turns them
   * into spaces in both the text and the query.
   */
  readonly paragraphs: readonly string[];
};

/**
 * Search results are the very objects of the shared array, not copies. `readonly` is checked only
 * at compile time, so code that casts it away and edits a result changes the article for every
 * later search.
 */
export type HelpArticle = {
  /**
   * Tests refer to articles by this id, so renaming one means changing them too. It is independent
   * of the category: 'account-access' is filed under 'account'. The type is a plain string, so the
   * compiler doesn't notice a duplicate; keep ids unique by hand.
   */
  readonly id: string;
  /**
   * An article has exactly one topic, and a chosen topic excludes all others before the text is
   * looked at: "photo" within 'privacy' finds nothing, although the body analysis article contains
   * the word.
   */
  readonly category: HelpCategory;
  /**
   * Both languages are required, and the search reads only the requested one, with no fallback to
   * the other. "login" therefore finds the account article in English but nothing in Persian.
   * Keywords have to be chosen for each language separately.
   */
  readonly content: { readonly fa: HelpText; readonly en: HelpText };
};

// Menus and buttons are Persian in both languages, so the English texts name them in Persian, too.
export const helpArticles: readonly HelpArticle[] = [
  {
    id: 'getting-started',
    category: 'getting-started',
    content: {
      fa: {
        title: 'از کجا شروع کنم؟',
        keywords: [],
        paragraphs: [
          'به کروانتا خوش آمدی! اول پروفایلت را کامل کن و هدفت را بگو تا برنامه با شرایط خودت جور باشد. بعد از آن، هر روز را از بخش «امروز» شروع کن تا ببینی چه چیزی در پیش داری. بسته به چیزی که برای خودت انتخاب کرده‌ای، بخش‌های «تمرین» و «تغذیه» هم کنار آن هستند؛ برنامه‌ات را همان‌جا می‌سازی و دنبال می‌کنی.',
        ],
      },
      en: {
        title: 'Where do I start?',
        keywords: [],
        paragraphs: [
          'Welcome to Korvanta! First complete your profile and tell us your goal, so that your plan fits you. From then on, start each day in Today (امروز) to see what is ahead. Depending on what you chose, Training (تمرین) and Nutrition (تغذیه) are right beside it: that is where you create your plans and follow them.',
        ],
      },
    },
  },
  {
    id: 'account-access',
    category: 'account',
    content: {
      fa: {
        title: 'نمی‌توانم وارد حسابم شوم',
        keywords: ['رمز', 'ایمیل', 'شماره', 'کد'],
        paragraphs: [
          'با همان روشی وارد شو که حسابت را با آن ساخته‌ای: همان ایمیل، همان شماره موبایل یا همان حساب گوگل. اگر رمز عبورت را به یاد نداری، در صفحهٔ ورود «فراموشی رمز عبور؟» را بزن تا لینک بازیابی به ایمیلت برسد. اگر کد ورود به موبایلت نرسید، کمی صبر کن و «ارسال مجدد کد» را بزن.',
          'رمز عبور و کد ورود فقط مال خودت هستند. آن‌ها را به هیچ‌کس نده، حتی به پشتیبانی کروانتا.',
        ],
      },
      en: {
        title: 'I can’t sign in',
        keywords: ['login', 'password', 'email', 'one-time code'],
        paragraphs: [
          'Sign in the same way you created your account: with the same email, the same mobile number or the same Google account. If you don’t remember your password, tap Forgot password (فراموشی رمز عبور؟) on the sign-in screen and we’ll email you a recovery link. If the code doesn’t reach your phone, wait a moment and ask for a new one (ارسال مجدد کد).',
          'Your password and sign-in codes are yours alone. Don’t share them with anyone, not even Korvanta Support.',
        ],
      },
    },
  },
  {
    id: 'workout-schedule',
    category: 'workout',
    content: {
      fa: {
        title: 'جلسه‌های تمرینم را چطور مدیریت کنم؟',
        keywords: [],
        paragraphs: [
          'وقتی در بخش «تمرین» برنامه‌ات را شروع می‌کنی، هر جلسه تاریخ خودش را می‌گیرد. بعد از تمرین «تکمیل جلسه» را بزن. اگر آن روز برایت جور نیست، تاریخ تازه‌ای انتخاب کن و «جابجایی جلسه» را بزن، یا با «رد کردن جلسه» از آن بگذر. جلسه‌ای که عقب افتاده هم از دست نرفته است: با «انجام امروز» آن را به امروز بیاور.',
          'دربارهٔ حرکت‌ها یا خود برنامه سؤالی داری؟ پایین همان صفحه، در «گفت‌وگو درباره برنامه»، از مربی‌ات بپرس.',
        ],
      },
      en: {
        title: 'How do I manage my training sessions?',
        keywords: [],
        paragraphs: [
          'Once you start your plan in Training (تمرین), every session has its own date. After your workout, mark the session as done (تکمیل جلسه). If the day doesn’t suit you, pick another date and move the session (جابجایی جلسه), or skip it (رد کردن جلسه). A session you missed isn’t lost either: bring it to today (انجام امروز).',
          'Do you have a question about an exercise or the plan itself? Ask your coach in the program conversation (گفت‌وگو درباره برنامه) at the bottom of the same page.',
        ],
      },
    },
  },
  {
    id: 'nutrition-tracking',
    category: 'nutrition',
    content: {
      fa: {
        title: 'ثبت تغذیه چطور کار می‌کند؟',
        keywords: [],
        paragraphs: [
          'در «ثبت تغذیه» هرچه را امروز خورده‌ای اضافه کن: غذا را از فهرست انتخاب کن و مقدارش را به گرم بنویس، فقط کالری تقریبی را وارد کن، یا از وعده‌ات عکس بگیر و تخمین آن را خودت تأیید کن. هر ثبت به حساب همان روز می‌رود و تا پایان روز می‌توانی آن را اصلاح یا حذف کنی.',
          'روزی که چیزی برایش ثبت نکرده‌ای روز صفر کالری نیست؛ فقط یعنی از آن روز خبری نداریم. پس اگر روزی جا افتاد، نگران نباش و از وعدهٔ بعدی ادامه بده.',
        ],
      },
      en: {
        title: 'How does nutrition tracking work?',
        keywords: [],
        paragraphs: [
          'In the food log (ثبت تغذیه), add whatever you have eaten today: choose a food from the list and enter its weight in grams, enter just a rough calorie count, or take a photo of your meal and confirm the estimate yourself. Each entry counts towards that day, and you can correct or delete it until the day is over.',
          'A day without entries is not a day of zero calories; it only means that we know nothing about it. So don’t worry if you missed one, and carry on with your next meal.',
        ],
      },
    },
  },
  {
    id: 'body-analysis',
    category: 'body-analysis',
    content: {
      fa: {
        title: 'تحلیل بدن را چطور شروع کنم؟',
        keywords: ['عکس', 'تصویر', 'مقایسه'],
        paragraphs: [
          'از «بیشتر» به «تحلیل بدن» برو و یک جلسهٔ عکس شروع کن. راهنمای روی صفحه کمک می‌کند از روبه‌رو، نیم‌رخ و پشت عکس بگیری، و هرچه بالای خط حفظ حریم خصوصی باشد پیش از بارگذاری، روی گوشی خودت از عکس بریده می‌شود. جلسه‌های قبلی هم همان‌جا می‌مانند تا نتیجه‌ها را دوباره ببینی و تغییرهایت را دنبال کنی.',
          'این تحلیل برآوردی از ظاهر بدن است و تشخیص پزشکی نیست. عکس‌های بدنت را فقط در همین بخش ثبت کن و آن‌ها را در تیکت پشتیبانی نفرست.',
        ],
      },
      en: {
        title: 'How do I start a body analysis?',
        keywords: ['photo', 'capture', 'comparison'],
        paragraphs: [
          'Open More (بیشتر), choose Body Analysis (تحلیل بدن) and start a photo session. The guide on the screen helps you take a front, a side and a back photo, and what is above the privacy line is cut off on your own phone before anything is uploaded. Earlier sessions stay in the same place, so you can look at your results again and follow how you change.',
          'The analysis is an estimate of what can be seen, not a medical diagnosis. Keep your body photos in this section and don’t send them in a support ticket.',
        ],
      },
    },
  },
  {
    id: 'technical-loading',
    category: 'technical',
    content: {
      fa: {
        title: 'صفحه‌ای باز نمی‌شود',
        keywords: [],
        paragraphs: [
          'اول اتصال اینترنتت را بررسی کن، بعد اپلیکیشن را کامل ببند و دوباره باز کن. اگر باز هم درست نشد، یک درخواست بفرست و بنویس کدام صفحه بود و چه دیدی. نسخهٔ اپلیکیشن و سیستم‌عامل گوشی‌ات خودکار همراه درخواست فرستاده می‌شود و لازم نیست دنبالش بگردی.',
        ],
      },
      en: {
        title: 'A page won’t load',
        keywords: [],
        paragraphs: [
          'Check your internet connection first, then close the app completely and open it again. If that doesn’t help, submit a request and tell us which page it was and what you saw. The app version and your phone’s platform are sent along automatically, so you don’t need to look them up.',
        ],
      },
    },
  },
  {
    id: 'privacy-deletion',
    category: 'privacy',
    content: {
      fa: {
        title: 'چطور حسابم را حذف کنم؟',
        keywords: ['حذف', 'داده', 'حریم خصوصی'],
        paragraphs: [
          'از «بیشتر» به «حذف حساب» برو و درخواستت را ثبت کن. حسابت همان لحظه پاک نمی‌شود: همان صفحه نشان می‌دهد تا چه زمانی فرصت داری درخواست را لغو کنی. اگر می‌خواهی بدانی با اطلاعاتت چه می‌کنیم، «سیاست حریم خصوصی» هم در بخش «بیشتر» است.',
        ],
      },
      en: {
        title: 'How do I delete my account?',
        keywords: ['deletion', 'data', 'privacy'],
        paragraphs: [
          'Open More (بیشتر), choose Delete account (حذف حساب) and submit your request. Your account isn’t erased right away: the same page shows until when you can still cancel. To read how we handle your information, open the privacy policy (سیاست حریم خصوصی), also under More.',
        ],
      },
    },
  },
];
