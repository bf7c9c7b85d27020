/*
 * Renders one planned exercise with its preview, name, figures and note, and with links to its
 * details and alternatives. Opening an exercise and playing its clip are left to callbacks; the
 * row itself keeps only whether the alternatives are shown. `replacing` then chooses between the
 * replacement flow and a read-only list, which is also exported for use on its own.
 */
import { memo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, TextLink } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import {
  getTextDirectionStyle,
  languageForDirection,
  LTR_TEXT,
  RTL_ROW,
  withDirectionMark,
} from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { WorkoutExerciseReplacementFlow } from '../cycle/WorkoutExerciseReplacementFlow';
import { exerciseFigures } from './exerciseFigures';
import { exerciseName, MediaPreview } from './MediaPreview';
import { type ExerciseAlternative, type WorkoutPlanExercise } from './workoutPlanRecords';

/** "later" means once the plan has started. */
export type Replacing = 'now' | 'later' | 'never';

type WorkoutExerciseRowProps = {
  exercise: WorkoutPlanExercise;
  videoActive: boolean;
  /** Says when the exercise can be replaced. Its alternatives are read-only if the value is "later" or "never". */
  replacing: Replacing;
  onOpenExercise: (slug: string) => void;
  onTogglePreview: (key: string) => void;
};

/**
 * Memoized, so that starting a clip renders again only the rows whose `videoActive` changes,
 * provided that the callbacks and the exercise object stay the same.
 */
export const WorkoutExerciseRow = memo(function WorkoutExerciseRow({
  exercise: planned,
  videoActive,
  replacing,
  onOpenExercise,
  onTogglePreview,
}: WorkoutExerciseRowProps) {
  // Survives the closing of the day, because the day card keeps its rows mounted. Hiding the
  // alternatives does unmount the replacement flow, and any state held inside it goes too.
  const [showsAlternatives, setShowsAlternatives] = useState(false);
  // `planned` is the entry in the plan, and `exercise` is what it refers to. The preview is keyed
  // by the entry's id and the links use the exercise's slug, so two entries for the same exercise
  // play separately but open the same page.
  const { exercise, alternatives } = planned;
  const language = languageForDirection();
  // The note has no fallback to the other language: in English, a note that exists only in Persian
  // is left out.
  const note = language === 'en' ? planned.notes_en : planned.notes_fa;
  const open = () => onOpenExercise(exercise.slug);
  // `copy` is declared further down, which works because it is read only when the row renders,
  // after the module has run.
  const links = copy[language];

  // The figures take their widths from `shares` by position, so its order must match that of
  // `exerciseFigures`. On one line, the shares 3, 6, 6 and 3 add up to 18: the outer figures each
  // get a sixth of the spare width, and the inner ones a third. A figure whose value is null keeps
  // its place as an empty column.
  return (
    <View style={styles.exercise} testID={`workout-exercise-${planned.id}`}>
      <View style={styles.row}>
        <MediaPreview
          exercise={exercise}
          isPlaying={videoActive}
          onOpen={open}
          onToggle={() => onTogglePreview(planned.id)}
          style={styles.media}
          subject={`پیش‌نمایش ${exerciseName(exercise)}`}
          testID={`workout-exercise-preview-${planned.id}`}
        />
        <View style={styles.beside}>
          <Text style={textStyles.name}>{withDirectionMark(exerciseName(exercise))}</Text>
          <View style={styles.figures}>
            {exerciseFigures(planned).map(({ label, value }, column) => (
              <View key={label} accessible={value !== null} style={{ flexGrow: shares[column] }}>
                {value !== null && (
                  <>
                    <Text style={textStyles.label}>{label}</Text>
                    <Text style={[textStyles.text, styles.value]}>{value}</Text>
                  </>
                )}
              </View>
            ))}
          </View>
        </View>
      </View>
      <View style={styles.below}>
        {note ? (
          <Text style={[textStyles.mutedText, language === 'en' && LTR_TEXT]}>{withDirectionMark(note)}</Text>
        ) : null}
        <View style={styles.links}>
          <Pressable accessibilityRole="link" hitSlop={4} onPress={open} style={styles.link}>
            <Text style={[textStyles.mutedText, styles.linkText]}>{links.details}</Text>
          </Pressable>
          {alternatives.length > 0 && (
            <Pressable
              accessibilityLabel={links.alternatives}
              accessibilityRole="button"
              {...announcedState({ expanded: showsAlternatives })}
              hitSlop={4}
              onPress={() => setShowsAlternatives(!showsAlternatives)}
              style={styles.link}
            >
              <Text style={[textStyles.mutedText, styles.linkText]}>{links.alternatives}</Text>
              <AppIcon color={colors.muted} name={showsAlternatives ? 'chevronUp' : 'chevronDown'} size={16} />
            </Pressable>
          )}
        </View>
        {showsAlternatives && replacing === 'later' && <Text style={textStyles.mutedText}>{links.later}</Text>}
        {showsAlternatives && replacing !== 'now' && (
          <ReadOnlyAlternativeList alternatives={alternatives} language={language} onOpenAlternative={onOpenExercise} />
        )}
      </View>
      {showsAlternatives && replacing === 'now' && <WorkoutExerciseReplacementFlow item={planned} />}
    </View>
  );
});

