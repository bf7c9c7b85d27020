/*
 * Asks one access endpoint per specialist role and combines the answers into a snapshot that holds
 * a state for each role. A probe settles as granted, denied or error instead of rejecting, so one
 * failed check leaves the other role's answer usable. The errors travel beside the states, under
 * the name of their role.
 */
import { ApiError } from '@/core/errors/apiError';
import { errorType, logDevelopmentDiagnostic } from '@/session/telemetry';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { type SpecialistAccessSnapshot, type SpecialistAccessState } from './routeDecision';
import { forEachSpecialistRole, type SpecialistRole, specialistRoleNames, specialistRoles } from './specialistRoles';

/** Checks in parallel which specialist roles the user has. Never rejects. */
export async function loadSpecialistAccess(request: SessionRequest): Promise<SpecialistAccessSnapshot> {
  const answers = await Promise.all(
    specialistRoleNames.map(async (role) => [role, await probeAccess(request, role)] as const),
  );
  const probes = new Map(answers);
  const failed = answers.filter(([, { state }]) => state === 'error');
  // With `coach` granted and `physician` failed, this gives `coach: 'granted'`, `physician:
  // 'error'` and `errors` with the single key `physician`. Without a failure the `errors` key is
  // absent.
  return {
    ...forEachSpecialistRole((role) => probes.get(role)!.state),
    ...(failed.length > 0 && { errors: Object.fromEntries(failed.map(([role, { error }]) => [role, error])) }),
  };
}

type Probe = { state: SpecialistAccessState; error?: unknown };

async function probeAccess(request: SessionRequest, role: SpecialistRole): Promise<Probe> {
  try {
    const { authorized } = (await request({ path: specialistRoles[role].accessPath })) as { authorized?: unknown };
    // Only a real boolean counts. A missing field or the text 'false' becomes an error, not a
    // grant.
    if (typeof authorized === 'boolean') return { state: authorized ? 'granted' : 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      error_type: 'InvalidAccessResponse',
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error: new Error('Invalid specialist access response') };
  } catch (error) {
    // A 403 is a clear no. Other failures leave the question open, so they give 'error'.
    if (error instanceof ApiError && error.status === 403) return { state: 'denied' };
    logDevelopmentDiagnostic('specialist_access_failed', 'error', {
      error_type: errorType(error),
      operation: 'specialist_access',
      role,
    });
    return { state: 'error', error };
  }
}
