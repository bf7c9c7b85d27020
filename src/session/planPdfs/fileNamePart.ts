/** Converts a plan ID into a safe part of a file name. */
export const fileNamePart = (planId: string): string =>
  planId.replace(/[^A-Za-z0-9_-]/gu, '-').replace(/-+/g, '-') || 'plan';
