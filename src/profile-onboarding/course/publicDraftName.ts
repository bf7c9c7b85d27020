export const PUBLIC_ONBOARDING_DRAFT_KEY = 'korvanta.public-onboarding-draft.v1';

/** Where the answers given before an account are kept: on the phone for whoever comes, or for one account alone. */
export const publicDraftName = (userId?: string) =>
  userId ? `${PUBLIC_ONBOARDING_DRAFT_KEY}.${userId}` : PUBLIC_ONBOARDING_DRAFT_KEY;
