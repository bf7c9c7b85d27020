/*
 * Renders a desk's queue as cards. `caseOf` turns each loaded item into a `QueueCase`, so the same
 * list serves both audiences with their different item types. Cases with an `instant` go into
 * recency groups, and the others follow without a header. A card's button hands the original item
 * to `desk.open`, and the outcome returns through `desk.notice` to the card with the matching id.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { groupReviewQueueByRecency } from '@/core/reviews/reviewQueue';
import { Button, Card, EmptyState, ReviewQueueGroupHeader, SectionHeader } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type MobileQueryResult } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskOutcome } from './DeskOutcome';
import { type DeskNotice } from './useDesk';

export type QueueCase<Item> = {
  /**
   * Must equal what the desk's `idOf` returns for the item, because `open` uses that id for both
   * `button` and `noticeId`. With another id the card would show neither its spinner nor its
   * outcome. It is also the React key, so it must be unique in the queue.
   */
  id: string;
  item: Item;
  /**
   * Null and an empty string both show a generic name instead.
   */
  member: string | null;
  /** The time by which the queue is sorted. Cases without one are at the end. */
  instant: string | null;
  facts: ReactNode;
  state: ReactNode;
  action: string;
};

type DeskQueueProps<Item> = {
  desk: {
    queue: MobileQueryResult<Item[]> & { refetch: () => unknown };
    isOffline: boolean;
    isBusy: boolean;
    isWorking: (button: string) => boolean;
    notice: DeskNotice | null;
    open: (item: Item) => void;
  };
  audience: 'coach' | 'physician';
  offlineMessage: string;
  notRefreshedMessage: string;
  caseOf: (item: Item) => QueueCase<Item>;
};

/** The cases of the selected queue, newest first. */
export function DeskQueue<Item>({ desk, audience, offlineMessage, notRefreshedMessage, caseOf }: DeskQueueProps<Item>) {
  const row = (shown: QueueCase<Item>) => <CaseCard key={shown.id} desk={desk} shown={shown} />;
  return (
    <View style={styles.queue}>
      <SectionHeader small title="صف پرونده‌ها" />
      <QueryState
        audience={audience}
        notRefreshedMessage={{ offline: notRefreshedMessage }}
        offlineMessage={offlineMessage}
        placeholder={180}
        query={desk.queue}
      >
        {(items) => {
          const cases = items.map(caseOf);
          if (cases.length === 0) return <EmptyState title="این صف خالی است" />;
          // The `instant!` in the grouping relies on this filter. The opposite filter below the
          // groups picks up the other cases, so that a case without a time still appears.
          const dated = cases.filter(({ instant }) => instant !== null);
          return (
            <>
              {groupReviewQueueByRecency(
                dated,
                ({ instant }) => instant!,
                undefined,
                ({ id }) => id,
              ).map((group) => (
                <ReviewQueueGroupHeader key={group.key} group={group}>
                  {group.items.map(row)}
                </ReviewQueueGroupHeader>
              ))}
              {cases.filter(({ instant }) => instant === null).map(row)}
            </>
          );
        }}
      </QueryState>
    </View>
  );
}

type CaseCardProps<Item> = { desk: DeskQueueProps<Item>['desk']; shown: QueueCase<Item> };

/**
 * While any write is pending, the buttons of all cards are disabled, but only the one whose id is
 * running shows a spinner. If case 1 of two is being claimed, both are locked and only 1 spins. A
 * failure to open appears at the bottom of the same card.
 */
function CaseCard<Item>({ desk, shown }: CaseCardProps<Item>) {
  const { id, item, member, facts, state, action } = shown;
  return (
    <Card variant="interactive">
      <Text style={textStyles.name}>{withDirectionMark(member || 'کاربر کروانتی')}</Text>
      {facts}
      <View style={styles.foot}>
        {state}
        <Button
          quiet
          disabled={desk.isOffline || desk.isBusy}
          label={action}
          loading={desk.isWorking(id)}
          onPress={() => desk.open(item)}
          style={styles.action}
          variant="secondary"
        />
      </View>
      <DeskOutcome notice={desk.notice} noticeId={id} />
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  queue: { gap: spacing[3] },
  foot: {
    ...RTL_ROW,
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: spacing[2],
    marginTop: spacing[3],
  },
  // Keeps the button at the row's end even if the row wraps.
  action: { marginStart: 'auto' },
});
