/*
 * Holds the text of the conversation screens in Persian and English, and formats their counts and
 * times. `conversationLanguage` picks one entry through `languageForDirection`, and that entry
 * bundles the words with the matching direction and locale. The two formatters take the locale as
 * an argument instead of looking it up, so the caller decides which one applies. Nothing here
 * keeps state between calls.
 */
import { dateFormatter, numberFormatter } from '@/core/calendar/formatters';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { type Direction, languageForDirection } from '@/design/text/direction';

/**
 * Both languages must fill in each field, so a text added here without its translations fails the
 * type check.
 */
type ConversationCopy = {
  pageTitle: string;
  title: string;
  /** Comes after the number, as in "3 unread messages". */
  unreadMessages: string;
  loadFailed: string;
  offline: string;
  /**
   * For messages that are already on display but may be out of date, whereas `offline` asks for a
   * connection to see the conversation at all.
   */
  offlineHistory: string;
  retry: string;
  loading: string;
  /**
   * Two sentences, because a workout program waits for a coach and a nutrition program for a
   * specialist.
   */
  unavailable: { workout: string; nutrition: string };
  older: string;
  ownSender: string;
  /**
   * Also the first line of the announcement that `MessageList` makes for received messages.
   */
  otherSender: string;
  noMessages: string;
  composer: string;
  send: string;
  sending: string;
  /**
   * `useOutbox` announces this once the service has accepted the message.
   */
  sent: string;
  sendFailed: string;
  /**
   * Unlike `sendFailed`, this says that the message did go out and only the history is behind.
   */
  refreshFailed: string;
  olderFailed: string;
};

type ConversationLanguage = {
  copy: ConversationCopy;
  direction: Direction;
  locale: string;
};

const languages: Record<'fa' | 'en', ConversationLanguage> = {
  fa: {
    direction: 'rtl',
    locale: 'fa-IR',
    copy: {
      pageTitle: 'گفت‌وگو',
      title: 'گفت‌وگو درباره برنامه',
      unreadMessages: 'پیام خوانده‌نشده',
      loadFailed: 'دریافت گفت‌وگو ناموفق بود.',
      offline: 'برای دیدن گفت‌وگو به اینترنت وصل شو.',
      offlineHistory: 'اتصال اینترنت برقرار نیست؛ پیام‌های تازه را نمی‌بینی.',
      retry: 'تلاش دوباره',
      loading: 'در حال دریافت گفت‌وگو…',
      unavailable: {
        workout: 'ارسال پیام پس از تخصیص مربی برای برنامه‌ی شما فعال می‌شود.',
        nutrition: 'ارسال پیام پس از تخصیص متخصص این برنامه فعال می‌شود.',
      },
      older: 'پیام‌های قبلی',
      ownSender: 'شما',
      otherSender: 'طرف گفت‌وگو',
      noMessages: 'پرسشت درباره این برنامه را اینجا بنویس.',
      composer: 'متن پیام',
      send: 'ارسال',
      sending: 'در حال ارسال…',
      sent: 'پیام ارسال شد.',
      sendFailed: 'ارسال ناموفق؛ دوباره تلاش کن.',
      refreshFailed: 'پیام ارسال شد؛ تاریخچه به‌روز نشد.',
      olderFailed: 'دریافت پیام‌های قبلی ناموفق بود.',
    },
  },
  en: {
    direction: 'ltr',
    locale: 'en-US',
    copy: {
      pageTitle: 'Conversation',
      title: 'Program conversation',
      unreadMessages: 'unread messages',
      loadFailed: 'Could not load conversation.',
      offline: 'Connect to the internet to see the conversation.',
      offlineHistory: 'There is no internet connection; new messages are missing.',
      retry: 'Retry',
      loading: 'Loading conversation…',
      unavailable: {
        workout: 'Messaging is available when a coach is assigned to your program.',
        nutrition: 'Messaging is available when a specialist is assigned to this program.',
      },
      older: 'Older messages',
      ownSender: 'You',
      otherSender: 'Participant',
      noMessages: 'Ask a question about this program here.',
      composer: 'Message',
      send: 'Send',
      sending: 'Sending…',
      sent: 'Message sent.',
      sendFailed: 'Send failed; retry.',
      refreshFailed: 'Message sent; history could not refresh.',
      olderFailed: 'Could not load older messages.',
    },
  },
};

/**
 * A plain function and not a hook, so effects and event handlers can call it too, as
 * `useSpokenMessages` does.
 */
export function conversationLanguage(): ConversationLanguage {
  return languages[languageForDirection()];
}

/**
 * Gives the number alone; `unreadMessages` supplies the words after it.
 */
export function formatUnreadCount(count: number, locale: string): string {
  return numberFormatter(locale).format(count);
}

export function formatMessageTime(createdAt: string, locale: string): string {
  const instant = new Date(createdAt);
  // A text that can't be parsed makes an invalid date, for which `Intl` formatters throw a
  // RangeError. An empty string keeps the message on screen without a time.
  if (Number.isNaN(instant.getTime())) return '';
  // `as const` keeps 'medium' and 'short' as literal types; otherwise they would widen to
  // `string`.
  const options = { dateStyle: 'medium', timeStyle: 'short', timeZone: resolvedIanaTimeZone() } as const;
  return dateFormatter(locale, options).format(instant);
}
