import { useApi } from '@/session/useApi';
import { profileKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createProfileApi } from '@/shell/routing/profileApi';

/** The name and photo that the member goes by. */
export function useSharedProfile() {
  const api = useApi(createProfileApi);
  return useQuery({ queryKey: profileKeys.shared(), queryFn: api.getSharedProfile });
}
