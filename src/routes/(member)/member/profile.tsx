import { TitledPage } from '@/shell/TitledPage';

export default function MemberProfileRoute() {
  return <TitledPage title="پروفایل" />;
}
