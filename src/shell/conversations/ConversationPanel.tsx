/*
 * Shows a collapsible conversation with its history, outgoing messages and text field.
 * `ConversationPanel` holds the state that must outlive a change of conversation, and renders a
 * `Conversation` whose key follows the query key. `Conversation` loads the messages with
 * `useProgramConversation` and hands the result and its refetch to `useOutbox`, which supplies the
 * messages still on their way. The list shows both, and the text field writes to and sends from
 * the outbox.
 */
import { hashKey, type QueryKey } from '@tanstack/react-query';
import { type Dispatch, type SetStateAction, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Card, Outcome } from '@/design';
import { DirectionArea, useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ConversationAddress, type ConversationKind } from '@/session/communicationApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { QueryState } from '../queries/QueryState';
import { conversationLanguage, formatUnreadCount } from './conversationLanguage';
import { conversationKey, useProgramConversation } from './conversationQueries';
import { MessageComposer } from './MessageComposer';
import { MessageList } from './MessageList';
import { type Outboxes, useOutbox } from './useOutbox';

type ConversationPanelProps = ConversationAddress & { kind: ConversationKind; initiallyOpen?: boolean };

/** The messages between a member and a program's reviewer. `reviewId` takes precedence over `planId`. */
export function ConversationPanel({ kind, reviewId, planId, initiallyOpen = false }: ConversationPanelProps) {
  const { user } = useMobileAuth();
  const [isExpanded, setIsExpanded] = useState(initiallyOpen);
  // Kept above the keyed `Conversation`, so typed text and the open state survive its remount, for
  // example when an edit changes the plan's id. They are lost when the whole panel unmounts.
  const [outboxes, setOutboxes] = useState<Outboxes>({});
  // Must stay below the hooks, which have to run in the same order on every render, signed in or
  // not.
  if (!user) return null;
  const address = { reviewId, planId };
  // Contains the user's id, so two users never share an entry.
  const queryKey = conversationKey(user.id, kind, address);
  return (
    <Conversation
      // Remounts for another program or user.
      key={hashKey(queryKey)}
      address={address}
      isExpanded={isExpanded}
      kind={kind}
      onToggle={() => setIsExpanded(!isExpanded)}
      outboxes={outboxes}
      queryKey={queryKey}
      setOutboxes={setOutboxes}
    />
  );
}

type ConversationProps = {
  queryKey: QueryKey;
  kind: ConversationKind;
  address: ConversationAddress;
  isExpanded: boolean;
  onToggle: () => void;
  outboxes: Outboxes;
  setOutboxes: Dispatch<SetStateAction<Outboxes>>;
};

function Conversation({ queryKey, kind, address, isExpanded, onToggle, outboxes, setOutboxes }: ConversationProps) {
  const { copy, direction } = conversationLanguage();
  // `latest` is the query for the newest messages; `older` is a mutation that is run on request
  // with the conversation on screen.
  const { latest, older } = useProgramConversation({ queryKey, kind, address, isExpanded });
  const { data: conversation, refetch: refresh } = latest;
  const { outbox, write, send } = useOutbox({ outboxes, setOutboxes, queryKey, kind, conversation, refresh });
  // An accepted message has been sent but isn't yet covered by the history. If the refresh fails
  // then, the notice uses `refreshFailed` instead of the general `loadFailed`, so the user doesn't
  // take the message for unsent.
  const isHistoryBehind = outbox.messages.some(({ step }) => step === 'accepted');

  // The header stays in place when collapsed, with the unread count taken as 0 until the first
  // load. While `conversation` is undefined, neither the unavailable note nor the text field is
  // shown, because `available` is compared with false explicitly. Retrying a failed older page
  // passes the current conversation, not the one from the failed attempt.
  return (
    <DirectionArea direction={direction} style={styles.area}>
      <Card style={styles.card}>
        <PanelHeader isExpanded={isExpanded} onToggle={onToggle} unreadCount={conversation?.unread_count ?? 0} />
        {isExpanded && (
          <View style={styles.body}>
            <QueryState
              canRefresh
              failureMessage={copy.loadFailed}
              notRefreshedMessage={{
                failed: isHistoryBehind ? copy.refreshFailed : copy.loadFailed,
                offline: copy.offlineHistory,
              }}
              offlineMessage={copy.offline}
              placeholder={<PanelText>{copy.loading}</PanelText>}
              query={latest}
            />
            {conversation?.available === false && <Unavailable kind={kind} />}
            {conversation?.available && (
              <>
                <Outcome
                  compact
                  actionLabel={copy.retry}
                  attempt={older.submittedAt}
                  message={older.isError && copy.olderFailed}
                  onAction={() => older.mutate(conversation)}
                  variant="danger"
                />
                <MessageList
                  conversation={conversation}
                  isLoadingOlder={older.isPending}
                  onLoadOlder={older.mutate}
                  outgoing={outbox.messages}
                />
                <MessageComposer onSend={send} onWrite={write} outbox={outbox} />
              </>
            )}
          </View>
        )}
      </Card>
    </DirectionArea>
  );
}

type PanelHeaderProps = { isExpanded: boolean; onToggle: () => void; unreadCount: number };

function PanelHeader({ isExpanded, onToggle, unreadCount }: PanelHeaderProps) {
  const { copy, locale } = conversationLanguage();
  const textDirection = useTextDirection();
  // With a count of 0, both the badge and the screen reader's hint are left out.
  const hasUnread = unreadCount > 0;
  // The label is only the title, so the hint is where the unread count is added for screen
  // readers. `aria-expanded` tells them whether the panel is open, which the chevron shows
  // visually.
  return (
    <Pressable
      accessibilityHint={hasUnread ? `${unreadCount} ${copy.unreadMessages}` : undefined}
      accessibilityLabel={copy.title}
      accessibilityRole="button"
      aria-expanded={isExpanded}
      onPress={onToggle}
      style={({ pressed }) => [styles.header, pressed && styles.pressedHeader]}
    >
      <AppIcon color={colors.aqua} name="feedback" />
      <Text style={[textStyles.name, styles.title, textDirection]}>{copy.title}</Text>
      {hasUnread && <Badge tone="count" label={formatUnreadCount(unreadCount, locale)} style={styles.unreadCount} />}
      <AppIcon color={colors.aqua} name={isExpanded ? 'chevronUp' : 'chevronDown'} />
    </Pressable>
  );
}

/**
 * Takes the place of the list and the text field, with a text that depends on the kind of program.
 */
function Unavailable({ kind }: { kind: ConversationKind }) {
  const { copy } = conversationLanguage();
  return (
    <View style={styles.unavailable}>
      <AppIcon color={colors.muted} name="feedback" />
      <PanelText>{copy.unavailable[kind]}</PanelText>
    </View>
  );
}

function PanelText({ children }: { children: string }) {
  return <Text style={[textStyles.mutedText, styles.text, useTextDirection()]}>{children}</Text>;
}

/**
 * Declared below the components that use it, which works because they read it only when they
 * render, after the module has loaded.
 */
const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  // Lets the message list shrink when the keyboard opens, on a page that doesn't scroll.
  area: { flexShrink: 1 },
  card: { flexShrink: 1, padding: 0 },
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: spacing[3],
    minHeight: 64,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  pressedHeader: { opacity: 0.8 },
  title: { flex: 1 },
  unreadCount: { alignSelf: 'center' },
  body: { flexShrink: 1, gap: spacing[3], padding: spacing[4], paddingTop: 0 },
  unavailable: { alignItems: 'center', flexDirection: 'row', gap: spacing[3] },
  text: { flexShrink: 1 },
});
