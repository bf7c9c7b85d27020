/*
 * Wraps the cards of one review group in a disclosure card, with a title and date summary that
 * depend on whether the group is a day or a week.
 */
import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { type ReviewQueueGroup, reviewQueueWeekLabel } from '@/core/reviews/reviewQueue';
import { korvantaTokens } from '../tokens';
import { DisclosureCard } from './DisclosureCard';

type ReviewQueueGroupHeaderProps = {
  /**
   * The items' type is left open because only the kind, offset and dates are read here.
   */
  group: ReviewQueueGroup<unknown>;
  /** The cards of the group's cases. */
  children: ReactNode;
};

export function ReviewQueueGroupHeader({ group, children }: ReviewQueueGroupHeaderProps) {
  // Checking `kind` also narrows the type: only a day has `date`, while the other case has a
  // start, an end and an offset.
  const copy =
    group.kind === 'day'
      ? { title: 'امروز', summary: formatPersianDate(group.date) }
      : {
          title: reviewQueueWeekLabel(group.weekOffset, 'fa'),
          summary: `${formatPersianDate(group.startDate)} تا ${formatPersianDate(group.endDate)}`,
        };
  return (
    <DisclosureCard {...copy} style={styles.group}>
      {children}
    </DisclosureCard>
  );
}

const { colors, radii } = korvantaTokens;

const styles = StyleSheet.create({
  group: {
    backgroundColor: colors.surfaceTranslucent,
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderStartColor: colors.aqua,
    borderStartWidth: 4,
    borderWidth: 1,
    width: '100%',
  },
});
