import { useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { useApi } from '@/session/useApi';
import { programTimelineKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createProgramTimelineApi } from './programTimelineApi';

/** Where the member stands today, by the phone's time zone as it was when the screen opened. */
export function useProgramTimeline() {
  const api = useApi(createProgramTimelineApi);
  const [timeZone] = useState(resolvedIanaTimeZone);
  return useQuery({ queryKey: programTimelineKeys.today(timeZone), queryFn: () => api.getToday(timeZone) });
}
