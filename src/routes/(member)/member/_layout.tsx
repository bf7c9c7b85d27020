import { HeaderlessStack } from '@/shell/routing/GuardedStack';

export default function MemberStackLayout() {
  return <HeaderlessStack />;
}
