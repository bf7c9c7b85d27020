import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Errors for a nutrition plan, or a change to one, that would break a limit of health, taste or budget. */
export const nutritionLimitErrors = {
  NUTRITION_GENERATION_CONSTRAINT_UNMET: {
    title: { fa: 'یک شرط برنامه برآورده نشد', en: 'A condition was not met' },
    message: {
      fa: 'برنامه ساخته‌شده یکی از شرط‌های شما را رعایت نمی‌کرد و کنار گذاشته شد. شرط‌ها را مرور کنید و دوباره برنامه بسازید.',
      en: 'The plan we built broke one of your conditions, so we dropped it. Review your conditions and build it again.',
    },
  },
  MICRONUTRIENT_ADEQUACY_REVIEW_REQUIRED: {
    title: { fa: 'ویتامین‌ها و املاح باید بررسی شود', en: 'Vitamins and minerals need a review' },
    message: {
      fa: 'شاید این برنامه همه ویتامین‌ها و املاح لازم را تأمین نکند. پیش از شروع، پزشک باید آن را ببیند.',
      en: 'This plan may fall short of some vitamins and minerals. A physician should look at it before it starts.',
    },
  },
  ALLERGEN_SAFE_CATALOGUE_COVERAGE_REQUIRED: {
    title: { fa: 'غذای بی‌خطر کافی نداریم', en: 'Not enough safe foods' },
    message: {
      fa: 'غذاهایی که با حساسیت‌های شما سازگار باشد برای یک برنامه کامل کم است. از بخش پشتیبانی کمک بگیرید.',
      en: 'There are too few foods that suit your allergies for a full plan. Ask our support team for help.',
    },
  },
  PLAN_EDIT_NUTRITION_CONSTRAINT_VIOLATION: {
    title: { fa: 'این تغییر تعادل برنامه را به هم می‌زند', en: 'This change upsets the plan' },
    message: {
      fa: 'با این تغییر، کالری یا مواد مغذی روز از محدوده مجاز بیرون می‌رود. مقدار کمتری را امتحان کنید.',
      en: 'This change would take the calories or nutrients of the day out of range. Try a smaller one.',
    },
  },
  FOOD_REPLACEMENT_INCOMPATIBLE: {
    title: { fa: 'این غذا به وعده نمی‌خورد', en: 'Food does not suit the meal' },
    message: {
      fa: 'غذای انتخاب‌شده با بقیه وعده یا حساسیت‌های ثبت‌شده سازگار نیست. غذای دیگری انتخاب کنید.',
      en: 'The chosen food does not go with the rest of the meal or the recorded allergies. Choose another food.',
    },
  },
  FOOD_PORTION_OUTSIDE_BOUNDS: {
    title: { fa: 'این مقدار در محدوده نیست', en: 'Portion is out of range' },
    message: {
      fa: 'مقدار این غذا کمتر یا بیشتر از اندازه‌ای است که در یک وعده مناسب است. آن را به محدوده مجاز برگردانید.',
      en: 'The amount of this food is more or less than suits one meal. Bring it back within the allowed range.',
    },
  },
  MEAL_REPETITION_LIMIT_EXCEEDED: {
    title: { fa: 'این وعده زیاد تکرار شده است', en: 'Meal repeats too often' },
    message: {
      fa: 'این وعده در هفته به سقف تکرار رسیده است. برای تنوع، وعده دیگری انتخاب کنید.',
      en: 'This meal has reached its limit for the week. Choose another one for variety.',
    },
  },
  STRICT_BUDGET_EXCEEDED: {
    title: { fa: 'هزینه از بودجه بیشتر است', en: 'Cost is above your budget' },
    message: {
      fa: 'بودجه شما سخت‌گیرانه است و این برنامه گران‌تر درمی‌آید. بودجه را بیشتر یا انعطاف‌پذیر کنید.',
      en: 'Your budget is strict and this plan costs more. Raise the budget or make it flexible.',
    },
  },
  FLEXIBLE_BUDGET_CAP_EXCEEDED: {
    title: { fa: 'بودجه انعطاف‌پذیر هم کافی نیست', en: 'Even a flexible budget falls short' },
    message: {
      fa: 'هزینه برنامه از سقف بودجه انعطاف‌پذیر شما هم گذشته است. بودجه را بالاتر ببرید یا غذاهای ساده‌تری را مجاز کنید.',
      en: 'The plan costs more than even your flexible budget allows. Raise the budget or allow simpler foods.',
    },
  },
  NUTRIENT_UPPER_LIMIT_EXCEEDED: {
    title: { fa: 'یک ماده مغذی از حد ایمن گذشته است', en: 'A nutrient is above the safe limit' },
    message: {
      fa: 'مقدار یکی از ویتامین‌ها یا املاح در این برنامه زیاد است. غذایی را که بیشترین سهم را دارد کم یا عوض کنید.',
      en: 'This plan holds too much of a vitamin or mineral. Reduce or replace the food that adds the most.',
    },
  },
  INSUFFICIENT_PRICE_COVERAGE: {
    title: { fa: 'قیمت غذاهای کافی را نداریم', en: 'Too few foods have prices' },
    message: {
      fa: 'برای اینکه برنامه با بودجه شما سنجیده شود، قیمت غذاهای بیشتری لازم است. چند روز دیگر دوباره سر بزنید.',
      en: 'More foods need a price before a plan can be measured against your budget. Check back in a few days.',
    },
  },
  GOAL_RESELECTION_REQUIRED: {
    title: { fa: 'هدف دیگری لازم است', en: 'Another goal is needed' },
    message: {
      fa: 'با مشخصات فعلی نمی‌توانیم برای این هدف برنامه بسازیم. در پروفایل هدف دیگری انتخاب کنید.',
      en: 'We cannot build a plan for this goal with your current details. Choose another goal in your profile.',
    },
  },
  STRUCTURED_EXERCISE_REQUIRED: {
    title: { fa: 'از تمرین‌های خود بگویید', en: 'Tell us about your exercise' },
    message: {
      fa: 'برای محاسبه کالری باید بدانیم هفته‌ای چقدر و با چه شدتی تمرین می‌کنید. بخش تمرین ساختاریافته را پر کنید.',
      en: 'To work out your calories we need to know how much and how hard you train. Fill in the section on structured exercise.',
    },
  },
  PROTEIN_MINIMUM_EXCEEDS_CALORIE_BUDGET: {
    title: { fa: 'پروتئین لازم در این کالری جا نمی‌شود', en: 'Protein does not fit the calories' },
    message: {
      fa: 'کالری هدف آن‌قدر کم است که پروتئین موردنیاز شما در آن جا نمی‌گیرد. سرعت کاهش وزن را کمتر کنید.',
      en: 'The calorie target is too low to hold the protein you need. Choose a slower weight loss.',
    },
  },
  CARBOHYDRATE_MINIMUM_EXCEEDS_CALORIE_BUDGET: {
    title: { fa: 'کربوهیدرات لازم در این کالری جا نمی‌شود', en: 'Carbohydrate does not fit the calories' },
    message: {
      fa: 'برای کار و تمرین به کربوهیدرات بیشتری نیاز دارید و این کالری جای آن را ندارد. کالری هدف را بالاتر ببرید.',
      en: 'Your body needs more carbohydrate for work and training than these calories allow. Raise the calorie target.',
    },
  },
  FAT_MINIMUM_EXCEEDS_CALORIE_BUDGET: {
    title: { fa: 'چربی لازم در این کالری جا نمی‌شود', en: 'Fat does not fit the calories' },
    message: {
      fa: 'حداقل چربی سالم با این کالری تأمین نمی‌شود. هدف ملایم‌تری انتخاب کنید تا برنامه به سلامت شما آسیب نزند.',
      en: 'These calories leave no room for the fat your body needs at least. Choose a gentler goal to protect your health.',
    },
  },
  PHYSICIAN_MANUAL_PLAN_REQUIRED: {
    title: { fa: 'برنامه را باید پزشک تنظیم کند', en: 'A physician should write this plan' },
    message: {
      fa: 'شرایط شما به برنامه‌ای نیاز دارد که پزشک خودش بنویسد. از بخش پشتیبانی راه گرفتن آن را بپرسید.',
      en: 'Your situation calls for a plan written by a physician in person. Ask our support team how to get one.',
    },
  },
  UNSUPPORTED_OR_HARD_BLOCKED: {
    title: { fa: 'ساخت خودکار مجاز نیست', en: 'Automatic planning is not allowed' },
    message: {
      fa: 'با شرایطی که ثبت کرده‌اید، برنامه غذایی خودکار برای شما بی‌خطر نیست. با پزشک خود مشورت کنید.',
      en: 'With the conditions you recorded, an automatic nutrition plan is not safe for you. Talk to your physician.',
    },
  },
  USER_BUDGET_BELOW_MINIMUM_FEASIBLE: {
    title: { fa: 'بودجه برای برنامه کافی نیست', en: 'Budget is too low for a plan' },
    message: {
      fa: 'ارزان‌ترین برنامه سالم هم از بودجه شما بیشتر می‌شود. بودجه غذایی را کمی بالاتر ببرید.',
      en: 'Even the cheapest healthy plan costs more than your budget. Raise your food budget a little.',
    },
  },
  NO_BUDGET_FEASIBLE_PLAN_FOUND: {
    title: { fa: 'برنامه‌ای در حد بودجه نیست', en: 'No plan within budget' },
    message: {
      fa: 'با این بودجه و این سلیقه غذایی برنامه‌ای جور نشد. چند غذای کم‌هزینه را به فهرست مجاز خود اضافه کنید.',
      en: 'We could not put together a plan for this budget and these tastes. Allow a few more low-cost foods.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
