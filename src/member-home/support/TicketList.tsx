import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Card, EmptyState } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { PageText } from '../PageText';
import { type FeatureLanguage } from '../progress/progressTexts';
import { SupportPage } from './SupportPage';
import { useTickets } from './supportQueries';
import { supportTime } from './supportTime';
import { TicketStatus } from './TicketStatus';

export function TicketList({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  const { tickets, data, isFetching, isError, hasNextPage, fetchNextPage, refresh } = useTickets();
  const copy = supportCopy[language];
  return (
    <SupportPage
      failed={isError && !isFetching}
      language={language}
      loading={isFetching}
      onRetry={() => void refresh()}
      title={copy.tickets}
    >
      <Button label={copy.create} onPress={() => router.push('/member/support-new')} />
      {data && tickets.length === 0 && <EmptyState title={copy.empty}>{copy.emptyHint}</EmptyState>}
      <View style={styles.tickets}>
        {tickets.map(({ id, subject, status, last_activity_at }) => (
          <Card key={id} onPress={() => router.push(`/member/support-ticket/${id}`)} style={styles.ticket}>
            <PageText as="name">{subject}</PageText>
            <TicketStatus language={language} status={status} />
            <PageText as="label">{`${copy.activity}: ${supportTime(last_activity_at, language)}`}</PageText>
          </Card>
        ))}
      </View>
      {hasNextPage && (
        <Button disabled={isFetching} label={copy.older} onPress={() => void fetchNextPage()} variant="ghost" />
      )}
    </SupportPage>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ tickets: { gap: spacing[3] }, ticket: { gap: spacing[1] } });
