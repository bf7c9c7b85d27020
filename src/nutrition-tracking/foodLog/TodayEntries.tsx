import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card, Dialog, FilterPills, SectionHeader } from '@/design';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { TrackingEntryCard } from './TrackingEntryCard';
import { trackingSourceLabel } from './trackingLabels';
import { type DailyLog } from './useDailyLog';

const filters = [
  'all',
  'catalogue_manual',
  'quick_approximation',
  'photo_estimated_confirmed',
  'planned_confirmed',
  'planned_adjusted',
] as const;

type EntryFilter = (typeof filters)[number];

const options = filters.map((value) => ({ value, label: trackingSourceLabel(value) ?? 'همه' }));

function passes({ source }: TrackingEntry, filter: EntryFilter): boolean {
  const isEditedPhoto = filter === 'photo_estimated_confirmed' && source === 'photo_estimated_edited';
  return filter === 'all' || filter === source || isEditedPhoto;
}

type TodayEntriesProps = { entries: readonly TrackingEntry[]; log: DailyLog };

/** Everything logged today. It stays on the page while the day changes, and with it the filter and what was typed. */
export function TodayEntries({ entries, log }: TodayEntriesProps) {
  const [filter, setFilter] = useState<EntryFilter>('all');
  const [amounts, setAmounts] = useState<Record<string, string>>({});
  const [leaving, setLeaving] = useState<TrackingEntry | null>(null);
  const shown = entries.filter((entry) => passes(entry, filter));

  return (
    <>
      {entries.length > 0 && (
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
          </View>
          {shown.map((entry) => (
            <TrackingEntryCard
              key={entry.id}
              amount={amounts[entry.id]}
              entry={entry}
              log={log}
              onAmountChange={(amount) => setAmounts((typed) => ({ ...typed, [entry.id]: amount }))}
              onDelete={() => setLeaving(entry)}
            />
          ))}
        </Card>
      )}
      <Dialog
        busy={log.isBusy}
        confirmLabel="حذف ثبت"
        destructive
        error={leaving && log.failureAt(leaving.id)}
        message={leaving ? `ثبت «${leaving.display_name}» حذف شود؟` : ''}
        onClose={() => setLeaving(null)}
        onConfirm={() => leaving && log.remove(leaving.id, () => setLeaving(null))}
        title="حذف ثبت تغذیه"
        visible={leaving !== null}
      />
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { padding: 0 },
  head: { gap: spacing[3], padding: spacing[4] },
});
