/*
 * Renders one exercise summary as a card: picture, names, badges, three detail rows and a button
 * that opens the exercise's page. Codes such as equipment and muscle are turned into texts through
 * `labelIn`, and a code without a text is left out or replaced by a fixed phrase. The card is
 * memoized on its single prop, so a new render of the list does not render it again while it gets
 * the same `exercise` object.
 */
import { useRouter } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Button, Card, LabelValueRow } from '@/design';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { ExerciseMedia } from '../../media/ExerciseMedia';
import { isExerciseMediaRenderable } from '../../media/exerciseMediaItems';
import { exerciseCopy } from '../exerciseCopy';
import { exerciseSecondaryTitle, exerciseTitle } from '../exerciseNames';
import { type ExerciseSummary } from '../exerciseRecords';

/**
 * Gives undefined both for a missing code and for a code that has no label, so callers handle the
 * two cases alike with `??` or a truth test.
 */
const labelIn = (labels: Readonly<Record<string, string>>, code: string | null | undefined) =>
  code ? labels[code] : undefined;

/** An exercise in the list. Instead of its clip, only the poster is shown. */
export const ExerciseCard = memo(function ExerciseCard({ exercise }: { exercise: ExerciseSummary }) {
  const router = useRouter();
  const title = exerciseTitle(exercise.name_fa, exercise.name_en);
  // A guide and an exercise open the same route; only the button's text and the badge differ.
  const isGuide = exercise.content_type === 'guide';
  const action = isGuide ? exerciseCopy.viewGuide : exerciseCopy.viewExercise;
  // `flatMap` with `?? []` drops codes that have no label. If the first and third of three codes
  // have one, the result is those two texts joined by a comma; if none has, it is empty and the
  // row shows `notSpecified`.
  const equipment = exercise.equipment.flatMap((code) => labelIn(exerciseCopy.equipments, code) ?? []).join('، ');
  // Shown in one place only: on top of the picture if there is one, otherwise beneath the names.
  const difficulty = labelIn(exerciseCopy.difficulties, exercise.difficulty);
  // Without a picture, `ExerciseMedia` shows a text, which needs more height.
  const hasPicture = isExerciseMediaRenderable(exercise.media_path, exercise.media_type);

  return (
    <Card style={styles.card}>
      <View style={[styles.head, getRowDirectionStyle()]}>
        <View style={styles.picture}>
          <ExerciseMedia
            accessibilityLabel={`نمایش حرکت ${title}`}
            compact
            deferVideo
            mediaType={exercise.media_type}
            name={title}
            path={exercise.media_path}
            style={hasPicture ? styles.media : styles.noMedia}
          />
          {difficulty && hasPicture && <Badge label={difficulty} style={styles.difficulty} tone="picture" />}
        </View>
        <View style={styles.names}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {withDirectionMark(title)}
          </Text>
          <Text style={[textStyles.label, styles.latin]}>
            {exerciseSecondaryTitle(exercise.name_fa, exercise.name_en)}
          </Text>
          <Badge label={isGuide ? exerciseCopy.guides : 'حرکت'} />
          {difficulty && !hasPicture && <Badge label={difficulty} tone="quiet" />}
        </View>
      </View>
      <View>
        <LabelValueRow
          divided
          label={exerciseCopy.primaryMuscleLabel}
          value={labelIn(exerciseCopy.muscles, exercise.primary_muscle) ?? exerciseCopy.needsReview}
        />
        <LabelValueRow divided label={exerciseCopy.equipment} value={equipment || exerciseCopy.notSpecified} />
        <LabelValueRow
          divided
          label={exerciseCopy.muscleFocusLabel}
          value={labelIn(exerciseCopy.muscleFocuses, exercise.muscle_focus) ?? exerciseCopy.notSpecified}
        />
      </View>
      <Button
        label={`${action}: ${title}`}
        leadingIcon={<AppIcon color={korvantaTokens.colors.petrol} name="arrowLeft" size={18} />}
        onPress={() => router.push({ pathname: '/member/exercises/[slug]', params: { slug: exercise.slug } })}
      >
        {action}
      </Button>
    </Card>
  );
});

const { radii, spacing } = korvantaTokens;

/**
 * A picture 136 wide at 4:3 is 102 high, which is also the least height of the text shown in its
 * place, so both start from the same size.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  head: { gap: spacing[3] },
  picture: { width: 136 },
  media: { aspectRatio: 4 / 3, borderRadius: radii.medium, minHeight: 0, overflow: 'hidden', width: '100%' },
  noMedia: {
    borderRadius: radii.medium,
    minHeight: 102,
    overflow: 'hidden',
    paddingVertical: spacing[3],
    width: '100%',
  },
  difficulty: { end: spacing[2], position: 'absolute', top: spacing[2] },
  names: { alignItems: 'flex-start', flex: 1, gap: spacing[1] },
  latin: { writingDirection: 'ltr' },
});
