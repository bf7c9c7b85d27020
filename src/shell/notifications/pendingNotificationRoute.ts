import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { isNotificationRoutePath } from './notificationRoutes';

export const PENDING_NOTIFICATION_ROUTE_KEY = 'korvanta.notifications.pending-route';

let lastChange: Promise<unknown> = Promise.resolve();

/** The route of a notification that was tapped while nobody was signed in. It outlives the app run. */
export const securePendingNotificationRouteStore = {
  async read(): Promise<string | null> {
    const path = await readSecret(PENDING_NOTIFICATION_ROUTE_KEY);
    return path !== null && isNotificationRoutePath(path) ? path : null;
  },
  async write(path: string): Promise<void> {
    if (!isNotificationRoutePath(path)) throw new Error('Invalid pending notification route');
    await afterLastChange(() => writeSecret(PENDING_NOTIFICATION_ROUTE_KEY, path));
  },
  clear: (): Promise<void> => afterLastChange(() => deleteSecret(PENDING_NOTIFICATION_ROUTE_KEY)),
};

// Nobody waits for a write, so a sign-in right after it could otherwise delete the entry before it is there.
function afterLastChange(change: () => Promise<void>): Promise<void> {
  const result = lastChange.then(change, change);
  lastChange = result;
  return result;
}
