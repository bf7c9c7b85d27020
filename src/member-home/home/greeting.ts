import { type SharedProfile } from '@/core/profile/profileRecords';

/** By the name the member gave, else by the first part of the e-mail address. */
export const greetingName = (profile: SharedProfile | null | undefined, email: string | null | undefined): string =>
  profile?.display_name?.trim() || email?.split('@')[0] || 'دوست';
