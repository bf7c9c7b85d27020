/** A plan's id as a part of a file's name. */
export const fileNamePart = (planId: string): string =>
  planId.replace(/[^A-Za-z0-9_-]/gu, '-').replace(/-+/g, '-') || 'plan';
