/*
 * Picks the name for a greeting; `||` skips blank values as well as missing ones.
 */
import { type SharedProfile } from '@/core/profile/profileRecords';

export const greetingName = (profile: SharedProfile | null | undefined, email: string | null | undefined): string =>
  profile?.display_name?.trim() || email?.split('@')[0] || 'دوست';
