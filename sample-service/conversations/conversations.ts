import { HOUR } from '../days';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type Person } from '../people';
import { type ConversationKind, sampleConversations } from '../lives/conversationSamples';

export type Message = { id: string; sender_id: string; body: string; created_at: string };

export type Conversation = {
  kind: ConversationKind;
  reviewId: string;
  /** A nutrition plan gets a new id with each revision; this is the latest. */
  planId: string;
  memberId: string;
  /** Null until a specialist has claimed the case. */
  specialistId: string | null;
};

type StoredMessage = {
  message: Message;
  /** As it was when the message was written; another specialist may have claimed the review since. */
  conversation: Conversation;
  readerIds: Set<string>;
};

type ReviewedPlan = {
  kind: ConversationKind;
  reviewId: string;
  planId: string;
  member: Person;
  specialist: Person | null;
};

/** One conversation per review, between the member and the specialist who has claimed the case. */
export function openConversations({ now }: ServiceContext) {
  const startedAt = now();
  /** The one updated last is at the end. */
  const conversations: Conversation[] = [];
  /** Oldest first for each member and kind. */
  const stored: StoredMessage[] = [];

  for (const { messages, unread, ...plan } of Object.values(sampleConversations)) {
    const { member, specialist, reviewId } = plan;
    const conversation = keep(plan);
    messages.forEach(([sender, hoursAgo, body], index) => {
      const message = {
        id: sampleId('message', reviewId, index),
        sender_id: sender === 'member' || !specialist ? member.id : specialist.id,
        body,
        created_at: new Date(startedAt - hoursAgo * HOUR).toISOString(),
      };
      const isRead = index < messages.length - unread;
      const readerIds = new Set([specialist?.id ?? '', ...(isRead ? [member.id] : [])]);
      stored.push({ message, conversation, readerIds });
    });
  }

  /** Creates or updates the conversation of a review. */
  function keep({ kind, reviewId, planId, member, specialist }: ReviewedPlan): Conversation {
    // Until a physician claims the case, the member can still write to the previous one.
    const previous = conversations.findLast(
      (other) => kind === 'nutrition' && other.kind === kind && other.memberId === member.id && other.specialistId,
    );
    const specialistId = specialist?.id ?? previous?.specialistId ?? null;
    const known = conversations.findIndex((other) => other.kind === kind && other.reviewId === reviewId);
    if (known >= 0) conversations.splice(known, 1);
    const conversation = { kind, reviewId, planId, memberId: member.id, specialistId };
    conversations.push(conversation);
    return conversation;
  }

  return {
    keep,
    find: (isAsked: (conversation: Conversation) => boolean) => conversations.find(isAsked),
    /** What was written about this review, and earlier between the same two people. */
    messagesOf: ({ kind, reviewId, memberId, specialistId }: Conversation) =>
      stored.filter(
        ({ conversation }) =>
          conversation.kind === kind &&
          conversation.memberId === memberId &&
          (conversation.reviewId === reviewId || conversation.specialistId === specialistId),
      ),
    add: (conversation: Conversation, message: Message) => stored.push({ message, conversation, readerIds: new Set() }),
  };
}
