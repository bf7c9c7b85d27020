/*
 * Serves the notification inbox, the preferences and the registered devices of the signed-in
 * person, all held in memory. `openInboxes` owns the inboxes and preferences, which start from
 * samples, and the routes reach it through `context.shared`. The device list belongs to
 * `notificationPaths` alone. Inboxes are stored oldest first, so a new notice is simply pushed,
 * and the inbox route reverses each page.
 */
import { randomUUID } from 'node:crypto';
import { flag, nullable, oneOf, type ReadBy, record, text, timeZone } from './fields';
import { type Notice, sampleNotices, sampleReminders } from './notificationSamples';
import { notFound, Problem } from './problem';
import { readBody, readPage } from './requests';
import { sampleId } from './sampleId';
import { type ServiceContext, type Subject } from './serviceContext';

const PAGE_SIZE = 20;
/**
 * In milliseconds, like the times from `now`.
 */
const HOUR = 60 * 60 * 1000;

type InboxItem = {
  id: string;
  event_type: string;
  payload: { title: string; body: string; data: Record<string, string> };
  created_at: string;
  read_at: string | null;
};

/**
 * Accepts 00:00 to 23:59 with two-digit hours, so 9:30 and 24:00 are rejected. Null stands for no
 * time.
 */
const clockTime = nullable(text({ pattern: /^([01]\d|2[0-3]):[0-5]\d$/ }));

const preferencesInput = record({
  enabled: flag,
  messages: flag,
  training_reminders: flag,
  nutrition_reminders: flag,
  return_reminders: flag,
  training_time: clockTime,
  nutrition_time: clockTime,
  reminder_timezone: timeZone,
});

/**
 * The time zone can be null here, unlike in the input, because the defaults have none until the
 * first save.
 */
type Preferences = Omit<ReadBy<typeof preferencesInput>, 'reminder_timezone'> & {
  reminder_timezone: string | null;
  updated_at: string;
};

/** The notification inboxes and preferences of everyone, by person. */
export function openInboxes({ now }: ServiceContext) {
  // Sample times count from this moment. Inboxes are filled on first use, and with the current
  // time there the notices would look newer the later somebody opens them.
  const startedAt = now();
  const instant = (time = now()) => new Date(time).toISOString();
  const inboxes = new Map<string, InboxItem[]>();
  const preferences = new Map<string, Preferences>();

  // The event type is repeated inside `data`, where a key of the same name in the notice's own
  // data would replace it.
  const item = (id: string, { event_type, title, body, data }: Notice, createdAt: string): InboxItem => ({
    id,
    event_type,
    payload: { title, body, data: { event_type, ...data } },
    created_at: createdAt,
    read_at: null,
  });

  // The position after sorting goes into the id, so adding an older sample changes the ids of the
  // later ones. A read notice counts as read one hour after it arrived: one from 240 hours ago was
  // read 239 hours ago.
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
    // The array is stored on first use and handed out itself, not as a copy. Pushed notices and
    // changed `read_at` values would otherwise be lost with the next call.
    const known = inboxes.get(personId) ?? sampleInbox(personId);
    inboxes.set(personId, known);
    return known;
  }

  // Saved preferences replace defaults and samples as a whole. Before the first save, the sample
  // values come last in the object and so override the defaults.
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
    savePreferences(personId: string, input: ReadBy<typeof preferencesInput>) {
      preferences.set(personId, { ...input, updated_at: instant() });
    },
    /** Puts a notice into somebody's inbox, unless that person has turned its kind off. */
    deliver(personId: string, notice: Notice) {
      // `enabled` stops every kind of notice, `messages` only program messages. The reminder
      // switches have no effect here.
      const { enabled, messages } = preferencesOf(personId);
      if (!enabled || (notice.event_type === 'program_message' && !messages)) return;
      inboxOf(personId).push(item(randomUUID(), notice, instant()));
    },
  };
}

/**
 * The token needs at least one character that isn't white space.
 */
const pushToken = record({ provider: oneOf('fcm', 'apns'), token: text({ pattern: /\S/ }) });

type RegisteredDevice = ReadBy<typeof pushToken> & { id: string; personId: string; deviceId: string; platform: string };

export const notificationPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const inboxes = context.shared(openInboxes);
  let devices: RegisteredDevice[] = [];

  api.get('/notifications/inbox', signedIn, (c) => {
    const inbox = inboxes.inboxOf(c.var.person.id);
    const { items, older_cursor } = readPage(c, inbox, PAGE_SIZE);
    // Counts the unread notices of the whole inbox, not just those on this page.
    const unread = inbox.filter(({ read_at }) => read_at === null);
    return c.json({ items: items.toReversed(), unread_count: unread.length, older_cursor });
  });

  api.put('/notifications/inbox/:id/read', signedIn, (c) => {
    const item = inboxes.inboxOf(c.var.person.id).find(({ id }) => id === c.req.param('id'));
    if (!item) throw notFound('The notification');
    // Marking a notice again keeps the time of the first reading.
    item.read_at ??= new Date(now()).toISOString();
    return c.json(item);
  });

  api.get('/notifications/preferences', signedIn, (c) => c.json(inboxes.preferencesOf(c.var.person.id)));

  api.put('/notifications/preferences', signedIn, async (c) => {
    inboxes.savePreferences(c.var.person.id, await readBody(c, preferencesInput));
    return c.json(inboxes.preferencesOf(c.var.person.id));
  });

  // Leaves out the token and the ids of the person and the phone.
  const deviceRecord = ({ id, provider, platform }: RegisteredDevice) => ({ id, provider, platform });

  api.put('/notifications/devices/current', signedIn, async (c) => {
    const { person, session } = c.var;
    const { provider, token } = await readBody(c, pushToken);
    const { device_id: deviceId, platform } = session.device;
    // The platform comes from the session, not from the body. Only iOS goes with `apns`; any other
    // platform needs `fcm`.
    if (provider !== (platform === 'ios' ? 'apns' : 'fcm')) {
      throw new Problem(422, 'NOTIFICATION_PROVIDER_MISMATCH', 'The provider does not serve this platform.');
    }
    // The same person on the same phone keeps the registration id when the token changes. Somebody
    // else signing in there gets a new id. The lookup has to come before the old entries are
    // removed.
    const earlier = devices.find((device) => device.personId === person.id && device.deviceId === deviceId);
    const device = { id: earlier?.id ?? randomUUID(), personId: person.id, deviceId, platform, provider, token };
    // A phone tells its news to the person who signed in last, and to nobody else.
    devices = [...devices.filter((other) => other.deviceId !== deviceId && other.token !== token), device];
    return c.json(deviceRecord(device));
  });

  api.get('/notifications/devices', signedIn, (c) =>
    c.json(devices.filter(({ personId }) => personId === c.var.person.id).map(deviceRecord)),
  );

  api.delete('/notifications/devices/:id', signedIn, (c) => {
    // A device of another person is reported as not found, like an unknown id.
    const device = devices.find(({ id, personId }) => id === c.req.param('id') && personId === c.var.person.id);
    if (!device) throw notFound('The device', 'NOTIFICATION_DEVICE_NOT_FOUND');
    devices = devices.filter((other) => other !== device);
    return c.body(null, 204);
  });
};
