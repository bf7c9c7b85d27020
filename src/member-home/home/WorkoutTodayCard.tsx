/*
 * Shows today's workout as a picture with texts, side by side or stacked. The props come from
 * `useWorkoutToday`, `workoutTodayTexts` turns them into wording, and `getHomeHeroLayout` chooses
 * the arrangement. The card itself decides between a skeleton, the clip of an exercise and a panel
 * with an icon and a text. Its button opens the workouts page, whatever the label says.
 */
import { useRouter } from 'expo-router';
import { useId } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { AppIcon, Badge, Button, CinematicSurface, StateSkeleton, Tile } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWordRoom } from '@/design/text/wordRoom';
import { FirstAnswer } from '@/shell/queries/QueryState';
import { ExerciseMedia } from '@/workouts/media/ExerciseMedia';
import { exerciseName } from '@/workouts/plans/MediaPreview';
import { getHomeHeroLayout } from './homeLayout';
import { type WorkoutToday } from './useWorkoutToday';
import { workoutTodayTexts } from './workoutTodayTexts';

/** The first card of the home tab: today's workout, or the state of the plan. */
export function WorkoutTodayCard(today: WorkoutToday) {
  const router = useRouter();
  const { fontScale, width } = useWindowDimensions();
  // Dividing by `fontScale` treats large text like a narrow window. A width of 390 at a scale of
  // 1.3 counts as 390 / 1.3 = 300, which is below 320, so the card is stacked.
  const isStacked = getHomeHeroLayout(width / fontScale) === 'stacked';
  const { pill, title, panel, number, fact, line, action } = workoutTodayTexts(today);
  // The resulting style is applied to the text column only in the split layout. The hook is still
  // called each time and stays above the early return, because React needs the same hooks in the
  // same order on every render.
  const wordRoom = useWordRoom({
    texts: [title, action],
    fontSize: textStyles.sectionTitle.fontSize,
    // The padding of `styles.texts` and of the button, plus the button's border.
    inset: 2 * spacing[4] + 1,
  });
  // The skeleton is only for a card with nothing to show. Once there is a summary or a day, the
  // card stays in place even if the state is 'loading'.
  if (!today.summary && today.state === 'loading' && !today.day)
    return <FirstAnswer placeholder={<StateSkeleton variant="hero" />} />;

  // The first exercise stands for the whole workout. A day without exercises gives undefined, just
  // like a missing day, and gets the panel.
  const exercise = today.day?.exercises[0]?.exercise;
  // The badge comes after the clip or panel, so it is drawn on top of it. In the split layout the
  // clip starts lower to leave the badge free; in the stacked layout it fills the whole area.
  return (
    <CinematicSurface accent style={[styles.card, isStacked && styles.stacked]} testID="workout-today" variant="hero">
      <View style={[styles.media, isStacked ? styles.mediaAbove : exercise && styles.mediaBeside]}>
        {exercise ? (
          <>
            <ExerciseMedia
              autoplay
              compact
              accessibilityLabel={`رسانه تمرین ${exerciseName(exercise)}`}
              mediaType={exercise.media_type}
              name={exerciseName(exercise)}
              path={exercise.media_path}
              style={[styles.demonstration, !isStacked && styles.belowBadge]}
            />
            {!isStacked && <FadeIntoCard />}
          </>
        ) : (
          <View style={styles.panel}>
            <AppIcon color={colors.muted} name="training" size={iconSize.xl} />
            <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>{panel}</Text>
          </View>
        )}
        <Badge dot label={pill} style={styles.pill} tone="picture" />
      </View>
      <View style={[styles.texts, isStacked ? styles.textsBelow : wordRoom]}>
        <View>
          <Text style={textStyles.label}>تمرین امروز</Text>
          <Text accessibilityRole="header" aria-level={2} numberOfLines={3} style={textStyles.sectionTitle}>
            {withDirectionMark(title)}
          </Text>
        </View>
        <View style={styles.fact}>
          <Tile size={36} text={number} tone="quiet" />
          <Text style={[textStyles.mutedText, styles.factText]}>{fact}</Text>
        </View>
        {line !== undefined && <Text style={textStyles.mutedText}>{line}</Text>}
        <Button label={action} onPress={() => router.push('/member/workouts')} style={styles.action} />
      </View>
    </CinematicSurface>
  );
}

/** Fades the picture into the card's background on the side of the text. */
function FadeIntoCard() {
  // Ties the `Rect` to this gradient and not to one of another component on the same screen.
  const id = useId();
  // The gradient runs from opaque on the left to transparent on the right, whatever the writing
  // direction. `styles.fade` sits at `end`, so the two match where `end` is the left edge, as in a
  // right-to-left layout.
  return (
    <View style={styles.fade}>
      <Svg height="100%" width="100%">
        <Defs>
          <LinearGradient id={id} x1="0" x2="1" y1="0" y2="0">
            <Stop offset="0" stopColor={colors.hero} stopOpacity={1} />
            <Stop offset="1" stopColor={colors.hero} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect fill={`url(#${id})`} height="100%" width="100%" />
      </Svg>
    </View>
  );
}

/**
 * Must stand above `styles`, which reads these tokens while the module loads. The components read
 * them only when they render.
 */
const { colors, iconSize, spacing } = korvantaTokens;
/**
 * Both the width of the gradient and the padding in `belowBadge`, so the two change together.
 */
const FADE = 56;

/**
 * In the split layout, the picture and the texts share the width at 1.15 to 1.05, about 172 and
 * 158 of 330, as long as no minimum or maximum width applies. `flexWrap` lets the texts move below
 * the picture if the two don't fit. The stacked layout resets `flexBasis` to 'auto', because in a
 * column a basis of 0 would apply to the height.
 */
const styles = StyleSheet.create({
  card: { ...RTL_ROW, alignContent: 'stretch', flexWrap: 'wrap', minHeight: 204 },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap' },
  media: { flexBasis: 0, flexGrow: 1.15, minHeight: 160, minWidth: 130 },
  mediaAbove: { flexBasis: 'auto', flexGrow: 0, minHeight: 120 },
  // The clip's upper edge has the same colour.
  mediaBeside: { backgroundColor: colors.surfaceSubtle, maxWidth: 240 },
  demonstration: { ...StyleSheet.absoluteFill, borderRadius: 0 },
  fade: { bottom: 0, end: 0, pointerEvents: 'none', position: 'absolute', top: 0, width: FADE },
  // If the clip is missing, `ExerciseMedia` shows a text. The padding keeps the text out of the fade.
  belowBadge: { backgroundColor: 'transparent', paddingEnd: FADE, top: spacing[6] },
  // Leaves room for the badge at the top.
  panel: {
    alignItems: 'center',
    flexGrow: 1,
    gap: spacing[3],
    justifyContent: 'center',
    padding: spacing[4],
    paddingTop: spacing[7],
  },
  pill: { position: 'absolute', start: spacing[3], top: spacing[3] },
  texts: { flexBasis: 0, flexGrow: 1.05, gap: spacing[3], justifyContent: 'center', padding: spacing[4] },
  textsBelow: { flexBasis: 'auto', flexGrow: 1 },
  fact: { ...RTL_ROW, alignItems: 'center', gap: spacing[2] },
  factText: { flexShrink: 1 },
  action: { marginTop: 'auto' },
});
