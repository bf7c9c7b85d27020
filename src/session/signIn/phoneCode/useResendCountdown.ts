import { useEffect, useState } from 'react';
import { type PhoneOtpReply } from '../../mobileAuthApi';

/** Counts the seconds until another code may be requested. It reads the clock, so time in the background counts too. */
export function useResendCountdown() {
  const [endsAt, setEndsAt] = useState(0);
  const [seconds, setSeconds] = useState(0);
  const isWaiting = seconds > 0;

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => setSeconds((left) => Math.min(left - 1, secondsUntil(endsAt))), 1000);
    return () => clearInterval(timer);
  }, [isWaiting, endsAt]);

  function start(reply: PhoneOtpReply | undefined) {
    const wait = Math.max(0, Math.ceil(Number(reply?.retry_after_seconds) || 0));
    setEndsAt(Date.now() + wait * 1000);
    setSeconds(wait);
  }

  return { seconds, start };
}

const secondsUntil = (instant: number) => Math.max(0, Math.round((instant - Date.now()) / 1000));
