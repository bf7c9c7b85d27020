import { TitledPage } from '@/shell/TitledPage';

export default function MemberBodyAnalysisResultRoute() {
  return <TitledPage title="نتیجهٔ آنالیز بدن" />;
}
