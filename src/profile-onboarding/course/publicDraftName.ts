export const PUBLIC_ONBOARDING_DRAFT_KEY = 'korvanta.public-onboarding-draft.v1';

/** The storage key of the public questionnaire's answers: one for visitors, and one for each signed-in account. */
export const publicDraftName = (userId?: string) =>
  userId ? `${PUBLIC_ONBOARDING_DRAFT_KEY}.${userId}` : PUBLIC_ONBOARDING_DRAFT_KEY;
