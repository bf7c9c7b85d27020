import { useLocalSearchParams } from 'expo-router';
import { SupportScreen } from '@/member-home/support/SupportScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function SupportTicketRoute() {
  const { ticketId } = useLocalSearchParams<{ ticketId: string }>();
  return (
    <RouteGuard kind="account">
      <SupportScreen mode="detail" ticketId={ticketId} />
    </RouteGuard>
  );
}
