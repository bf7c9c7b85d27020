import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { profileKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';

/** The profile with the member's name and photo. */
export function useSharedProfile() {
  const api = useApi(createProfileApi);
  return useQuery({ queryKey: profileKeys.shared(), queryFn: api.getSharedProfile });
}
