/**
 * Compares exactly, so a query string or trailing slash gives false.
 */
export function isTokenAuthPath(pathname: string) {
  return pathname === '/auth/reset-password' || pathname === '/auth/verify-email';
}