type ReadOnlyAlternativeListProps = {
  alternatives: readonly ExerciseAlternative[];
  language: 'fa' | 'en';
  onOpenAlternative: (slug: string) => void;
};

/**
 * Pressing an alternative only reports its slug, and nothing here changes the plan. An empty list
 * would leave an empty container; the row avoids this by offering the alternatives only if there
 * are some.
 */
export function ReadOnlyAlternativeList({ alternatives, language, onOpenAlternative }: ReadOnlyAlternativeListProps) {
  const isEnglish = language === 'en';
  const direction = getTextDirectionStyle(isEnglish ? 'ltr' : 'rtl');
  return (
    <View style={styles.alternatives} testID="workout-read-only-alternatives">
      {alternatives.map(({ exercise, reason_fa, reason_en }) => {
        // The name follows the language and falls back to the other one, whereas the row's own
        // title prefers the Persian name in both languages. A reason has no fallback and is left
        // out if it is missing in the current language.
        const { name_fa, name_en } = exercise;
        const reason = isEnglish ? reason_en : reason_fa;
        return (
          <View key={exercise.id} style={styles.alternative}>
            <TextLink
              accessibilityRole="link"
              label={withDirectionMark(isEnglish ? name_en || name_fa : name_fa || name_en)}
              onPress={() => onOpenAlternative(exercise.slug)}
              textStyle={styles.linkText}
            />
            {reason ? <Text style={[textStyles.label, direction]}>{withDirectionMark(reason)}</Text> : null}
          </View>
        );
      })}
    </View>
  );
}

/**
 * Read as `copy[language]` without a fallback, so every language that `languageForDirection` can
 * return needs an entry with the same three keys.
 */
const copy = {
  fa: {
    details: 'مشاهده جزئیات حرکت',
    alternatives: 'حرکت جایگزین',
    later: 'از شروع برنامه به بعد می‌توانی حرکت را عوض کنی.',
  },
  en: {
    details: 'View exercise details',
    alternatives: 'View alternatives',
    later: 'You can replace the exercise once the program has started.',
  },
};

/** The relative widths (`flexGrow`) of the four figures. */
const shares = [3, 6, 6, 3];

const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * `flex: 1` gives the name and the figures the width that the 104-point preview leaves, so that
 * long names wrap inside the row. The minimum height of `link` keeps small underlined text easy to
 * press.
 */
const styles = StyleSheet.create({
  exercise: { gap: spacing[3] },
  row: { ...RTL_ROW, gap: spacing[3] },
  media: { alignSelf: 'flex-start', borderRadius: radii.medium, overflow: 'hidden', width: 104 },
  beside: { flex: 1, gap: spacing[1] },
  below: { gap: spacing[1] },
  figures: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  value: { fontWeight: typography.fontWeight.bold },
  links: { ...RTL_ROW, columnGap: spacing[3], flexWrap: 'wrap' },
  link: { ...RTL_ROW, alignItems: 'center', gap: spacing[1], minHeight: 44 },
  linkText: { fontSize: typography.fontSize.compact, textDecorationLine: 'underline' },
  alternatives: { gap: spacing[2] },
  alternative: { alignItems: 'flex-start' },
});
