/*
 * Renders one training day as a card: a button with the day's title, and details that open below
 * it. The parent owns `expanded` and the playing preview, so a press is only reported, with the
 * day's number or the preview's key. The card itself remembers whether it has ever been open,
 * which decides if the details are mounted, and whether it was open from the start, which decides
 * the head height passed to their list.
 */
import { memo, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { cardioGuidance } from '@/core/workouts/workoutGuidance';
import { AppIcon, Card, Notice } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { getTextDirectionStyle, languageForDirection, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { korvantaTokens } from '@/design/tokens';
import { announcedCurrent } from '@/design/accessibility/announcedCurrent';
import { Collapsible } from '@/shell/queries/Collapsible';
import { exerciseName, MediaPreview } from './MediaPreview';
import { wholeNumber } from './wholeNumber';
import { type Replacing, WorkoutExerciseRow } from './WorkoutExerciseRow';
import { type WorkoutPlanDay, type WorkoutPlanExercise } from './workoutPlanRecords';
import { getWorkoutDayDisplayTitle } from './workoutPlanRules';

type WorkoutDayCardProps = {
  day: WorkoutPlanDay;
  expanded: boolean;
  /** This is the day of today's session, or of an overdue one. */
  focus: boolean;
  /** Labels the day of the next session. Only set if no session is left today. */
  showNext: boolean;
  /** The preview that is playing: the id of an exercise, or `leadKey` for the large one at the top. */
  activePreviewId: string | null;
  replacing: Replacing;
  onToggle: (dayNumber: number) => void;
  onTogglePreview: (key: string) => void;
  onOpenExercise: (slug: string) => void;
};

/** Minimum height of what is above a day's first exercise, in points. */
const HEAD_HEIGHT = 600;
/** Added to `HEAD_HEIGHT` for the day with the large preview. */
const LEAD_HEIGHT = 200;

/**
 * Divides a day in two: core exercises are listed last under a heading of their own, and are
 * passed over for the large preview if there is another exercise.
 */
const isCore = ({ section }: WorkoutPlanExercise) => section === 'core';

/**
 * Memoized because each press on a day or a preview renders the whole schedule again. This helps
 * only as long as the parent passes the same callbacks and the same `day` object between renders.
 */
export const WorkoutDayCard = memo(function WorkoutDayCard(props: WorkoutDayCardProps) {
  const { day, expanded, focus, showNext, activePreviewId, onToggle, onTogglePreview, onOpenExercise } = props;
  // The rows stay mounted when the day closes, so that a half-finished replacement isn't lost.
  const [wasOpen, setWasOpen] = useState(expanded);
  // Set during render, so that the details are already mounted when the open card first appears.
  // Nothing sets it back to false, and a day that was never opened mounts no rows.
  if (expanded && !wasOpen) setWasOpen(true);
  // Keeps the value of the first render, since no setter is taken. A day that is open from the
  // start passes a head height of 600, or 800 if it is focused (600 + 200); a day that opens later
  // passes 0.
  const [opensWithPage] = useState(expanded);
  const head = useRef<View>(null);
  const { hold } = useScrollAnchor(head);

  // Only the focused day has a large preview. It shows the first exercise outside the core
  // section, so a core exercise followed by another one leaves the lead to the second. If all are
  // core, the first one leads; without exercises there is no lead, and the card begins with the
  // button.
  const lead = focus ? (day.exercises.find((planned) => !isCore(planned)) ?? day.exercises[0])?.exercise : undefined;
  // The lead exercise also has a row of its own in the details, with its own preview. A separate
  // key, "3:lead" for day 3, keeps one press from playing both.
  const leadKey = `${day.day_number}:lead`;
  const title = `روز ${wholeNumber(day.day_number)}: ${getWorkoutDayDisplayTitle(day)}`;
  const minutes = day.estimated_duration_minutes;
  // False if there is no estimate, which leaves the duration out of the facts below the title. The
  // comparison with null means that an estimate of 0 is still formatted.
  const duration = minutes !== null && figureText(minutes, { unit: 'دقیقه', maximumFractionDigits: 0 });

  return (
    <Card
      style={[styles.card, expanded && styles.openCard, focus && styles.focusedCard]}
      testID={`workout-day-${day.id}`}
      variant={focus ? 'raised' : 'default'}
    >
      {lead && (
        <MediaPreview
          isLarge
          exercise={lead}
          isPlaying={activePreviewId === leadKey}
          onOpen={() => onOpenExercise(lead.slug)}
          onToggle={() => onTogglePreview(leadKey)}
          style={styles.leadMedia}
          subject={`پیش‌نمایش جلسه ${exerciseName(lead)}`}
        />
      )}
      <Pressable
        accessibilityLabel={title}
        accessibilityRole="button"
        {...announcedState({ expanded })}
        {...announcedCurrent(focus)}
        onPress={() => {
          // Keeps this button in place while an open day above it closes.
          hold();
          onToggle(day.day_number);
        }}
        ref={head}
        style={({ pressed }) => [styles.summary, pressed && styles.pressed]}
      >
        <View style={[styles.number, focus && styles.focusedNumber]}>
          <Text style={[textStyles.name, focus && styles.focusedDigits]}>
            {wholeNumber(day.day_number).padStart(2, '۰')}
          </Text>
        </View>
        <View style={styles.texts}>
          {showNext && <Text style={textStyles.eyebrow}>جلسه بعد</Text>}
          <Text style={textStyles.name}>{withDirectionMark(title)}</Text>
          <Text style={textStyles.label}>{dottedFacts([lead && exerciseName(lead), duration])}</Text>
        </View>
        <AppIcon
          accessibilityLabel={expanded ? 'بستن جزئیات روز' : 'باز کردن جزئیات روز'}
          color={colors.aqua}
          name={expanded ? 'chevronUp' : 'chevronDown'}
        />
      </Pressable>
      {wasOpen && (
        <Collapsible isOpen={expanded}>
          <View style={styles.details}>
            <DayDetails {...props} headHeight={opensWithPage ? HEAD_HEIGHT + (focus ? LEAD_HEIGHT : 0) : 0} />
          </View>
        </Collapsible>
      )}
    </Card>
  );
});

type DayDetailsProps = WorkoutDayCardProps & { headHeight: number };

/**
 * `actions` collects all the remaining props, `expanded` and `focus` among them, but only its two
 * callbacks for the rows are used.
 */
function DayDetails({ day, activePreviewId, headHeight, replacing, ...actions }: DayDetailsProps) {
  const language = languageForDirection();
  const cardio = cardioGuidance(day.cardio, language);
  const core = day.exercises.filter(isCore);

  // Called once for each part of the day, so `index` starts again at 0 for the core exercises. The
  // first row of a part has no line above it; for the core part, the wrapper around its heading
  // draws that line instead.
  const rows = (exercises: readonly WorkoutPlanExercise[]) =>
    exercises.map((planned, index) => (
      <View key={planned.id} style={index > 0 && styles.followingRow}>
        <WorkoutExerciseRow
          replacing={replacing}
          exercise={planned}
          onOpenExercise={actions.onOpenExercise}
          onTogglePreview={actions.onTogglePreview}
          videoActive={activePreviewId === planned.id}
        />
      </View>
    ));

  return (
    <>
      {day.ai_coach_explanation_fa ? (
        <Notice compact message={day.ai_coach_explanation_fa} title="توضیح این جلسه" />
      ) : null}
      {cardio ? (
        <Text style={[textStyles.mutedText, getTextDirectionStyle(language === 'en' ? 'ltr' : 'rtl')]}>
          {withDirectionMark(cardio)}
        </Text>
      ) : null}
      <ProgressiveList headHeight={headHeight} partHeight={96}>
        {rows(day.exercises.filter((planned) => !isCore(planned)))}
        {core.length > 0 && (
          <View style={[styles.followingRow, styles.core]}>
            <Text accessibilityRole="header" style={textStyles.mutedText}>
              بخش مرکزی بدن
            </Text>
            {rows(core)}
          </View>
        )}
      </ProgressiveList>
    </>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * The card has no padding, so that the large preview reaches its edges; the button and the details
 * set their own. `overflow: 'hidden'` cuts off what goes beyond the card, which is why the
 * button's outline is moved inwards by 2.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', padding: 0 },
  openCard: { borderColor: colors.lineStrong },
  focusedCard: { backgroundColor: colors.teal, borderColor: colors.lineStrong },
  leadMedia: { aspectRatio: 16 / 9, width: '100%' },
  summary: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], minHeight: 72, outlineOffset: -2, padding: spacing[4] },
  pressed: { opacity: 0.8 },
  number: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderRadius: radii.small,
    justifyContent: 'center',
    minHeight: 40,
    minWidth: 40,
  },
  focusedNumber: { backgroundColor: colors.aqua },
  focusedDigits: { color: colors.petrol },
  texts: { flex: 1 },
  details: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[4], padding: spacing[4] },
  followingRow: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[4] },
  core: { gap: spacing[4] },
});
