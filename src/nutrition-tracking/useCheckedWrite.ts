import { useState } from 'react';
import { type NoticeProps } from '@/design/components/Notice';
import { type Deed, useWrite } from '@/shell/queries/useWrite';

type Told = Pick<NoticeProps, 'message' | 'technicalDetails'>;

type CheckedWriteOptions = {
  /** As in `useWrite`. */
  subject?: string;
  /** What a failure means for whoever has pressed; null for one that needs no word. */
  tell: (error: unknown) => Told | null;
};

/** A write for what somebody has typed: `deedFor` may answer with a text instead, which says why nothing is sent. */
export function useCheckedWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before> | string,
  { subject, tell }: CheckedWriteOptions,
) {
  const [refusal, setRefusal] = useState<(Told & { deed: number }) | null>(null);
  const write = useWrite(({ deed }: { input: Input; deed: Deed<Reply, Before> }) => deed, { subject });
  const { outcome, forget } = write;
  const told = outcome && !outcome.isDone ? tell(outcome.error) : null;

  return {
    run(input: Input): void {
      if (write.isBusy) return;
      const deed = deedFor(input);
      if (typeof deed === 'string') {
        forget();
        setRefusal({ deed: Date.now(), message: deed });
      } else {
        setRefusal(null);
        write.run({ input, deed });
      }
    },
    isBusy: write.isBusy,
    /** What this hook is at, for the button that shows it. */
    running: write.running?.input,
    isRunning: write.running !== undefined,
    /** For the `Outcome` beside the button; its message is missing as long as nothing has gone wrong. */
    failure: refusal ?? { ...told, deed: outcome?.at, message: told?.message },
    /** The reply to the last deed, once it is done. */
    reply: outcome?.isDone ? outcome.reply : undefined,
    forget() {
      forget();
      setRefusal(null);
    },
  };
}
