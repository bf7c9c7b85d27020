/*
 * Shows a submitted session as an entry on a vertical rail, with its review decisions and buttons
 * to open or delete it. The latest session also gets a photo and its measurements, and a session
 * with a comparison gets the comparison cards below its own. Photos are requested in `LatestPhoto`
 * and `Comparison`, which are mounted only when needed, so an older entry without a comparison
 * requests none.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import {
  type BodyMeasurementSnapshot,
  type BodyPhotoItem,
  type BodyProgressComparison,
  type BodyProgressTimelineItem,
} from '@/body-capture/session/bodyPhotoRecords';
import { numberIn } from '@/core/partialRecords';
import { Button, Card, Facts, StateLabel } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { BodyBeforeAfterComparison } from '../comparison/BodyBeforeAfterComparison';
import { BodyProgressComparisonCard } from '../comparison/BodyProgressComparisonCard';
import { useBodyPhotos } from '../photos/useBodyPhotos';
import { sessionDate } from '../sessionDate';
import { SessionHeading } from './SessionHeading';

type TimelineItemProps = {
  item: BodyProgressTimelineItem;
  /**
   * Highlights the rail and adds the eyebrow, the photo and the measurements.
   */
  isLatest: boolean;
  onOpen: () => void;
  onDelete: () => void;
};

/** One submitted session on the timeline. */
export function TimelineItem({ item, isLatest, onOpen, onDelete }: TimelineItemProps) {
  const { comparison, photos, review_state, session, snapshot } = item;
  // The line comes before the dot so that the dot is painted over it. The comparison does not
  // depend on `isLatest`: older sessions keep theirs.
  return (
    <View role="listitem" style={[RTL_ROW, styles.item]}>
      <View style={styles.rail}>
        <View style={[styles.line, isLatest && styles.latestRail]} />
        <View style={[styles.dot, isLatest && styles.latestRail]} />
      </View>
      <View style={styles.entry}>
        <Card style={styles.card}>
          <SessionHeading eyebrow={isLatest ? 'آخرین اسکن' : undefined} item={item} />
          {isLatest && <LatestPhoto photos={photos} sessionId={session.id} />}
          <View accessibilityLabel="وضعیت بررسی متخصصان" role="group" style={[RTL_ROW, styles.reviews]}>
            <ReviewBadge decision={review_state.coach.decision} label="مربی" />
            <ReviewBadge decision={review_state.doctor.decision} label="پزشک" />
          </View>
          {isLatest && snapshot && <Measurements snapshot={snapshot} />}
          <View style={[RTL_ROW, styles.actions]}>
            <Button quiet label="مشاهده نتیجه" onPress={onOpen} variant="secondary" />
            <Button quiet label="حذف تحلیل" onPress={onDelete} variant="danger" />
          </View>
        </Card>
        {comparison && <Comparison comparison={comparison} />}
      </View>
    </View>
  );
}

/**
 * A component of its own because hooks must not be called conditionally: the parent mounts it only
 * when there is a comparison. Both `useBodyPhotos` calls sit in the JSX but run on every render in
 * the same order, which React requires. Do not move either of them behind a condition.
 */
function Comparison({ comparison }: { comparison: BodyProgressComparison }) {
  const { previous_session_id, current_session_id, before_photos, after_photos } = comparison;
  // Each set of photos is loaded under the session it belongs to, so the before photos use the
  // previous session's id and not that of the entry shown.
  return (
    <>
      <BodyProgressComparisonCard comparison={comparison} />
      <BodyBeforeAfterComparison
        afterPhotos={after_photos}
        afterPhotoUris={useBodyPhotos(current_session_id, after_photos, 'after')}
        beforePhotos={before_photos}
        beforePhotoUris={useBodyPhotos(previous_session_id, before_photos, 'before')}
        currentDate={sessionDate(comparison.current_session_date)}
        previousDate={sessionDate(comparison.previous_session_date)}
      />
    </>
  );
}

