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
  // Constant, so that after a flight the page keeps its data until the response for the new time zone arrives.
  const [firstTimeZone] = useState(resolvedIanaTimeZone);
  // Data from another day count as none. The service's date can't decide that, since the phone's clock may be wrong.
  const queryKey = [...programTimelineKeys.today(firstTimeZone), useLocalDate()];
  return useQuery({ queryKey, queryFn: () => api.getToday(resolvedIanaTimeZone()) });
}
