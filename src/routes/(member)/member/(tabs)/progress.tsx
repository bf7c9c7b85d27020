/*
 * Progress tab behind a member guard, with no particular capability required.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const ProgressScreen = page('ProgressScreen');

export default function MemberProgressTab() {
  return (
    <RouteGuard kind="member">
      <ProgressScreen />
    </RouteGuard>
  );
}
