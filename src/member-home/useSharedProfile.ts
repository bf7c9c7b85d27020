import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { profileKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';

/** The name and photo that the member goes by. */
export function useSharedProfile() {
  const api = useApi(createProfileApi);
  return useQuery({ queryKey: profileKeys.shared(), queryFn: api.getSharedProfile });
}
