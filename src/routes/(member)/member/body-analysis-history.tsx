import { TitledPage } from '@/shell/TitledPage';

export default function MemberBodyAnalysisHistoryRoute() {
  return <TitledPage title="تاریخچهٔ آنالیز بدن" />;
}
