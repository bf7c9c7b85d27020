import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { localIsoDate } from '@/core/calendar/tehranTime';

/** In milliseconds. The date is read at least this often, because timers pause while the phone sleeps. */
const LONGEST_WAIT = 30_000;

/** Returns today's date on the phone, and updates at midnight. */
export function useLocalDate(): string {
  const [date, setDate] = useState(() => localIsoDate());

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function read() {
      clearTimeout(timer);
      setDate(localIsoDate());
      timer = setTimeout(read, Math.min(LONGEST_WAIT, untilMidnight(new Date())));
    }
    read();
    const subscription = AppState.addEventListener('change', (state) => state === 'active' && read());
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, []);

  return date;
}

function untilMidnight(now: Date): number {
  const midnight = new Date(now);
  midnight.setHours(24, 0, 0, 0);
  return midnight.getTime() - now.getTime();
}
