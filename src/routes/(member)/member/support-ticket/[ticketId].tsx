import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function SupportTicketRoute() {
  return (
    <RouteGuard kind="account">
      <TitledPage title="درخواست" />
    </RouteGuard>
  );
}
