import { MoreScreen } from '@/member-home/more/MoreScreen';

export default function MemberMoreScreen() {
  return <MoreScreen />;
}
