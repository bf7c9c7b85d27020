/*
 * Shows the notifications screen to visitors whom the account guard lets through.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const NotificationsScreen = page('NotificationsScreen');

export default function NotificationsRoute() {
  return (
    <RouteGuard kind="account">
      <NotificationsScreen />
    </RouteGuard>
  );
}
