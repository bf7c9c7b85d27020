import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { isNotificationRoutePath } from './notificationRoutes';

export const PENDING_NOTIFICATION_ROUTE_KEY = 'korvanta.notifications.pending-route';

let lastChange: Promise<unknown> = Promise.resolve();

/** Stores the route of a notification that was tapped while signed out. It survives a restart of the app. */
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

// Waits for the previous change, so that `clear` never finishes before an earlier `write`.
function afterLastChange(change: () => Promise<void>): Promise<void> {
  const result = lastChange.then(change, change);
  lastChange = result;
  return result;
}
