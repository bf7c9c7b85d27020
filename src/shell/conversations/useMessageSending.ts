import { useMemo, useRef, useState } from 'react';
import { type ConversationKind, type ProgramConversation } from '@/session/communicationApi';
import { useCommunicationApi } from './conversationQueries';
import { createOutgoingMessage, isInHistory, type OutgoingMessage } from './outgoingMessage';

type Posting = { step: 'idle' } | { step: 'underway' | 'failed'; message: OutgoingMessage };

export type MessageSending = ReturnType<typeof useMessageSending>;

/** What is being written, and the way of a message from there into the history. */
export function useMessageSending(
  kind: ConversationKind,
  conversation: ProgramConversation | undefined,
  refresh: () => Promise<{ isSuccess: boolean }>,
) {
  const api = useCommunicationApi();
  const [draft, setDraft] = useState('');
  const [posting, setPosting] = useState<Posting>({ step: 'idle' });
  const [accepted, setAccepted] = useState<readonly OutgoingMessage[]>([]);
  // Stops a second press that comes before the button is drawn as disabled.
  const isPosting = useRef(false);

  const body = draft.trim();
  const isUnderway = posting.step === 'underway';
  const canSend = body !== '' && Boolean(conversation?.available && conversation.review_id) && !isUnderway;
  const outgoing = useMemo(() => {
    const sent = posting.step === 'underway' ? [...accepted, posting.message] : accepted;
    return sent.filter((message) => !conversation || !isInHistory(message, conversation));
  }, [accepted, conversation, posting]);

  // The service had taken the message and only its answer got lost.
  if (posting.step === 'failed' && conversation && isInHistory(posting.message, conversation)) {
    setPosting({ step: 'idle' });
    if (body === posting.message.body) setDraft('');
  }

  async function send() {
    if (!conversation || !canSend || isPosting.current) return;
    // The same text after a failure is the same message, sent under the same id.
    const isRetry = posting.step === 'failed' && posting.message.body === body;
    const message = isRetry ? posting.message : createOutgoingMessage(body, conversation);

    isPosting.current = true;
    setPosting({ step: 'underway', message });
    try {
      await api.send(kind, message.reviewId, message.body, message.id);
    } catch {
      setPosting({ step: 'failed', message });
      return;
    } finally {
      isPosting.current = false;
    }
    setDraft('');
    setPosting({ step: 'idle' });
    setAccepted((others) => [...others, { ...message, isUnderway: false }]);
    const { isSuccess } = await refresh();
    if (isSuccess) setAccepted((others) => others.filter(({ id }) => id !== message.id));
  }

  return { draft, setDraft, isUnderway, hasFailed: posting.step === 'failed', canSend, send, outgoing };
}
