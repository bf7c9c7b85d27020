/*
 * Draws one card from a photo validation: a verdict sentence, the confidence as a percentage and,
 * below a dividing line, the problems found per photo. The sentences come from the helpers in
 * `resultTexts`, so the component keeps no state and decides only whether the list of problems
 * appears.
 */
import { StyleSheet, Text, View } from 'react-native';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoValidation } from '@/body-capture/session/bodyPhotoRecords';
import { Card, SectionHeader } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { percentText } from '../percentText';
import { photoIssueTexts, photosAcceptedText } from './resultTexts';

/** Shows whether the photos were usable, and how to take better ones. */
export function PhotoQualityCard({ validation }: { validation: BodyPhotoValidation }) {
  // An empty list leaves out the whole bordered block, not just its lines, so no stray divider is
  // drawn. Each text is also a React key below and has to be unique within the list.
  const issues = photoIssueTexts(validation);
  return (
    <Card>
      <SectionHeader small title={bodyPhotoCopy.quality.title} />
      <Text style={textStyles.text}>{photosAcceptedText(validation)}</Text>
      <Text style={textStyles.mutedText}>
        {`${bodyPhotoCopy.quality.landmarks}: ${percentText(validation.confidence)}`}
      </Text>
      {issues.length > 0 && (
        <View style={styles.issues}>
          {issues.map((issue) => (
            <Text key={issue} style={[textStyles.text, styles.issue]}>
              {issue}
            </Text>
          ))}
        </View>
      )}
    </Card>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  issues: {
    borderTopColor: colors.line,
    borderTopWidth: 1,
    gap: spacing[2],
    marginTop: spacing[3],
    paddingTop: spacing[3],
  },
  issue: { color: colors.amber },
});
