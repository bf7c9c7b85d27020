/*
 * Opens the support screen for a new request, behind a guard of kind account.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const SupportScreen = page('SupportScreen');

export default function SupportRoute() {
  return (
    <RouteGuard kind="account">
      <SupportScreen mode="new" />
    </RouteGuard>
  );
}
