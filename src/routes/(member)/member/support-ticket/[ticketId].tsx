/*
 * Opens the same support screen as the new-request route, but in detail mode for one ticket.
 */
import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const SupportScreen = page('SupportScreen');

export default function SupportTicketRoute() {
  // The type argument declares ticketId as one string, matching the single path segment.
  const { ticketId } = useLocalSearchParams<{ ticketId: string }>();
  return (
    <RouteGuard kind="account">
      <SupportScreen mode="detail" ticketId={ticketId} />
    </RouteGuard>
  );
}
