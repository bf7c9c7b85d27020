/*
 * Opens the conversation screen behind the account guard.
 */
import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const ConversationScreen = page('ConversationScreen');

export default function ConversationRoute() {
  // Either value can be undefined or an array, and the screen receives it unchanged.
  const { kind, reviewId } = useLocalSearchParams();
  return (
    <RouteGuard kind="account">
      <ConversationScreen kind={kind} reviewId={reviewId} />
    </RouteGuard>
  );
}
