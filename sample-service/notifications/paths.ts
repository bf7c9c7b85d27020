/*
 * Serves a member's inbox, notification preferences and push devices. Inboxes and preferences come
 * from a store shared through the context, while the devices are a list in this closure that
 * requests replace as a whole. Routes take the person from the session and look only among that
 * person's own records, so an id that belongs to someone else gets the same 404 as an unknown one.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { text } from '../fields';
import { notFound, Problem } from '../problem';
import { readBody, readPage } from '../requests';
import { type Subject } from '../serviceContext';
import { openInboxes, preferencesInput } from './inboxes';

const PAGE_SIZE = 20;

const pushToken = z.strictObject({ provider: z.enum(['fcm', 'apns']), token: text().regex(/\S/) });

type RegisteredDevice = z.infer<typeof pushToken> & {
  id: string;
  personId: string;
  deviceId: string;
  platform: string;
};

export const notificationPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const inboxes = context.shared(openInboxes);
  let devices: RegisteredDevice[] = [];

  api.get('/notifications/inbox', signedIn, (c) => {
    const inbox = inboxes.inboxOf(c.var.person.id);
    const { items, older_cursor } = readPage(c, inbox, PAGE_SIZE);
    // Counts the whole inbox and not just the page, so `unread_count` can be larger than the
    // number of items returned.
    const unread = inbox.filter(({ read_at }) => read_at === null);
    return c.json({ items: items.toReversed(), unread_count: unread.length, older_cursor });
  });

  api.put('/notifications/inbox/:id/read', signedIn, (c) => {
    const item = inboxes.inboxOf(c.var.person.id).find(({ id }) => id === c.req.param('id'));
    if (!item) throw notFound('The notification');
    // Keeps the time of the first reading if the request is repeated.
    item.read_at ??= new Date(now()).toISOString();
    return c.json(item);
  });

  api.get('/notifications/preferences', signedIn, (c) => c.json(inboxes.preferencesOf(c.var.person.id)));

  api.put('/notifications/preferences', signedIn, async (c) => {
    inboxes.savePreferences(c.var.person.id, await readBody(c, preferencesInput));
    return c.json(inboxes.preferencesOf(c.var.person.id));
  });

  // Leaves the push token out of the replies.
  const deviceRecord = ({ id, provider, platform }: RegisteredDevice) => ({ id, provider, platform });

  api.put('/notifications/devices/current', signedIn, async (c) => {
    const { person, session } = c.var;
    const { provider, token } = await readBody(c, pushToken);
    const { device_id: deviceId, platform } = session.device;
    // An iOS device must use `apns`, and every other platform `fcm`.
    if (provider !== (platform === 'ios' ? 'apns' : 'fcm')) {
      throw new Problem(422, 'NOTIFICATION_PROVIDER_MISMATCH', 'The provider does not serve this platform.');
    }
    // Looked up before the list is replaced, so that a new token for the same person and device
    // keeps the old id. If another person registers the device, it gets a new id.
    const earlier = devices.find((device) => device.personId === person.id && device.deviceId === deviceId);
    const device = { id: earlier?.id ?? randomUUID(), personId: person.id, deviceId, platform, provider, token };
    // Only the person who registered the device last gets push notifications on it.
    devices = [...devices.filter((other) => other.deviceId !== deviceId && other.token !== token), device];
    return c.json(deviceRecord(device));
  });

  api.get('/notifications/devices', signedIn, (c) =>
    c.json(devices.filter(({ personId }) => personId === c.var.person.id).map(deviceRecord)),
  );

  api.delete('/notifications/devices/:id', signedIn, (c) => {
    const device = devices.find(({ id, personId }) => id === c.req.param('id') && personId === c.var.person.id);
    if (!device) throw notFound('The device', 'NOTIFICATION_DEVICE_NOT_FOUND');
    devices = devices.filter((other) => other !== device);
    return c.body(null, 204);
  });
};
