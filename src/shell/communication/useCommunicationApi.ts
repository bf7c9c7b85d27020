import { useMemo } from 'react';
import { createCommunicationApi } from '@/session/communicationApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';

export function useCommunicationApi() {
  const { request } = useMobileAuth();
  return useMemo(() => createCommunicationApi(request), [request]);
}
