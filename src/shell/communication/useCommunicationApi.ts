/*
 * Provides the session's communication client, memoized because `createCommunicationApi` is a
 * stable import.
 */
import { createCommunicationApi } from '@/session/communicationApi';
import { useApi } from '@/session/useApi';

export function useCommunicationApi() {
  return useApi(createCommunicationApi);
}