function LatestPhoto({ sessionId, photos }: { sessionId: string; photos: readonly BodyPhotoItem[] }) {
  const uris = useBodyPhotos(sessionId, photos);
  // Takes the first photo, in the order of `photos`, that has a URI. If the first has none and the
  // second does, the second is shown, until a URI for the first arrives. Without photos or URIs
  // the result is undefined.
  const uri = photos.map(({ view }) => uris[view]).find(Boolean);
  // The frame has a fixed 2:3 shape, so the card keeps its height when the image replaces the
  // text. That text appears whenever there is no URI, whatever the reason.
  return (
    <View style={styles.photoFrame}>
      {uri ? (
        <Image
          accessible
          accessibilityLabel="آخرین عکس پیشرفت"
          resizeMode="contain"
          source={{ uri }}
          style={styles.photo}
        />
      ) : (
        <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>محافظت‌شده</Text>
      )}
    </View>
  );
}

/**
 * Holds the decisions that have a wording of their own; anything else reads as pending.
 */
const decisionTexts = new Map([
  ['approved', 'تأیید شد'],
  ['changes_required', 'نیازمند اصلاح'],
  ['rejected', 'رد شد'],
]);

/**
 * A missing or unknown decision is shown as pending. Only `approved` gets the `done` look, so
 * `rejected` and `changes_required` differ from pending in their text and not in their state.
 */
function ReviewBadge({ label, decision }: { label: string; decision?: string | null }) {
  return (
    <View accessible style={styles.review}>
      <Text style={textStyles.label}>{label}</Text>
      <StateLabel
        small
        label={decisionTexts.get(decision ?? '') ?? 'در انتظار'}
        state={decision === 'approved' ? 'done' : 'idle'}
      />
    </View>
  );
}

function Measurements({ snapshot }: { snapshot: BodyMeasurementSnapshot }) {
  // Accepts `unknown` because the snapshot's fields are not taken to be numbers: `numberIn` reads
  // the value before `figureText` formats it, with at most one decimal and the unit.
  const measured = (value: unknown, unit: string) => figureText(numberIn(value), { maximumFractionDigits: 1, unit });
  return (
    <View style={styles.measurements}>
      <View>
        <Text style={textStyles.name}>اندازه‌گیری‌های این اسکن</Text>
        <Text style={textStyles.label}>هنگام تأیید این اسکن توسط تو ثبت شده است.</Text>
      </View>
      <Facts
        facts={[
          { label: 'وزن ثبت‌شده', value: measured(snapshot.weight_kg, 'کیلو') },
          { label: 'دور کمر', value: measured(snapshot.waist_circumference_cm, 'سانتی‌متر') },
          { label: 'دور شانه', value: measured(snapshot.shoulder_circumference_cm, 'سانتی‌متر') },
          { label: 'دور باسن', value: measured(snapshot.hip_circumference_cm, 'سانتی‌متر') },
        ]}
      />
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * Both the width of the rail and the diameter of the dot. The line is 2 wide and centred, which
 * leaves 5 on either side of it within the 12.
 */
const DOT = 12;

/**
 * The line spans the full height of the item, and the space between entries is padding inside
 * `entry`. A margin or gap between the items would break the rail into pieces. `latestRail`
 * changes only the colour and has to follow `line` or `dot` in the style array.
 */
const styles = StyleSheet.create({
  item: { gap: spacing[3] },
  rail: { alignItems: 'center', width: DOT },
  line: { backgroundColor: colors.line, bottom: 0, position: 'absolute', top: 0, width: 2 },
  dot: { backgroundColor: colors.muted, borderRadius: radii.pill, height: DOT, marginTop: spacing[5], width: DOT },
  latestRail: { backgroundColor: colors.aqua },
  entry: { flex: 1, gap: spacing[5], paddingBottom: spacing[5] },
  card: { gap: spacing[4] },
  photoFrame: {
    aspectRatio: 2 / 3,
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.medium,
    justifyContent: 'center',
    overflow: 'hidden',
    width: '100%',
  },
  photo: { height: '100%', width: '100%' },
  reviews: { gap: spacing[2] },
  review: {
    backgroundColor: colors.surfaceHighlight,
    borderRadius: radii.small,
    flex: 1,
    padding: spacing[3],
  },
  measurements: { gap: spacing[3] },
  actions: { flexWrap: 'wrap', gap: spacing[2] },
});
