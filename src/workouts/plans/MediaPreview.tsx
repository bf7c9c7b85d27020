import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppIcon } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { ExerciseMedia } from '../media/ExerciseMedia';
import { type PlannedExercise } from './workoutPlanRecords';

type MediaPreviewProps = {
  exercise: PlannedExercise;
  isPlaying: boolean;
  /** What is played, as the button's label calls it. */
  subject: string;
  onToggle: () => void;
  /** For a picture, which has nothing to play. */
  onOpen: () => void;
  /** As wide as its card, with a mark to match. */
  isLarge?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export const exerciseName = ({ name_fa, name_en }: Pick<PlannedExercise, 'name_fa' | 'name_en'>) => name_fa || name_en;

/** The demonstration of a planned exercise: a press plays its clip in place, the next one stops it. */
export function MediaPreview({
  exercise,
  isPlaying,
  subject,
  onToggle,
  onOpen,
  isLarge,
  style,
  testID,
}: MediaPreviewProps) {
  const name = exerciseName(exercise);
  const isVideo = exercise.media_type === 'video';
  const label = isVideo ? `${isPlaying ? 'توقف' : 'پخش'} ${subject}` : `باز کردن راهنمای ${name}`;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      onPress={isVideo ? onToggle : onOpen}
      style={({ pressed }) => [style, pressed && styles.pressed]}
      testID={testID}
    >
      <ExerciseMedia
        compact
        deferVideo
        accessibilityLabel={`پیش‌نمایش ${name}`}
        autoplay={isPlaying}
        mediaType={exercise.media_type}
        name={name}
        path={exercise.media_path}
        style={[styles.media, isLarge && styles.large]}
        videoActive={isPlaying}
      />
      {!isPlaying && isVideo && (
        <View style={styles.badge}>
          <AppIcon name="play" size={isLarge ? iconSize.lg : iconSize.sm} />
        </View>
      )}
    </Pressable>
  );
}

const { colors, iconSize, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  pressed: { opacity: 0.86 },
  // Grows with the words that take a clip's place.
  media: { borderRadius: 0, minHeight: 84 },
  large: { height: '100%' },
  badge: {
    backgroundColor: colors.scrim,
    borderRadius: radii.pill,
    end: spacing[1],
    padding: spacing[1],
    pointerEvents: 'none',
    position: 'absolute',
    top: spacing[1],
  },
});
