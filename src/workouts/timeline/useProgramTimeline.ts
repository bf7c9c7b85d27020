import { useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { useApi } from '@/session/useApi';
import { programTimelineKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useLocalDate } from '@/shell/useLocalDate';
import { createProgramTimelineApi } from './programTimelineApi';

/** Where the member stands today, by the phone's time zone. */
export function useProgramTimeline() {
  const api = useApi(createProgramTimelineApi);
  // After a flight the page goes on with what it shows until the answer from there has come.
  const [firstTimeZone] = useState(resolvedIanaTimeZone);
  // What was read on another day counts as none. The service's own date can't tell: the phone's clock may be wrong.
  const queryKey = [...programTimelineKeys.today(firstTimeZone), useLocalDate()];
  return useQuery({ queryKey, queryFn: () => api.getToday(resolvedIanaTimeZone()) });
}
