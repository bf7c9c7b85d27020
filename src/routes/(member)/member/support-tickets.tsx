/*
 * Renders a page that has only a title, behind the account guard.
 */
import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function SupportRoute() {
  return (
    <RouteGuard kind="account">
      <TitledPage title="درخواست‌ها" />
    </RouteGuard>
  );
}
