import { ApiError } from '@/core/errors/apiError';
import { errorType, logDevelopmentDiagnostic } from '@/session/telemetry';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { type SpecialistAccessSnapshot, type SpecialistAccessState, type SpecialistRole } from './routeDecision';

const ACCESS_PATHS: Record<SpecialistRole, string> = {
  coach: '/api/v1/coach/workout-reviews/access',
  physician: '/api/v1/nutrition/physician/access',
};

/** Asks for both roles at once and never rejects. */
export async function loadSpecialistAccess(request: SessionRequest): Promise<SpecialistAccessSnapshot> {
  const [coach, physician] = await Promise.all([probeAccess(request, 'coach'), probeAccess(request, 'physician')]);
  const errors = {
    ...(coach.state === 'error' && { coach: coach.error }),
    ...(physician.state === 'error' && { physician: physician.error }),
  };
  return {
    coach: coach.state,
    physician: physician.state,
    ...(Object.keys(errors).length > 0 && { errors }),
  };
}

type Probe = { state: SpecialistAccessState; error?: unknown };

async function probeAccess(request: SessionRequest, role: SpecialistRole): Promise<Probe> {
  try {
    const { authorized } = (await request({ path: ACCESS_PATHS[role] })) as { authorized?: unknown };
    if (typeof authorized === 'boolean') return { state: authorized ? 'granted' : 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      error_type: 'InvalidAccessResponse',
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error: new Error('Invalid specialist access response') };
  } catch (error) {
    if (error instanceof ApiError && error.status === 403) return { state: 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      error_type: errorType(error),
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error };
  }
}
