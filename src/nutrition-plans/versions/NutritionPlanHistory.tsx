/*
 * Lists the versions of the member's plan and reports the id of the one that is pressed.
 * QueryState wraps the history query and renders the list once it has data to hand over. The
 * component keeps no selection of its own: the parent passes in the ids to mark and reacts to
 * onSelect.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/design';
import { inWords } from '@/core/calendar/inWords';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { getRowDirectionStyle } from '@/design/text/direction';
import { announcedCurrent } from '@/design/accessibility/announcedCurrent';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { formatNutritionNumber } from '../nutritionNumber';
import { type NutritionPlanHistoryItem } from '../plans/nutritionPlanRecords';
import { usePlanHistory } from '../plans/planQueries';

/**
 * An id may be undefined, for example before its plan is known. It then matches no version, so the
 * caller needn't filter the array.
 */
type NutritionPlanHistoryProps = {
  /** The active version, and the one on screen. */
  markedPlanIds: readonly (string | undefined)[];
  /**
   * Also called for a card that is already marked.
   */
  onSelect: (planId: string) => void;
};

/**
 * An empty history renders nothing at all, not a heading above an empty list.
 */
export function NutritionPlanHistory(props: NutritionPlanHistoryProps) {
  return (
    <QueryState
      notRefreshedMessage={{ offline: 'فهرست تاریخچه تازه‌سازی نشده است.' }}
      offlineMessage="تاریخچه برنامه در حالت آفلاین در دسترس نیست."
      placeholder={120}
      query={usePlanHistory()}
    >
      {(versions) => versions.length > 0 && <Versions {...props} versions={versions} />}
    </QueryState>
  );
}

/**
 * Any other status gets the title "previous version" where the card is rendered, so a status added
 * later needs an entry here only if it deserves its own title.
 */
const titles = new Map([
  ['active', 'نسخه فعال'],
  ['pending_physician_review', 'پیش‌نویس در انتظار پزشک'],
  ['rejected', 'نسخه ردشده'],
]);

type VersionsProps = NutritionPlanHistoryProps & { versions: readonly NutritionPlanHistoryItem[] };

/**
 * Keeps the order in which the query delivers the versions; nothing is sorted here.
 */
function Versions({ versions, markedPlanIds, onSelect }: VersionsProps) {
  return (
    <View style={styles.history}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        تاریخچه نسخه‌ها
      </Text>
      {versions.map(({ id, lifecycle_status, created_at, revision }) => {
        // Two cards are marked when the active version and the one on screen differ, and one when
        // they are the same.
        const isMarked = markedPlanIds.includes(id);
        // The creation time falls back to the raw created_at if inWords gives no text for it.
        return (
          <Card
            key={id}
            {...announcedCurrent(isMarked)}
            onPress={() => onSelect(id)}
            style={[styles.item, getRowDirectionStyle()]}
            variant={isMarked ? 'raised' : 'interactive'}
          >
            <View style={styles.texts}>
              <Text style={textStyles.name}>{titles.get(lifecycle_status) ?? 'نسخه قبلی'}</Text>
              <Text style={textStyles.label}>{inWords(created_at, formatTehranDateTime) ?? created_at}</Text>
            </View>
            <Text style={textStyles.eyebrow}>نسخه {formatNutritionNumber(revision)}</Text>
          </Card>
        );
      })}
    </View>
  );
}

const { spacing } = korvantaTokens;

/**
 * flexShrink lets a long title or date wrap instead of pushing the revision number out of the row.
 */
const styles = StyleSheet.create({
  history: { gap: spacing[2] },
  item: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between', paddingVertical: spacing[3] },
  texts: { flexShrink: 1 },
});
