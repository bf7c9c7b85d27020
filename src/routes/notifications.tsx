import { NotificationsScreen } from '@/shell/notifications/NotificationsScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function NotificationsRoute() {
  return (
    <RouteGuard kind="account">
      <NotificationsScreen />
    </RouteGuard>
  );
}
