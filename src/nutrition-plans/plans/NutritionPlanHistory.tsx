/*
 * Draws the member's plan versions as pressable cards, from a view state that the caller passes
 * in. Status and data are judged together: loading comes first, then an empty list, and any rows
 * that are left are drawn whatever the status, so rows already loaded stay visible when offline.
 * The component keeps no state of its own; retries and presses go back to the caller through the
 * two callbacks.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card, Notice, Skeleton } from '@/design';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { getRowDirectionStyle } from '@/design/text/direction';
import { presentOne } from '@/design/accessibility/presentOne';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type MobileViewState } from '@/shell/connectivity/viewState';
import { formatNutritionNumber } from '../targets/nutritionTargetRules';
import { type NutritionPlanHistoryItem } from './nutritionPlanRecords';
import { dateText } from './dateText';

type NutritionPlanHistoryProps = {
  view: MobileViewState<NutritionPlanHistoryItem[]>;
  /** The version that the member follows, and the one that is shown. */
  markedPlanIds: readonly (string | undefined)[];
  onRetry: () => void;
  onSelect: (item: NutritionPlanHistoryItem) => void;
};

/**
 * A status that is missing here gets the fallback title for a previous version, as 'archived'
 * does.
 */
const titles = new Map([
  ['active', 'نسخه فعال'],
  ['pending_physician_review', 'پیش‌نویس در انتظار پزشک'],
  ['rejected', 'نسخه ردشده'],
]);

/** The member's versions, each of which can be looked at. */
export function NutritionPlanHistory({ view, markedPlanIds, onRetry, onSelect }: NutritionPlanHistoryProps) {
  // Absent data counts as an empty list, so the length check below covers both a failed first load
  // and a member without versions.
  const history = view.data ?? [];
  if (view.status === 'loading') return <Skeleton height={120} />;
  if (history.length === 0) {
    if (view.status === 'error') {
      return <Notice actionLabel="تلاش دوباره" message={view.error.message} onAction={onRetry} variant="danger" />;
    }
    // With nothing to list, offline gets an explanation. The remaining statuses render null, so an
    // empty history takes no space on the page.
    return view.status === 'offline' ? (
      <Notice message="تاریخچه برنامه در حالت آفلاین در دسترس نیست." variant="offline" />
    ) : null;
  }
  return (
    <View style={styles.history}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        تاریخچه نسخه‌ها
      </Text>
      {view.status === 'offline' && <Notice compact message="فهرست تاریخچه تازه‌سازی نشده است." variant="offline" />}
      {history.map((item) => {
        // Two cards are marked when the followed and the shown version differ, and one when they
        // are the same. An undefined entry, as when no plan is active, marks nothing.
        const isMarked = markedPlanIds.includes(item.id);
        return (
          <Card
            key={item.id}
            {...presentOne(isMarked)}
            onPress={() => onSelect(item)}
            style={[styles.item, getRowDirectionStyle()]}
            variant={isMarked ? 'raised' : 'interactive'}
          >
            <View style={styles.texts}>
              <Text style={textStyles.name}>{titles.get(item.lifecycle_status) ?? 'نسخه قبلی'}</Text>
              <Text style={textStyles.label}>{dateText(formatTehranDateTime, item.created_at)}</Text>
            </View>
            <Text style={textStyles.eyebrow}>نسخه {formatNutritionNumber(item.revision)}</Text>
          </Card>
        );
      })}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  history: { gap: spacing[2] },
  item: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between', paddingVertical: spacing[3] },
  texts: { flexShrink: 1 },
});
