/*
 * Shows the member's tickets as cards with subject, status and latest activity, and a button for a
 * new ticket. `useTickets` supplies the merged tickets, the query behind them and `refresh`. The
 * query goes both to `SupportState`, which retries through `refresh`, and to `OlderPages`, which
 * adds a page to the same list. Pressing a card opens the thread of that ticket.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Card, EmptyState } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { directionOf } from '../featureLanguage';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { OlderPages } from './OlderPages';
import { SupportPage } from './SupportPage';
import { useTickets } from './supportQueries';
import { SupportState } from './SupportState';
import { supportTime } from './supportTime';
import { TicketStatus } from './TicketStatus';

export function TicketList({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  // `tickets` is also an empty array while no page has been loaded, so its length alone doesn't
  // prove that the member has no tickets.
  const { tickets, query, refresh } = useTickets();
  const copy = supportCopy[language];
  // The empty text is therefore built inside the function given to `SupportState`. The buttons for
  // a new ticket and for older pages stand outside it and don't depend on whether the function is
  // called.
  return (
    <SupportPage language={language} title={copy.tickets}>
      <Button label={copy.create} onPress={() => router.push('/member/support-new')} />
      <SupportState language={language} onRetry={refresh} query={query}>
        {() => (
          <View style={styles.tickets}>
            {tickets.length === 0 && <EmptyState title={copy.empty}>{copy.emptyHint}</EmptyState>}
            {tickets.map(({ id, subject, status, last_activity_at }) => (
              <Card key={id} onPress={() => router.push(`/member/support-ticket/${id}`)} style={styles.ticket}>
                <PageText as="name">{withDirectionMark(subject, directionOf(language))}</PageText>
                <TicketStatus language={language} status={status} />
                <PageText as="label">{`${copy.activity}: ${supportTime(last_activity_at, language)}`}</PageText>
              </Card>
            ))}
          </View>
        )}
      </SupportState>
      <OlderPages label={copy.older} query={query} />
    </SupportPage>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ tickets: { gap: spacing[3] }, ticket: { gap: spacing[1] } });
