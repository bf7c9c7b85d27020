/*
 * Lists the day's entries as cards below a row of filter pills. The filter decides which cards are
 * open and which are counted, but every entry stays in the list. One `useWeighing` serves all
 * cards, so a failed weight can be reported here when its own card can't show it.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card, FilterPills, Outcome, SectionHeader } from '@/design';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { Collapsible } from '@/shell/queries/Collapsible';
import { TrackingEntryCard, useWeighing } from './TrackingEntryCard';
import { trackingSourceLabel } from './trackingLabels';

/**
 * The order of the pills. Apart from `all`, the values are entry sources.
 */
const filters = [
  'all',
  'catalogue_manual',
  'quick_approximation',
  'photo_estimated_confirmed',
  'planned_confirmed',
  'planned_adjusted',
] as const;

type EntryFilter = (typeof filters)[number];

/**
 * `all` is not a source, so its label comes from the fallback.
 */
const options = filters.map((value) => ({ value, label: trackingSourceLabel(value) ?? 'همه' }));

function passes({ source }: TrackingEntry, filter: EntryFilter): boolean {
  // An edited photo estimate has no pill of its own. It passes under `photo_estimated_confirmed`
  // and `all`, and under no other filter.
  const isEditedPhoto = filter === 'photo_estimated_confirmed' && source === 'photo_estimated_edited';
  return filter === 'all' || filter === source || isEditedPhoto;
}

type TodayEntriesProps = { date: string; entries: readonly TrackingEntry[] };

/** Everything logged today. Stays mounted when the date changes, to keep the selected filter. */
export function TodayEntries({ date, entries }: TodayEntriesProps) {
  const [filter, setFilter] = useState<EntryFilter>('all');
  // Used for the count and the error only; the cards below are made from all entries.
  const shown = entries.filter((entry) => passes(entry, filter));
  const weighing = useWeighing();
  // The last input carries its date, so an error from yesterday is not shown in the new day's
  // list.
  const { failure, lastInput: weighed } = weighing;
  // If saving a weight fails and the entry has been deleted or is hidden by the filter, the error shows here.
  const isMissing = weighed?.date === date && shown.every(({ id }) => id !== weighed.id);
  const whyMissing = isMissing && <Outcome compact {...failure} variant="danger" />;
  // Deleting the last entry elsewhere leaves no card at all, yet a failed weight must still be
  // reported.
  if (entries.length === 0) return whyMissing || null;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <SectionHeader
          small
          title="ثبت‌های امروز"
          trailing={<Text style={textStyles.mutedText}>{figureText(shown.length, { unit: 'مورد' })}</Text>}
        />
        <FilterPills
          accessibilityLabel="فیلتر ثبت‌های امروز"
          onChange={setFilter}
          options={options}
          selectedValue={filter}
        />
        {shown.length === 0 && <Text style={textStyles.mutedText}>برای این فیلتر ثبتی نیست.</Text>}
        {whyMissing}
      </View>
      {entries.map((entry) => (
        // The filter hides entries without unmounting them, so that a typed weight is kept.
        <Collapsible key={entry.id} isOpen={passes(entry, filter)}>
          <TrackingEntryCard date={date} entry={entry} weighing={weighing} />
        </Collapsible>
      ))}
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { padding: 0 },
  head: { gap: spacing[3], padding: spacing[4] },
});
