/*
 * Shows the support screen in its `home` mode, behind the account guard.
 */
import { SupportScreen } from '@/member-home/support/SupportScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function SupportRoute() {
  return (
    <RouteGuard kind="account">
      <SupportScreen mode="home" />
    </RouteGuard>
  );
}
