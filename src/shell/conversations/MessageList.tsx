/*
 * Shows a conversation's history with the messages still on their way below it, and speaks newly
 * received ones. Two refs steer the scrolling: `list` gives access to the scroll view, and
 * `isNearNewest` remembers whether the user was close to the end at the last scroll event. A
 * content size change scrolls down only if that flag is set, while a message going underway
 * scrolls down regardless of it.
 */
import { memo, useEffect, useRef } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, Text } from 'react-native';
import { Button } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { type ProgramConversation } from '@/session/communicationApi';
import { conversationLanguage } from './conversationLanguage';
import { growUpwards } from './growUpwards';
import { MessageBubble } from './MessageBubble';
import { type OutgoingMessage } from './outbox';

type MessageListProps = {
  conversation: ProgramConversation;
  /** Failed messages aren't shown, because their text is back in the field. */
  outgoing: readonly OutgoingMessage[];
  isLoadingOlder: boolean;
  onLoadOlder: (conversation: ProgramConversation) => void;
};

/**
 * Opens at the newest message. Scrolls to each message that the user sends, and to received ones unless the user is
 * reading older ones.
 */
export const MessageList = memo(function MessageList({
  conversation,
  outgoing,
  isLoadingOlder,
  onLoadOlder,
}: MessageListProps) {
  const { copy } = conversationLanguage();
  const { messages, older_cursor, review_id, viewer_id } = conversation;
  const list = useRef<ScrollView>(null);
  // Starts as true so that the first layout scrolls to the newest message. A ref, because a scroll
  // event needn't render the list again.
  const isNearNewest = useRef(true);
  const textDirection = useTextDirection();
  const shown = [...messages, ...outgoing.filter(({ step }) => step !== 'failed')];
  // The outbox has at most one message underway. A retry keeps its id, but the failure in between
  // made this undefined, so the effect below still runs for it.
  const underwayId = outgoing.find(({ step }) => step === 'underway')?.id;
  // Stands above the early return for an empty list, because hooks must run in the same order on
  // every render.
  useSpokenMessages(conversation);

  const showNewest = () => list.current?.scrollToEnd({ animated: false });
  useEffect(() => {
    if (underwayId) showNewest();
  }, [underwayId]);

  if (shown.length === 0) return <Text style={[textStyles.mutedText, textDirection]}>{copy.noMessages}</Text>;
  return (
    <ScrollView
      {...growUpwards}
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      onContentSizeChange={() => isNearNewest.current && showNewest()}
      onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        isNearNewest.current = distanceToEnd(nativeEvent) < NEAR;
      }}
      ref={list}
      scrollEventThrottle={100}
      style={[styles.list, growUpwards.style]}
    >
      {older_cursor && review_id ? (
        <Button label={copy.older} loading={isLoadingOlder} onPress={() => onLoadOlder(conversation)} variant="ghost" />
      ) : null}
      {shown.map((message) => (
        <MessageBubble key={message.id} isOwn={message.sender_id === viewer_id} message={message} />
      ))}
    </ScrollView>
  );
});

/** Announces the other side's new messages to screen readers while the conversation is open. */
function useSpokenMessages({ messages, viewer_id }: ProgramConversation) {
  // Loading an older page adds messages at the front and leaves this id unchanged, so old messages
  // aren't spoken.
  const newestId = messages.at(-1)?.id;
  // Starts at the newest message, so what is already there on opening isn't read out.
  const lastSpokenId = useRef(newestId);
  useEffect(() => {
    if (newestId === lastSpokenId.current) return;
    // With messages a, b, c, d and b spoken last, this gives c and d. If the last spoken id isn't
    // found, as after an empty start, `findIndex` gives -1 and all messages count as new.
    const news = messages.slice(messages.findIndex(({ id }) => id === lastSpokenId.current) + 1);
    lastSpokenId.current = newestId;
    const received = news.filter(({ sender_id }) => sender_id !== viewer_id);
    const { copy } = conversationLanguage();
    if (received.length > 0) announce([copy.otherSender, ...received.map(({ body }) => body)].join('\n'));
  }, [messages, newestId, viewer_id]);
}

/** In points. Within this distance of the end, the list scrolls to new messages. */
const NEAR = 80;

/**
 * With content 1000 high, a list 400 high and an offset of 550, 50 is left, which counts as near.
 * At an offset of 400, 200 is left, and new content no longer moves the list.
 */
const distanceToEnd = ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) =>
  contentSize.height - layoutMeasurement.height - contentOffset.y;

const styles = StyleSheet.create({ list: { maxHeight: 400 } });
