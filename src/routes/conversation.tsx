import { useLocalSearchParams } from 'expo-router';
import { ConversationScreen } from '@/shell/conversations/ConversationScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function ConversationRoute() {
  const { kind, reviewId } = useLocalSearchParams();
  return (
    <RouteGuard kind="account">
      <ConversationScreen kind={kind} reviewId={reviewId} />
    </RouteGuard>
  );
}
