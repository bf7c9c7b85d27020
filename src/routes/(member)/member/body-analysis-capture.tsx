import { TitledPage } from '@/shell/TitledPage';

export default function MemberBodyAnalysisCaptureScreen() {
  return <TitledPage title="ثبت عکس‌های بدن" />;
}
