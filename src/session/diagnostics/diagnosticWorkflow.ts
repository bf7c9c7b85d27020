const WORKFLOW_BY_PATH_START = [
  ['/api/v1/auth/register', 'registration'],
  ['/api/v1/auth/login', 'login'],
  ['/api/v1/auth', 'authentication'],
  ['/api/v1/profile', 'onboarding'],
  ['/api/v1/workout-plans', 'workout_generation'],
  ['/api/v1/nutrition', 'nutrition'],
  ['/api/v1/body', 'body_analysis'],
  ['/api/v1/notifications', 'notifications'],
  ['/media/', 'media'],
] as const;

/** Names a request in diagnostics without its path, which may contain IDs. */
export function diagnosticWorkflow(path: string, fallback: string): string {
  return WORKFLOW_BY_PATH_START.find(([start]) => path.startsWith(start))?.[1] ?? fallback;
}
