/*
 * Connects the body photo wizard to the router: URL parameters become its props, and its callbacks
 * become navigation.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { bodyPhotoPurposeFromParam } from '@/body-capture/session/captureDraft';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const BodyAnalysisWizard = page('BodyAnalysisWizard');

export default function MemberBodyAnalysisCaptureScreen() {
  // Leaving replaces this route, so going back doesn't reopen the wizard, while viewing an
  // analysis pushes a new one.
  const router = useRouter();
  // An empty sessionId is passed as undefined, and only the exact text '1' in fresh starts a new
  // session.
  const { sessionId, purpose, fresh } = useLocalSearchParams();
  return (
    <BodyAnalysisWizard
      onExit={() => router.replace('/member')}
      // Removes `fresh` from the URL, so that a reload continues the session instead of starting another one.
      onSessionStarted={() => router.setParams({ fresh: undefined })}
      onViewAnalysis={(id) =>
        router.push({ pathname: '/member/body-analysis-result/[sessionId]', params: { sessionId: id } })
      }
      purpose={bodyPhotoPurposeFromParam(firstRouteParam(purpose))}
      sessionId={firstRouteParam(sessionId) || undefined}
      startsFresh={firstRouteParam(fresh) === '1'}
    />
  );
}
