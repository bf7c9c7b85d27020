/*
 * Shows one ticket with its messages and a field for a reply. `useThread` loads the thread page by
 * page, and `useReply` sends the text and puts the new message into the same cached thread, from
 * which this page renders again. The typed text is state of this page and is cleared only by a
 * successful reply. The status of the ticket decides which notice appears and whether a reply can
 * be sent.
 */
import { useState } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { type SupportMessage } from '@/core/support/supportApi';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Card } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { directionOf } from '../featureLanguage';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { MessageFields } from './MessageFields';
import { OlderPages } from './OlderPages';
import { SupportPage } from './SupportPage';
import { useReply, useThread } from './supportQueries';
import { SupportState } from './SupportState';
import { supportTime } from './supportTime';
import { TicketStatus } from './TicketStatus';

export function TicketThread({ ticketId, language }: { ticketId: string; language: FeatureLanguage }) {
  // `ticket` is undefined until a page has been loaded. Until then the heading falls back to a
  // general title, and there is no reply field.
  const { ticket, messages, query, refresh } = useThread(ticketId);
  const [text, setText] = useState('');
  // The callback runs after success only, so a failed reply stays in the field and can be sent
  // again.
  const reply = useReply(ticketId, () => setText(''));
  const copy = supportCopy[language];

  // The reply field stands outside `SupportState`, so that it depends only on `ticket` and `text`.
  // A resolved ticket keeps the field, as a reply reopens it. A closed ticket hides it if it is
  // empty; if the ticket is closed while the member is typing, the field stays with its text, but
  // `incomplete` marks it as not ready to send.
  return (
    <SupportPage language={language} title={ticket?.subject ?? copy.title}>
      <SupportState language={language} onRetry={refresh} query={query}>
        {() =>
          ticket && (
            <>
              <TicketStatus language={language} status={ticket.status} />
              <Button
                label={copy.refresh}
                loading={query.isRefetching}
                onPress={() => void refresh()}
                variant="ghost"
              />
              <OlderPages label={copy.older} query={query} />
              <View style={styles.messages}>
                {messages.map((message) => (
                  <Message key={message.id} language={language} message={message} />
                ))}
              </View>
            </>
          )
        }
      </SupportState>
      {ticket && (
        <>
          {(ticket.status === 'closed' || ticket.status === 'resolved') && (
            <PageText as="mutedText">{copy[ticket.status]}</PageText>
          )}
          {(ticket.status !== 'closed' || text !== '') && (
            <MessageFields
              incomplete={ticket.status === 'closed'}
              label={copy.message}
              language={language}
              onChangeText={setText}
              onSend={() => reply.run(text.trim())}
              outcome={reply.outcome}
              sending={reply.isBusy}
              sendLabel={copy.send}
              text={text}
            />
          )}
        </>
      )}
    </SupportPage>
  );
}

/**
 * Shows one message with its sender, text and time. The text is selectable, so that it can be
 * copied.
 */
function Message({ message, language }: { message: SupportMessage; language: FeatureLanguage }) {
  const { sender_role, created_at, body } = message;
  // Any role other than `admin` is shown as the member's own.
  const isFromSupport = sender_role === 'admin';
  return (
    <Card style={[styles.message, isFromSupport && styles.fromSupport]}>
      <PageText as="label">{supportCopy[language][isFromSupport ? 'admin' : 'member']}</PageText>
      <PageText selectable style={styles.body}>
        {withDirectionMark(body, directionOf(language))}
      </PageText>
      <PageText as="label">{supportTime(created_at, language)}</PageText>
    </Card>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * A coloured border sets the messages from support apart; it is added to the common `message`
 * style.
 */
const styles = StyleSheet.create({
  messages: { gap: spacing[3] },
  message: { gap: spacing[1] },
  fromSupport: { borderColor: colors.aqua },
  // Each message has the direction of its text, not of the page. Browsers need `plaintext` for that.
  body: { unicodeBidi: 'plaintext', writingDirection: 'auto' } as TextStyle,
});
