/*
 * Defines the notices and reminder settings that sample people start with, as maps by person id.
 * The lists are built once when the module loads, and ages are given in hours so that
 * `openInboxes` can turn them into dates from its own start time. Notices about messages are
 * derived from the sample conversations, so both tell the same story. Members get one for each
 * message of their specialist, the coach and the physician only one for the latest message of the
 * member.
 */
import { type SampleConversation, sampleConversations } from '../lives/conversationSamples';
import { people } from '../people';
import { sampleId } from '../sampleId';

/**
 * `data` may be missing; the inbox adds the event type to it in any case.
 */
export type Notice = { event_type: string; title: string; body: string; data?: Record<string, string> };

/**
 * `hoursAgo` counts back from the start of the service. `isRead` becomes a reading time one hour
 * after the notice arrived, so a read notice should be at least an hour old.
 */
type SampleNotice = Notice & { hoursAgo: number; isRead: boolean };

/**
 * In hours, to fit `hoursAgo`, while the `DAY` of `../days` is in milliseconds.
 */
const DAY = 24;

/** The titles of the days in the plan of the sample member `training`. */
const trainingDays = ['اسکوات سنگین', 'پرس سینه سنگین', 'ددلیفت سنگین', 'پرس سرشانه سنگین'];

/** One for each session since the cycle started. */
const trainingReminders: SampleNotice[] = [17, 16, 14, 13, 10, 9, 7, 6, 3, 2, 0].map((daysAgo, index) => ({
  event_type: 'training_reminder',
  title: 'امروز روز تمرین است',
  body: trainingDays[index % trainingDays.length] ?? '',
  hoursAgo: daysAgo * DAY,
  isRead: daysAgo > 3,
}));

/** On the last day of each week of the cycle. */
const weeklyCheckIns: SampleNotice[] = [11, 4].map((daysAgo) => ({
  event_type: 'weekly_check_in_due',
  title: 'وقت چک‌این هفتگی است',
  body: 'به چند پرسش کوتاه دربارهٔ این هفته پاسخ بده.',
  hoursAgo: daysAgo * DAY,
  isRead: true,
}));

/**
 * The part of a conversation that a message notice needs, so a whole sample conversation can be
 * passed as it is.
 */
type ReviewedProgram = { kind: string; reviewId: string };

/**
 * The event type `program_message` is the one that the `messages` preference turns off. Under
 * another name these notices would arrive in spite of it.
 */
export const messageNotice = ({ kind, reviewId }: ReviewedProgram, sender: string): Notice => ({
  event_type: 'program_message',
  title: 'پیام تازه دربارهٔ برنامه',
  body: `${sender} برایت پیام فرستاد.`,
  data: { kind, review_id: reviewId },
});

/** One notification for each message from `sender`. */
const messagesOf = (sender: 'member' | 'specialist', conversation: SampleConversation): SampleNotice[] =>
  conversation.messages.flatMap(([writer, hoursAgo], index, { length }) => {
    // An empty array drops the message, while `index` still counts the messages of both sides.
    if (writer !== sender) return [];
    const notice = messageNotice(conversation, conversation[sender]?.name ?? '');
    // The last `unread` messages of the conversation are unread, whoever wrote them. With 5
    // messages and 2 unread, the indexes 0 to 2 are read and 3 and 4 are not.
    return { ...notice, hoursAgo, isRead: index < length - conversation.unread };
  });

const { training, nutrition, both, coach, physician } = people;
const { trainingWorkout, nutritionPlan, bothNutrition } = sampleConversations;

/**
 * Belongs to the sample ticket in `supportPaths`: the id has the same parts, the text quotes its
 * subject, and 10 days are the 240 hours since its last message.
 */
const supportReply: SampleNotice = {
  event_type: 'support_ticket_reply',
  title: 'پاسخ پشتیبانی رسید',
  body: 'به درخواست «نمایش ندادن ویدئوی حرکت» پاسخ دادیم.',
  data: { ticket_id: sampleId('ticket', 'training', 'video') },
  hoursAgo: 10 * DAY,
  isRead: true,
};

/** By person id. People who aren't listed have reminders turned off. */
export const sampleReminders = new Map([
  [training.id, { training_reminders: true, training_time: '18:00', reminder_timezone: 'Asia/Tehran' }],
]);

/** By person id. `openInboxes` sorts the notices, so their order here doesn't matter. */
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
        hoursAgo: 23 * DAY - 6,
        isRead: true,
      },
      {
        event_type: 'body_analysis_completed',
        title: 'تحلیل بدنت آماده است',
        body: 'نتیجه را در تاریخچهٔ تحلیل‌ها ببین.',
        hoursAgo: 22 * DAY,
        isRead: true,
      },
      ...messagesOf('specialist', trainingWorkout),
    ],
  ],
  [
    nutrition.id,
    [
      {
        event_type: 'physician_plan_approved',
        title: 'برنامهٔ غذایی تأیید شد',
        body: `${physician.name} برنامهٔ غذایی‌ات را تأیید کرد.`,
        hoursAgo: 12.2 * DAY,
        isRead: true,
      },
      {
        event_type: 'physician_labs_requested',
        title: 'درخواست آزمایش',
        body: 'برای ادامهٔ برنامه یک آزمایش خون لازم است.',
        hoursAgo: 3 * DAY,
        isRead: false,
      },
      ...messagesOf('specialist', nutritionPlan),
    ],
  ],
  [both.id, messagesOf('specialist', bothNutrition)],
  [
    coach.id,
    [
      {
        event_type: 'workout_review_required',
        title: 'یک برنامهٔ تمرین منتظر بررسی است',
        body: 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.',
        hoursAgo: DAY,
        isRead: false,
      },
      ...messagesOf('member', trainingWorkout).slice(-1),
    ],
  ],
  [
    physician.id,
    [
      {
        event_type: 'nutrition_review_required',
        title: 'یک برنامهٔ غذایی منتظر بررسی است',
        body: 'برنامهٔ تازهٔ یک عضو به صف بررسی اضافه شد.',
        hoursAgo: 2 * DAY,
        isRead: false,
      },
      ...messagesOf('member', nutritionPlan).slice(-1),
    ],
  ],
]);
