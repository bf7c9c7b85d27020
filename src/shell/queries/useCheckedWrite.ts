import { useRoute } from 'expo-router';
import { useState } from 'react';
import { type NoticeProps } from '@/design/components/Notice';
import { type Write, useWrite } from './useWrite';

/** Props for the `Outcome` beside the button. Without a message, `Outcome` renders nothing. */
export type OutcomeMessage = Pick<NoticeProps, 'technicalDetails'> & { attempt?: number; message: string | undefined };

type CheckedWriteOptions<Reply> = {
  /** On one page, only one write with this subject runs at a time. */
  subject?: string;
  /** The message for a failure; null if it needs none. */
  tell: (error: unknown) => Omit<OutcomeMessage, 'attempt'> | null;
  /** The message for a success whose result isn't visible near the button. */
  tellDone?: (reply: Reply) => string;
};

const nothing: OutcomeMessage = { message: undefined };

/** `useWrite` with validation: if the callback returns an error message instead of a write, nothing is sent. */
export function useCheckedWrite<Input = void, Reply = unknown, Before = unknown>(
  writeFor: (input: Input) => Write<Reply, Before> | string,
  { subject, tell, tellDone }: CheckedWriteOptions<Reply>,
) {
  const [invalid, setInvalid] = useState<{ input: Input; message: string; attempt: number } | null>(null);
  const { key: opening } = useRoute();
  const mutation = useWrite(({ write }: { input: Input; write: Write<Reply, Before> }) => write, {
    subject,
    opening,
  });
  const { outcome, reset } = mutation;

  function latestMessage(): OutcomeMessage {
    if (invalid) return { message: invalid.message, attempt: invalid.attempt };
    if (!outcome) return nothing;
    const told = outcome.isDone ? { message: tellDone?.(outcome.reply) } : tell(outcome.error);
    return { ...nothing, ...told, attempt: outcome.at };
  }

  // Hides the message as soon as another write of the same subject starts.
  const [outdated, setOutdated] = useState<number>();
  const latest = latestMessage();
  const shown = latest.attempt === outdated ? nothing : latest;
  if (shown.attempt && mutation.lastWriteAt > shown.attempt) setOutdated(shown.attempt);
  const isDone = !invalid && outcome?.isDone === true;

  return {
    run(input: Input): void {
      if (mutation.isBusy) return;
      const write = writeFor(input);
      if (typeof write === 'string') {
        reset();
        setInvalid({ input, message: write, attempt: Date.now() });
      } else {
        setInvalid(null);
        mutation.run({ input, write });
      }
    },
    isBusy: mutation.isBusy,
    /** The input of this hook's pending write, to show a spinner on the pressed button. */
    running: mutation.running?.input,
    isRunning: mutation.running !== undefined,
    failure: isDone ? nothing : shown,
    success: isDone ? shown : nothing,
    /** The input of the last press, once its outcome is known. */
    lastInput: invalid ? invalid.input : outcome?.input.input,
    /** The response to the last write, if it succeeded. */
    reply: outcome?.isDone ? outcome.reply : undefined,
    reset() {
      reset();
      setInvalid(null);
    },
  };
}
