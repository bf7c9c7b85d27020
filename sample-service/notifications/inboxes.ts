/*
 * Holds the inbox and the notification preferences of each person in memory, without serving any
 * routes itself. Both fall back to the samples: an inbox is copied from them on first use,
 * preferences are replaced by the first save. `deliver` joins the two, since it asks the
 * preferences before it adds to the inbox.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { HOUR } from '../days';
import { text, timeZone } from '../fields';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type Notice, sampleNotices, sampleReminders } from './notificationSamples';

type InboxItem = {
  id: string;
  event_type: string;
  payload: { title: string; body: string; data: Record<string, string> };
  created_at: string;
  read_at: string | null;
};

/**
 * The hour needs two digits: 07:05 is accepted, 7:05 is not.
 */
const clockTime = text()
  .regex(/^([01]\d|2[0-3]):[0-5]\d$/)
  .nullable();

/**
 * All keys are required and unknown ones are rejected, so a save can't leave a setting undefined.
 */
export const preferencesInput = z.strictObject({
  enabled: z.boolean(),
  messages: z.boolean(),
  training_reminders: z.boolean(),
  nutrition_reminders: z.boolean(),
  return_reminders: z.boolean(),
  training_time: clockTime,
  nutrition_time: clockTime,
  reminder_timezone: timeZone,
});

/**
 * Adds the time of the last save and allows a missing time zone, which the defaults have.
 */
type Preferences = Omit<z.infer<typeof preferencesInput>, 'reminder_timezone'> & {
  reminder_timezone: string | null;
  updated_at: string;
};

export function openInboxes({ now }: ServiceContext) {
  // Fixed once, so sample notices keep their dates however late an inbox is first opened.
  const startedAt = now();
  const instant = (time = now()) => new Date(time).toISOString();
  const inboxes = new Map<string, InboxItem[]>();
  const preferences = new Map<string, Preferences>();

  const item = (id: string, { event_type, title, body, data }: Notice, createdAt: string): InboxItem => ({
    id,
    event_type,
    payload: { title, body, data: { event_type, ...data } },
    created_at: createdAt,
    read_at: null,
  });

  // Sorts by falling age, which puts the oldest first. Somebody without samples gets an empty
  // inbox.
  function sampleInbox(personId: string): InboxItem[] {
    return (sampleNotices.get(personId) ?? [])
      .toSorted((earlier, later) => later.hoursAgo - earlier.hoursAgo)
      .map(({ hoursAgo, isRead, ...notice }, index) => ({
        ...item(sampleId('notice', personId, index), notice, instant(startedAt - hoursAgo * HOUR)),
        read_at: isRead ? instant(startedAt - (hoursAgo - 1) * HOUR) : null,
      }));
  }

  /** Oldest first. */
  function inboxOf(personId: string): InboxItem[] {
    // Callers get the stored array itself, so their changes to it last.
    const known = inboxes.get(personId) ?? sampleInbox(personId);
    inboxes.set(personId, known);
    return known;
  }

  // Reading stores nothing, so `updated_at` stays at the start time until something is saved.
  const preferencesOf = (personId: string): Preferences =>
    preferences.get(personId) ?? {
      enabled: true,
      messages: true,
      training_reminders: false,
      nutrition_reminders: false,
      return_reminders: false,
      training_time: null,
      nutrition_time: null,
      reminder_timezone: null,
      updated_at: instant(startedAt),
      ...sampleReminders.get(personId),
    };

  return {
    inboxOf,
    preferencesOf,
    savePreferences(personId: string, input: z.infer<typeof preferencesInput>) {
      // Replaces the earlier preferences completely; nothing is merged.
      preferences.set(personId, { ...input, updated_at: instant() });
    },
    /** Adds a notification to a person's inbox, unless their preferences disable it. */
    deliver(personId: string, notice: Notice) {
      const { enabled, messages } = preferencesOf(personId);
      if (!enabled || (notice.event_type === 'program_message' && !messages)) return;
      // Goes through `inboxOf`, so a first delivery lands after the sample notices and doesn't
      // replace them.
      inboxOf(personId).push(item(randomUUID(), notice, instant()));
    },
  };
}
