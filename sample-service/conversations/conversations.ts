import { HOUR } from '../days';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type Person } from '../people';
import { type ConversationKind, sampleConversations } from '../lives/conversationSamples';

type Message = { id: string; sender_id: string; body: string; created_at: string };

export type Conversation = {
  kind: ConversationKind;
  reviewId: string;
  /** A nutrition plan gets a new id with each revision; this is the latest. */
  planId: string;
  memberId: string;
  /** Null until a specialist has claimed the case. */
  specialistId: string | null;
  /** Oldest first. */
  messages: Message[];
  /** How many messages each person has read, counted from the oldest. */
  readCounts: Map<string, number>;
  /** Messages by sender and request id, so that a retry doesn't add a message twice. */
  sent: Map<string, Message>;
};

type ReviewedPlan = {
  kind: ConversationKind;
  reviewId: string;
  planId: string;
  member: Person;
  specialist: Person | null;
};

const newConversation = ({ member, specialist, ...address }: ReviewedPlan): Conversation => ({
  ...address,
  memberId: member.id,
  specialistId: specialist?.id ?? null,
  messages: [],
  readCounts: new Map(),
  sent: new Map(),
});

/** One conversation per review, between the member and the specialist who has claimed the case. */
export function openConversations({ now }: ServiceContext) {
  const startedAt = now();
  const conversations = Object.values(sampleConversations).map(({ messages, unread, ...plan }): Conversation => {
    const { member, specialist, reviewId } = plan;
    return {
      ...newConversation(plan),
      messages: messages.map(([sender, hoursAgo, body], index) => ({
        id: sampleId('message', reviewId, index),
        sender_id: sender === 'member' || !specialist ? member.id : specialist.id,
        body,
        created_at: new Date(startedAt - hoursAgo * HOUR).toISOString(),
      })),
      readCounts: new Map([
        [member.id, messages.length - unread],
        [specialist?.id ?? '', messages.length],
      ]),
    };
  });

  return {
    find: (isAsked: (conversation: Conversation) => boolean) => conversations.find(isAsked),
    /** Creates the conversation of a review, or updates its plan and specialist if it exists. */
    keep(plan: ReviewedPlan) {
      const known = conversations.find(({ kind, reviewId }) => kind === plan.kind && reviewId === plan.reviewId);
      if (!known) return void conversations.push(newConversation(plan));
      known.planId = plan.planId;
      known.specialistId = plan.specialist?.id ?? null;
    },
  };
}
