import { sampleConversations } from '../lives/conversationSamples';
import { people } from '../people';
import { sampleId } from '../sampleId';

export type Notice = { event_type: string; title: string; body: string; data?: Record<string, string> };

type SampleNotice = Notice & { hoursAgo: number; isRead: boolean };

const DAY = 24;

const trainingDays = [
  'پایین‌تنه: اسکوات، پرس پا و ساق',
  'بالاتنه: پرس سینه، زیربغل و سرشانه',
  'پایین‌تنه: ددلیفت رومانیایی و لانج',
  'بالاتنه: پرس شیب‌دار، بارفیکس و بازو',
];

/** Four weeks of a member who trains four days a week. */
const trainingReminders: SampleNotice[] = [27, 25, 23, 21, 20, 18, 16, 14, 13, 11, 9, 7, 6, 4, 2, 0].map(
  (daysAgo, index) => ({
    event_type: 'training_reminder',
    title: 'امروز روز تمرین است',
    body: trainingDays[index % trainingDays.length] ?? '',
    hoursAgo: daysAgo * DAY + 2,
    isRead: daysAgo > 3,
  }),
);

const weeklyCheckIns: SampleNotice[] = [22, 15, 8, 1].map((daysAgo) => ({
  event_type: 'weekly_check_in_due',
  title: 'وقت بررسی هفتگی است',
  body: 'چند پرسش کوتاه دربارهٔ این هفته؛ مربی بر پایهٔ آن برنامه را تنظیم می‌کند.',
  hoursAgo: daysAgo * DAY + 5,
  isRead: daysAgo > 3,
}));

type ReviewedProgram = { kind: string; reviewId: string };

export const messageNotice = ({ kind, reviewId }: ReviewedProgram, sender: string): Notice => ({
  event_type: 'program_message',
  title: 'پیام تازه دربارهٔ برنامه',
  body: `${sender} برایت پیام فرستاد.`,
  data: { kind, review_id: reviewId },
});

const message = (program: ReviewedProgram, sender: string, hoursAgo: number, isRead: boolean): SampleNotice => ({
  ...messageNotice(program, sender),
  hoursAgo,
  isRead,
});

const { training, nutrition, both, coach, physician } = people;
const { trainingWorkout, nutritionPlan, bothNutrition } = sampleConversations;

const supportReply: SampleNotice = {
  event_type: 'support_ticket_reply',
  title: 'پاسخ پشتیبانی رسید',
  body: 'به درخواست «نمایش ندادن ویدئوی حرکت» پاسخ دادیم.',
  data: { ticket_id: sampleId('ticket', 'training', 'video') },
  hoursAgo: 10 * DAY,
  isRead: true,
};

/** What the member with reminders in the inbox has asked for; everyone else starts without reminders. */
export const sampleReminders = new Map([
  [training.id, { training_reminders: true, training_time: '18:00', reminder_timezone: 'Asia/Tehran' }],
]);

/** The inbox of each sample person who has one, in no particular order. */
export const sampleNotices = new Map<string, SampleNotice[]>([
  [
    training.id,
    [
      ...trainingReminders,
      ...weeklyCheckIns,
      supportReply,
      {
        event_type: 'workout_plan_approved',
        title: 'برنامهٔ تمرینت تأیید شد',
        body: `${coach.name} برنامه‌ات را بررسی و تأیید کرد. می‌توانی شروع کنی.`,
        hoursAgo: 28 * DAY,
        isRead: true,
      },
      {
        event_type: 'body_analysis_completed',
        title: 'تحلیل بدن آماده است',
        body: 'نتیجهٔ عکس‌های این ماه را کنار ماه پیش ببین.',
        hoursAgo: 5 * DAY,
        isRead: true,
      },
      message(trainingWorkout, coach.name, 92, true),
      message(trainingWorkout, coach.name, 5, false),
      message(trainingWorkout, coach.name, 4, false),
    ],
  ],
  [
    nutrition.id,
    [
      {
        event_type: 'physician_plan_approved',
        title: 'برنامهٔ غذایی تأیید شد',
        body: `${physician.name} برنامهٔ غذایی‌ات را تأیید کرد.`,
        hoursAgo: 7 * DAY,
        isRead: true,
      },
      {
        event_type: 'physician_labs_requested',
        title: 'درخواست آزمایش',
        body: 'برای ادامهٔ برنامه یک آزمایش خون لازم است.',
        hoursAgo: 2 * DAY,
        isRead: false,
      },
      message(nutritionPlan, physician.name, 3, false),
    ],
  ],
  [both.id, [message(bothNutrition, physician.name, 72, true)]],
  [
    coach.id,
    [
      {
        event_type: 'workout_review_required',
        title: 'یک برنامهٔ تمرین منتظر بررسی است',
        body: 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.',
        hoursAgo: 6,
        isRead: false,
      },
      message(trainingWorkout, training.name, 30, true),
    ],
  ],
  [
    physician.id,
    [
      {
        event_type: 'nutrition_review_required',
        title: 'یک برنامهٔ غذایی منتظر بررسی است',
        body: 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.',
        hoursAgo: 9,
        isRead: false,
      },
      message(nutritionPlan, nutrition.name, 50, true),
    ],
  ],
]);
