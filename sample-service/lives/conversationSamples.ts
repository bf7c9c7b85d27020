import { planIds } from './planIds';
import { type Person, people } from '../people';

export type ConversationKind = 'workout' | 'nutrition';

type SampleConversation = {
  kind: ConversationKind;
  reviewId: string;
  planId: string;
  member: Person;
  specialist: Person | null;
  /** Oldest first: who wrote, how many hours before the start of the service, and what. */
  messages: ['member' | 'specialist', number, string][];
  /** How many of the newest messages the member has not read. */
  unread: number;
};

const conversation = (
  kind: ConversationKind,
  member: Person,
  /** The plan's place in the member's life. */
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

export const sampleConversations = {
  trainingWorkout: conversation(
    'workout',
    training,
    0,
    coach,
    [
      ['specialist', 530, 'سلام آرش جان، من کاوه‌ام و برنامهٔ تمرینت را بررسی می‌کنم. هر سؤالی داشتی همین‌جا بنویس.'],
      ['member', 528, 'سلام، ممنون. برنامه را دیدم. چهار روز در هفته برای شروع زیاد نیست؟'],
      ['specialist', 527, 'با سابقه‌ای که نوشتی نه. فقط هفتهٔ اول وزنه‌ها را سبک بگیر تا بدنت عادت کند.'],
      ['member', 504, 'جلسهٔ اول را رفتم. یک ساعت و ده دقیقه طول کشید.'],
      ['specialist', 502, 'عالی. استراحت بین ست‌ها را نود ثانیه نگه دار، زیر یک ساعت تمام می‌شود.'],
      ['member', 455, 'امروز موقع اسکوات کمی زانوی راستم اذیت شد.'],
      ['specialist', 453, 'درد تیز بود یا فقط احساس فشار؟ بعد از تمرین هم ادامه داشت؟'],
      ['member', 452, 'فقط فشار بود و بعد از تمرین رفت.'],
      [
        'specialist',
        451,
        'خوب است. جلسهٔ بعد پاها را کمی بازتر بگذار و تا جایی پایین برو که فشار نیاید. اگر برگشت، اسکوات جعبه را جایگزین کن.',
      ],
      ['member', 408, 'با پای بازتر خیلی بهتر شد، ممنون.'],
      ['specialist', 406, 'خوشحالم. همین را نگه دار.'],
      ['member', 336, 'این هفته پنجشنبه سفرم. جلسهٔ چهارم را چه کار کنم؟'],
      ['specialist', 334, 'بیندازش جمعه یا شنبه. اگر نشد، یک جلسهٔ بیست دقیقه‌ای با وزن بدن کافی است.'],
      ['member', 286, 'در هتل تمرین وزن بدن را انجام دادم.'],
      ['specialist', 285, 'آفرین! همین پیوستگی نتیجه می‌دهد.'],
      ['member', 240, 'برای پرس سینه از چهل کیلو به چهل و پنج بروم؟'],
      ['specialist', 238, 'اگر هر سه ست را با فرم درست و دو تکرار ذخیره می‌زنی، بله.'],
      ['member', 190, 'زدم. ست آخر سخت بود ولی کامل شد.'],
      ['specialist', 189, 'عالی است. یک هفته روی همین وزن بمان.'],
      ['member', 143, 'خوابم این روزها کم شده، شبی پنج شش ساعت.'],
      ['specialist', 141, 'پس این هفته از هر حرکت یک ست کم کن. خواب کم، تمرین سنگین را بی‌اثر می‌کند.'],
      ['member', 96, 'چشم. بررسی هفتگی را هم پر کردم.'],
      ['specialist', 92, 'دیدم، ممنون که دقیق نوشتی. وزنت خوب پیش می‌رود.'],
      ['member', 30, 'برای هفتهٔ بعد حرکت زیربغل را می‌شود عوض کرد؟ دستگاهش همیشه شلوغ است.'],
      ['specialist', 5, 'بله، زیربغل دمبل تک‌دست را جایگزین کردم. همان سه ست دوازده‌تایی.'],
      ['specialist', 4, 'در برنامه‌ات هم به‌روز شد. بعد از جلسهٔ شنبه بنویس چطور بود.'],
    ],
    2,
  ),
  nutritionPlan: conversation(
    'nutrition',
    nutrition,
    0,
    physician,
    [
      ['specialist', 170, 'سلام سارا خانم. برنامهٔ غذایی‌تان آماده است. به لبنیات حساسیتی ندارید؟'],
      ['member', 168, 'سلام خانم دکتر. نه، فقط شیر پرچرب کمی سنگین است.'],
      ['specialist', 167, 'پس شیر را کم‌چرب گذاشتم. اگر باز هم اذیت شدید، ماست جایگزین خوبی است.'],
      ['member', 98, 'صبحانه‌ها را دوست دارم، ولی میان‌وعدهٔ عصر را در محل کار نمی‌توانم بخورم.'],
      ['specialist', 95, 'یک مشت بادام و یک میوه همان کار را می‌کند و یخچال هم نمی‌خواهد.'],
      ['member', 50, 'عالی شد. آزمایش خون را هم هفتهٔ بعد می‌دهم.'],
      ['specialist', 3, 'بسیار خوب. لطفاً ناشتا بروید و جواب را همین‌جا بارگذاری کنید.'],
    ],
    1,
  ),
  bothNutrition: conversation('nutrition', both, 1, physician, [
    ['specialist', 75, 'سلام مریم خانم، برنامهٔ غذایی‌تان با روزهای تمرینتان هماهنگ شد.'],
    ['member', 73, 'سلام، ممنون. روزهای تمرین قبل از باشگاه چه بخورم؟'],
    ['specialist', 72, 'یک ساعت قبل یک موز یا دو خرما کافی است.'],
  ]),
  // Nobody reviews this plan yet, so there is nobody to talk to.
  bothWorkout: conversation('workout', both, 2, null, []),
};
