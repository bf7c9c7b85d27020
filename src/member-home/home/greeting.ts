import { type SharedProfile } from '@/core/profile/profileRecords';

/** The display name, else the part of the e-mail address before the @. */
export const greetingName = (profile: SharedProfile | null | undefined, email: string | null | undefined): string =>
  profile?.display_name?.trim() || email?.split('@')[0] || 'دوست';
