import { TitledPage } from '@/shell/TitledPage';

export default function MemberHomeRoute() {
  return <TitledPage isRoot title="امروز" />;
}
