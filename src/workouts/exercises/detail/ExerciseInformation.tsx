/*
 * Renders the text part of an exercise's page: a card of facts, then the instructions and the
 * safety notes. Service codes go through `exerciseTerm` and `exerciseTerms` to become labels in
 * the page's language. Instructions and notes arrive as separate Persian and English lists, and
 * `linesIn` picks one list for each card. Both cards use `InstructionList`, which differs between
 * them only in its icon and colours.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, DisclosureCard, LabelValueRow } from '@/design';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatExerciseCount } from '../exerciseNames';
import { type ExerciseDetail } from '../exerciseRecords';
import { exerciseDetailCopy, exerciseTerm, exerciseTerms } from './exerciseTerms';

type ExerciseInformationProps = { detail: ExerciseDetail; language: 'fa' | 'en' };

/** Falls back to the other language if `language` has no lines. */
const linesIn = (language: 'fa' | 'en', persian: string[], english: string[]): string[] => {
  // Puts the page's language first. With "en", no English lines and two Persian ones, the result
  // is the two Persian lines; if both lists are empty, so is the result.
  const [own, other] = language === 'fa' ? [persian, english] : [english, persian];
  // The choice is made for the whole list, so the two languages are never mixed line by line.
  return own.length > 0 ? own : other;
};

/**
 * Instructions and safety notes choose their language separately: one card may fall back to the
 * other language while the other doesn't.
 */
export function ExerciseInformation({ detail, language }: ExerciseInformationProps) {
  const copy = exerciseDetailCopy[language];
  // Only the muscle focus is left out when it is missing. The other rows stay and show the text
  // for an unavailable value, or a dash for an empty list. The labels also serve as React keys, so
  // no two may be the same within a language.
  const facts: [label: string, value: string][] = [
    [copy.bodyRegion, exerciseTerm('bodyRegions', detail.body_region, language)],
    [copy.targetMuscle, exerciseTerm('muscles', detail.primary_muscle, language)],
    ...(detail.muscle_focus
      ? [[copy.focus, exerciseTerm('muscleFocuses', detail.muscle_focus, language)] as [string, string]]
      : []),
    [copy.difficulty, exerciseTerm('difficulties', detail.difficulty, language)],
    [copy.equipment, exerciseTerms('equipments', detail.equipment, language)],
    [copy.secondaryMuscles, exerciseTerms('muscles', detail.secondary_muscles, language)],
  ];
  return (
    <>
      <DisclosureCard icon="training" title={copy.details}>
        <View>
          {facts.map(([label, value], index) => (
            <LabelValueRow key={label} divided={index > 0} label={label} value={value} />
          ))}
        </View>
      </DisclosureCard>
      <InstructionList
        language={language}
        lines={linesIn(language, detail.instructions_fa, detail.instructions_en)}
        title={copy.instructions}
      />
      <InstructionList
        isWarning
        language={language}
        lines={linesIn(language, detail.safety_notes_fa, detail.safety_notes_en)}
        title={copy.safety}
      />
    </>
  );
}

type InstructionListProps = { title: string; lines: readonly string[]; language: 'fa' | 'en'; isWarning?: boolean };

/**
 * `language` sets the wording around the lines, not the language of the lines themselves, which
 * may be a fallback.
 */
function InstructionList({ title, lines, language, isWarning = false }: InstructionListProps) {
  const textDirection = useTextDirection();
  // The summary counts the lines after the fallback, so it matches what the card contains. With no
  // lines it still shows a zero, and the body says that no information is recorded.
  const summary = language === 'en' ? `${lines.length} items` : `${formatExerciseCount(lines.length)} نکته`;
  return (
    <DisclosureCard
      leading={<AppIcon color={isWarning ? colors.amber : colors.aqua} name={isWarning ? 'shield' : 'play'} />}
      style={isWarning && styles.warning}
      summary={summary}
      title={title}
    >
      {lines.length === 0 && (
        <Text style={[textStyles.mutedText, textDirection]}>{exerciseDetailCopy[language].noInformation}</Text>
      )}
      {lines.map((line, index) => (
        // The number is on the left in both languages.
        <View key={index} style={[styles.line, getRowDirectionStyle('ltr')]}>
          <View style={styles.number}>
            <Text allowFontScaling={false} style={[textStyles.label, styles.numberText]}>
              {index + 1}
            </Text>
          </View>
          <Text style={[textStyles.text, styles.text, textDirection]}>{withDirectionMark(line)}</Text>
        </View>
      ))}
    </DisclosureCard>
  );
}

/**
 * Evaluated after the functions above are defined but before they render, so they can use these
 * tokens and the styles below.
 */
const { colors, spacing, typography } = korvantaTokens;

/**
 * The number sits in a box of 24 by 24 with a radius of 12, which makes a circle. Because that
 * size is fixed, the number's text has font scaling turned off; a larger system font would
 * otherwise outgrow it. `flex: 1` lets the text take the remaining width and wrap there.
 */
const styles = StyleSheet.create({
  warning: { borderColor: colors.amber },
  line: { alignItems: 'flex-start', gap: spacing[3] },
  number: {
    alignItems: 'center',
    backgroundColor: colors.aquaAtmosphere,
    borderRadius: 12,
    height: 24,
    justifyContent: 'center',
    width: 24,
  },
  numberText: { color: colors.aqua, fontWeight: typography.fontWeight.bold, textAlign: 'center' },
  text: { flex: 1 },
});
