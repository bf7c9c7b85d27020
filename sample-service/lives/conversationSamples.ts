/*
 * Holds the sample chats between members and specialists, each tied to one plan and its review.
 * `conversation` gets a plan's position instead of its ids and lets `planIds` derive both, so a
 * chat refers to the right plan only while that position matches the order of the plans in the
 * member's `Life`. Message times are hours before the service's start and therefore move along
 * with it.
 */
import { type Person, people } from '../people';
import { planIds } from './planIds';

export type ConversationKind = 'workout' | 'nutrition';

/**
 * `planId` and `reviewId` come from the same call of `planIds`, so they belong to the same plan.
 * `specialist` is null as long as nobody has claimed the case.
 */
export type SampleConversation = {
  kind: ConversationKind;
  reviewId: string;
  planId: string;
  member: Person;
  specialist: Person | null;
  /** Oldest first: the sender, how many hours before the service's start, and the text. */
  messages: ['member' | 'specialist', number, string][];
  /** How many of the newest messages the member has not read. */
  unread: number;
};

/**
 * `plan` counts from 0, oldest first. For `both`, nutrition plan 1 is the one created 40 days ago,
 * and workout plan 2 is the one still pending. Inserting an earlier plan in that person's life
 * shifts these numbers, and the chat would move to another plan.
 */
const conversation = (
  kind: ConversationKind,
  member: Person,
  /** The index of the plan among the member's plans of this kind. */
  plan: number,
  specialist: Person | null,
  messages: SampleConversation['messages'],
  unread = 0,
): SampleConversation => ({
  kind,
  ...planIds(kind, member.id, plan),
  member,
  specialist,
  messages,
  unread,
});

const { training, nutrition, both, coach, physician } = people;

/**
 * The hours have to fall within each list and fit the dates in the member's life. The first chat
 * opens 530 hours ago, about 22 days, just after the review requested 23 days ago; the member
 * reports the first session at 384 hours, 16 days ago, when the cycle has run for one day.
 * `unread` covers messages at the end of the list, which should come from the specialist: 2 stands
 * for those sent 5 and 4 hours ago.
 */
export const sampleConversations = {
  trainingWorkout: conversation(
    'workout',
    training,
    0,
    coach,
    [
      ['specialist', 530, 'سلام آرش جان، من کاوه‌ام و برنامهٔ تمرینت را بررسی کردم. هر سؤالی داشتی همین‌جا بنویس.'],
      ['member', 528, 'سلام، ممنون. برنامه را دیدم. چهار روز در هفته برای شروع زیاد نیست؟'],
      ['specialist', 527, 'با سابقه‌ای که نوشتی نه. فقط هفتهٔ اول وزنه‌ها را سبک بگیر تا بدنت عادت کند.'],
      ['member', 384, 'جلسهٔ اول را رفتم. یک ساعت و ده دقیقه طول کشید.'],
      ['specialist', 382, 'عالی. استراحت بین ست‌ها را همان‌قدر که در برنامه آمده نگه دار، حدود یک ساعت تمام می‌شود.'],
      ['member', 360, 'پریروز موقع اسکوات کمی زانوی راستم اذیت شد.'],
      ['specialist', 359, 'درد تیز بود یا فقط احساس فشار؟ بعد از تمرین هم ادامه داشت؟'],
      ['member', 358, 'فقط فشار بود و بعد از تمرین رفت.'],
      [
        'specialist',
        357,
        'خوب است. اسکوات بعدی پاها را کمی بازتر بگذار و تا جایی پایین برو که فشار نیاید. اگر برگشت، اسکوات گابلت را جایگزین کن.',
      ],
      ['member', 288, 'برای پرس سینه از چهل کیلو به چهل و دو و نیم بروم؟'],
      ['specialist', 286, 'اگر هر پنج ست را با فرم درست و دو تکرار ذخیره می‌زنی، بله.'],
      ['member', 216, 'با پای بازتر اسکوات خیلی بهتر شد، ممنون.'],
      ['specialist', 214, 'خوشحالم. همین را نگه دار.'],
      ['member', 196, 'پرس سینه را هم زدم. ست آخر سخت بود ولی کامل شد.'],
      ['specialist', 195, 'عالی است. یک هفته روی همین وزن بمان.'],
      ['member', 192, 'فردا سفرم. جلسهٔ ددلیفت را چه کار کنم؟'],
      ['specialist', 190, 'بیندازش اولین روزی که تمرین نداری. اگر نشد، یک جلسهٔ بیست دقیقه‌ای با وزن بدن کافی است.'],
      ['member', 144, 'در هتل تمرین وزن بدن را انجام دادم.'],
      ['specialist', 143, 'آفرین! همین پیوستگی نتیجه می‌دهد.'],
      ['member', 96, 'چک‌این هفتگی را هم پر کردم.'],
      ['specialist', 92, 'دیدم، ممنون. وزنه‌هایت خوب پیش می‌رود.'],
      ['member', 30, 'زیر بغل روی نیمکت شیب‌دار را می‌شود عوض کرد؟ نیمکتش همیشه شلوغ است.'],
      ['specialist', 5, 'بله، زیر بغل تک‌دست با دمبل را جایگزین کن. همان سه ست هشت تا دوازده‌تایی.'],
      ['specialist', 4, 'در برنامه‌ات هم زیر همان حرکت هست. بعد از جلسهٔ پرس سرشانه بنویس چطور بود.'],
    ],
    2,
  ),
  nutritionPlan: conversation(
    'nutrition',
    nutrition,
    0,
    physician,
    [
      ['specialist', 292, 'سلام سارا خانم. برنامهٔ غذایی‌تان آماده است. به لبنیات حساسیتی ندارید؟'],
      ['member', 290, 'سلام خانم دکتر. نه، فقط شیر پرچرب کمی سنگین است.'],
      ['specialist', 289, 'در برنامه‌تان شیر پرچرب نیست. اگر باز هم اذیت شدید، ماست جایگزین خوبی است.'],
      ['member', 98, 'صبحانه‌ها را دوست دارم، ولی میان‌وعده را در محل کار نمی‌توانم بخورم.'],
      ['specialist', 95, 'یک مشت بادام و یک میوه همان کار را می‌کند و یخچال هم نمی‌خواهد.'],
      ['member', 50, 'عالی شد. آزمایش خون را هم هفتهٔ بعد می‌دهم.'],
      ['specialist', 3, 'بسیار خوب. لطفاً ناشتا بروید و جواب را همین‌جا بارگذاری کنید.'],
    ],
    1,
  ),
  bothNutrition: conversation('nutrition', both, 1, physician, [
    ['specialist', 936, 'سلام مریم خانم، برنامهٔ غذایی‌تان با روزهای تمرینتان هماهنگ شد.'],
    ['member', 934, 'سلام، ممنون. روزهای تمرین قبل از باشگاه چه بخورم؟'],
    ['specialist', 933, 'یک ساعت قبل یک موز یا دو خرما کافی است.'],
  ]),
  // No coach has claimed this plan yet, so there are no messages.
  bothWorkout: conversation('workout', both, 2, null, []),
};
