import { useRoute } from 'expo-router';
import { useState } from 'react';
import { type NoticeProps } from '@/design/components/Notice';
import { type Deed, useWrite } from '@/shell/queries/useWrite';

/** Props for the `Outcome` beside the button, which shows nothing without a message. */
export type Word = Pick<NoticeProps, 'technicalDetails'> & { deed?: number; message: string | undefined };

type CheckedWriteOptions<Reply> = {
  /** A mutex as in `useWrite`, but only for this opening of the screen: the next one doesn't wait for its writes. */
  subject?: string;
  /** The message for a failure; null if it needs none. */
  tell: (error: unknown) => Omit<Word, 'deed'> | null;
  /** The message for a success that can't be seen near the button. */
  tellDone?: (reply: Reply) => string;
};

const nothing: Word = { message: undefined };

/** `useWrite` with validation: if the callback returns an error message instead of a write, nothing is sent. */
export function useCheckedWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before> | string,
  { subject, tell, tellDone }: CheckedWriteOptions<Reply>,
) {
  const [refusal, setRefusal] = useState<{ input: Input; word: Word } | null>(null);
  const { key: opening } = useRoute();
  const write = useWrite(({ deed }: { input: Input; deed: Deed<Reply, Before> }) => deed, {
    subject,
    opening,
  });
  const { outcome, forget } = write;

  function lastWord(): Word {
    if (refusal) return refusal.word;
    if (!outcome) return nothing;
    const said = outcome.isDone ? { message: tellDone?.(outcome.reply) } : tell(outcome.error);
    return { ...nothing, ...said, deed: outcome.at };
  }

  // The message shows until the next write of the same subject starts, in this component or another.
  const [overtaken, setOvertaken] = useState<number>();
  const last = lastWord();
  const word = last.deed === overtaken ? nothing : last;
  if (word.deed && write.lastDeedAt > word.deed) setOvertaken(word.deed);
  const isDone = !refusal && outcome?.isDone === true;

  return {
    run(input: Input): void {
      if (write.isBusy) return;
      const deed = deedFor(input);
      if (typeof deed === 'string') {
        forget();
        setRefusal({ input, word: { deed: Date.now(), message: deed } });
      } else {
        setRefusal(null);
        write.run({ input, deed });
      }
    },
    isBusy: write.isBusy,
    /** The input of this hook's own pending write, for the button that shows a spinner. */
    running: write.running?.input,
    isRunning: write.running !== undefined,
    failure: isDone ? nothing : word,
    success: isDone ? word : nothing,
    /** The input of the last press. */
    lastInput: refusal ? refusal.input : outcome?.input.input,
    /** The response to the last write, if it succeeded. */
    reply: outcome?.isDone ? outcome.reply : undefined,
    forget() {
      forget();
      setRefusal(null);
    },
  };
}
