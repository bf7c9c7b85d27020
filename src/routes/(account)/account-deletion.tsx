import { TitledPage } from '@/shell/TitledPage';

export default function AccountDeletionRoute() {
  return <TitledPage title="حذف حساب" />;
}
