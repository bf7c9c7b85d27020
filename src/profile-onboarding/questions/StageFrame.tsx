/*
 * Lays out one stage of the questionnaire: a line with the eyebrow and the optional position, the
 * title as a level 1 heading, an optional description, and below them the stage's own content. The
 * presence of `progress` decides more than its label: with it, the title is announced and the
 * frame draws no back button, even if `onBack` is given. Without it, the title isn't announced and
 * `onBack` gets a button under the content.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type StageFrameProps = {
  eyebrow: string;
  /** The position of this stage, such as «۲ از ۴». */
  progress?: string;
  title: string;
  description?: string;
  onBack?: () => void;
  children?: ReactNode;
};

export function StageFrame({ eyebrow, progress, title, description, onBack, children }: StageFrameProps) {
  useEffect(() => {
    // `ModeStage`, `ReviewStage` and `CompletedStage` have no `progress` and aren't announced.
    if (progress) announce(title);
  }, [progress, title]);
  return (
    <View style={styles.stage}>
      <View>
        <View style={styles.line}>
          <Text style={[textStyles.eyebrow, styles.eyebrow]}>{eyebrow}</Text>
          {progress ? <Text style={textStyles.label}>{progress}</Text> : null}
        </View>
        <Text accessibilityRole="header" aria-level={1} style={textStyles.title}>
          {title}
        </Text>
        {description ? <Text style={textStyles.mutedText}>{description}</Text> : null}
      </View>
      {children}
      {onBack && !progress && <Button label="بازگشت" onPress={onBack} variant="ghost" />}
    </View>
  );
}

const { spacing } = korvantaTokens;

/**
 * Text in React Native doesn't shrink by default. `flexShrink` lets a long eyebrow wrap instead of
 * pushing the progress label out of the row.
 */
const styles = StyleSheet.create({
  stage: { gap: spacing[5] },
  line: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  eyebrow: { flexShrink: 1 },
});
