import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppIcon } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { ExerciseMedia } from '../media/ExerciseMedia';
import { type PlannedExercise } from './workoutPlanRecords';

type MediaPreviewProps = {
  exercise: PlannedExercise;
  isPlaying: boolean;
  /** What the button plays, for its accessibility label. */
  subject: string;
  onToggle: () => void;
  /** Called for an image, which has nothing to play. */
  onOpen: () => void;
  /** Fills the height set by `style`, and shows a larger play icon. */
  isLarge?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export const exerciseName = ({ name_fa, name_en }: Pick<PlannedExercise, 'name_fa' | 'name_en'>) => name_fa || name_en;

/** The demonstration of a planned exercise: one press plays its clip in place, the next one stops it. */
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
  // `minHeight`, not `height`: the frame grows with the text that replaces a missing clip.
  media: { borderRadius: 0, minHeight: 78 },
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
