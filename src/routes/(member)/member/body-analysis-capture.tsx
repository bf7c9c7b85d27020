import { useLocalSearchParams, useRouter } from 'expo-router';
import { bodyPhotoPurposeFromParam } from '@/body-capture/session/captureDraft';
import { page } from '@/pages/page';

const BodyAnalysisWizard = page('BodyAnalysisWizard');

type Params = Partial<Record<'sessionId' | 'purpose' | 'fresh', string | string[]>>;

const first = (param: string | string[] | undefined) => (Array.isArray(param) ? param[0] : param);

export default function MemberBodyAnalysisCaptureScreen() {
  const router = useRouter();
  const { sessionId, purpose, fresh } = useLocalSearchParams<Params>();
  return (
    <BodyAnalysisWizard
      onExit={() => router.replace('/member')}
      // Opened again, the address goes on with the session.
      onSessionStarted={() => router.setParams({ fresh: undefined })}
      onViewAnalysis={(id) =>
        router.push({ pathname: '/member/body-analysis-result/[sessionId]', params: { sessionId: id } })
      }
      purpose={bodyPhotoPurposeFromParam(first(purpose))}
      sessionId={first(sessionId)}
      startsFresh={first(fresh) === '1'}
    />
  );
}
