import { useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { useApi } from '@/session/useApi';
import { programTimelineKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useLocalDate } from '@/shell/useLocalDate';
import { createProgramTimelineApi } from './programTimelineApi';

/** Today's state of the member's plans, in the phone's time zone. */
export function useProgramTimeline() {
  const api = useApi(createProgramTimelineApi);
  // The query key keeps the first time zone, because a new key would empty the page while it loads.
  const [firstTimeZone] = useState(resolvedIanaTimeZone);
  // The date is in the query key, so that yesterday's data aren't shown today.
  const queryKey = [...programTimelineKeys.today(firstTimeZone), useLocalDate()];
  return useQuery({ queryKey, queryFn: () => api.getToday(resolvedIanaTimeZone()) });
}
