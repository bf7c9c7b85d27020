import { useRoute } from 'expo-router';
import { useState } from 'react';
import { type NoticeProps } from '@/design/components/Notice';
import { type Deed, useWrite } from '@/shell/queries/useWrite';

/** For the `Outcome` beside the button; without a message there is nothing to say. */
export type Word = Pick<NoticeProps, 'technicalDetails'> & { deed?: number; message: string | undefined };

type CheckedWriteOptions<Reply> = {
  /** As in `useWrite`, but for this opening of the screen only: the next one waits for nothing that was pressed here. */
  subject?: string;
  /** What a failure means for whoever has pressed; null for one that needs no word. */
  tell: (error: unknown) => Omit<Word, 'deed'> | null;
  /** For what can't be seen to be done from where it was pressed. */
  tellDone?: (reply: Reply) => string;
};

const nothing: Word = { message: undefined };

/** A write for what somebody has typed: `deedFor` may answer with a text instead, which says why nothing is sent. */
export function useCheckedWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before> | string,
  { subject, tell, tellDone }: CheckedWriteOptions<Reply>,
) {
  const [refusal, setRefusal] = useState<{ input: Input; word: Word } | null>(null);
  const { key } = useRoute();
  const write = useWrite(({ deed }: { input: Input; deed: Deed<Reply, Before> }) => deed, {
    subject: subject && `${subject} on ${key}`,
  });
  const { outcome, forget } = write;

  function lastWord(): Word {
    if (refusal) return refusal.word;
    if (!outcome) return nothing;
    const said = outcome.isDone ? { message: tellDone?.(outcome.reply) } : tell(outcome.error);
    return { ...nothing, ...said, deed: outcome.at };
  }

  // It stands until the next deed of its subject, wherever that is pressed.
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
    /** What this hook is at, for the button that shows it. */
    running: write.running?.input,
    isRunning: write.running !== undefined,
    failure: isDone ? nothing : word,
    success: isDone ? word : nothing,
    /** What the last press was for. */
    lastInput: refusal ? refusal.input : outcome?.input.input,
    /** The reply to the last deed, once it is done. */
    reply: outcome?.isDone ? outcome.reply : undefined,
    forget() {
      forget();
      setRefusal(null);
    },
  };
}
