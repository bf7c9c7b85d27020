/*
 * Shows the body analysis history outside the tabs, so without tabRoot.
 */
import { page } from '@/pages/page';

const BodyAnalysisHistoryScreen = page('BodyAnalysisHistoryScreen');

export default function MemberBodyAnalysisHistoryRoute() {
  return <BodyAnalysisHistoryScreen />;
}
