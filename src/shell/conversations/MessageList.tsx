import { type Context, memo, type ReactElement, useEffect, useMemo, useRef } from 'react';
import { FlatList, ScrollView, StyleSheet, Text } from 'react-native';
import { Button } from '@/design';
import { getTextDirectionStyle } from '@/design/direction';
import { textStyles } from '@/design/textStyles';
import { type ProgramConversation } from '@/session/communicationApi';
import { conversationLanguage } from './conversationLanguage';
import { MessageBubble, type ShownMessage } from './MessageBubble';
import { type OutgoingMessage } from './outbox';

type MessageListProps = {
  conversation: ProgramConversation;
  /** A failed one is back in the field. */
  outgoing: readonly OutgoingMessage[];
  isLoadingOlder: boolean;
  onLoadOlder: (conversation: ProgramConversation) => void;
};

/** Grows upwards from the newest message: that one is in view, and older ones join without moving what is read. */
export const MessageList = memo(function MessageList({
  conversation,
  outgoing,
  isLoadingOlder,
  onLoadOlder,
}: MessageListProps) {
  const { copy, direction, fontFamily } = conversationLanguage();
  const { messages, older_cursor, review_id, viewer_id } = conversation;
  const list = useRef<FlatList<ShownMessage>>(null);
  const newestFirst = useMemo<ShownMessage[]>(() => {
    const onTheirWay = outgoing.filter(({ step }) => step !== 'failed');
    return [...messages, ...onTheirWay].reverse();
  }, [messages, outgoing]);
  const underwayId = outgoing.find(({ step }) => step === 'underway')?.id;

  useEffect(() => {
    // Scrolling there would draw all the messages on the way.
    if (underwayId) list.current?.scrollToOffset({ animated: false, offset: 0 });
  }, [underwayId]);

  if (newestFirst.length === 0) {
    return (
      <Text style={[textStyles.mutedText, { fontFamily }, getTextDirectionStyle(direction)]}>{copy.noMessages}</Text>
    );
  }
  return asOwnScrollRegion(
    <FlatList
      data={newestFirst}
      initialNumToRender={8}
      inverted
      keyboardShouldPersistTaps="handled"
      keyExtractor={({ id }) => id}
      // The end of the list, and so its top.
      ListFooterComponent={
        older_cursor && review_id ? (
          <Button
            label={copy.older}
            loading={isLoadingOlder}
            onPress={() => onLoadOlder(conversation)}
            variant="ghost"
          />
        ) : null
      }
      maintainVisibleContentPosition={keepPlace}
      nestedScrollEnabled
      ref={list}
      renderItem={({ item }) => <MessageBubble isOwn={item.sender_id === viewer_id} message={item} />}
      style={styles.list}
      windowSize={7}
    />,
  );
});

// On the phone only.
const { Context: PageScroll } = ScrollView as { Context?: Context<unknown> };

/** React Native reports any list on a scrolling page as a mistake; this one has a height of its own. */
function asOwnScrollRegion(list: ReactElement) {
  return PageScroll ? <PageScroll value={null}>{list}</PageScroll> : list;
}

/** Who reads older messages is not moved by a new one; who is near the newest follows it. */
const keepPlace = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

const styles = StyleSheet.create({
  list: { maxHeight: 400 },
});
