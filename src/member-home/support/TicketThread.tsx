import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type SupportMessage } from '@/core/support/supportApi';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Card } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { MessageFields } from './MessageFields';
import { SupportPage } from './SupportPage';
import { useReply, useThread } from './supportQueries';
import { supportTime } from './supportTime';
import { TicketStatus } from './TicketStatus';

export function TicketThread({ ticketId, language }: { ticketId: string; language: FeatureLanguage }) {
  const { ticket, messages, isFetching, isError, hasNextPage, fetchNextPage, refresh } = useThread(ticketId);
  const reply = useReply(ticketId);
  const [text, setText] = useState('');
  const copy = supportCopy[language];
  const hasFailed = isError && !isFetching;

  function send() {
    if (reply.isPending) return;
    reply.mutate(text.trim(), {
      onSuccess: () => {
        setText('');
        void refresh();
      },
    });
  }

  return (
    <SupportPage
      failed={hasFailed || reply.isError}
      language={language}
      loading={isFetching}
      // What couldn't be sent is sent again by its own button.
      onRetry={hasFailed ? () => void refresh() : undefined}
      title={ticket?.subject ?? copy.title}
    >
      {ticket && (
        <>
          <TicketStatus language={language} status={ticket.status} />
          <Button disabled={isFetching} label={copy.refresh} onPress={() => void refresh()} variant="ghost" />
          {hasNextPage && (
            <Button disabled={isFetching} label={copy.older} onPress={() => void fetchNextPage()} variant="ghost" />
          )}
          <View style={styles.messages}>
            {messages.map((message) => (
              <Message key={message.id} language={language} message={message} />
            ))}
          </View>
          {(ticket.status === 'closed' || ticket.status === 'resolved') && (
            <PageText as="mutedText">{copy[ticket.status]}</PageText>
          )}
          {ticket.status !== 'closed' && (
            <MessageFields
              label={copy.message}
              language={language}
              onChangeText={setText}
              onSend={send}
              sending={reply.isPending}
              sendLabel={copy.send}
              text={text}
            />
          )}
        </>
      )}
    </SupportPage>
  );
}

function Message({ message, language }: { message: SupportMessage; language: FeatureLanguage }) {
  const { sender_role, created_at, body } = message;
  const isFromSupport = sender_role === 'admin';
  return (
    <Card style={[styles.message, isFromSupport && styles.fromSupport]}>
      <PageText as="label">{supportCopy[language][isFromSupport ? 'admin' : 'member']}</PageText>
      <PageText selectable style={styles.body}>
        {body}
      </PageText>
      <PageText as="label">{supportTime(created_at, language)}</PageText>
    </Card>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  messages: { gap: spacing[3] },
  message: { gap: spacing[1] },
  fromSupport: { borderColor: colors.aqua },
  // Runs as it was written, whatever the page's language.
  body: { writingDirection: 'auto' },
});
