import { MemberHomeScreen } from '@/member-home/home/MemberHomeScreen';

export default function MemberHomeRoute() {
  return <MemberHomeScreen />;
}
