export const PUBLIC_ONBOARDING_DRAFT_KEY = 'korvanta.public-onboarding-draft.v1';

/** The storage key of the public questionnaire's answers: one for the phone, or after the sign-in one per account. */
export const publicDraftName = (userId?: string) =>
  userId ? `${PUBLIC_ONBOARDING_DRAFT_KEY}.${userId}` : PUBLIC_ONBOARDING_DRAFT_KEY;
